/*
 * Stored days go through ActivityTrendUtil here, out to the shown form and back, and through the
 * refill of rest calories. The clock stands at 14:30 on the stored day, so the refill has a fixed
 * "now" to stop at. stored() builds a fresh record on every call, which lets a test compare a used
 * record with an untouched one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SexId } from '@/domain/entity/constant/settings'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { ActivityTrendUtil } from './ActivityTrendUtil'

/**
 * Hours without a value become 0, so hours(50) is "50,0,0" and so on up to 24 entries.
 */
const hours = (...values: number[]): string => Array.from({ length: 24 }, (_, hour) => values[hour] ?? 0).join()
const day = '2024-05-01'

/**
 * totalCalorieOut disagrees with 100 + 50, which shows whether the way back copies it or adds it
 * up anew.
 */
const stored = () =>
  Object.assign(new WellnessActivityInformationData(), {
    activityId: 7,
    date: day,
    pulseList: '70,71',
    exerciseCalorieOut: 100,
    exerciseCalorieOutList: hours(100),
    restCalorieOut: 50,
    restCalorieOutList: hours(50),
    totalCalorieOut: 999,
    measureDuration: 3600,
    measureDurationList: hours(3600),
    steps: 12,
    stepsList: hours(12),
    deepSleepDuration: 60,
    shallowSleepDuration: 120,
    physicalHighStressDuration: 180,
    physicalLowStressDuration: 240,
    updateStatus: 2,
    lastUpdateDatetime: null,
  })

test('a stored day becomes a shown one and comes back', () => {
  const shown = ActivityTrendUtil.convertWellnessActivityInfoToWebEntity(stored())
  expect(shown).toMatchObject({ totalDuration: 360_000, sleepSleepDuration: 120, pulse: [70, 71], activityTrend: [] })
  expect(shown.duration!.slice(0, 2)).toEqual([360_000, 0])
  expect(shown.date.formatUtc()).toBe('2024-05-01T00:00:00Z')
  const back = ActivityTrendUtil.convertWebEntityToWellnessActivityInfo(shown)
  expect(back).toMatchObject({ date: day, measureDuration: 3600, shallowSleepDuration: 120, totalCalorieOut: 150 })
  expect(back.measureDurationList).toBe(hours(3600))
  // The way back divides into a new list; dividing in place would leave 3600 here.
  expect(shown.duration![0]).toBe(360_000)
})

// Month 4 is May, and the parts are local time, so it is 14:30 in whatever zone the tests run.
// Only Date is faked; timers run as usual.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 4, 1, 14, 30), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const restOf = (record: WellnessActivityInformationData) => record.restCalorieOutList!.split(',').map(Number)

test('today gets its rest calories up to now by the clock of the phone', () => {
  const empty = ActivityTrendUtil.getActivityTrendOfNullValue(day)
  const filled = ActivityTrendUtil.calorieResetting(empty, '1974-05-01', SexId.MALE, 170, 70)
  // 1540.97 kcal a day.
  expect(restOf(filled)).toEqual([...Array<number>(14).fill(64), 32, ...Array<number>(9).fill(0)])
  // 1540.97 × 14.5 / 24 is 931, while the rounded hours add up to 14 × 64 + 32 = 928: the total
  // doesn't come from the rounded list.
  expect(filled).toMatchObject({ restCalorieOut: 931, totalCalorieOut: 931, exerciseCalorieOut: 0 })
})

test('what the graphs have no place for stays with the day', () => {
  const before = stored()
  const filled = ActivityTrendUtil.calorieResetting(before, '1974-05-01', SexId.FEMALE, 170, 70)
  expect(filled).toMatchObject({
    activityId: 7,
    deepSleepDuration: 60,
    shallowSleepDuration: 120,
    physicalHighStressDuration: 180,
    physicalLowStressDuration: 240,
    updateStatus: 2,
    lastUpdateDatetime: null,
    steps: 12,
  })
  // Hour 0 has its 3600 measured seconds and keeps 50; hour 1 has none and gets the computed 59.
  expect(restOf(filled).slice(0, 2)).toEqual([50, 59])
  expect(before).toEqual(stored())
})

test.each([
  [SexId.MALE, 64],
  [1, 64],
  [SexId.FEMALE, 59],
  [null, 59],
  ['x', 59],
])('the sex %j', (sex, kilocalories) => {
  const empty = ActivityTrendUtil.getActivityTrendOfNullValue(day)
  expect(restOf(ActivityTrendUtil.calorieResetting(empty, '1974-05-01', sex, 170, 70))[0]).toBe(kilocalories)
})

test.each([null, undefined, ''])('with the birthday %j nobody burns anything at rest', (birthday) => {
  const filled = ActivityTrendUtil.calorieResetting(stored(), birthday, null, 170, 70)
  expect(restOf(filled).slice(0, 2)).toEqual([50, 0])
  expect(filled).toMatchObject({ restCalorieOut: 50, steps: 12 })
})

test('numbers come from text as far as there are any', () => {
  // The fraction is cut off, and text that is no number holds its place as NaN, so later entries
  // keep their index.
  expect(ActivityTrendUtil.stringToNumberList('12.7,x,-3')).toEqual([12, NaN, -3])
  expect(ActivityTrendUtil.stringToNumberList('')).toEqual([])
  expect(ActivityTrendUtil.numberListToString([])).toBe('')
})
