import { DateTime } from '@/base/dates'
import { HalcyxDate } from './HalcyxDate'

/**
 * What a clock shows, in a zone where no clock is ever changed. There every day has 24 hours, like the lists in which a
 * day is kept.
 */
export const clockDate = (date: DateTime): HalcyxDate =>
  new HalcyxDate(date.setZone('utc', { keepLocalTime: true }), true)

export const clockNow = (): HalcyxDate => clockDate(DateTime.now())
