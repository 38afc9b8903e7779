/*
 * Checks the data behind the activity cards from the stored records to the finished graphs. The
 * helpers write days, sleeps and meals for one user into a datastore, and look then asks for the
 * day, week or month around a date, so a test has to write before it looks. Days are covered with
 * their pulse curves and hourly bars, longer terms with their sums and a bar for each day. Several
 * cases sit on borders: midnight, a changed clock, the end of a week and the oldest day.
 */
import { expect, test } from 'vitest'
import { isoDay, localDate, parseDate } from '@/base/dates'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { ask } from '@/gateway/ask'
import { moveToNewYork } from '@sandbox/moveToNewYork'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { ActivityDetailDataUseCaseServiceImplement } from './ActivityDetailDataUseCaseServiceImplement'
import { ActivityDetailDispModeType as Mode, termAround } from './terms'

const { datastore, main, its } = withDatastore()
const { DISP_MODE_DAY: DAY, DISP_MODE_WEEK: WEEK, DISP_MODE_MONTH: MONTH } = Mode

/**
 * Goals come from the same datastore as the activities, while user and first weekday are fixed;
 * the records have to be written for that same user to be found.
 */
const data = new ActivityDetailDataUseCaseServiceImplement(
  datastore,
  { getGoal: (day) => ask(datastore.getActivityGoalInfo, 'runner', isoDay(day)) },
  { getUserId: () => 'runner', getWeekdayId: () => WeekdayId.MONDAY },
)
const look = (mode: Mode, day: string) =>
  its.page.run(() => data.getActivityCardData(termAround(mode, localDate(day)!, WeekdayId.MONDAY)))

/** By a watch that measures the pulse. */
const wear = (date: string, members: Partial<WellnessActivityInformationData>) =>
  main(datastore.setWellnessActivityInfo, 'runner', { date, updateStatus: 0, measureDuration: 60, ...members })
/** By one that only counts steps. */
const walk = (date: string, steps: number, hour = 8) =>
  main(datastore.setSimpleActivityInfo, 'runner', {
    date,
    steps,
    estimateDistance: steps * 0.7,
    totalCalorieOut: steps / 20,
    serialNumber: 'a',
    hourItems: [{ hour, steps, estimateDistance: steps * 0.7, totalCalorieOut: steps / 20 }],
  })
/**
 * The offset is fixed, and the tests expect the hours as they are written here: 23:27 has to come
 * out as 23:27, whatever the zone of the machine.
 */
const sleep = (start: string, end: string, levels: object = {}) =>
  main(datastore.registerSleepInfo, 'runner', {
    startDatetime: parseDate(`${start}:00+01:00`),
    endDatetime: parseDate(`${end}:00+01:00`),
    updateStatus: SleepUpdateStatus.SYNCED,
    ...levels,
  })
const eat = (at: string, calorieIn: number) =>
  main(datastore.registerMealInfo, 'runner', { startDatetime: parseDate(`${at}:00-05:00`), calorieIn })

/** 144 slots of ten minutes, some of them from an hour to another. */
const slots = (usual: number, ...parts: [from: number, to: number, value: number][]): string =>
  Array.from({ length: 144 }, (_, slot) => {
    // The last part that covers a slot wins, and its end hour is excluded: from 23 to 24 fills the
    // slots 138 to 143.
    const part = parts.findLast(([from, to]) => slot >= from * 6 && slot < to * 6)
    return part ? part[2] : usual
  }).join()

