/*
 * Adds the records of a term up into one set of totals, and brings a stored goal into the form
 * that the bars take. Days without details are dropped first, and the kinds of the remaining days
 * decide whether a sum of 0 is a real zero or means that nothing is known. The latter is told as
 * -1 or null, depending on the field, so readers of the totals must allow for both.
 */
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import type { ActivityDao } from './ActivityDao'
import type { ActivityGoals, ActivityTotals } from './ActivityDetailData'

/** A bar of sleep shows twelve hours for each day. */
const TWELVE_HOUR_SEC = 43_200

/**
 * Null and absent values count as 0, and so does an empty list.
 */
const sum = <Name extends string>(records: readonly { readonly [Key in Name]?: number | null }[], name: Name): number =>
  records.reduce((total, record) => total + (record[name] ?? 0), 0)

export function totalsOf({ days, daily, meal }: ActivityDao): ActivityTotals {
  const known = days.flatMap(({ kind, detail }) => (detail ? [{ kind, detail }] : []))
  const details = known.map(({ detail }) => detail)
  // Days of this kind have calories that aren't split into rest and exercise; their sum becomes
  // `totalMixCalorie`.
  const counted = known.filter(({ kind }) => kind === ActivityKind.SIMPLE).map(({ detail }) => detail)
  const isMeasured = known.some(({ kind }) => kind === ActivityKind.WELLNESS)
  const isActive = isMeasured || counted.length > 0

  const steps = sum(details, 'steps')
  const rest = sum(details, 'restCalorieOut')
  // A meal alone is enough to turn the total burnt from -1 into 0.
  const hasCalories = isActive || meal.length > 0 || rest > 0
  const [deepSleep, shallowSleep] = [sum(daily, 'deepSleepDuration'), sum(daily, 'shallowSleepDuration')]
  const zones = {
    belowZone: sum(details, 'belowZoneDuration'),
    fatBurnZone: sum(details, 'fatBurnZoneDuration'),
    aerobicZone: sum(details, 'aerobicZoneDuration'),
    anaerobicZone: sum(details, 'anaerobicZoneDuration'),
    maximumZone: sum(details, 'maximumZoneDuration'),
  }
  const minds = {
    highStressZone: sum(details, 'mentalHighStressDuration'),
    lowStressZone: sum(details, 'mentalLowStressDuration'),
  }
  // Turns a sum of 0 into -1, whether records are absent or hold only zeros. The single zones stay
  // 0, so they can still be added up for the bars.
  const together = (parts: object): number =>
    Object.values(parts).reduce((total: number, part) => total + part, 0) || -1
  return {
    // A watch that measures the pulse counts steps only while it is worn for that.
    totalSteps: steps > 0 || (isActive && !isMeasured) ? steps : -1,
    totalDistance: sum(details, 'estimateDistance'),
    totalCalorie: hasCalories ? sum(details, 'totalCalorieOut') : -1,
    totalInactiveCalorie: rest || null,
    totalActiveCalorie: rest ? sum(details, 'exerciseCalorieOut') : null,
    totalMixCalorie: sum(counted, 'totalCalorieOut'),
    totalCalorieIn: sum(meal, 'calorieIn'),
    totalSleep: deepSleep + shallowSleep,
    shallowSleep,
    deepSleep,
    totalExercise: together(zones),
    ...zones,
    totalMind: together(minds),
    ...minds,
  }
}

/**
 * Without a stored goal the numbers are 0, which the bars take as no goal. Sleep has a fixed value
 * instead, as its bar divides by it.
 */
export const goalsOf = (goal: ActivityGoalInformationData | null): ActivityGoals => ({
  goalSteps: goal?.goalSteps ?? 0,
  goalCalorie: goal?.goalCalorieOut ?? 0,
  goalCalorieIn: goal?.goalCalorieIn ?? 0,
  goalSleep: TWELVE_HOUR_SEC,
  goalActivityTime: goal?.goalActivityTime ?? 0,
})
