/*
 * Turns the days, meals and sleeps of a term into graphs of parallel arrays, in which the index is
 * the number of days since the start. inTerm lays a list out by calendar day, the summaries turn
 * gaps into 0, and series regroups the result by name. A missing list or a missing end of the term
 * gives empty arrays.
 */
import type { ActivityTrendDto } from './ActivityTrendDto'
import { clockSecond, DayOfSecond } from './dayParts'
import { CalorieTermsGraph, ExerciseTermsGraph, MindTermsGraph, SleepTermsGraph, StepTermsGraph } from './graphRecords'
import type { HalcyxDate } from './HalcyxDate'
import type { Maybe, MaybeList } from './Maybe'
import type { MealDailySummaryDto } from './MealDailySummaryDto'
import { ObjectUtil } from './ObjectUtil'
import type { SleepDailySummaryDto } from './SleepDailySummaryDto'
import {
  createDailyExerciseSummary,
  createDailyMindSummary,
  createDailyStepSummary,
  createTermsCalorieSummary,
  createTermsSleepSummary,
} from './summaries'

type Days = MaybeList<ActivityTrendDto>
type Term = [from: Maybe<HalcyxDate>, to: Maybe<HalcyxDate>]

export function createTermsStepGraph(days: Days, ...term: Term): StepTermsGraph {
  const summaries = inTerm(days, 'date', term).map(createDailyStepSummary)
  return Object.assign(new StepTermsGraph(), series(summaries, 'steps'))
}

export function createTermsSleepGraph(sleeps: MaybeList<SleepDailySummaryDto>, ...term: Term): SleepTermsGraph {
  // A sleep belongs to the day on which it ends. A gap goes in as [undefined], which sums to 0 and
  // keeps its place.
  const summaries = inTerm(sleeps, 'endDate', term).map((sleep) => createTermsSleepSummary([sleep]))
  return Object.assign(new SleepTermsGraph(), series(summaries, 'deep', 'shallow'))
}

export function createTermsCalorieGraph(
  days: Days,
  meals: MaybeList<MealDailySummaryDto>,
  ...term: Term
): CalorieTermsGraph {
  const eaten = inTerm(meals, 'date', term)
  // Both lists are laid out over the same term, so the index picks the meals of the same day.
  // Without a list of meals there are no days either, and the graph stays empty rather than
  // showing the calories out alone.
  const summaries = inTerm(meals && days, 'date', term).map((day, index) =>
    createTermsCalorieSummary([day], [eaten[index]]),
  )
  return Object.assign(new CalorieTermsGraph(), series(summaries, 'exercise_out', 'rest_out', 'mix_out', 'eat_in'))
}

export function createTermsExerciseGraph(days: Days, ...term: Term): ExerciseTermsGraph {
  const summaries = inTerm(days, 'date', term).map(createDailyExerciseSummary)
  const zones = ['maximum', 'anaerobic', 'aerobic', 'fat_burn', 'below'] as const
  return Object.assign(new ExerciseTermsGraph(), series(summaries, ...zones))
}

export function createTermsMindGraph(days: Days, ...term: Term): MindTermsGraph {
  const summaries = inTerm(days, 'date', term).map(createDailyMindSummary)
  const { high_stress, low_stress } = series(summaries, 'high_stress', 'low_stress')
  return Object.assign(new MindTermsGraph(), { high_stress_zone: high_stress, low_stress_zone: low_stress })
}

/** One entry for each calendar day, whatever the zones of the dates are; undefined where the list has none. */
function inTerm<Field extends string, Item extends Record<Field, HalcyxDate>>(
  list: MaybeList<Item>,
  field: Field,
  [from, to]: Term,
): (Item | undefined)[] {
  if (!list || !from || !to) return []
  // If two items share a day, the later one in the list wins.
  const byDay = new Map(list.filter(ObjectUtil.isDefined).map((item) => [dayNumber(item[field]), item]))
  const first = dayNumber(from)
  // Both ends count, so the 3rd to the 5th gives 3 entries; an end before the start gives none.
  return Array.from({ length: Math.max(dayNumber(to) - first + 1, 0) }, (_, index) => byDay.get(first + index))
}

/**
 * Rounded down, so that 00:00 and 23:59 of one day share a number.
 */
const dayNumber = (date: HalcyxDate): number => Math.floor(clockSecond(date.dateTimeValue) / DayOfSecond)

/**
 * Summaries with steps 5, 0 and 7 become { steps: [5, 0, 7] }.
 */
const series = <Name extends string>(
  summaries: readonly Readonly<Record<Name, number>>[],
  ...names: Name[]
): Record<Name, number[]> =>
  Object.fromEntries(names.map((name) => [name, summaries.map((summary) => summary[name])])) as Record<Name, number[]>
