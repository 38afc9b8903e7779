/*
 * Checks workout summaries, training plans and medals against a sandbox database, written on the
 * main side and read on the background side. The date ranges of summaries are tested directly
 * through createSummaryTerm, and the sums through stored workouts. Plans and medals are followed
 * from storing to deletion, with attention to what is worked out on the way: the progress of a
 * plan when it is read by itself, and the ranks of a medal when it is stored.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import {
  PersonalRecordKind,
  PersonalRecordOrderType,
  WorkoutPlanOrderType,
} from '@/domain/entity/constant/medalsAndPlans'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import { WorkoutAggregateTerm, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { createSummaryTerm } from './workoutSummary'

const { call, datastore, main, background } = withDatastore()

/**
 * Stores a run of the test user unless the members name another sport; they are spread last and so
 * win over the defaults.
 */
const addWorkout = (start: string, members: Partial<WorkoutInformationData>) => {
  const workout = Object.assign(new WorkoutInformationData(), {
    event: WorkoutEvent.RUN,
    startDateTime: parseDate(start),
    ...members,
  })
  return main(datastore.registerWorkoutInfo, 'runner', workout)
}

const { ONE_MONTH, THREE_MONTH, ONE_YEAR } = WorkoutAggregateTerm
const { SUNDAY, MONDAY } = WeekdayId

// A month has a bucket for each day and starts the day after the same date one month back: 15
// March 2024 goes back to 15 February, so it starts on the 16th and has 29 days. Three months are
// 14 whole weeks up to the one that holds the end. Sunday 17 March closes a week that begins on
// Monday but opens one that begins on Sunday, which moves the range by a week. A year has a bucket
// for each month, and 13 when it starts and ends within the same month of two years.
test.each([
  ['2023-03-31', ONE_MONTH, SUNDAY, '2023-03-01', '2023-03-31', 31],
  ['2024-03-15', ONE_MONTH, SUNDAY, '2024-02-16', '2024-03-15', 29],
  ['2024-02-29', ONE_MONTH, SUNDAY, '2024-01-30', '2024-02-29', 31],
  ['2024-03-13', THREE_MONTH, MONDAY, '2023-12-11', '2024-03-17', 14],
  ['2024-03-13', THREE_MONTH, SUNDAY, '2023-12-10', '2024-03-16', 14],
  ['2024-03-17', THREE_MONTH, MONDAY, '2023-12-11', '2024-03-17', 14],
  ['2024-03-17', THREE_MONTH, SUNDAY, '2023-12-17', '2024-03-23', 14],
  ['2024-03-15', ONE_YEAR, SUNDAY, '2023-03-16', '2024-03-15', 13],
  ['2024-03-31', ONE_YEAR, SUNDAY, '2023-04-01', '2024-03-31', 12],
  ['2024-02-29', ONE_YEAR, SUNDAY, '2023-03-01', '2024-02-29', 12],
])('a summary that ends on %s, of term %i with weeks from %i', (end, term, weekdayId, from, to, count) => {
  const { buckets, ...range } = createSummaryTerm(end, term, weekdayId)
  expect(range).toMatchObject({ from, to })
  expect(buckets).toHaveLength(count)
  const [newest, oldest] = [buckets[0], buckets.at(-1)!]
  // Days carry a date, weeks a start and an end date, and months only "YYYY-MM". So the first
  // member present is compared, and for a year the expected day is cut to its month.
  expect(newest.date ?? newest.endDate ?? newest.month).toBe(term === ONE_YEAR ? to.slice(0, 7) : to)
  expect(oldest.date ?? oldest.startDate ?? oldest.month).toBe(term === ONE_YEAR ? from.slice(0, 7) : from)
})

test('a summary adds up what was done in each category, and has empty days too', async () => {
  // The centiseconds must carry over: 1500.50 and 900.70 seconds make 2401.20, not 2400 with 120.
  // This run also starts on 29 May in UTC, yet has to count for the 30th.
  await addWorkout('2024-05-30T06:00:00+09:00', {
    distance: 5000,
    measurementTime: 1500,
    measurementTimeCentisecond: 50,
  })
  await addWorkout('2024-05-30T18:00:00+09:00', {
    event: WorkoutEvent.TREADMILL,
    distance: 3000,
    measurementTime: 900,
    measurementTimeCentisecond: 70,
  })
  // A pool swim brings its length in swimDistance, and the summary shows it as the distance of
  // category 2.
  await addWorkout('2024-05-30T20:00:00+09:00', {
    event: WorkoutEvent.POOL_SWIM,
    swimDistance: 800,
    measurementTime: 600,
  })
  // One day too early for the month that ends on 31 May, which starts on 1 May, so the daily total
  // stays 8800. It does show up in the fifth week back, 29 April to 5 May, and in the bucket for
  // April.
  await addWorkout('2024-04-30T06:00:00+09:00', { distance: 9999 })
  const days = await background(datastore.getWorkoutSummaryInfoList, 'runner', '2024-05-31', ONE_MONTH, SUNDAY)
  const none = { distance: 0, measurementTime: 0, measurementTimeCentisecond: 0 }
  expect(days[1]).toMatchObject({
    date: '2024-05-30',
    categoryAggregateList: [
      { category: 1, distance: 8000, measurementTime: 2401, measurementTimeCentisecond: 20 },
      { category: 2, distance: 800, measurementTime: 600 },
      { category: 3, ...none },
      { category: 99, ...none },
    ],
  })
  const distance = days.flatMap((day) => day.categoryAggregateList).reduce((sum, one) => sum + one.distance, 0)
  expect([days.length, distance]).toEqual([31, 8800])
  const weeks = await background(datastore.getWorkoutSummaryInfoList, 'runner', '2024-05-31', THREE_MONTH, MONDAY)
  const months = await background(datastore.getWorkoutSummaryInfoList, 'runner', '2024-05-31', ONE_YEAR, SUNDAY)
  const onFoot = [weeks[0], weeks[4], months[0], months[1]].map((one) => one.categoryAggregateList[0].distance)
  expect(onFoot).toEqual([8000, 9999, 8000, 9999])
})