test('a measured night shows the pulse of both days, whatever the clock where it was slept said elsewhere', async () => {
  await wear('2024-03-08', { pulseList: slots(60, [23, 24, 70]), activityTrendList: slots(ActivityTrend.NON_ACTIVITY) })
  // The pulse of 255 between 2:00 and 3:00 means that none was felt; it has to leave a gap and not
  // a peak.
  await wear('2024-03-09', {
    pulseList: slots(90, [0, 2, 50], [2, 3, 255], [3, 7, 54]),
    activityTrendList: slots(ActivityTrend.SHALLOW_SLEEP, [0, 2, ActivityTrend.DEEP_SLEEP]),
  })
  await sleep('2024-03-08T23:27', '2024-03-09T06:49')
  // A nap on the same day belongs to the same graph and stretches it to 14:00, the full hour after
  // 13:20.
  await sleep('2024-03-09T13:00', '2024-03-09T13:20')
  const { fillGraphData, isShowYTicks, ...others } = (await look(DAY, '2024-03-09'))!
  const { data: points = [], label, domain, range } = fillGraphData
  const at = (time: string) => {
    const point = points.find(({ date }) => date.format('D H:mm') === time)!
    return [point.value, point.type]
  }
  // From 23:00 to 14:00 there are 90 slots, with two points each and one to close the curve: 181.
  expect([points.length, points[0].date.format('D H:mm'), points.at(-1)!.date.format('D H:mm')]).toEqual([
    181,
    '8 23:00',
    '9 14:00',
  ])
  // At 0:00 the last slot of one day with 70 meets the first of the next with 50, which makes 60.
  // At 3:00 the slot before has no pulse, so 54 stands alone. The type follows the sleep: at 23:10
  // it hasn't begun yet, and at 8:00 it is over.
  expect(['8 23:10', '8 23:30', '9 0:00', '9 0:05', '9 2:30', '9 3:00', '9 6:00', '9 8:00'].map(at)).toEqual([
    [70, 'other'],
    [70, 'light'],
    [60, 'deep'],
    [50, 'deep'],
    [null, 'light'],
    [54, 'light'],
    [54, 'light'],
    [90, 'other'],
  ])
  // The labels belong to the longest sleep, while the axis runs from the first falling asleep to
  // the last waking up.
  expect([...label!, domain!, range!].map((date) => date.format('H:mm'))).toEqual(['23:27', '6:49', '23:27', '13:20'])
  expect(isShowYTicks).toBe(true)
  // Sums of which the watch told nothing are -1, which keeps them apart from a real 0.
  expect(others.totalData).toMatchObject({ totalSteps: -1, totalExercise: -1, totalMind: -1 })
})

test('sleep that was entered by hand is flat, and a day without any has an axis without a curve', async () => {
  await walk('2024-03-08', 4000)
  await walk('2024-03-09', 0)
  await sleep('2024-03-08T23:00', '2024-03-09T05:00')
  const night = (await look(DAY, '2024-03-09'))!
  const values = new Set(night.fillGraphData.data!.map(({ value, type }) => `${value} ${type}`))
  // The first point after waking up still takes its 50 from the slot before, though its own slot
  // is no longer sleep; after it the curve breaks off.
  expect([...values]).toEqual(['50 light', '50 other', 'null other'])
  // A flat line of 50 isn't a measurement, so the axis shows no numbers for it.
  expect([night.isShowYTicks, night.totalData.totalSteps]).toEqual([false, 0])

  // The sleep counts for the day on which it ended, so the day before has none: 288 points and a
  // closing one, all without a value.
  const { fillGraphData, graphData, stackBarGraphData, totalData } = (await look(DAY, '2024-03-08'))!
  expect([fillGraphData.data!.length, fillGraphData.data!.some(({ value }) => value)]).toEqual([289, false])
  expect(graphData.filter(({ step }) => step)).toEqual([{ time: '2024-03-08T08:00:00', step: 4000, cal: 200 }])
  // One that only counts steps doesn't split its calories, so they appear as other and neither as
  // rest nor as active.
  expect(stackBarGraphData.calorie![8]).toMatchObject({ rest: 0, active: 0, other: 200, value: 200 })
  expect(totalData).toMatchObject({
    totalSteps: 4000,
    totalCalorie: 200,
    totalMixCalorie: 200,
    totalActiveCalorie: null,
  })
})

