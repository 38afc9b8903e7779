/*
 * Runs the whole synchronisation against a simulated web that holds a long past, and compares both
 * sides after each run that succeeds. The four runs build on each other: one that breaks halfway,
 * one that completes the rest, one with nothing new, and one after changes on the web. The
 * database and the request journal are shared by all of them, so the order of the steps matters.
 */
import { expect, test } from 'vitest'
import dashboardDao from '@/domain/data/workouts/module'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { deviceManager } from '@/domain/manager/device/module'
import { compareSides } from '@sandbox/cloud/compareSides'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import dashboard from './module'

const { web, call, get, asMain } = withDataServices({ hasPast: true }, deviceManager, dashboardDao, dashboard)

test('the phone has exactly what the web has, also after a run that broke, and soon asks for little', async () => {
  const sync = get('dataSyncUseCaseService')
  const synchronise = async () => {
    const heard: string[] = []
    const hear = ({ progress: { done, total } }: { progress: { done: number; total: number } }) =>
      heard.push(`${done} of ${total}`)
    // The third argument listens to progress. A native promise would ignore it, so heard would
    // stay empty if asMain handed back one of those.
    const requiresUpdate = await asMain(() => sync.syncData()).then(null, null, hear)
    return { requiresUpdate, heard }
  }
  const expectSame = async () => {
    const { web: onWeb, phone } = await asMain(() => compareSides(get))
    expect(phone).toEqual(onWeb)
    return onWeb
  }

  // The first run uses this refusal up; the next one passes the treadmill without it being taken
  // back.
  web.cloud.faults.answer('/treadmill/workouts/', new Refusal(500, 'internal_server_error'))
  await expect(synchronise()).rejects.toMatchObject({
    developerInformation: expect.stringMatching(/ <- addWorkoutsProcess <- addWorkouts <- syncWorkoutData$/),
  })
  const { length: stored } = await asMain(() => get('workoutDAOService').getIDList())
  // Shows that the run broke midway, with many workouts already stored, and not at its start.
  expect(stored).toBeGreaterThan(100)
  const { requiresUpdate, heard } = await synchronise()
  expect(requiresUpdate).toBe(true)
  const onWeb = await web.ask<{ total: number }>('GET /1/halcyx/~/workout_count/')
  // What it had stored stays, and legs come with their sessions. The twelve other steps take about as long.
  const workouts = onWeb.total - stored
  // With 30 workouts left, each of the twelve other steps weighs ceil(30 / 12) = 3, which makes 30
  // + 36 = 66.
  const steps = workouts + 12 * Math.ceil(workouts / 12)
  expect([heard[0], heard.at(-1)]).toEqual(['0 of 0', `${steps} of ${steps}`])
  const all = await expectSame()

  // Emptied so that the 24 requests counted below are those of the idle run alone.
  web.cloud.journal.length = 0
  expect(await synchronise()).toMatchObject({
    requiresUpdate: false,
    heard: expect.arrayContaining(['0 of 12', '12 of 12']),
  })
  expect(web.cloud.journal).toHaveLength(24)

  const [run] = await asMain(() => get('workoutDAOService').getWorkouts(WorkoutEvent.RUN))
  const [session] = await asMain(() => get('workoutDAOService').getWorkouts(WorkoutEvent.MULTI_SPORTS))
  const [sleep] = await call(web.manager.getSleeps, web.user, { limit: 1 })
  const [meal] = await call(web.manager.getMeals, web.user, { limit: 1 })
  await web.ask(`DELETE /1/halcyx/~/run/workouts/${run.id}/`)
  await web.ask(`PUT /1/halcyx/~/multisports/workouts/${session.id}/`, { name: 'Round the lake' })
  await call(web.manager.deleteSleep, web.user, sleep.id!)
  await call(web.manager.deleteMeal, web.user, meal.id!)
  // 14 is what two workouts give by the reckoning above, 2 + 12 × 1; the deleted sleep and meal
  // don't raise it.
  expect(await synchronise()).toMatchObject({ requiresUpdate: false, heard: expect.arrayContaining(['0 of 14']) })
  const changed = await expectSame()
  // The renamed session changes no count; its new name was compared in expectSame.
  expect([changed.workouts, changed.sleeps, changed.meals].map(({ length }) => length)).toEqual([
    all.workouts.length - 1,
    all.sleeps.length - 1,
    all.meals.length - 1,
  ])
})
