/*
 * Checks how the datastore puts a user's day together from three sources: steps counted by a
 * simple watch, days computed from the pulse, and the running totals that the watch shows. The
 * tests write through `main` and read for the greater part through `background`, so they also
 * cover that one sees what the other wrote. Small helpers fill in the members a test does not care
 * about. Expected lists use `toMatchObject`, which ignores members left out but does compare the
 * length of an array, so a day too many makes a test fail.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { DEFAULT_HEIGHT, DEFAULT_WEIGHT, SexId } from '@/domain/entity/constant/settings'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import type { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { getActivityDailySummaryDateCount } from './filledDays'

/**
 * Both take an operation followed by its arguments and give a promise, so writes are awaited
 * before the next read.
 */
const { datastore, main, background } = withDatastore()
const { NONE, SIMPLE, WELLNESS } = ActivityKind

/** By a watch that only counts steps. */
const walk = (date: string, steps: number) =>
  main(datastore.setSimpleActivityInfo, 'runner', { date, steps, estimateDistance: 50, serialNumber: 'a' })
/** By one that measures the pulse. */
const measure = (date: string, members: Partial<WellnessActivityInformationData> = {}) =>
  main(datastore.setWellnessActivityInfo, 'runner', { date, updateStatus: 0, ...members })
/**
 * Running totals with 300 + 900 = 1200 calories unless a test says otherwise. The time of the
 * update is 20:00 on the same day, which the test of the last change relies on.
 */
const watchSays = (createDate: string, members: Partial<RealTimeProfileData> = {}) =>
  main(datastore.setRealTimeProfileData, 'runner', {
    createDate,
    updateDate: parseDate(`${createDate}T20:00:00`),
    exerciseCalorieOut: 300,
    restCalorieOut: 900,
    ...members,
  })

// Both ends count, so 1 to 7 August are 7 days, and a limit of 7 cuts 31 days to 7. Without a
// start the limit alone decides. A start after the end is not raised to zero: 7 - 10 + 1 = -2 with
// -1 as the limit, while a limit of 5 gives 5.
test.each([
  ['2016-08-01', '2016-08-07', -1, 7],
  ['2016-08-01', '2016-08-31', 7, 7],
  [null, '2016-08-31', 7, 7],
  ['2016-08-10', '2016-08-07', -1, -2],
  ['2016-08-10', '2016-08-07', 5, 5],
])('the days from %s to %s, at most %i', (from, to, limit, count) => {
  expect(getActivityDailySummaryDateCount(from, to, limit)).toBe(count)
})

test('somebody who only counts steps sees the days with steps', async () => {
  await walk('2016-08-01', 100)
  await walk('2016-08-05', 500)
  // After the end of the range, so this day must not appear in the lists below.
  await walk('2016-08-09', 900)
  // The newest day comes first, and the days between that have no steps get no row: two rows come
  // although the limit is 5.
  const days = await background(datastore.getActivityDailySummaryInfoList, 'runner', null, '2016-08-07', 5)
  expect(days).toMatchObject([
    { date: '2016-08-05', activityKind: SIMPLE, steps: 500, restCalorieOut: null, calorieIn: null },
    { date: '2016-08-01', activityKind: SIMPLE, steps: 100 },
  ])
  const base = await background(datastore.getActivityDailyBaseInfoList, 'runner', null, '2016-08-07', 5)
  expect(base.map(({ date }) => date)).toEqual(['2016-08-05', '2016-08-01'])
  expect(await background(datastore.getWellnessActivityInfoCount, 'runner')).toBe(0)
  // Places count the days that have a record, not calendar days: 1 August is next after 5 August
  // and has place 1, not 4.
  await expectPlaces([
    ['2016-08-05', 0],
    ['2016-08-01', 1],
  ])
  // 2 August has no record and therefore no place, which is told by -1. `expectPlaces` cannot be
  // used here, since it also goes back from place to date.
  expect(await background(datastore.getActivityLatestNumberOfDate, 'runner', '2016-08-07', '2016-08-02')).toBe(-1)
})

