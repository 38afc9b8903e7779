/*
 * Turns the summary of a day into the few values the calendar shows, adding up exercise from five
 * heart rate zones and sleep from its deep and shallow parts. What wasn't measured stays empty
 * instead of becoming 0.
 */
import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'

type Value = number | null | undefined

/** What somebody did on a day besides workouts. Seconds and kilocalories. */
export interface CalendarActivityData {
  readonly steps: Value
  readonly exercise: Value
  readonly calorieBurn: Value
  readonly calorieIntake: Value
  readonly sleep: Value
  readonly mindElevate: Value
  readonly mindRelax: Value
}

/** Of those that were measured. */
function sum(...parts: readonly Value[]): number | null {
  // A measured 0 is kept. Parts of null, 0 and 600 make 600, and null alone stays null.
  const known = parts.filter((part) => typeof part === 'number')
  return known.length ? known.reduce((total, part) => total + part) : null
}

export const readActivity = (day: ActivityDailySummaryInformationData): CalendarActivityData => ({
  steps: day.steps,
  exercise: sum(
    day.belowZoneDuration,
    day.fatBurnZoneDuration,
    day.aerobicZoneDuration,
    day.anaerobicZoneDuration,
    day.maximumZoneDuration,
  ),
  calorieBurn: day.totalCalorieOut,
  calorieIntake: day.calorieIn,
  sleep: sum(day.deepSleepDuration, day.shallowSleepDuration),
  mindElevate: day.mentalHighStressDuration,
  mindRelax: day.mentalLowStressDuration,
})
