/*
 * Checks the energy a body burns at rest and how a day's record is completed with it. The fixtures
 * are tuned to round numbers: the person turns fifty on the tested date and burns 1500 kcal a day,
 * which is 62.5 an hour. The days come in two kinds, with measured time, where rest is filled in
 * by the hour, and without it, where values are emptied or taken from the step counts.
 */
import { expect, test } from 'vitest'
import { ActivityDto } from './ActivityDto'
import { ActivityGraphDataUtil } from './ActivityGraphDataUtil'
import { ActivityTrendDto } from './ActivityTrendDto'
import { DateUtil } from './DateUtil'
import { SexId } from './HalcyxConstants'

const { basalMetabolism, refillActivityTrendRestCalorie } = ActivityGraphDataUtil
const date = DateUtil.parse('2024-05-01')!
const birthday = DateUtil.parse('1974-05-01')!
const hours = (count: number, value: number, rest = 0) =>
  Array.from({ length: 24 }, (_, hour) => (hour < count ? value : rest))

// The first row is 66.47 + 13.75 * 70 + 5 * 170 - 6.76 * 50. In the last one a height of 0 falls
// back to the default just as null does, and an unknown sex takes the men's formula.
test.each([
  [170, 70, SexId.MALE, 1540.97],
  [170, 70, SexId.FEMALE, 1414.8],
  [0, null, null, 1540.97],
])('%i cm, %i kg and sex %s burn %d kcal', (height, weight, sex, expected) => {
  expect(basalMetabolism(date, birthday, height, weight, sex)).toBeCloseTo(expected)
})

// Age goes in as whole years, so the result drops by one year's 6.76 overnight and not little by
// little.
test('a year more counts from the birthday on', () => {
  const at = (text: string) => basalMetabolism(DateUtil.parse(text)!, birthday, 170, 70, SexId.MALE)
  expect(at('2024-04-30') - at('2024-05-01')).toBeCloseTo(6.76)
})

/** Of this weight somebody of fifty burns 1500 kcal a day. */
const weight = (1500 - 66.47 - 5 * 170 + 6.76 * 50) / 13.75
/**
 * Without a time the day counts as over, and its hours are filled up to the next midnight.
 */
const refill = (members: Partial<ActivityTrendDto>, now?: string, activity?: ActivityDto) => {
  const source = Object.assign(new ActivityTrendDto(), { date, ...members })
  const end = now ? DateUtil.parse(`2024-05-01T${now}`) : null
  return refillActivityTrendRestCalorie(source, date, end, birthday, 170, weight, SexId.MALE, activity)
}
const measured = { totalDuration: 360_000, restCalorieOut: hours(24, 50), totalRestCalorieOut: 1200 }

// An unmeasured hour loses its stored 50 and gets 62.5, shown as 63. At 14:30 the hour from 14:00
// on gets half of that, 31, and later ones nothing, so the total changes by 2 * 12.5 - 18.75 - 9 *
// 50 = -443.75, from 1200 to 756. Fully measured hours keep even their fraction, because rounding
// is done only where something is added.
test.each([
  ['no hour', {}, undefined, hours(24, 63), 1500],
  [
    'the first twelve',
    { duration: hours(12, 360_000) },
    '14:30:00',
    [...hours(12, 50).slice(0, 12), 63, 63, 31, ...hours(9, 0).slice(0, 9)],
    756,
  ],
  ['half of each', { duration: hours(24, 180_000) }, undefined, hours(24, 81), 1950],
  ['all of each', { duration: hours(24, 360_000), restCalorieOut: hours(24, 50.5) }, undefined, hours(24, 50.5), 1200],
])('a day on which %s was measured', (_, members, now, rest, total) => {
  const day = refill({ ...measured, ...members }, now)
  expect([day.restCalorieOut, day.totalRestCalorieOut]).toEqual([rest, total])
})

// Nothing can be added without an age, yet the 23 unmeasured hours still lose their 50 each: 1200
// - 1150 = 50.
test('without a birthday only measured hours keep their rest', () => {
  const source = Object.assign(new ActivityTrendDto(), { ...measured, duration: hours(1, 360_000) })
  const day = refillActivityTrendRestCalorie(source, date, null, null, 170, 70, SexId.MALE, null)
  expect([day.restCalorieOut, day.totalRestCalorieOut]).toEqual([hours(1, 50), 50])
})

const unmeasured = {
  id: 'a',
  totalDuration: 0,
  pulse: Array<number>(100).fill(70),
  steps: hours(24, 5),
  totalSteps: 120,
  upperZoneLimit: 125,
  mentalLowStressDuration: 60,
}

test('without measured time only the measurement itself stays', () => {
  const day = refill(unmeasured)
  expect(day).toMatchObject({
    id: 'a',
    steps: hours(0, 0),
    totalSteps: 0,
    upperZoneLimit: 125,
    mentalLowStressDuration: 0,
  })
  expect(day.restCalorieOut).toEqual(hours(0, 0))
  // The 100 pulses are padded with 0 up to 144 slots, while missing activities become -1, since 0
  // stands for deep sleep there.
  expect([day.pulse!.length, day.pulse![99], day.pulse![100], day.activityTrend![143]]).toEqual([144, 70, 0, -1])
  // A negative duration is not measured time either, but step counts are taken over only at
  // exactly 0.
  expect(refill({ ...unmeasured, totalDuration: -1 }, undefined, new ActivityDto())).toMatchObject({
    totalDuration: -1,
    totalSteps: 0,
  })
})

test('or what was counted by steps', () => {
  const counted = { steps: 900, estimateDistance: 640, totalCalorieOut: 1800 }
  const hourItems = [{ hour: 9, steps: 900, estimateDistance: 640, totalCalorieOut: 80 }]
  const day = refill(unmeasured, undefined, { ...counted, hourTotal: 24, hourItems })
  expect(day).toMatchObject({
    totalSteps: 900,
    totalDistance: 640,
    totalExerciseCalorieOut: 1800,
    totalRestCalorieOut: 0,
  })
  expect([day.steps![9], day.distance![9], day.exerciseCalorieOut![9], day.steps![10]]).toEqual([900, 640, 80, 0])
  // Without hourTotal the totals are still taken over, but the hours stay at zero.
  expect(refill(unmeasured, undefined, { ...counted, hourItems }).steps).toEqual(hours(0, 0))
})
