/*
 * Runs WorkoutRouteService against a simulated phone and web that hold one generated session. The
 * setup sends the session to the web, reads it back with its legs and stores both in the phone's
 * datastore, so stored and whole routes come from the same recording. The tests then compare the
 * legs with their session, and the thinned route with the full one, also while the web is out of
 * reach.
 */
import { beforeEach, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import workouts from '@/domain/data/workouts/module'
import { SmoothWorkoutEvent, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { MULTI_SPORTS_ONE_POSITION } from './MapDataDefinitions'
import map from './module'
import type { WorkoutRouteService } from './WorkoutRouteService'

const { web, main, datastore, get, asMain } = withDataServices({}, workouts, map)
const { MULTI_SPORTS } = WorkoutEvent
const { FIRST, MIDDLE, LAST } = MULTI_SPORTS_ONE_POSITION
let routes: WorkoutRouteService
let sessionId: number

/** The phone holds one triathlon. */
beforeEach(async () => {
  const dao = get('workoutDAOService')
  const start = parseDate('2024-05-01T06:30:00+09:00')!
  const triathlon = writeWorkout(makeWorkout({ sport: SmoothWorkoutEvent.MULTI_SPORTS, start, seed: 1 }))
  const data = Buffer.from(triathlon).toString('base64')
  const { id } = await web.ask<{ id: string }>('POST /1/halcyx/~/devicedata/workouts/', { data })
  const [multisports] = await asMain(() => dao.fetchWorkouts(MULTI_SPORTS, [id]))
  // The legs are workouts of their own on the web; the session names them by event and id.
  const legs = multisports.sportsInformation!.map((leg) => asMain(() => dao.fetchWorkouts(leg.event, [leg.id])))
  const childWorkoutList = (await Promise.all(legs)).flat()
  await asMain(() => dao.addFullSetMultiSportsWorkout({ multisports, childWorkoutList }))
  // The datastore has its own id for the session, which is looked up here by the web's id.
  sessionId = (await main(datastore.getMultiSportsInfoWithId, id))!.multiSportsId!
  routes = asMain(() => get('workoutRouteService'))
})

test('each leg of a session knows its place and reaches to where the next one begins', async () => {
  const legs = await main(datastore.getMultiSportsChildWorkoutInfoList, sessionId)
  const shown = await Promise.all(
    legs.map(({ workoutId, event }) => {
      const item = { workoutId: workoutId!, event: event!, multiSportsAllWorkoutId: sessionId }
      return asMain(() => routes.getStoredRoute(item))
    }),
  )
  expect(shown.map((leg) => leg!.multiSportsOnePosition)).toEqual([FIRST, MIDDLE, MIDDLE, MIDDLE, LAST])
  for (const [index, leg] of shown.slice(0, -1).entries()) {
    const { locationsList, lapPoint } = leg!.multiSportsAllData!
    // lapPoint leaves out the first leg, so its entry 0 is where the second leg begins, and there
    // the first one has to end.
    expect(leg!.data.locationsList.at(-1)).toEqual(locationsList[lapPoint[index]])
  }
})

test('the web knows every point of a route, and without it the phone still has some', async () => {
  const item = { workoutId: sessionId, event: MULTI_SPORTS }
  const stored = await asMain(() => routes.getStoredRoute(item))
  const whole = await asMain(() => routes.getWholeRoute(item))
  // Five legs give four beginnings, and the filter shows that they lie within the thinned track.
  expect(stored!.data.lapPoint.filter((point) => point < stored!.data.locationsList.length)).toHaveLength(4)
  expect(whole!.data.locationsList.length).toBeGreaterThan(2 * stored!.data.locationsList.length)
  expect(whole!.data.locationsList[0]).toEqual(stored!.data.locationsList[0])
  web.cloud.isReachable = false
  // The session was fetched above and is kept, so this answer needs no web.
  expect(await asMain(() => routes.getWholeRoute(item))).toEqual(whole)
  const [leg] = await main(datastore.getMultiSportsChildWorkoutInfoList, sessionId)
  // This leg was not fetched before, so its request goes to the web, and the failure comes through
  // instead of a null.
  await expect(
    asMain(() => routes.getWholeRoute({ workoutId: leg.workoutId!, event: leg.event! })),
  ).rejects.toBeDefined()
  expect(await asMain(() => routes.getStoredRoute(item))).toEqual(stored)
})
