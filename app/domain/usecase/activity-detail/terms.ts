import { isoDay, type DateTime } from '@/base/dates'
import { DateMaxMinValue, WeekdayId } from '@/domain/entity/constant/settings'

/** The oldest day that is shown. */
export const OLD_DATE = DateMaxMinValue.MIN_DATE

export enum ActivityDetailDispModeType {
  DISP_MODE_DAY = 0,
  DISP_MODE_WEEK = 1,
  DISP_MODE_MONTH = 2,
  /** Any days, for other screens. */
  DISP_MODE_CUSTOM = 3,
}

/** Days that are shown together, both ends among them, as "YYYY-MM-DD". */
export interface Term {
  readonly mode: ActivityDetailDispModeType
  readonly from: string
  readonly to: string
}

export function getStartWeekByInterval(day: DateTime, weekdayId: WeekdayId): [first: DateTime, last: DateTime] {
  const first = day.minus({ days: weekdayId === WeekdayId.MONDAY ? day.weekday - 1 : day.weekday % 7 })
  return [first, first.plus({ days: 6 })]
}

/** The day, week or month around a day. */
export function termAround(mode: ActivityDetailDispModeType, day: DateTime, weekdayId: WeekdayId): Term {
  const ends = {
    [ActivityDetailDispModeType.DISP_MODE_WEEK]: () => getStartWeekByInterval(day, weekdayId),
    [ActivityDetailDispModeType.DISP_MODE_MONTH]: () => [day.startOf('month'), day.endOf('month')],
  }[mode as number]
  const [from, to] = (ends?.() ?? [day, day]).map(isoDay)
  return { mode, from, to }
}
