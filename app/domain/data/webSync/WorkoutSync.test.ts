/*
 * Runs the workout step against a simulated web and checks which workouts the phone holds
 * afterwards. `addRuns` posts runs to the web, `synchronise` calls the step on the main side, and
 * `held` lists the ids that arrived. Ids are sorted before two lists are compared, so the order of
 * arrival doesn't matter. The last test also sets the web's clock by hand and counts how many
 * workouts each fetch asks for.
 */
import { expect, test, vi } from 'vitest'
import { DateTime, formatDate } from '@/base/dates'
import dashboardDao from '@/domain/data/workouts/module'
import { DashboardDAOException } from '@/domain/entity/error/DashboardDAOException'
import { deviceManager } from '@/domain/manager/device/module'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import dashboard from './module'

const { its, web, get, asMain } = withDataServices(undefined, deviceManager, dashboardDao, dashboard)
const path = '/1/halcyx/~/run/workouts/'
const listed = () => `GET ${path.replace('~', `users/${web.user}`)}`
const synchronise = () => asMain(() => get('dataSyncUseCaseService').syncWorkoutData())
const held = () => asMain(() => get('workoutDAOService').getIDList())

/** One run after the other. */
async function addRuns(count: number): Promise<string[]> {
  const ids = []
  // The starts lie 15 minutes apart: a count of 3 gives 00:00, 00:15 and 00:30.
  for (let minutes = 0; minutes < count * 15; minutes += 15) {
    const start_datetime = formatDate(DateTime.utc(2024, 5, 1).plus({ minutes }), 'YYYY-MM-DDTHH:mm:ss')
    ids.push((await web.ask<{ id: string }>(`POST ${path}`, { start_datetime, measure_time: 600, distance: 900 })).id)
  }
  return ids
}

test('a workout whose start can’t be read keeps nothing else from coming', async () => {
  const [first, , last] = await addRuns(3)
  const { items } = await web.ask<{ items: { id: string; workout_info: object }[] }>(`GET ${path}`)
  const unread = items.find(({ id }) => id !== first && id !== last)!
  unread.workout_info = { ...unread.workout_info, start_datetime: null }
  web.cloud.faults.answer(listed(), { items })
  await synchronise()
  expect((await held()).toSorted()).toEqual([first, last].toSorted())
})

test('workouts come also where the phone has no room left for notes', async () => {
  // A run notes what is left before its first portion and after the later ones. Here those writes
  // fail.
  vi.spyOn(its.phone.webStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  const ids = await addRuns(2)
  await synchronise()
  expect((await held()).toSorted()).toEqual(ids.toSorted())
})

test('a run that broke is taken up where it broke: only what has changed since comes again', async () => {
  const now = DateTime.utc()
  const ids = await addRuns(45)
  const workouts = get('workoutDAOService')
  // Bound before the spy takes the method's place, so that calling it reaches the real one.
  const fetch = workouts.fetchWorkouts.bind(workouts)
  const fetched = vi.spyOn(workouts, 'fetchWorkouts')
  const exported = vi.spyOn(workouts, 'exportWorkoutListToHealthPlatform')
  // Taking the calls out empties the list, so a count covers only what was fetched since the last
  // count.
  const countFetched = () => fetched.mock.calls.splice(0).map(([, some]) => some.length)

  web.cloud.now = () => now.plus({ minutes: 1 })
  fetched.mockImplementationOnce(fetch).mockRejectedValueOnce(new DashboardDAOException())
  await expect(synchronise()).rejects.toThrow(DashboardDAOException)
  expect([countFetched(), (await held()).length]).toEqual([[20, 20], 20])

  web.cloud.now = () => now.plus({ minutes: 2 })
  const [changed] = await held()
  await web.ask(`PUT ${path}${changed}/`, { name: 'Round the lake' })
  web.cloud.now = () => now.plus({ minutes: 3 })
  await synchronise()
  // Of 45 runs 20 were stored before the break. The other 25 come in portions of 20 and 5, and the
  // renamed one comes alone as an update.
  expect(countFetched()).toEqual([20, 5, 1])
  expect((await held()).toSorted()).toEqual(ids.toSorted())
  expect(exported.mock.calls.flatMap(([entries]) => entries)).toHaveLength(45)
  expect(await asMain(() => workouts.getWorkoutInfoWithId(changed))).toMatchObject({ name: 'Round the lake' })

  await synchronise()
  expect(countFetched()).toEqual([])
})
