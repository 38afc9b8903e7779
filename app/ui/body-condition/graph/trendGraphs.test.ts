/*
 * Checks the numbers behind the graphs without drawing anything: the room around lines, the top
 * and ticks of workout bars, the sums of workouts and the bars of exercise by month. The expected
 * values are exact, so they also pin down the rounding and where one rule gives way to the next.
 */
import { expect, test } from 'vitest'
import { localDate } from '@/base/dates'
import { HalcyxDate } from '@/domain/entity/graph/forScreens'
import { WorkoutCategory } from '@/domain/entity/workout/workoutDefine'
import type { StackBarExerciseData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import { BodyConditionDispModeType } from '@/domain/usecase/body-condition/ShownPeriod'
import { slotsOf } from '@/domain/usecase/body-condition/trendSlots'
import { trendOf } from './drawTrendBars'
import { getGraphBorder } from './drawTrendLine'
import { scaleOf } from './drawWorkouts'
import { aggregateSummaryDistanceAndTime, valuesOf } from './workoutSums'

// A single value, a reach of just 0.2, a wider reach and values out of order: each takes another
// way through the choice of room.
test.each([
  [[65], [64.8, 65.2]],
  [
    [65, 65.2],
    [64.9, 65.3],
  ],
  [
    [70, 72.4],
    [69.88, 72.52],
  ],
  [
    [70, 72, 68],
    [67.8, 72.2],
  ],
])('lines through %j have room from and to %j', (values, range) => expect(getGraphBorder(values)).toEqual(range))

// The parts of a slot are added before the top is chosen: 0.3 and 0.1 make 0.4, which is lifted to
// the least top of 0.6, and 7200 and 4200 make 11400. The highest bar needn't have a tick of its
// own, as the last row shows with a top of 7200 and a last tick of 6000.
test.each([
  ['distance', [0, 0], 4, [0, 1, 2, 3, 4]],
  ['distance', [0.3, 0.1], 0.6, [0, 0.2, 0.4, 0.6]],
  ['time', [4, 0], 6, [0, 1, 2, 3, 4, 5]],
  ['time', [7200, 4200], 11_400, [0, 3600, 7200, 10_800]],
  ['time', [7200, 0], 7200, [0, 1200, 2400, 3600, 4800, 6000]],
] as const)('bars of %s with the parts %j reach up to %d', (graph, parts, top, ticks) => {
  // The second slot has no value and must count as zero.
  const series = parts.map((part) => ({ values: [part, null], fill: '' }))
  expect(scaleOf(series, graph)).toEqual({ top, ticks })
})

test('workouts are added up exactly, and shown in the user’s unit', () => {
  const sport = (category: WorkoutCategory, distance: number, measurementTime: number, parts: number) => ({
    category,
    distance,
    measurementTime,
    measurementTimeCentisecond: parts,
  })
  const run = sport(WorkoutCategory.CATEGORY_1, 1609.344, 600, 50)
  const day = { categoryAggregateList: [run, sport(WorkoutCategory.OTHER, 2500, 1200, 75)] }
  // 600.50 and 1200.75 seconds make 1801.25, of which 1801 are kept. Cutting each workout first
  // would give 1800.
  expect(aggregateSummaryDistanceAndTime([day])).toEqual({ distance: 4109.344, time: 1801 })
  const values = (graph: 'distance' | 'time', isImperial: boolean) =>
    valuesOf([day], WorkoutCategory.CATEGORY_1, graph, isImperial)
  // 1609.344 metres are one mile or, rounded, 1.6 kilometres. Time keeps its half second and
  // doesn't depend on the unit.
  expect([values('distance', false), values('distance', true), values('time', true)]).toEqual([[1.6], [1], [600.5]])
})

test('with the goal of exercise the bars of each month leave out the time of warming up', () => {
  // One day in January and the first and last of February, so that a day put into the wrong month
  // would show.
  const exercise = ['2024-01-31', '2024-02-01', '2024-02-29'].map((day): StackBarExerciseData => {
    const date = new HalcyxDate(localDate(day)!, true)
    return { date, below: 600, fat_burn: 1000, max: 2000, value: 3600 }
  })
  const period = {
    mode: BodyConditionDispModeType.DISP_MODE_1YEAR,
    start: localDate('2024-01-01')!,
    end: localDate('2024-12-31')!,
  }
  const trend = (isGoalShown: boolean) =>
    trendOf('exercise', { graphData: [], stackBarGraphData: { exercise } }, slotsOf(period, null), isGoalShown)
  const months = ({ series }: ReturnType<typeof trend>) => series.map(({ values }) => values.slice(0, 3))
  // February has two days of 3600 seconds, which make the range of 7200.
  expect([trend(false).range, months(trend(false))]).toEqual([
    [0, 7200],
    [
      [600, 1200, 0],
      [1000, 2000, 0],
      [2000, 4000, 0],
    ],
  ])
  // Without the 600 seconds of each day February falls to 6000, and one series is gone.
  expect([trend(true).range, months(trend(true)).length]).toEqual([[0, 6000], 2])
})
