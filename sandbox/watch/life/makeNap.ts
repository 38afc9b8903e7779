import type { DateTime } from '@/base/dates'
import type { Sleep } from '@sandbox/watch/codec/records'
import { clockOf } from './span'

/** Three hours of sleep. */
export const makeNap = (start: DateTime): Sleep => ({
  ...clockOf(start, start.plus({ hours: 3 })),
  deepSleep: 3600,
  restlessSleep: 6600,
  awakeSleep: 600,
})
