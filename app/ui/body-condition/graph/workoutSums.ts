/*
 * Makes the figures of the workout summary from buckets of sums by sport. One way leads to a
 * single total over the buckets and their sports, the other to a row of bars for one sport, with a
 * value for each bucket. The total stays in metres and whole seconds, while the bars are already
 * in the unit on show, so the two must not be mixed.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import type { WorkoutAggregateInformationData } from '@/domain/entity/workout/WorkoutAggregateInformationData'
import type { WorkoutCategoryAggregateInformationData } from '@/domain/entity/workout/WorkoutCategoryAggregateInformationData'
import { WorkoutCategory } from '@/domain/entity/workout/workoutDefine'

type Bucket = Pick<WorkoutAggregateInformationData, 'categoryAggregateList'>
export type SummaryGraph = 'distance' | 'time'

/** From the foot of a bar upwards. */
export const SUMMARY_EVENT = [
  { category: WorkoutCategory.CATEGORY_1, name: 'STR_TRENDS-121', fill: 'var(--s-run)' },
  { category: WorkoutCategory.CATEGORY_3, name: 'STR_TRENDS-123', fill: 'var(--s-bike)' },
  { category: WorkoutCategory.CATEGORY_2, name: 'STR_TRENDS-125', fill: 'var(--s-swim)' },
  { category: WorkoutCategory.OTHER, name: 'STR_TRENDS-127', fill: 'var(--s-other)' },
] as const

/** Metres, and whole seconds. */
export function aggregateSummaryDistanceAndTime(buckets: readonly Bucket[]): Record<SummaryGraph, number> {
  const all = buckets.flatMap(({ categoryAggregateList }) => categoryAggregateList)
  const sum = (read: (one: WorkoutCategoryAggregateInformationData) => number): number =>
    all.reduce((total, one) => total + read(one), 0)
  // The parts of seconds are whole seconds once there are enough of them.
  const centiseconds = sum((one) => one.measurementTime * 100 + one.measurementTimeCentisecond)
  return { distance: sum(({ distance }) => distance), time: Math.floor(centiseconds / 100) }
}

/** The bars of one sport: kilometres or miles with one decimal, or seconds. */
export const valuesOf = (
  buckets: readonly Bucket[],
  category: WorkoutCategory,
  graph: SummaryGraph,
  isImperial: boolean,
): number[] =>
  buckets.map(({ categoryAggregateList }) => {
    const found = categoryAggregateList.find((one) => one.category === category)
    // A bucket without the sport still gives a zero, so that the bars stay in step with their
    // slots and with the other sports.
    if (!found) return 0
    // Not cut to whole seconds as the total is: 600 seconds and 50 hundredths give 600.5.
    if (graph === 'time') return found.measurementTime + found.measurementTimeCentisecond / 100
    const { convertMeterToMile, convertMeterToKirometer, roundFractionDigits } = UnitConvertUtil
    // Rounded bar by bar, so the bars added up can differ a little from the total of the
    // distances.
    return roundFractionDigits((isImperial ? convertMeterToMile : convertMeterToKirometer)(found.distance), 1)
  })
