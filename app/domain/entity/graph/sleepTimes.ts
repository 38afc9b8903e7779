import type { ActivityTrendDto } from './ActivityTrendDto'
import { DateUtil } from './DateUtil'
import { DayOfSlot, MinOfSecond, ofLength, PulseTimeMinute } from './dayParts'
import type { HalcyxDate } from './HalcyxDate'
import type { Maybe, MaybeList } from './Maybe'
import type { SleepDto } from './SleepDto'
import { SleepTime } from './summaryRecords'

export type Sleeps = MaybeList<SleepDto>

/** Only sleeps with both times count. */
export const timesOf = (sleeps: Sleeps): SleepTime[] =>
  (sleeps ?? []).flatMap((one) => {
    const sleep = one?.startDatetime
    const wakeup = one?.endDatetime
    return sleep && wakeup ? [Object.assign(new SleepTime(), { sleep, wakeup })] : []
  })

/** What of them lies on the day. */
export const timesOn = (day: HalcyxDate, sleeps: Sleeps): SleepTime[] =>
  timesOf(sleeps)
    .map((time) => ({ sleep: later(day.startOf('day'), time.sleep), wakeup: earlier(day.endOf('day'), time.wakeup) }))
    .filter(({ sleep, wakeup }) => wakeup.isAfter(sleep))

export const earlier = (one: HalcyxDate, other: HalcyxDate): HalcyxDate => (one.isAfter(other) ? other : one)
export const later = (one: HalcyxDate, other: HalcyxDate): HalcyxDate => (other.isAfter(one) ? other : one)

/** How many slots after midnight; a part of a slot is a fraction, and the day before is negative. */
export const slotAt = (date: HalcyxDate, midnight: HalcyxDate): number =>
  DateUtil.compareDate(date, midnight) / (PulseTimeMinute * MinOfSecond * 1000)

/** Reads a list by the slots of the day; those before its midnight come from the day before. */
export function acrossMidnight(
  day: Maybe<ActivityTrendDto>,
  previousDay: Maybe<ActivityTrendDto>,
  name: 'pulse' | 'activityTrend',
): ((slot: number) => number | undefined) | undefined {
  const [before, after] = [previousDay, day].map((one) => ofLength(DayOfSlot, one?.[name]))
  return before && after && ((slot) => (slot < 0 ? before[DayOfSlot + slot] : after[slot]))
}
