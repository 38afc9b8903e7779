/*
 * Follows one day, given as a partial record, through the graphs that `ActivityGraphDataUtil`
 * builds of it and through its checks and sums of calories. `day`, `meal` and `slots` give only
 * what a test is about, so the handling of missing values is tested along the way.
 */
import { expect, test } from 'vitest'
import { ActivityGraphDataUtil } from './ActivityGraphDataUtil'
import { ActivityTrendDto } from './ActivityTrendDto'
import { DateUtil } from './DateUtil'
import { ExerciseZone, MindZone } from './graphRecords'
import { MealDto } from './MealDto'

const { NONE, UPPER_ZONE, FAT_BURN_ZONE, BELOW_ZONE } = ExerciseZone

const day = (members: Partial<ActivityTrendDto>) => Object.assign(new ActivityTrendDto(), members)
const meal = (start: string, calorieIn: number) =>
  Object.assign(new MealDto(), { startDatetime: DateUtil.parse(`2024-05-01T${start}`), calorieIn })
/** The first values of a whole day. */
const slots = (...values: number[]) => Array.from({ length: 144 }, (_, slot) => values[slot] ?? 0)

test('exercise is told by the limits of the fat-burning zone, which belong to it', () => {
  const measured = { activityTrend: slots(5, 5, 5, 5, 4), pulse: slots(104, 105, 125, 126, 150) }
  const zonesOf = (members: Partial<ActivityTrendDto>) =>
    ActivityGraphDataUtil.createDailyExerciseGraph(day({ ...measured, ...members })).zone.slice(0, 5)
  const limits = { lowerZoneLimit: 105, upperZoneLimit: 125 }
  // 105 and 125 still burn fat, 104 lies below and 126 above. The last slot has a pulse of 150 but
  // another activity, so it gets no zone.
  expect(zonesOf(limits)).toEqual([BELOW_ZONE, FAT_BURN_ZONE, FAT_BURN_ZONE, UPPER_ZONE, NONE])
  expect(zonesOf({ lowerZoneLimit: 105 })).toEqual(Array(5).fill(NONE))
  // 143 values can't be matched to slots, so the whole list counts as no activity.
  expect(zonesOf({ ...limits, activityTrend: slots(5).slice(1) })).toEqual(Array(5).fill(NONE))
  // Here the pulses fall back to zeros, which lie below the limit of 105 wherever there is
  // activity.
  expect(zonesOf({ ...limits, pulse: slots(150).slice(1) })).toEqual([...Array<ExerciseZone>(4).fill(BELOW_ZONE), NONE])
})

test('the mind shows stress and rest, whatever the pulse', () => {
  const { pulses, zone } = ActivityGraphDataUtil.createDailyMindGraph(day({ activityTrend: slots(6, 3, 7, -1) }))
  expect(zone.slice(0, 4)).toEqual([MindZone.HIGH_STRESS_ZONE, MindZone.LOW_STRESS_ZONE, MindZone.NONE, MindZone.NONE])
  expect(pulses).toEqual(slots())
  // `MindZone.NONE` is 0, so a missing day gives the same 144 zeros.
  expect(ActivityGraphDataUtil.createDailyMindGraph(null).zone).toEqual(slots())
})

test('calories go by the hour, meals by their own clock', () => {
  const none = Array<number>(24).fill(0)
  const meals = [meal('07:59:00', 300), null, meal('07:00:00', 50)]
  const counted = ActivityGraphDataUtil.createDailyCalorieGraph(day({ exerciseCalorieOut: [80] }), meals)
  // Without a `totalDuration` above 0 the 80 can't be called exercise and goes to `mix_out`. Both
  // meals fall in hour 7: 300 + 50 = 350.
  expect(counted).toEqual({ exercise_out: none, rest_out: none, mix_out: [80], eat_in: none.with(7, 350) })
  const measured = day({ exerciseCalorieOut: [80], restCalorieOut: [60], totalDuration: 1 })
  expect(ActivityGraphDataUtil.createDailyCalorieGraph(measured, null)).toEqual({
    exercise_out: [80],
    rest_out: [60],
    mix_out: none,
    eat_in: none,
  })
})

test('a list that lacks an hour shows no steps', () => {
  const steps = Array<number>(23).fill(9)
  // The 23 values aren't padded but replaced by zeros.
  expect(ActivityGraphDataUtil.createDailyStepGraph(day({ steps })).steps).toEqual(Array(24).fill(0))
  expect(ActivityGraphDataUtil.createDailyStepGraph(day({ steps: [...steps, 9] })).steps).toEqual([...steps, 9])
})

// In the first three rows a measured exercise of 0 counts as data, an absent one doesn't, nor does
// a 0 without measured time. A meal counts only beside a day, and null for the meals outweighs the
// day's 300.
test.each<[boolean, Partial<ActivityTrendDto> | null, number | null]>([
  [true, { totalDuration: 1, totalExerciseCalorieOut: 0, totalRestCalorieOut: 1500 }, 0],
  [false, { totalDuration: 1, totalRestCalorieOut: 1500 }, 0],
  [false, { totalDuration: 0, totalExerciseCalorieOut: 0, totalRestCalorieOut: 1500 }, 0],
  [true, { totalExerciseCalorieOut: 300, totalRestCalorieOut: 0 }, 0],
  [true, {}, 300],
  [false, null, 300],
  [false, { totalExerciseCalorieOut: 300, totalRestCalorieOut: 0 }, null],
])('calories to show: %s for %j and a meal of %j', (expected, members, eaten) => {
  const one = members && day(members)
  const meals = eaten === null ? null : [meal('07:00:00', eaten)]
  expect(ActivityGraphDataUtil.hasDailyCalorieData(one, meals)).toBe(expected)
  // Over several days meals count even if no day has a record: null with a meal of 300 is false
  // above and true here.
  expect(ActivityGraphDataUtil.hasTermsCalorieData([null, one], meals)).toBe(one ? expected : eaten !== null)
})

test('a day without measured time tells nothing of exercise and rest', () => {
  const counted = day({ totalDuration: 0, totalExerciseCalorieOut: 1800 })
  // Called without its class, it would fail if it relied on `this`.
  const { createDailyCalorieSummary: summarise } = ActivityGraphDataUtil
  expect(summarise(counted, [])).toEqual({ total_out: 1800, exercise_out: 0, rest_out: 0, mix_out: 1800, eat_in: 0 })
  // Null for the meals empties the sum although the day has 1800.
  expect(summarise(counted, null).total_out).toBe(0)
  expect(summarise(null, [meal('07:00:00', 300)]).eat_in).toBe(0)
})
