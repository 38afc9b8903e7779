/*
 * Feeds made-up measurements to `ActivityTrendUtil` and checks the day that comes out: pulses by
 * the minute, means and activities by slots of ten minutes, amounts by the hour and their totals.
 * Times with an offset pin down that a day is judged by the measurement's own clock, wherever the
 * tests run.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseMeasureMode } from '@/domain/entity/wellness/PulseMeasureMode'
import { ActivityTrendUtil } from './ActivityTrendUtil'

const day = '2024-05-02'

/** One sample a minute. */
const measured = (start: string, end: string, pulses: string, members: Partial<PulseInformationData> = {}) =>
  Object.assign(new PulseInformationData(), {
    startDatetime: parseDate(start),
    endDatetime: parseDate(end),
    measureMode: PulseMeasureMode.PULSE,
    measureCycle: 60,
    trendMeasureCycle: 60,
    pulseList: pulses,
    ...members,
  })
const list = (count: number, value: number): string => Array.from({ length: count }, () => value).join()
/**
 * Keeps only the minutes with a pulse, as pairs of minute and value; the minutes are texts because
 * `Object.entries` gives keys as such.
 */
const pulsesOf = (date: string, ...given: PulseInformationData[]) =>
  Object.entries(ActivityTrendUtil.createDayPulseList(date, given)).filter(([, pulse]) => pulse)

test('the first pulse of each minute counts, if a heart can beat like that', () => {
  const pulses = measured('2024-05-02T10:00:00', '2024-05-02T10:05:00', '27,28,240,241,NaN')
  const later = measured('2024-05-02T10:00:00', '2024-05-02T10:02:00', '90,91')
  // 27 and 241 lie outside 28 to 240. Minute 600 is thus still free for the later 90, while the 28
  // in minute 601 keeps out the 91.
  expect(pulsesOf(day, pulses, later)).toEqual([
    ['600', 90],
    ['601', 28],
    ['602', 240],
  ])
})

test('a day without measurements has no minutes, one without a pulse has all of them', () => {
  const other = measured('2024-05-01T10:00:00', '2024-05-01T10:05:00', list(5, 70))
  expect(ActivityTrendUtil.createDayPulseList(day, [other])).toEqual([])
  // One sample of 60 seconds doesn't cover the measurement, so its 70 is left out, yet the day
  // counts as measured.
  const short = measured('2024-05-02T10:00:00', '2024-05-02T10:05:00', '70', { measureMode: PulseMeasureMode.SIMPLE })
  expect(ActivityTrendUtil.createDayPulseList(day, [short])).toEqual(Array(1440).fill(0))
})

test('what crosses midnight by a few minutes moves behind it', () => {
  // Built anew for each call, because the correction of times changes the object itself.
  const across = () => measured('2024-05-01T23:55:00', '2024-05-02T00:05:00', list(10, 70))
  // The ten samples from 23:55 on land in minutes 0 to 9, and the day before gets none.
  expect(pulsesOf(day, across()).map(([minute]) => Number(minute))).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9])
  expect(pulsesOf('2024-05-01', across())).toEqual([])
})

test('what runs long past midnight is shared by both days', () => {
  const night = () =>
    measured('2024-05-01T23:00:00+09:00', '2024-05-02T00:30:00+09:00', `${list(60, 60)},${list(30, 50)}`, {
      steps: 90,
      fatBurnZoneDuration: 900,
      activityTrendList: `${list(60, ActivityTrend.SHALLOW_SLEEP)},${list(30, ActivityTrend.DEEP_SLEEP)}`,
    })
  const before = ActivityTrendUtil.calcActivityTrend('2024-05-01', [night()])!
  // Of 5400 seconds 3600 lie before midnight, so this day gets two thirds: 60 of 90 steps and 600
  // of 900 seconds.
  expect(before).toMatchObject({ measureDuration: 3600, steps: 60, fatBurnZoneDuration: 600 })
  // 23:00 begins slot 23 * 6 = 138, which leaves six slots with a pulse.
  expect(before.pulseList).toBe(`${list(138, 0)},${list(6, 60)}`)
  expect(before.activityTrendList).toBe(`${list(138, -1)},${list(6, 1)}`)
  const after = ActivityTrendUtil.calcActivityTrend('2024-05-02', [night()])!
  expect(after).toMatchObject({ measureDuration: 1800, steps: 30, fatBurnZoneDuration: 300 })
  expect(after.stepsList).toBe(`30,${list(23, 0)}`)
  expect(after.pulseList).toBe(`${list(3, 50)},${list(141, 0)}`)
  expect(ActivityTrendUtil.calcActivityTrend('2024-05-03', [night()])).toBeNull()
})