test('with a watch that measures the pulse no day is left out, and none is behind what the watch shows', async () => {
  await walk('2016-08-05', 500)
  // Its rest calories are above the 900 of the running totals and its steps and exercise calories
  // below theirs, so the rows show which source wins for each member.
  await measure('2016-08-04', { steps: 400, restCalorieOut: 1000, exerciseCalorieOut: 100, totalCalorieOut: 1100 })
  await measure('2016-08-09')
  for (const day of ['2016-08-06', '2016-08-05', '2016-08-04'])
    await watchSays(day, { steps: 450, deepSleepDuration: 60 })
  const range = ['runner', '2016-08-04', '2016-08-07', 5] as const
  // Four calendar days, each with a row. On 4 August the higher figure wins member by member: 450
  // steps over 400, 1000 at rest over 900, 300 in exercise over 100, and the total is 1000 + 300 =
  // 1300. On 5 August the 500 counted steps stay above 450. On 6 August there is nothing but the
  // running totals.
  const days = await background(datastore.getActivityDailySummaryInfoList, ...range)
  expect(days).toMatchObject([
    { date: '2016-08-07', activityKind: NONE, steps: null, totalCalorieOut: null, isSleepFlag: false },
    { date: '2016-08-06', activityKind: WELLNESS, steps: 450, totalCalorieOut: 1200, isSleepFlag: true },
    { date: '2016-08-05', activityKind: SIMPLE, steps: 500, totalCalorieOut: 1200, isSimpleActivityFlag: true },
    { date: '2016-08-04', activityKind: WELLNESS, steps: 450, restCalorieOut: 1000, totalCalorieOut: 1300 },
  ])
  // This list fills the empty days too but leaves the running totals out: 6 August has no steps,
  // and 4 August keeps its 400.
  const filled = await background(datastore.getFilledActivityDailySummaryInfoList, ...range)
  expect(filled.map(({ steps }) => steps)).toEqual([null, null, 500, 400])
  // The kind does take them into account: 6 August counts as WELLNESS through the running totals
  // alone.
  const base = await background(datastore.getActivityDailyBaseInfoList, ...range)
  expect(base.map(({ activityKind }) => activityKind)).toEqual([NONE, WELLNESS, SIMPLE, WELLNESS])
  // Now calendar days are counted: 2 August is 7 - 2 = 5 days back, though nothing is stored for
  // it.
  await expectPlaces([
    ['2016-08-07', 0],
    ['2016-08-02', 5],
  ])
})

/** Counted back from 7 August. */
async function expectPlaces(places: [date: string, place: number][]) {
  for (const [date, place] of places) {
    // Both directions are checked, from date to place and back, so the two operations must stay
    // the inverse of each other.
    expect(await background(datastore.getActivityLatestNumberOfDate, 'runner', '2016-08-07', date)).toBe(place)
    expect(await background(datastore.getActivityDateWithLatestNumber, 'runner', '2016-08-07', place)).toBe(date)
  }
}

test('running totals alone make somebody who measures the pulse', async () => {
  await watchSays('2016-08-01')
  // The count takes running totals in, but `existWellnessActivity` asks for computed days and
  // finds none. The two can therefore differ for the same user.
  expect(await background(datastore.getWellnessActivityInfoCount, 'runner')).toBe(1)
  expect(await background(datastore.existWellnessActivity, 'runner')).toBe(false)
})

test('the last change is that of the newest day or of the running totals, whichever came later', async () => {
  const last = () => background(datastore.getActivityLastUpdateDatetime, 'runner')
  // Null, and no default date, as long as nothing is stored.
  expect(await last()).toBeNull()
  await watchSays('2016-08-01')
  expect(await last()).toEqual(parseDate('2016-08-01T20:00:00'))
  await measure('2016-08-01')
  // `measure` gives no time of change, so the one the datastore put on the day is read back to
  // compare with.
  const [{ lastUpdateDatetime }] = await main(
    datastore.getWellnessActivityInfoList,
    'runner',
    null,
    null,
    null,
    -1,
    null,
  )
  // Without this check a day that got no time of change would go unnoticed as the cause of a
  // failure in the next line.
  expect(lastUpdateDatetime).not.toBeNull()
  expect(await last()).toEqual(lastUpdateDatetime)
})

test('rest calories follow the weight that the user had on each day', async () => {
  await main(datastore.setUserInfo, { userId: 'runner', sex: SexId.MALE, dateOfBirth: '1980-05-01' })
  await main(datastore.setWellnessBasicInfo, 'runner', { height: 180 })
  // The first weight lies before the range: 1 August has to use the 60 of 20 July, and 3 August
  // the 90 set on that very day.
  for (const [date, bodyWeight] of [
    ['2016-07-20', 60],
    ['2016-08-03', 90],
  ] as const) {
    await main(datastore.setBodyConditionWeight, 'runner', { date, bodyWeight })
  }
  // The only day of the three with a stored record; the steps of the running totals, 20, are above
  // its 10 and win.
  await measure('2016-08-02', { steps: 10 })
  await watchSays('2016-08-02', { steps: 20, restCalorieOut: 0 })
  const days = await background(
    datastore.getWellnessActivityInfoListOfResettingCalorie,
    'runner',
    '2016-08-01',
    '2016-08-03',
  )
  // Computes the expected figure from an empty day with the same birth date and height as the
  // stored user, so just date and weight vary.
  const atRest = (date: string, weight: number) =>
    ActivityTrendUtil.calorieResetting(
      ActivityTrendUtil.getActivityTrendOfNullValue(date),
      '1980-05-01',
      '1',
      180,
      weight,
    ).restCalorieOut
  expect(days).toMatchObject([
    { date: '2016-08-01', restCalorieOut: atRest('2016-08-01', 60) },
    { date: '2016-08-02', steps: 20 },
    { date: '2016-08-03', restCalorieOut: atRest('2016-08-03', 90) },
  ])
  // Makes sure the comparison above is not between two zeros or empty figures.
  expect(atRest('2016-08-01', 60)).toBeGreaterThan(1000)
  expect(days[0].restCalorieOut).toBeLessThan(days[2].restCalorieOut!)
  // The read of one day has to give exactly the row that the list gives for it, in all members.
  const one = await background(datastore.getWellnessActivityInfoOfResettingCalorie, 'runner', '2016-08-03')
  expect(one).toEqual(days[2])
})

