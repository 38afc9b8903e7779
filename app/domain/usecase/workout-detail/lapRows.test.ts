/*
 * Runs laps through `getLapData`, `getIntervalData` and `getLapGraphData` and compares the texts
 * or numbers that come back. The filters get a fixed language and unit system, so the expected
 * texts don't depend on settings. The same four laps, three lengths and a rest, serve the tests of
 * rows and of stroke rates, while the others build their own.
 */
import { beforeAll, expect, test } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { LanguageCode, UnitSystem } from '@/domain/entity/constant/settings'
import { SwimKind, SwimStyle, SwimStyleDecision, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { Filters } from '@/filter/Filters'
import { getIntervalData, getLapData, getLapGraphData } from './lapRows'

const { RUN, POOL_SWIM, OPEN_WATER_SWIM } = WorkoutEvent
const filters = new Filters({
  getLanguage: () => LanguageCode.EN,
  getUnitSystem: () => UnitSystem.METRIC,
} as ApplicationSettingCallServiceImplement)
beforeAll(() => changeLanguage('en'))

const rest = { swimKind: SwimKind.REST }
/**
 * `splitTime` is in hundredths, so 8200 is 0:01:22, and the 0 of the last lap means none. The rest
 * has a distance and a pace of its own so that the rows can prove they are left out.
 */
const lengths: WorkoutLapData[] = [
  { swimLapNumber: 1, swimDistance: 25, time: 30, splitTime: 3050, intervalNumber: 1, strokeRate: 280, aveHR: 130 },
  { swimLapNumber: 2, swimDistance: 25, time: 31, splitTime: 6150, intervalNumber: 1, strokeRate: 300, aveHR: 255 },
  { ...rest, time: 20, timeCentisecond: 50, splitTime: 8200, intervalNumber: 1, distance: 9, pace: 100, aveHR: 110 },
  { swimLapNumber: 3, swimDistance: 25, time: 29, splitTime: 0, intervalNumber: 2, pace: 116, aveHR: 0 },
]

const none = '--:--:--'

test('a rest stands among the lengths with nothing but its time and the heart rate', () => {
  const rows = getLapData(filters, lengths, POOL_SWIM)
  expect(rows.map((row) => [row.lap, row.distance, row.time, row.restTime, row.splitTime, row.pace, row.hr])).toEqual([
    [1, '25', '0:00:30', none, '0:00:30', '--:--', '130'],
    [2, '25', '0:00:31', none, '0:01:01', '--:--', '-'],
    ['R', '---', none, '0:00:20', '0:01:22', '--:--', '110'],
    [3, '25', '0:00:29', none, none, '1:56', '-'],
  ])
})

// With 40, null and -1 one swum distance above zero is enough, so the other two laps show none
// instead of falling back on their 1000. With 0, null and -1 there is none above zero, and the
// general distance counts.
test.each([
  ['those that were swum count for all laps', OPEN_WATER_SWIM, [40, null, -1], ['0.0', '-,---.-', '-,---.-']],
  ['without any the general ones count', OPEN_WATER_SWIM, [0, null, -1], ['1.0', '1.0', '1.0']],
  ['a run has only general ones', RUN, [40, null, -1], ['1.0', '1.0', '1.0']],
  ['a pool shows metres', POOL_SWIM, [0, null, null], ['1,000', '1,000', '1,000']],
])('distances of laps: %s', (_, event, swum, shown) => {
  const laps = swum.map((swimDistance) => ({ swimDistance, distance: 1000 }))
  expect(getLapData(filters, laps, event).map(({ distance }) => distance)).toEqual(shown)
})

test('an interval adds up its lengths, wherever they stand, and its rests apart', () => {
  const lap = (intervalNumber: number, time: number, more?: WorkoutLapData) =>
    Object.assign(new WorkoutLapData(), { intervalNumber, time, timeCentisecond: 60, distance: 25 }, more)
  const laps = [
    lap(2, 30, { pace: 120, strokeCount: 12, aveHR: 120 }),
    lap(1, 40, { swimDistance: 50, aveHR: 255 }),
    lap(2, 31, { pace: 0, strokeCount: 0, aveHR: 140 }),
    lap(2, 15, { ...rest, pace: 500, strokeCount: 99, aveHR: 100 }),
  ]
  // Interval 2 comes first, as its first lap does. Its lengths take 30.60 and 31.60 seconds,
  // together 62.20, shown as 0:01:02, while the 15.60 of the rest stand apart. The heart rate is
  // the mean of 120, 140 and 100, rest included, and 255 leaves interval 1 without one.
  const rows = getIntervalData(filters, laps)
  expect(
    rows.map((row) => [row.interval, row.distance, row.time, row.restTime, row.pace, row.strokes, row.hr]),
  ).toEqual([
    [2, '75', '0:01:02', '0:00:15', '1:00', '12', '120'],
    [1, '50', '0:00:40', none, '--:--', '-', '-'],
  ])
})

test('as points of a graph laps have numbers, and none where there is no value', () => {
  const decided = { swimStyle: SwimStyle.CRAWL, swimStyleDecision: SwimStyleDecision.AUTO }
  const laps = [
    { lapNumber: 1, time: 300, splitTime: 123_456, aveHR: 255, pace: 0, calorie: 0, ...decided },
    { lapNumber: 2, time: 0, splitTime: 0, aveHR: 150, pace: 310, swimStyle: SwimStyle.BACK },
  ]
  // 123,456 hundredths are 1234 whole seconds. A time or a calorie count of 0 stays, as neither
  // has a rule for a run, but a split time of 0 is null.
  expect(getLapGraphData(laps, RUN)).toMatchObject([
    { lap: 1, time: 300, splitTime: 1234, hr: null, pace: null, calorie: 0, style: SwimStyle.CRAWL },
    { lap: 2, time: 0, splitTime: null, hr: 150, pace: 310, style: null },
  ])
})

test('a stroke rate shows in strokes, though laps keep tenths', () => {
  expect(getLapData(filters, lengths, POOL_SWIM)[0].strokeRate).toBe('28')
  // The mean of 280 and 300 is 290 tenths, which makes 29 strokes.
  expect(getIntervalData(filters, lengths)[0].strokeRate).toBe('29')
})
