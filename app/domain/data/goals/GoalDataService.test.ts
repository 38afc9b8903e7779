/*
 * Runs both goal services against a simulated web, from setting a goal there to reading it back in
 * the app. `call` sets goals on the web's side, `asMain` wraps what the app does, and what is
 * fetched has to be stored before it can be read. The cases cover how long a goal holds, several
 * goals for one day, the days of the last sync and the reasons for refused requests.
 */
import { beforeEach, expect, test } from 'vitest'
import { DateTime, localDate } from '@/base/dates'
import { DashboardDAOErrorAt, DashboardDAOWebReason } from '@/domain/entity/error/DashboardDAOException'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import type { ActivityGoalDataServiceImplement } from './ActivityGoalDataServiceImplement'
import type { WorkoutGoalDataServiceImplement } from './WorkoutGoalDataServiceImplement'

const { web, call, get, asMain } = withDataServices()
let days: ActivityGoalDataServiceImplement
let sports: WorkoutGoalDataServiceImplement
beforeEach(() => {
  days = get('activityGoalDataService')
  sports = get('workoutGoalDataService')
})

const { RUN, BIKE, POOL_SWIM } = WorkoutEvent
const day = (date: string) => localDate(date)!

test('goals come from the web, and the last one until a day holds on it', async () => {
  for (const [date, goalDistanceWeek] of [
    ['2024-03-01', 20_000],
    ['2024-05-01', 30_000],
  ] as const) {
    await call(web.manager.setWorkoutGoal, web.user, RUN, { date, goalDistanceWeek, goalDistanceMonth: 0 })
  }
  const goals = await asMain(() => sports.fetchGoalList(RUN))
  expect(goals).toHaveLength(2)
  expect(await asMain(() => sports.fetchGoalList(BIKE))).toEqual([])
  // Storing empties the very array it is given, so its length has to be checked before.
  await asMain(() => sports.storeGoalList(goals))
  expect(goals).toEqual([])
  // The day before the first goal has none, the day before the second still has the first, and
  // today has the second.
  expect(await asMain(() => sports.getGoal(RUN, day('2024-02-29')))).toBeNull()
  expect(await asMain(() => sports.getGoal(RUN, day('2024-04-30')))).toMatchObject({ goalDistanceWeek: 20_000 })
  expect(await asMain(() => sports.getRecentGoal(RUN))).toMatchObject({ goalDistanceWeek: 30_000 })

  const today = DateTime.local()
  await call(web.manager.setActivityGoal, web.user, { date: today.toISODate(), goalSteps: 9000 })
  await asMain(async () => days.storeGoalList(await days.fetchGoalList(today)))
  expect(await asMain(() => days.getRecentGoal())).toMatchObject({ goalSteps: 9000 })
  expect(await asMain(() => days.getGoalList(today, null))).toHaveLength(1)
  expect(await asMain(() => days.getGoalList(null, today.minus({ days: 1 })))).toEqual([])
})

test('of the goals for one day the last one counts, also when a page ends between them', async () => {
  const { cloud, manager, user } = web
  const now = DateTime.utc()
  const set = async (daysAgo: number, goalSteps: number) => {
    const date = now.minus({ days: daysAgo }).toISODate()
    await call(manager.setActivityGoal, user, { date, goalSteps, goalDurationDay: 90 })
    return date
  }
  cloud.now = () => now
  // All within a second; the first page ends after the last of them.
  const first = await set(50, 6000)
  await set(50, 7000)
  await set(50, 8000)
  // Adds 39 newer days, which makes 42 goals on 40 days. Newest first, these 39 come before the
  // three of one day.
  for (let daysAgo = 39; daysAgo > 0; daysAgo--) await set(daysAgo, 9000 + daysAgo)
  const goals = await asMain(() => days.fetchGoalList())
  expect(goals).toHaveLength(40)
  await asMain(() => days.storeGoalList(goals))
  // 8000 was set last; 6000 or 7000 here would mean that the order within the day got lost.
  expect(await asMain(() => days.getGoal(day(first)))).toMatchObject({ goalSteps: 8000 })
})

test('the day of the last time is kept for each kind, and is no goal', async () => {
  expect(await asMain(() => Promise.all([days.getLastSyncRecord(), sports.getSyncRecord()]))).toEqual([null, null])
  await asMain(async () => {
    await days.setLastSyncRecord(day('2024-03-14'))
    // Replaces the day set before it, and its time of day must not come back.
    await days.setLastSyncRecord(day('2024-03-15').endOf('day'))
    await sports.setSyncRecord(day('2024-04-01'))
  })
  expect(await asMain(() => days.getLastSyncRecord())).toEqual(day('2024-03-15'))
  expect(await asMain(() => sports.getSyncRecord())).toEqual(day('2024-04-01'))
  // The sync day is stored as a workout goal, but under a number of its own, so running must not
  // find it.
  expect(await asMain(() => sports.getRecentGoal(RUN))).toBeNull()

  // A day ahead of the clock can be stored but reads as null.
  await asMain(() => sports.setSyncRecord(DateTime.local().plus({ years: 1 })))
  expect(await asMain(() => sports.getSyncRecord())).toBeNull()
})

test.each([
  [RUN, 'run', 'INVALID_DATA'],
  [POOL_SWIM, 'pool_swim', 'UNDEFINED'],
] as const)('a refused request for the goals of sport %i has a reason', async (event, word, reason) => {
  // Both sports get the same refusal; of the two only running has its code in the service's list,
  // so pool swimming ends as `UNDEFINED`.
  web.cloud.faults.answer(`${word}/goals`, new Refusal(400, 'validation_error'))
  await expect(asMain(() => sports.fetchGoalList(event))).rejects.toMatchObject({
    at: DashboardDAOErrorAt.WEB_ACCESS,
    reason: DashboardDAOWebReason[reason],
  })
})