test('a plan read by itself tells how far the user has come, day by day', async () => {
  const plan = { id: 'plan', event: WorkoutEvent.RUN, startDate: '2024-05-01', endDate: '2024-05-31', distance: 10_000 }
  await main(datastore.setWorkoutPlanInfo, 'runner', Object.assign(new WorkoutPlanInformationData(), plan))
  const read = () => background(datastore.getWorkoutPlanInfoWithId, 'plan')
  expect(await read()).toMatchObject({ ...plan, resultDistance: 0, resultDetails: [] })
  await addWorkout('2024-05-01T06:00:00+09:00', { distance: 5000 })
  await addWorkout('2024-05-03T06:00:00+09:00', { distance: 1000 })
  await addWorkout('2024-05-03T18:00:00+09:00', { distance: 2000 })
  await addWorkout('2024-05-03T19:00:00+09:00', { distance: 9999, event: WorkoutEvent.BIKE })
  // Each entry holds the total so far and not the day's own distance: 5000, then 5000 + 1000 +
  // 2000 = 8000. Days without a run get no entry, and the bike ride doesn't count towards a
  // running plan.
  const resultDetails = [
    { date: '2024-05-01', distance: 5000 },
    { date: '2024-05-03', distance: 8000 },
  ]
  expect(await read()).toMatchObject({ resultDistance: 8000, resultDetails })
  expect(await background(datastore.getWorkoutPlanInfoWithId, 'none')).toBeNull()
  // The list doesn't work out any progress: the results are null there, where the single read
  // gives numbers.
  const order = WorkoutPlanOrderType.LATEST_PLAN_FIRST
  const stored = await background(datastore.getWorkoutPlanInfoList, 'runner', null, order, -1, null)
  expect(stored).toMatchObject([{ ...plan, resultDistance: null, resultDetails: null }])
})

test('a medal gets its ranks when it is stored; one that nobody knows has none', async () => {
  const medals = [PersonalRecordKind.RUN_WORKOUT_FULL_FASTEST_TIME, 'new kind' as PersonalRecordKind, null].map(
    (kind) =>
      Object.assign(new PersonalRecordInformationData(), {
        id: String(kind),
        kind,
        achievedValue: null,
        displayOrder: 7,
      }),
  )
  // Storing also writes the ranks into the object passed in, which is why they can be read from
  // the medals right afterwards. An unknown kind loses its display order of 7, while a medal
  // without a kind keeps it.
  for (const medal of medals) await main(datastore.setPersonalRecordInfo, 'runner', medal)
  const ranks = medals.map(({ kindPriority, displayOrder, achievedValue }) => [
    kindPriority,
    displayOrder,
    achievedValue,
  ])
  expect(ranks).toEqual([
    [1, 4, null],
    [null, null, null],
    [null, 7, null],
  ])
  // The raw answer has -1 for a missing value, although the object that was passed in still holds
  // null.
  expect(await call('getPersonalRecordInfoList', 'runner', null, null, null, 3, -1, null)).toContain(
    '"achievedValue":-1',
  )
  const wall = PersonalRecordOrderType.MEDAL_ORDER
  const stored = await background(datastore.getPersonalRecordInfoList, 'runner', null, null, null, wall, -1, null)
  // A medal without a display order comes first, then the others from the lowest up.
  expect(stored.map(({ id, displayOrder }) => [id, displayOrder])).toEqual([
    ['new kind', null],
    ['RUN0080', 4],
    ['null', 7],
  ])
})

test('medals and plans go one by one, or all of a user at once', async () => {
  const medals = async () =>
    (await background(datastore.getPersonalRecordInfoList, 'runner', null, null, null, null, -1, null)).length
  const plans = async () => (await background(datastore.getWorkoutPlanInfoList, 'runner', null, null, -1, null)).length
  for (const id of ['a', 'b', 'c']) {
    await main(datastore.setPersonalRecordInfo, 'runner', { id })
    await main(datastore.setWorkoutPlanInfo, 'runner', { id })
  }
  // Deleting one takes only its id, without the user; the other two must remain for the deletion
  // by user below to have something to remove.
  await main(datastore.deletePersonalRecordInfo, 'a')
  await main(datastore.deleteWorkoutPlanInfo, 'a')
  expect([await medals(), await plans()]).toEqual([2, 2])
  await main(datastore.deletePersonalRecordInfoWithUserId, 'runner')
  await main(datastore.deleteWorkoutPlanInfoWithUserId, 'runner')
  expect([await medals(), await plans()]).toEqual([0, 0])
})