test('a slot shows the mean of its pulses and what happened most', () => {
  const { NONE, NON_ACTIVITY, ACTIVITY, MENTAL_HIGH_STRESS } = ActivityTrend
  const trend = [NONE, NONE, NONE, NON_ACTIVITY, ACTIVITY, ACTIVITY, NON_ACTIVITY, MENTAL_HIGH_STRESS]
  // 255 and 0 drop out: (60 + 61 + 6 * 63) / 8 = 62.375, shown as 62. `NONE` isn't counted, and of
  // the two activities that occur twice the earlier one wins.
  const pulse = measured('2024-05-02T10:00:00', '2024-05-02T10:10:00', '60,61,255,0,63,63,63,63,63,63', {
    activityTrendList: trend.join(),
  })
  const { pulseList, activityTrendList } = ActivityTrendUtil.calcActivityTrend(day, [pulse])!
  expect([pulseList!.split(',')[60], activityTrendList!.split(',')[60]]).toEqual(['62', String(NON_ACTIVITY)])
  // Nobody knows when it happened.
  pulse.trendMeasureCycle = null
  expect(ActivityTrendUtil.calcActivityTrend(day, [pulse])!.activityTrendList).toBe(list(144, NONE))
})

test('a day is the sum of its measurements', () => {
  const amounts = {
    exerciseCalorieOut: 12,
    restCalorieOut: 58.6,
    steps: 300,
    estimateDistance: 216,
    upperZoneLimit: 125,
  }
  const hour = (start: string) => measured(`${day}T${start}:00:00`, `${day}T${start}:59:59`, list(60, 70), amounts)
  // A cycle of 0 leaves it untimed: it adds nothing to the sums, and alone it makes no day.
  const unreadable = measured(`${day}T12:00:00`, `${day}T12:59:59`, list(60, 70), { ...amounts, measureCycle: 0 })
  const record = ActivityTrendUtil.calcActivityTrend(day, [hour('10'), hour('11'), unreadable])!
  expect(record).toMatchObject({
    date: day,
    exerciseCalorieOut: 24,
    restCalorieOut: 117,
    totalCalorieOut: 141,
    measureDuration: 7200,
    steps: 600,
    estimateDistance: 432,
    upperZoneLimit: 125,
    updateStatus: 0,
  })
  // The running sum goes from 58.6 to 117.2: 59 for the first hour, then 117 - 59 = 58. Rounding
  // each hour by itself would give 118 in all.
  expect(record.restCalorieOutList).toBe(`${list(10, 0)},59,58,${list(12, 0)}`)
  expect(record.measureDurationList).toBe(`${list(10, 0)},3600,3600,${list(12, 0)}`)
  expect(ActivityTrendUtil.calcActivityTrend(day, [unreadable])).toBeNull()
})

test('the parts of a day follow the clock of the time itself', () => {
  const time = parseDate('2024-05-02T23:59:59-03:30')!
  // 23:59:59 is second 86399 of the day: minute 1439, slot 143, hour 23.
  expect([1, 10, 60].map((minutes) => ActivityTrendUtil.timeToPulseListIndex(time, minutes))).toEqual([1439, 143, 23])
  // In universal time the two would swap days: the first is 03:00 on 2 May, the second 10:10 on 1
  // May.
  const pulses = ['2024-05-01T23:30:00-03:30', '2024-05-02T00:10:00+14:00'].map((start) => measured(start, start, ''))
  expect(ActivityTrendUtil.narrowDownList(day, pulses)).toEqual([pulses[1]])
})