test.each([
  ['no watch was worn', []],
  ['the watch was put on the next day', ['2024-03-09']],
  ['the watch was taken off', ['2024-03-08']],
])('a night is drawn also when %s', async (_, days) => {
  // The watch leaves a full list of zeros, which must not pass for a measured pulse.
  for (const day of days) await wear(day, { pulseList: slots(0), activityTrendList: slots(ActivityTrend.NON_ACTIVITY) })
  await sleep('2024-03-08T23:00', '2024-03-09T05:00', { durationL1: 21_600 })
  const { fillGraphData, totalData } = (await look(DAY, '2024-03-09'))!
  // Six hours are 36 slots with two points each.
  expect(fillGraphData.data!.filter(({ type }) => type === 'light')).toHaveLength(72)
  expect(totalData.totalSleep).toBe(21_600)
  expect((await look(WEEK, '2024-03-09'))!.totalData.totalSleep).toBe(21_600)
})

// The limits of 100 and 120 put 130 into the highest zone, 110 into the middle one and 90 below.
test('the curves of a day change with its zones, and only what was measured has one', async () => {
  await wear('2024-03-09', {
    pulseList: slots(0, [7, 8, 130], [8, 9, 110], [9, 10, 90], [12, 13, 70]),
    activityTrendList: slots(
      ActivityTrend.NON_ACTIVITY,
      [7, 10, ActivityTrend.ACTIVITY],
      [12, 13, ActivityTrend.MENTAL_HIGH_STRESS],
    ),
    lowerZoneLimit: 100,
    upperZoneLimit: 120,
    aerobicZoneDuration: 600,
    exerciseCalorieOutList: slots(0).slice(0, 48).replace('0,', '-1,'),
    restCalorieOutList: Array(24).fill(60).join(),
    measureDurationList: Array(24).fill(3600).join(),
  })
  const { fillGraphData, stackBarGraphData, exerciseLowerUpperLimit } = (await look(DAY, '2024-03-09'))!
  // Points lie five minutes apart, so 85 is 7:05, 97 is 8:05, 109 is 9:05 and 145 is 12:05, an
  // hour of stress and not of exercise.
  const types = [85, 97, 109, 145].map((index) => fillGraphData.exercise![index].type)
  expect(types).toEqual(['max', 'fat_burn', 'below', 'none'])
  expect(fillGraphData.exercise).toHaveLength(288)
  // The stress is in the trend, but no duration of it was recorded, and the curve depends on the
  // sum of the durations.
  expect(fillGraphData.mind).toBeUndefined()
  expect(exerciseLowerUpperLimit).toEqual({ lowerZoneLimit: 100, upperZoneLimit: 120 })
  // The first hour of exercise was written as -1, for unknown. It counts as 0, or the bar would be
  // 59 high.
  expect(stackBarGraphData.calorie![0]).toMatchObject({ rest: 60, active: 0, value: 60 })
})

// On these days New York has 23 and 25 hours, but the lists of a watch have 24 entries, and the
// graphs have to keep to them.
test.each(['2024-03-10', '2024-11-03'])('%s keeps its 24 hours where the clock is changed', async (date) => {
  moveToNewYork()
  await wear(date, {
    pulseList: slots(0, [23, 24, 130]),
    activityTrendList: slots(ActivityTrend.NON_ACTIVITY, [23, 24, ActivityTrend.ACTIVITY]),
    aerobicZoneDuration: 600,
    restCalorieOutList: Array.from({ length: 24 }, (_, hour) => 60 + hour).join(),
    measureDurationList: Array(24).fill(3600).join(),
  })
  const { fillGraphData, stackBarGraphData } = (await look(DAY, date))!
  const bars = stackBarGraphData.calorie!.map(({ date: hour, rest }) => [hour.format('H'), rest])
  expect(bars).toEqual(Array.from({ length: 24 }, (_, hour) => [`${hour}`, 60 + hour]))
  const pulses = fillGraphData.exercise!.filter(({ value }) => value)
  // The last hour is the one that would be lost or moved if real hours were counted from midnight.
  expect([pulses[0], pulses.at(-1)!].map(({ date: time }) => time.format('H:mm'))).toEqual(['23:00', '23:55'])
})

