/*
 * Runs the operations on workouts and multisport sessions against a database and checks what comes
 * back. Small helpers build a record, register it for one user and answer its new id, which the
 * tests then use to read, list, link, change or delete. Some expectations, such as a count of 1
 * for an empty search, hold only while a test doesn't see the records of another.
 */
import { expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { MultiSportsGpsData } from '@/domain/entity/workout/MultiSportsGpsData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import { withDatastore } from '@sandbox/phone/database/withDatastore'

/**
 * `call` gives the answer as raw text, just as the database sends it, while `main` and
 * `background` run the datastore's own functions with their readers.
 */
const { its, call, datastore, main, background } = withDatastore()

/**
 * Makes a real instance, so that members the test doesn't name keep the defaults of the class.
 */
const create = <Type extends object>(Class: new () => Type, members: Partial<Type>) =>
  Object.assign(new Class(), members)

/**
 * The day has to be a single digit, as it is set behind a 0 in the date. The given members come
 * last and can replace the event or the start.
 */
const addWorkout = (day: number, members: Partial<WorkoutInformationData> = {}) => {
  const startDateTime = parseDate(`2024-05-0${day}T06:30:00+09:00`)
  const workout = create(WorkoutInformationData, { event: WorkoutEvent.RUN, startDateTime, ...members })
  return main(datastore.registerWorkoutInfo, 'runner', workout)
}
const addSession = (day: number, members: Partial<MultiSportsInformationData> = {}) => {
  const startDateTime = parseDate(`2024-05-0${day}T06:30:00+09:00`)
  return main(
    datastore.registerMultiSportsInfo,
    'runner',
    create(MultiSportsInformationData, { startDateTime, ...members }),
  )
}

test('missing numbers are stored as numbers of their own, which nobody ever sees', async () => {
  const workout = create(WorkoutInformationData, { event: WorkoutEvent.RUN, distance: 0, rank: 0, endDateTime: null })
  // Not awaited yet, on purpose of the check below: the caller's own record has to show null again
  // as soon as the call has returned, and not the numbers meant for the store.
  const registered = main(datastore.registerWorkoutInfo, 'runner', workout)
  // A rank of 0 is none.
  const seen = { event: WorkoutEvent.RUN, distance: 0, rank: null, temperature: null, workoutIndex: null }
  expect(workout).toMatchObject(seen)
  const workoutId = await registered
  const text = await call<string>('getWorkoutInfoWithWorkoutId', workoutId)
  // Read past the datastore's readers, the missing temperature is -999 and the missing index -1.
  // The distance of 0 was really given and stays 0 on both sides.
  expect(JSON.parse(text)).toMatchObject({ distance: 0, rank: 0, temperature: -999, workoutIndex: -1 })
  expect(await background(datastore.getWorkoutInfoWithWorkoutId, workoutId)).toMatchObject({ ...seen, workoutId })

  // The missing event sits inside a list here, so the exchange of null for -1 has to reach nested
  // records too, and leave the caller's object as it was.
  const gps = create(MultiSportsGpsData, { gpsTime: '0,5', eventIndex: [{ index: 0, event: null }] })
  const session = await addSession(1)
  await main(datastore.setMultiSportsGpsSummaryData, session, gps)
  expect(gps.eventIndex).toEqual([{ index: 0, event: null }])
  expect(await call('getMultiSportsGpsSummaryData', session)).toContain('"event":-1')
  expect(await background(datastore.getMultiSportsGpsSummaryData, session)).toEqual(gps)
})

test('without a record nothing is stored, and the answer is there at once', () => {
  const answers: unknown[] = []
  const hear = (answer: unknown) => answers.push(answer)
  datastore.registerWorkoutInfo('runner', null, hear)
  datastore.registerMultiSportsInfo('runner', undefined, hear)
  datastore.setWorkoutDetailInfo(1, null, hear)
  datastore.setWorkoutGpsSummaryData(1, null, hear)
  datastore.setMultiSportsProductInfo(1, undefined, hear)
  // Registering answers -1 in place of an id, the setters answer null. Nothing is awaited before
  // this line, so the callbacks must have run before their calls returned.
  expect(answers).toEqual([-1, -1, null, null, null])
})

test('the lists of workouts, of sessions and of both can be leafed through from any place', async () => {
  // Turned round after registering, so the workouts of 4, 2 and 1 May stand at 0, 1 and 2, newest
  // first like the lists.
  const workouts = [
    await addWorkout(1),
    await addWorkout(2, { event: WorkoutEvent.BIKE }),
    await addWorkout(4),
  ].reverse()
  const session = await addSession(3, { distance: 51_500 })
  // Leaves out the workout of 1 May. Two workouts and the session of 3 May remain.
  const search = { from: '2024-05-02', to: '2024-05-31' }
  const all = await background(datastore.getAllWorkoutInfoList, 'runner', search)
  expect(all).toMatchObject([
    { workoutId: workouts[0], event: WorkoutEvent.RUN, isCustomWorkout: false, distance: null },
    { workoutId: session, event: WorkoutEvent.MULTI_SPORTS, distance: 51_500, swimDistance: null, steps: null },
    { workoutId: workouts[1], event: WorkoutEvent.BIKE, startDateTime: parseDate('2024-05-02T06:30:00+09:00') },
  ])
  expect(await background(datastore.getAllWorkoutInfoCount, 'runner', search)).toBe(3)
  // Workouts and sessions have ids of their own, so the event has to say that this id is a
  // session's. It stands between the two workouts, at place 1.
  const asSession = { ...search, event: WorkoutEvent.MULTI_SPORTS }
  expect(await background(datastore.getAllWorkoutPosition, 'runner', session, asSession)).toBe(1)

  expect(await background(datastore.getWorkoutInfoCount, 'runner', search)).toBe(2)
  expect(await background(datastore.getWorkoutPosition, 'runner', workouts[1], search)).toBe(1)
  // The position found above serves as the offset here and leads to the same workout.
  const [here] = await background(datastore.getWorkoutInfoList, 'runner', { ...search, limit: 1, offset: 1 })
  expect(here.workoutId).toBe(workouts[1])
  // The search is empty this time, so the workout of 1 May counts as the older neighbour. The
  // session of 3 May is passed over.
  expect(await background(datastore.getPreviousAndNextWorkoutId, 'runner', workouts[1], {})).toEqual([
    workouts[0],
    workouts[2],
  ])

  expect(await background(datastore.getMultiSportsInfoList, 'runner', {})).toMatchObject([
    { multiSportsId: session, distance: 51_500 },
  ])
  expect(await background(datastore.getMultiSportsInfoCount, 'runner', {})).toBe(1)
  expect(await background(datastore.getMultiSportsPosition, 'runner', session, {})).toBe(0)
  // The only session has no neighbours, although there are workouts before and after it.
  expect(await background(datastore.getPreviousAndNextMultiSportsId, 'runner', session, {})).toEqual([0, 0])
})

test('the distance of a swim is asked for by an action of its own', async () => {
  const exec = vi.spyOn(its.page, 'exec')
  await addWorkout(1, { event: WorkoutEvent.POOL_SWIM, swimDistance: 800 })
  const may = { from: '2024-05-01', to: '2024-05-31' }
  for (const event of [WorkoutEvent.POOL_SWIM, WorkoutEvent.MULTI_OPEN_WATER_SWIM, WorkoutEvent.TREADMILL]) {
    await main(datastore.getWorkoutDistanceTotalList, 'runner', event, [may])
  }
  // The first call registered the workout and is skipped. Of the arguments of `exec` the fourth is
  // the action.
  expect(exec.mock.calls.slice(1).map(([, , , action]) => action)).toEqual([
    'getWorkoutSwimDistanceTotalList',
    'getWorkoutSwimDistanceTotalList',
    'getWorkoutDistanceTotalList',
  ])
  // The workout has only a swim distance, so the 800 shows that the total over all sports takes
  // that one for a swim.
  expect(await background(datastore.getAllWorkoutDistanceTotalList, 'runner', [may])).toEqual([800])
})

test('legs stand in the order of their session, and are found by it alone', async () => {
  const session = await addSession(1, { id: 'triathlon' })
  // All three start at the same time, and the list is turned round after registering. So neither
  // the start nor the order of registering can explain the order in which they come back.
  const legs = [await addWorkout(1), await addWorkout(1), await addWorkout(1)].reverse()
  await main(datastore.setMultiSportsChildWorkoutIdList, session, legs)
  const rows = await background(datastore.getMultiSportsChildWorkoutInfoList, session)
  expect(rows.map(({ workoutId }) => workoutId)).toEqual(legs)
  // The session counts once and its three legs not at all.
  expect(await background(datastore.getAllWorkoutInfoCount, 'runner', {})).toBe(1)
  // The answer counts the session alone, though its legs go with it, as the next line shows for
  // the first.
  expect(await main(datastore.deleteWorkouts, 'runner', ['triathlon'], null, {})).toBe(1)
  expect(await background(datastore.getWorkoutInfoWithWorkoutId, legs[0])).toBeNull()
})

test('a workout waits for its upload, and is then known by its id on the web', async () => {
  const workoutId = await addWorkout(1, { updateStatus: UpdateStatus.NOT_UPLOAD, workoutIndex: 4 })
  // The first -1 stands for any event, the second for no limit.
  const waiting = () => background(datastore.getWorkoutLocalIdList, 'runner', [UpdateStatus.NOT_UPLOAD], -1, -1, null)
  const onWeb = () => background(datastore.getWorkoutIdList, 'runner', null, -1, -1, null)
  // The workout has no id on the web yet, so that list is empty and doesn't hold a gap for it.
  expect([await waiting(), await onWeb()]).toEqual([[workoutId], []])

  const start = parseDate('2024-05-01T06:30:00+09:00')!
  // The index is part of the key: 5 finds nothing, while 4, with the same start and no end, finds
  // the workout.
  expect(await background(datastore.getWorkoutInfoWithPrimaryColumns, 'runner', start, null, 5, -1)).toBeNull()
  const workout = await background(datastore.getWorkoutInfoWithPrimaryColumns, 'runner', start, null, 4, -1)
  // Changes the very object that was read, so the comparison further down already expects the new
  // id and status.
  await main(datastore.updateWorkoutInfo, Object.assign(workout!, { id: 'run', updateStatus: UpdateStatus.SYNCED }))
  expect([await waiting(), await onWeb()]).toEqual([[], ['run']])
  expect(await background(datastore.getWorkoutInfoWithId, 'run')).toEqual(workout)
  await main(datastore.deleteWorkoutInfo, workoutId)
  expect(await background(datastore.getWorkoutInfoWithId, 'run')).toBeNull()
})

test('so does a session', async () => {
  const endDateTime = parseDate('2024-05-01T09:30:00+09:00')!
  const multiSportsId = await addSession(1, { updateStatus: UpdateStatus.NOT_UPLOAD, endDateTime })
  // Unlike the list of workouts, this one takes no event, so the single -1 is the limit.
  const waiting = () => background(datastore.getMultiSportsLocalIdList, 'runner', [UpdateStatus.NOT_UPLOAD], -1, null)
  const onWeb = () => background(datastore.getMultiSportsIdList, 'runner', null, -1, null)
  expect([await waiting(), await onWeb()]).toEqual([[multiSportsId], []])

  // Fixed as a tuple, so that it can be spread into the parameters with their types.
  const key = ['runner', parseDate('2024-05-01T06:30:00+09:00')!, endDateTime, -1, -1] as const
  const session = await background(datastore.getMultiSportsInfoWithPrimaryColumns, ...key)
  await main(
    datastore.updateMultiSportsInfo,
    Object.assign(session!, { id: 'race', updateStatus: UpdateStatus.SYNCED }),
  )
  expect([await waiting(), await onWeb()]).toEqual([[], ['race']])
  expect(await background(datastore.getMultiSportsInfoWithId, 'race')).toEqual(session)
  await main(datastore.deleteMultiSportsInfo, multiSportsId)
  expect(await background(datastore.getMultiSportsInfoWithMultiSportsId, multiSportsId)).toBeNull()
})

test('laps come in the order of the track, and new ones take the place of all', async () => {
  const workoutId = await addWorkout(1)
  const lap = (endPoint: number) => create(WorkoutLapData, { endPoint, time: null })
  const read = async () =>
    (await background(datastore.getWorkoutLapDataList, workoutId)).map(({ endPoint, time }) => [endPoint, time])
  expect(await read()).toEqual([])
  // Given out of order, with 10 among them: sorted as text it would come before 2 and 9, so the
  // expected order holds only for numbers.
  await main(datastore.setWorkoutLapDataList, workoutId, [lap(9), lap(10), lap(2)])
  expect(await read()).toEqual([
    [2, null],
    [9, null],
    [10, null],
  ])
  await main(datastore.setWorkoutLapDataList, workoutId, [lap(5)])
  expect(await read()).toEqual([[5, null]])
})
