/*
 * Adds up activity days, meals and sleeps into summary records, and tells whether there is
 * something to show. The term functions fold the daily ones with sum; for calories the daily one
 * instead wraps its day in a list and calls the term one. The has functions look for amounts above
 * 0, so a day of zeros counts as no data.
 */
import type { ActivityTrendDto } from './ActivityTrendDto'
import { isMeasured } from './dayParts'
import type { Maybe, MaybeList } from './Maybe'
import type { MealDailySummaryDto } from './MealDailySummaryDto'
import type { MealDto } from './MealDto'
import { ObjectUtil } from './ObjectUtil'
import type { SleepLevels } from './SleepLevels'
import { CalorieSummary, ExerciseSummary, MindSummary, SleepSummary, StepSummary } from './summaryRecords'

type Days = MaybeList<ActivityTrendDto>
type Meals = MaybeList<MealDto | MealDailySummaryDto>

/** The summary of a term is the sum of those of its days. What is absent counts as 0. */
function sum<Day, Summary extends Record<keyof Summary, number>>(
  days: MaybeList<Day>,
  summarise: (day: Maybe<Day>) => Summary,
): Summary {
  // The summary of null serves as the starting zeros and is then added to, so summarise must
  // return a new record on each call and give 0 throughout for null. The keys of that record
  // decide what is summed.
  const total: Record<keyof Summary, number> = summarise(null)
  for (const day of days ?? []) {
    const summary = summarise(day)
    for (const name of Object.keys(total) as (keyof Summary)[]) total[name] += summary[name]
  }
  return total as Summary
}

export const createDailyStepSummary = (day: Maybe<ActivityTrendDto>): StepSummary =>
  Object.assign(new StepSummary(), { steps: day?.totalSteps ?? 0, distance: day?.totalDistance ?? 0 })

export const createTermsStepSummary = (days: Days): StepSummary => sum(days, createDailyStepSummary)

export const createDailyExerciseSummary = (day: Maybe<ActivityTrendDto>): ExerciseSummary =>
  Object.assign(new ExerciseSummary(), {
    maximum: day?.maximumZoneDuration ?? 0,
    anaerobic: day?.anaerobicZoneDuration ?? 0,
    aerobic: day?.aerobicZoneDuration ?? 0,
    fat_burn: day?.fatBurnZoneDuration ?? 0,
    below: day?.belowZoneDuration ?? 0,
  })

export const createTermsExerciseSummary = (days: Days): ExerciseSummary => sum(days, createDailyExerciseSummary)

export const createDailyMindSummary = (day: Maybe<ActivityTrendDto>): MindSummary =>
  Object.assign(new MindSummary(), {
    high_stress: day?.mentalHighStressDuration ?? 0,
    low_stress: day?.mentalLowStressDuration ?? 0,
  })

export const createTermsMindSummary = (days: Days): MindSummary => sum(days, createDailyMindSummary)

/** Without a day or without meals it is 0 throughout, whatever the other holds. */
export const createDailyCalorieSummary = (day: Maybe<ActivityTrendDto>, meals: Meals): CalorieSummary =>
  createTermsCalorieSummary(day && [day], meals)

export function createTermsCalorieSummary(days: Days, meals: Meals): CalorieSummary {
  if (!days || !meals) return calorieOut(null)
  const summary = sum(days, calorieOut)
  // Meals are added apart from the days, so one that falls on a day without activity still counts.
  for (const meal of meals) summary.eat_in += meal?.calorieIn ?? 0
  return summary
}

/**
 * The exercise goes to exercise_out or to mix_out, never both, so total_out is the sum of
 * exercise_out, rest_out and mix_out. With 100 of exercise and 50 of rest, a measured day gives
 * 100, 50 and 0, another one 0, 50 and 100.
 */
function calorieOut(day: Maybe<ActivityTrendDto>): CalorieSummary {
  const exercise = day?.totalExerciseCalorieOut ?? 0
  const rest = day?.totalRestCalorieOut ?? 0
  return Object.assign(new CalorieSummary(), {
    total_out: exercise + rest,
    exercise_out: isMeasured(day) ? exercise : 0,
    rest_out: rest,
    mix_out: isMeasured(day) ? 0 : exercise,
    eat_in: 0,
  })
}

export const createTermsSleepSummary = (sleeps: MaybeList<SleepLevels>): SleepSummary =>
  sum(sleeps, (sleep) => {
    const deep = sleep?.durationL4 ?? 0
    // Time awake counts as shallow: durationL4 60, durationL1 100 and awakeDuration 20 give 60
    // deep, 120 shallow and 180 in total.
    const shallow = (sleep?.durationL1 ?? 0) + (sleep?.awakeDuration ?? 0)
    return Object.assign(new SleepSummary(), { total: deep + shallow, deep, shallow })
  })

const hasAmount = (amount: Maybe<number>): boolean => (amount ?? 0) > 0
/**
 * Takes a record or an array, as Object.values reads both.
 */
const hasAny = (summary: object): boolean => Object.values(summary).some(hasAmount)

export const hasDailyExerciseData = (day: Maybe<ActivityTrendDto>): boolean => hasAny(createDailyExerciseSummary(day))
export const hasDailyMindData = (day: Maybe<ActivityTrendDto>): boolean => hasAny(createDailyMindSummary(day))
export const hasDailyCalorieData = (day: Maybe<ActivityTrendDto>, meals: Meals): boolean =>
  hasTermsCalorieData(day && [day], meals)

/**
 * Only the steps are looked at; a distance alone doesn't count.
 */
export const hasTermsStepData = (days: Days): boolean => days?.some((day) => hasAmount(day?.totalSteps)) ?? false
export const hasTermsExerciseData = (days: Days): boolean => days?.some(hasDailyExerciseData) ?? false
export const hasTermsMindData = (days: Days): boolean => days?.some(hasDailyMindData) ?? false
export const hasTermsSleepData = (sleeps: MaybeList<SleepLevels>): boolean =>
  sleeps?.some((sleep) => hasAny([sleep?.durationL1, sleep?.durationL4, sleep?.awakeDuration])) ?? false

export function hasTermsCalorieData(days: Days, meals: Meals): boolean {
  if (!days || !meals) return false
  // Either side is enough once both lists are there: a meal with calories makes up for days
  // without any calories out.
  return days.some(hasCalorieOut) || meals.some((meal) => hasAmount(meal?.calorieIn))
}

/** Both parts must be known, and rest alone says something only of a day measured with pulse. */
function hasCalorieOut(day: Maybe<ActivityTrendDto>): boolean {
  // Unknown isn't the same as 0 here: 30 of exercise with a rest of null fails, with a rest of 0
  // it passes.
  const isKnown = [day?.totalExerciseCalorieOut, day?.totalRestCalorieOut].every(ObjectUtil.isDefined)
  const isRest = isMeasured(day) && hasAmount(day?.totalRestCalorieOut)
  return isKnown && (isRest || hasAmount(day?.totalExerciseCalorieOut))
}