test('without anything known of the user a day still has its record', async () => {
  // No user, no weight and no activity: the answer is a record with zeros, not null.
  const day = await background(datastore.getWellnessActivityInfoOfResettingCalorie, 'runner', '2016-08-03')
  expect(day).toMatchObject({ date: '2016-08-03', restCalorieOut: 0, exerciseCalorieOut: 0 })
  await main(datastore.setUserInfo, { userId: 'runner', sex: SexId.FEMALE, dateOfBirth: '1980-05-01' })
  // With sex and birth date known but no height or weight, the defaults stand in for both, and the
  // calories are computed instead of staying 0.
  const { restCalorieOut } = ActivityTrendUtil.calorieResetting(
    ActivityTrendUtil.getActivityTrendOfNullValue('2016-08-03'),
    '1980-05-01',
    SexId.FEMALE,
    DEFAULT_HEIGHT,
    DEFAULT_WEIGHT,
  )
  expect(await background(datastore.getWellnessActivityInfoOfResettingCalorie, 'runner', '2016-08-03')).toMatchObject({
    restCalorieOut,
  })
})

test('steps of each day, by day', async () => {
  await walk('2016-08-01', 8000)
  // A stored 0 is kept in the answer, unlike a day without a record, which has no key at all.
  await walk('2016-08-02', 0)
  // Comes from the other kind of watch, so the July read shows that both kinds feed the same
  // answer.
  await measure('2016-07-31', { steps: 300 })
  const read = (from: string, to: string) => background(datastore.getStepsList, 'runner', from, to)
  expect(await read('2016-08-01', '2016-08-31')).toEqual({ '2016-08-01': 8000, '2016-08-02': 0 })
  expect(await read('2016-07-01', '2016-07-31')).toEqual({ '2016-07-31': 300 })
  expect(await read('2016-09-01', '2016-09-30')).toEqual({})
  // The first row is 1 August, so this list begins with the oldest day, and the lookups of a
  // single day must give the same record. The 'a' is the serial number that `walk` writes.
  const [first] = await background(datastore.getSimpleActivityInfoList, 'runner', '2016-08-01', '2016-08-31')
  expect(await background(datastore.getSimpleActivityInfo, 'runner', '2016-08-01')).toEqual(first)
  expect(
    await background(datastore.getSimpleActivityInfoWithPrimaryColumns, 'runner', '2016-08-01', 0, 0, 'a'),
  ).toEqual(first)
})

test('a day is kept as it was computed until it is deleted; lists add what the watch shows', async () => {
  await measure('2016-08-01', { steps: 400, stepsList: '400' })
  // Its status differs from the SYNCED that the list asks for, so it must be missing there.
  await measure('2016-08-02', { updateStatus: WellnessActivityUpdateStatus.ADD })
  await watchSays('2016-08-01', { steps: 450 })
  // The read of a single day gives the 400 that were computed, although the watch shows 450.
  expect(await background(datastore.getWellnessActivityInfo, 'runner', '2016-08-01')).toMatchObject({ steps: 400 })
  const range = ['runner', [WellnessActivityUpdateStatus.SYNCED], null, null, -1, 0] as const
  const raised = { steps: 450, stepsList: '400', totalCalorieOut: 1200, date: '2016-08-01' }
  // The list raises the steps to 450 and adds 300 + 900 = 1200 calories, but `stepsList` stays
  // '400': it is not brought in line with the new sum.
  expect(await background(datastore.getWellnessActivityInfoListOfDB, ...range)).toMatchObject([raised])
  await main(datastore.deleteWellnessActivityInfo, 'runner', '2016-08-01')
  // Null even though running totals for the day were written: this read does not make a record out
  // of them.
  expect(await background(datastore.getWellnessActivityInfo, 'runner', '2016-08-01')).toBeNull()
})
