import type { DateTime } from '@/base/dates'
import type { ActivityTrendDto } from './ActivityTrendDto'
import type { Maybe } from './Maybe'

export const DayOfHour = 24
export const HourOfMin = 60
export const MinOfSecond = 60
export const HourOfSecond = HourOfMin * MinOfSecond
export const DayOfMin = DayOfHour * HourOfMin
export const DayOfSecond = DayOfHour * HourOfSecond
/** Minutes of a slot. */
export const PulseTimeMinute = 10
export const DayOfSlot = DayOfMin / PulseTimeMinute

/** What the date's own clock and calendar show, in seconds since 1970. */
export const clockSecond = (date: DateTime): number => date.toSeconds() + date.offset * MinOfSecond

/** Only a day measured with pulse tells exercise from rest. */
export const isMeasured = (day: Maybe<ActivityTrendDto>): boolean => (day?.totalDuration ?? 0) > 0

/** A list of another length doesn't tell what its values belong to. */
export const ofLength = (length: number, list: Maybe<number[]>): number[] | undefined =>
  list?.length === length ? list : undefined
