/*
 * Sums up the sleeps of a day and tells which kind of summary fits them. The dashboard functions
 * pick whole sleeps by calendar day and use the records' own times and durations. The activity
 * summary instead cuts the sleeps to the day and weighs the measured slots, and the last function
 * looks for a pulse in the slots of the sleeps, also before midnight. Slots last ten minutes and
 * are counted from the midnight of the day.
 */
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import type { ActivityTrendDto } from './ActivityTrendDto'
import { DateUtil } from './DateUtil'
import { DayOfSlot, ofLength } from './dayParts'
import type { HalcyxDate } from './HalcyxDate'
import type { Maybe } from './Maybe'
import { acrossMidnight, slotAt, timesOf, timesOn, type Sleeps } from './sleepTimes'
import { createTermsSleepSummary } from './summaries'
import { DailySleepSummary, SleepEaseSummary, SleepSummary } from './summaryRecords'

/** A sleep counts whole for the day of the wake-up. */
export const createDailySleepDashboardSummary = (sleeps: Sleeps, date: Maybe<HalcyxDate>): SleepSummary =>
  createTermsSleepSummary(sleeps?.filter((sleep) => isOn(date, sleep?.endDatetime)))

/** In the order in which they began. */
export function createDailySleepDashboardEaseSummary(sleeps: Sleeps, date: Maybe<HalcyxDate>): SleepEaseSummary {
  const times = timesOf(sleeps).filter(({ wakeup }) => isOn(date, wakeup))
  // Sorts the new list that filter has made, so the caller's order is left alone. Equal starts are
  // ordered by wake-up.
  times.sort(
    (one, other) => DateUtil.compareDate(one.sleep, other.sleep) || DateUtil.compareDate(one.wakeup, other.wakeup),
  )
  return Object.assign(new SleepEaseSummary(), { sleeps: times })
}

/**
 * A sleep that begins before the day and ends after it is not found, as only its two ends are
 * compared.
 */
export const hasDailySleepData = (sleeps: Sleeps, date: Maybe<HalcyxDate>): boolean =>
  timesOf(sleeps).some(({ sleep, wakeup }) => isOn(date, sleep) || isOn(date, wakeup))

const isOn = (day: Maybe<HalcyxDate>, date: Maybe<HalcyxDate>): boolean =>
  DateUtil.compareDay(day, date) === DateUtil.SAME_DATE

/** In hundredths of a second, and only of the day itself: what the measurement tells of the depth. */
export function createDailySleepActivitySummary(
  sleeps: Sleeps,
  day: Maybe<ActivityTrendDto>,
  date: Maybe<HalcyxDate>,
): SleepSummary {
  const activities = ofLength(DayOfSlot, day?.activityTrend)
  if (!day || !date || !activities) return createTermsSleepSummary(null)
  const midnight = day.date.startOf('day')
  let deep = 0
  let shallow = 0
  for (const { sleep, wakeup } of timesOn(day.date, sleeps)) {
    // Fractions are kept: 01:05 is 6.5.
    const [start, end] = [slotAt(sleep, midnight), slotAt(wakeup, midnight)]
    for (let slot = Math.floor(start); slot < end; slot++) {
      // The part of the slot that the sleep covers. From 6.5 to 7.5, slot 6 gives 7 - 6.5 and slot
      // 7 gives 7.5 - 7, so 30,000 each.
      const time = 60_000 * (Math.min(slot + 1, end) - Math.max(slot, start))
      // Whatever isn't deep counts as shallow, slots without an activity included, so that the two
      // add up to the time slept.
      if (activities[slot] === ActivityTrend.DEEP_SLEEP) deep += time
      else shallow += time
    }
  }
  // The total is rounded from the exact sum and may differ by one from the rounded parts.
  const rounded = { total: Math.round(deep + shallow), deep: Math.round(deep), shallow: Math.round(shallow) }
  return Object.assign(new SleepSummary(), rounded)
}

/** Whether there is a pulse to show with the sleep. */
export function dashboardDailySleepSummaryType(
  sleeps: Sleeps,
  day: Maybe<ActivityTrendDto>,
  previousDay: Maybe<ActivityTrendDto>,
): DailySleepSummary {
  const midnight = day?.date?.startOf('day')
  const pulseAt = acrossMidnight(day, previousDay, 'pulse')
  if (!midnight || !pulseAt) return DailySleepSummary.EASE_SUMMARY
  const hasPulse = timesOf(sleeps).some(({ sleep, wakeup }) => {
    // Both slots are included, even when the sleep ends just as the last one begins.
    const [first, last] = [sleep, wakeup].map((time) => Math.floor(slotAt(time, midnight)))
    // A wake-up in an earlier slot than the start gives an empty list and so no pulse.
    return Array.from({ length: last - first + 1 }, (_, index) => pulseAt(first + index) ?? 0).some(
      (pulse) => pulse > 0,
    )
  })
  return hasPulse ? DailySleepSummary.PULSE_SUMMARY : DailySleepSummary.EASE_SUMMARY
}
