/*
 * Holds the figures shown for one day and blanks those that had no source. Three lists name the
 * fields that depend on the kind of activity or on sleep, a fourth those that depend on meals, and
 * `setNumberNullValue` sets them to null in place according to `activityKind` and the flags. Both
 * must be set before the call, because a cleared figure can't be had back from the summary.
 */
import { ActivityDailyBaseInformationData } from './ActivityDailyBaseInformationData'
import { ActivityKind } from './ActivityKind'

type Summary = ActivityDailySummaryInformationData
/**
 * Leaves out the inherited fields, so that a list can't name `date`, `activityKind` or
 * `isSimpleActivityFlag`.
 */
type Members = readonly Exclude<keyof Summary, keyof ActivityDailyBaseInformationData>[]

const onlyFromPulse: Members = [
  'exerciseCalorieOut',
  'restCalorieOut',
  'belowZoneDuration',
  'fatBurnZoneDuration',
  'aerobicZoneDuration',
  'anaerobicZoneDuration',
  'maximumZoneDuration',
  'mentalHighStressDuration',
  'mentalLowStressDuration',
]
const fromAnyActivity: Members = ['totalCalorieOut', 'steps', 'estimateDistance']
const fromSleep: Members = ['deepSleepDuration', 'shallowSleepDuration']
const fromMeals: Members = ['calorieIn']

/** What is shown of a day. Durations are in seconds. */
export class ActivityDailySummaryInformationData extends ActivityDailyBaseInformationData {
  activityId?: number | null
  isSleepFlag?: boolean | null
  isMealFlag?: boolean | null
  totalCalorieOut?: number | null
  exerciseCalorieOut?: number | null
  restCalorieOut?: number | null
  steps?: number | null
  /** Metres. */
  estimateDistance?: number | null
  belowZoneDuration?: number | null
  fatBurnZoneDuration?: number | null
  aerobicZoneDuration?: number | null
  anaerobicZoneDuration?: number | null
  maximumZoneDuration?: number | null
  mentalHighStressDuration?: number | null
  mentalLowStressDuration?: number | null
  deepSleepDuration?: number | null
  shallowSleepDuration?: number | null
  calorieIn?: number | null

  /** What nothing measured that day has no value instead of 0. */
  static setNumberNullValue(this: void, summary: Summary): void {
    const clear = (members: Members) => members.forEach((name) => (summary[name] = null))
    // A missing `activityKind` counts as not `WELLNESS`. With `SIMPLE` and the flag set, 5000
    // `steps` stay while `fatBurnZoneDuration` becomes null; without the flag both become null.
    if (summary.activityKind !== ActivityKind.WELLNESS) {
      clear(onlyFromPulse)
      if (!summary.isSimpleActivityFlag) clear(fromAnyActivity)
    }
    // Sleep and meals are judged apart from the activity, and a flag that is null or undefined
    // clears like false.
    if (!summary.isSleepFlag) clear(fromSleep)
    if (!summary.isMealFlag) clear(fromMeals)
  }
}