// The week runs from Monday 2024-03-04 to Sunday 2024-03-10.
test('a week is the sum of its days', async () => {
  await main(datastore.setActivityGoalInfo, 'runner', { date: '2024-03-01', endDate: '2024-08-28', goalSteps: 9000 })
  await wear('2024-03-04', {
    steps: 8000,
    estimateDistance: 6000,
    exerciseCalorieOut: 300,
    restCalorieOut: 1500,
    belowZoneDuration: 1200,
    aerobicZoneDuration: 600,
    maximumZoneDuration: 300,
    mentalLowStressDuration: 900,
  })
  await wear('2024-03-10', { steps: 500, restCalorieOut: 1000 })
  // The Monday after lies outside; its steps would show at once in the sum of 8500.
  await wear('2024-03-11', { steps: 99_999 })
  await sleep('2024-03-05T23:00', '2024-03-06T05:00', { durationL1: 9000, durationL4: 3600, awakeDuration: 600 })
  // Late in the evening, on a journey.
  await eat('2024-03-07T23:30', 640)

  const week = (await look(WEEK, '2024-03-06'))!
  expect(week.graphData.map(({ time, step }) => [time.slice(8, 10), step])).toEqual([
    ['04', 8000],
    ['05', 0],
    ['06', 0],
    ['07', 0],
    ['08', 0],
    ['09', 0],
    ['10', 500],
  ])
  expect(week.totalData).toMatchObject({
    totalSteps: 8500,
    totalDistance: 6000,
    totalExercise: 2100,
    totalMind: 900,
    totalCalorieIn: 640,
  })
  expect(week.goalData.goalSteps).toBe(9000)
  const { sleep: nights, calorie, exercise, mind } = week.stackBarGraphData
  expect([nights, calorie, exercise, mind].map((bars) => bars!.length)).toEqual([7, 7, 7, 7])
  // Time awake is drawn with the light sleep: 9000 + 600 = 9600 seconds. The night stands at the
  // day it ended, the third one.
  expect(nights![2]).toMatchObject({ light: 9600, deep: 3600, value: 13_200 })
  expect(calorie![0]).toMatchObject({ rest: 1500, active: 300, other: 0, value: 1800 })
  // What was eaten is kept beside the bar and isn't part of its height.
  expect(calorie![3]).toMatchObject({ intake: 640, value: 0 })
  // Without limits of its own the aerobic time joins the highest zone: 600 + 300 = 900.
  expect(exercise![0]).toMatchObject({ below: 1200, fat_burn: 0, max: 900, value: 2100 })
  expect((await look(MONTH, '2024-02-10'))!.stackBarGraphData.sleep).toHaveLength(29)
})

// The search only goes back: from March it finds the week of 2024-02-20, but a week before that
// stays empty, and so does a single day without data.
test('somebody who only counts steps sees the newest week of which something is known', async () => {
  expect(await look(WEEK, '2024-03-09')).toBeNull()
  await walk('2024-02-20', 3000)
  const week = (await look(WEEK, '2024-03-09'))!
  expect([week.startDate, week.totalData.totalSteps]).toEqual(['2024-02-19', 3000])
  expect(await look(DAY, '2024-03-09')).toBeNull()
  expect(await look(WEEK, '2024-02-11')).toBeNull()
})

// 2012-01-01 is a Sunday, so its week begins on 2011-12-26 and only one of its days can be shown;
// the sleep still gets seven bars.
test('the oldest week may begin before the oldest day', async () => {
  await wear('2012-01-01', { steps: 700, belowZoneDuration: 60 })
  const { startDate, stackBarGraphData } = (await look(WEEK, '2012-01-01'))!
  const { sleep: nights, exercise } = stackBarGraphData
  expect([startDate, nights!.length, exercise!.length]).toEqual(['2012-01-01', 7, 1])
  expect(await look(DAY, '2011-12-31')).toBeNull()
})
