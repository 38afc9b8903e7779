/*
 * Cuts the time that a summary covers into empty buckets and adds the workouts up in them by
 * category. `createSummaryTerm` derives the range and the buckets from the end date, newest first,
 * with totals of zero. `fillBuckets` then walks rows and buckets together and changes those totals
 * in place, so the rows have to come newest first as well.
 */
import { formatDate, isoDay, parseDate } from '@/base/dates'
import { WeekdayId } from '@/domain/entity/constant/settings'
import type { WorkoutAggregateInfoOfDB } from '@/domain/entity/workout/WorkoutAggregateInfoOfDB'
import { WorkoutAggregateInformationData } from '@/domain/entity/workout/WorkoutAggregateInformationData'
import { WorkoutCategoryAggregateInformationData } from '@/domain/entity/workout/WorkoutCategoryAggregateInformationData'
import {
  WorkoutAggregateTagetCategoryList,
  WorkoutAggregateTerm,
  WorkoutAggregateUnit,
  WorkoutEvent,
} from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'

/**
 * These are 98 days. Even when 6 of them lie after the end date, 92 remain, as many as the longest
 * three months have.
 */
const weeksShown = 14

/** What a summary reaches over, cut into days, weeks or months from the newest on. */
export interface SummaryTerm {
  /**
   * The grain of the rows, not of the buckets: weeks are filled from rows by day.
   */
  readonly unit: WorkoutAggregateUnit
  readonly from: string
  readonly to: string
  readonly buckets: WorkoutAggregateInformationData[]
}

export function createSummaryTerm(endDate: string, term: WorkoutAggregateTerm, weekdayId: WeekdayId): SummaryTerm {
  const end = parseDate(endDate)!
  switch (term) {
    case WorkoutAggregateTerm.THREE_MONTH: {
      const lastWeekday = weekdayId === WeekdayId.MONDAY ? 7 : 6
      // Goes on to the last day of the week. A Wednesday (3) in a week from Monday gives (7 - 3 +
      // 7) % 7 = 4 days, up to Sunday. The added 7 keeps a Sunday in a week that ends on Saturday
      // from giving -1.
      const to = end.plus({ days: (lastWeekday - end.weekday + 7) % 7 })
      const weeks = createBuckets(weeksShown, (back) => {
        const endOfWeek = to.minus({ weeks: back })
        return { startDate: isoDay(endOfWeek.minus({ days: 6 })), endDate: isoDay(endOfWeek) }
      })
      return { unit: WorkoutAggregateUnit.DAY, from: weeks.at(-1)!.startDate!, to: isoDay(to), buckets: weeks }
    }
    case WorkoutAggregateTerm.ONE_YEAR: {
      const from = end.minus({ years: 1 }).plus({ days: 1 })
      // A year up to 2024-05-15 starts on 2023-05-16 and touches May twice, hence 13 months. Up to
      // 2024-05-31 it starts on 2023-06-01, and 12 are enough.
      const months = createBuckets(from.month === end.month ? 13 : 12, (back) => ({
        month: formatDate(end.minus({ months: back }), 'YYYY-MM'),
      }))
      return { unit: WorkoutAggregateUnit.MONTH, from: isoDay(from), to: isoDay(end), buckets: months }
    }
    default: {
      const from = end.minus({ months: 1 }).plus({ days: 1 })
      // Up to 2024-05-15 the month starts on 2024-04-16: 29 days apart, 30 with both ends.
      const days = createBuckets(end.diff(from, 'days').days + 1, (back) => ({
        date: isoDay(end.minus({ days: back })),
      }))
      return { unit: WorkoutAggregateUnit.DAY, from: isoDay(from), to: isoDay(end), buckets: days }
    }
  }
}

/**
 * The date fields are null unless `datesOf` sets them, and `covers` tells the kinds of bucket
 * apart by that.
 */
const createBuckets = (count: number, datesOf: (back: number) => Partial<WorkoutAggregateInformationData>) =>
  Array.from({ length: count }, (_, back) =>
    Object.assign(
      new WorkoutAggregateInformationData(),
      { date: null, startDate: null, endDate: null, month: null },
      datesOf(back),
      { categoryAggregateList: createWorkoutCategoryAggregateList() },
    ),
  )

export const createWorkoutCategoryAggregateList = (): WorkoutCategoryAggregateInformationData[] =>
  WorkoutAggregateTagetCategoryList.map((category) =>
    Object.assign(new WorkoutCategoryAggregateInformationData(), {
      category,
      distance: 0,
      measurementTime: 0,
      measurementTimeCentisecond: 0,
    }),
  )

/** Both come newest first, so one walk is enough. */
export function fillBuckets(
  buckets: readonly WorkoutAggregateInformationData[],
  rows: WorkoutAggregateInfoOfDB[],
): void {
  let at = 0
  for (const row of rows) {
    // The place isn't moved on after a match, as several rows may fall into one bucket.
    while (at < buckets.length && !covers(buckets[at], row.date)) at++
    if (at === buckets.length) return
    addWorkoutCategoryAggregateValue(row, buckets[at].categoryAggregateList)
  }
}

function covers({ date, startDate, endDate, month }: WorkoutAggregateInformationData, day: string): boolean {
  // The texts sort like the dates they stand for. For a month the row's date has to read like
  // 2024-05.
  return startDate && endDate ? startDate <= day && day <= endDate : day === (date ?? month)
}

export function addWorkoutCategoryAggregateValue(
  row: WorkoutAggregateInfoOfDB,
  totals: readonly WorkoutCategoryAggregateInformationData[],
): void {
  const category = WorkoutInformationData.workoutEventToCategory(row.event)
  const total = totals.find((one) => one.category === category)!
  // Hundredths carry over into seconds: 1 s 70 and 2 s 50 make 120 hundredths, so 4 s 20.
  const centiseconds = total.measurementTimeCentisecond + row.measurementTimeCentisecond
  total.distance += metresOf(row)
  total.measurementTime += row.measurementTime + Math.floor(centiseconds / 100)
  total.measurementTimeCentisecond = centiseconds % 100
}

/** Of a swim only what was swum. Legs count as their session has them. */
export const metresOf = ({ event, distance, swimDistance }: WorkoutAggregateInfoOfDB): number =>
  event === WorkoutEvent.POOL_SWIM || event === WorkoutEvent.OPEN_WATER_SWIM ? swimDistance : distance
