/*
 * Drives the web manager's workout requests against a sandboxed cloud: `call` goes to the web
 * manager, `main` to the phone's datastore. The first test puts workouts on the web, stores some
 * of them on the phone under the same ids, and checks how a difference is sorted anew by what the
 * phone holds. The second watches the cloud's journal to tell refusals made by the app from those
 * that the web itself answers.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import { withWebManager } from '@sandbox/cloud/withWebManager'

const { datastore, main, web, call } = withWebManager()
const { RUN, WALK, MULTI_SPORTS } = WorkoutEvent

/**
 * The day stands behind a literal 0, so only 1 to 9 give a date: 4 becomes
 * 2024-05-04T10:00:00+09:00.
 */
const members = (day: number) => ({
  startDateTime: parseDate(`2024-05-0${day}T10:00:00+09:00`),
  measurementTime: 600,
  distance: 900,
})
/**
 * Registers on the web alone and yields the id from its answer; the phone's database gets nothing
 * until `keep` stores it.
 */
const add = async (event: WorkoutEvent, day: number) =>
  (await call(web.manager.registerWorkout, web.user, event, Object.assign(new WorkoutInformationData(), members(day))))
    .id!
/**
 * Failures reject with a pair, null first and the error second. Only the error's code is compared.
 */
const webFailure = (errorCode: WebErrorCode) => [null, expect.objectContaining({ errorCode })]

test('what the phone has already isn’t new to it', async () => {
  const { manager, user, cloud } = web
  const [known, unknown, walk] = [await add(RUN, 1), await add(RUN, 2), await add(WALK, 3)]
  const session = Object.assign(new MultiSportsInformationData(), members(4))
  const { id: race } = await call(manager.registerMultiSportsWorkout, user, session)
  // Stored under the id that the web gave, as known workouts are recognised by their id alone.
  const keep = (id: string, event: WorkoutEvent, day: number) =>
    main(datastore.registerWorkoutInfo, user, Object.assign(new WorkoutInformationData(), members(day), { id, event }))
  await keep(known, RUN, 1)
  await keep(walk, WALK, 3)
  await main(
    datastore.registerMultiSportsInfo,
    user,
    Object.assign(new MultiSportsInformationData(), members(4), { id: race }),
  )

  // The empty id list claims that the phone has nothing, so the ids stored above can only be
  // noticed through the datastore.
  const difference = await call(manager.getWorkoutDifference, user, [], null, null)
  const ids = (list: typeof difference.addedWorkoutList) =>
    Object.fromEntries(Object.entries(list).map(([event, workouts]) => [event, workouts.map(({ id }) => id)]))
  // A list from which everything was moved stays as an empty one; its key isn't removed.
  expect(ids(difference.addedWorkoutList)).toEqual({ [RUN]: [unknown], [WALK]: [], [MULTI_SPORTS]: [] })
  expect(ids(difference.modifiedWorkoutList)).toEqual({ [RUN]: [known], [WALK]: [walk], [MULTI_SPORTS]: [race] })

  // The web may list one twice, and others as changed.
  const entry = (id: string) => ({ id, start_datetime: null })
  cloud.faults.answer('calc_workout_difference', {
    added: [
      { event: RUN, workouts: [entry(unknown), entry(known)] },
      { event: WALK, workouts: [entry(known)] },
    ],
    modified: [{ event: RUN, workouts: [entry('changed')] }],
    deleted: ['gone'],
    accept_datetime: '2024-05-10T08:00:00Z',
  })
  const next = await call(manager.getWorkoutDifference, user, [], null, null)
  // There is no key for MULTI_SPORTS this time, as the web's answer had none.
  expect(ids(next.addedWorkoutList)).toEqual({ [RUN]: [unknown], [WALK]: [] })
  // Known workouts are pushed behind what the web called modified, hence 'changed' comes first.
  // WALK had no such list, so one is made. Each sport is sorted by itself, which is why `known`
  // turns up under both.
  expect(ids(next.modifiedWorkoutList)).toEqual({ [RUN]: ['changed', known], [WALK]: [known] })
  expect(next.deletedWorkoutIdList).toEqual(['gone'])
})

test('many workouts go at once; what can’t be meant is refused before or by the web', async () => {
  const { manager, user, cloud } = web
  const ids = [await add(RUN, 1), await add(RUN, 2)]
  // Forgets the two registrations, so that the empty journal expected below speaks of the refused
  // calls alone.
  cloud.journal.length = 0
  const impossible = { event: WorkoutEvent.MULTI_WALK, maxTime: -1 }
  await expect(call(manager.deleteWorkouts, user, ids, null, impossible)).rejects.toEqual(
    webFailure(WebErrorCode.OTHER_ERROR),
  )
  const refused = webFailure(WebErrorCode.POST_WORKOUT_COOPERATION_VALIDATION_ERROR)
  const copy = (service: CooperationServiceId, search: object | null) =>
    call(manager.setWorkoutCooperation, user, service, ids, null, search)
  // Copying allows up to 999,999 metres, deleting up to 999,999.9999. The same 999,999.5 is
  // therefore refused here and accepted in the last deletion.
  await expect(copy(CooperationServiceId.STRAVA, { maxDistance: 999_999.5 })).rejects.toEqual(refused)
  // A null search is valid, so it is the service that gets this refused.
  await expect(copy(CooperationServiceId.MAP_MY_FITNESS, null)).rejects.toEqual(refused)
  expect(cloud.journal).toEqual([])

  // An empty search restricts nothing and passes the app's own check; this refusal comes from the
  // web and has a code of its own.
  const nothing = call(manager.deleteWorkouts, user, [], null, {})
  await expect(nothing).rejects.toEqual(webFailure(WebErrorCode.DELETE_WORKOUTS_VALIDATION_ERROR))
  expect(await call(manager.deleteWorkouts, user, ids, null, { maxDistance: 999_999.5 })).toBe(2)
})
