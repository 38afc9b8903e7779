/*
 * Checks the operations that span all sports against a sandbox cloud: differences between syncs,
 * deletion of many workouts by a selection, and the longer patience that a deletion gets. The
 * first test moves the cloud's clock by hand and feeds each accept time into a later call, as a
 * phone would do.
 */
import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const { WALK, BIKE } = WorkoutEvent
/**
 * Registers a workout at 10:00 on the given day and gives its new id. The distance of 900 matters
 * below, where a selection allows at most 1000.
 */
async function add(event: WorkoutEvent, day: string): Promise<string> {
  const members = { startDateTime: parseDate(`${day}T10:00:00`), measurementTime: 600, distance: 900 }
  const workout = Object.assign(new WorkoutInformationData(), members)
  return (await served.call(served.component.registerWorkout, event, workout)).id!
}

test('a difference tells by sport what is new, what has changed and what is gone since the last one', async () => {
  const { call, component, cloud } = served
  let now = DateTime.fromISO('2024-05-10T08:00:00Z')
  // The function reads the variable anew at each call, so assigning now later moves the cloud's
  // clock.
  cloud.now = () => now
  const [walk, ride] = [await add(WALK, '2024-05-01'), await add(BIKE, '2024-05-02')]
  // No ids and no last sync: everything in the period counts as added.
  const first = await call(component.getWorkoutDifference, [], null, null)
  const summary = { id: walk, startDatetime: parseDate('2024-05-01T10:00:00') }
  expect(first).toMatchObject({
    modifiedWorkoutList: {},
    deletedWorkoutIdList: [],
    acceptDatetime: parseDate('2024-05-10T08:00:00'),
  })
  expect(first.addedWorkoutList).toEqual({ [WALK]: [summary], [BIKE]: [expect.objectContaining({ id: ride })] })

  now = now.plus({ minutes: 5 })
  const changed = Object.assign(new WorkoutInformationData(), { name: 'Home', event: WALK })
  await call(component.updateWorkout, walk, WALK, null, changed)
  await call(component.deleteWorkout, ride, BIKE, null)
  // The ride is still in the list although it was deleted, as on a phone that hasn't heard of it
  // yet, and so it comes back among the deleted ids.
  const next = await call(component.getWorkoutDifference, [walk, ride], first.acceptDatetime, null)
  expect(next).toMatchObject({
    addedWorkoutList: {},
    modifiedWorkoutList: { [WALK]: [summary] },
    deletedWorkoutIdList: [ride],
  })
  // The change and the last accept time both fall on 08:05, so the first answer is used for its
  // accept time alone. Counted from 08:10, nothing is left to report.
  now = now.plus({ minutes: 5 })
  const { acceptDatetime } = await call(component.getWorkoutDifference, [walk], next.acceptDatetime, null)
  const last = await call(component.getWorkoutDifference, [walk], acceptDatetime, null)
  expect(last).toMatchObject({ addedWorkoutList: {}, modifiedWorkoutList: {}, deletedWorkoutIdList: [] })
  // The walk of 1 May lies before the period and the ride is gone, so nothing is added even
  // without ids and a last sync.
  const later = await call(component.getWorkoutDifference, [], null, { from: '2024-05-02', to: '2024-05-03' })
  expect(later.addedWorkoutList).toEqual({})
  const broken = call(component.getWorkoutDifference, [walk, 'null'], null, null)
  await expect(broken).rejects.toMatchObject({ httpStatusCode: 400, reason: 'validation_error' })
})

test('many workouts go at once, but none by an empty selection', async () => {
  const { call, component } = served
  const ids = [await add(WALK, '2023-05-01'), await add(WALK, '2023-05-02'), await add(WALK, '2023-05-03')]
  const { total, max } = await call(component.getWorkoutCount)
  expect(max).toBe(10_000)
  // Neither an empty list nor null may be taken as a selection of everything.
  for (const none of [[], null]) {
    await expect(call(component.deleteWorkouts, none, null, null)).rejects.toMatchObject({ reason: 'validation_error' })
  }
  expect(await call(component.deleteWorkouts, ids.slice(0, 1), null, null)).toBe(1)
  // All three walks fit this search, by sport, day and distance.
  const may = { event: WALK, from: '2023-05-01T00:00:00Z', to: '2023-05-31T23:59:59Z', maxDistance: 1000 }
  // The third id is excluded and the first is already gone, so one workout goes, the second. That
  // makes two in all, and the third is what getWorkouts still finds.
  expect(await call(component.deleteWorkouts, null, ids.slice(2), may)).toBe(1)
  expect(await call(component.getWorkoutCount)).toEqual({ total: total - 2, max })
  expect(await call(component.getWorkouts, WALK, { ids })).toMatchObject([{ id: ids[2] }])
})

test('a deletion of many workouts may take longer than other requests', async () => {
  // Needs a component of its own with a short timeout. afterEach stops just the shared one, so
  // this one is stopped by onTestFinished.
  const { call, component, cloud, stop } = await serveComponent({ timeout: 50 })
  onTestFinished(stop)
  // Both requests are held back, so that neither can end before its release.
  const [deletion, count] = [cloud.faults.hold('DELETE /1/halcyx'), cloud.faults.hold('/workout_count/')]
  const deleted = call(component.deleteWorkouts, ['0123456789abcdef'], null, null)
  await deletion.isReady
  // The count starts after the deletion has reached the cloud, so when it runs out of time the
  // deletion has waited at least as long and is still open.
  await expect(call(component.getWorkoutCount)).rejects.toMatchObject({ isTimeoutErrorOccured: true })
  deletion.release()
  // No workout has this id, so the deletion succeeds with a count of 0.
  expect(await deleted).toBe(0)
  count.release()
})
