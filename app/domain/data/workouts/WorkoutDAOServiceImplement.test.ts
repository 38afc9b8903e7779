/*
 * Checks the workout service against a simulated web and a real datastore, from upload to deletion
 * and export. The helpers upload made-up recordings, so the web itself produces the records that
 * the tests fetch, alter and store. Many tests provoke a failure by taking the start time from a
 * record, then look at what is left in the database. Lists come with the latest first, so the day
 * given to a helper decides the position of its workout.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DashboardDAOErrorAt, DashboardDAOWebReason } from '@/domain/entity/error/DashboardDAOException'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { MultiSportsAllInformationData } from '@/domain/entity/workout/MultiSportsAllInformationData'
import { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { SmoothWorkoutEvent, UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import module from './module'
import type { WorkoutDAOServiceImplement } from './WorkoutDAOServiceImplement'

const { its, web, main, datastore, get, asMain } = withDataServices({}, module)
let workouts: WorkoutDAOServiceImplement
// Taken anew for each test; void keeps the assignment from being returned to beforeEach.
beforeEach(() => void (workouts = get('workoutDAOService')))

const { RUN, BIKE, MULTI_SPORTS, MULTI_RUN, MULTI_BIKE, MULTI_TRANSITION, MULTI_OPEN_WATER_SWIM } = WorkoutEvent

/** Answers the id on the web. */
async function upload(sport: SmoothWorkoutEvent, day: number): Promise<string> {
  // Day 0 is the first of May at 06:30 in Japan, and each day adds one. No two uploads of
  // different days share their times, so none is taken for a duplicate by accident.
  const start = parseDate('2024-05-01T06:30:00+09:00')!.plus({ days: day })
  const data = Buffer.from(writeWorkout(makeWorkout({ sport, start, seed: day }))).toString('base64')
  return (await web.ask<{ id: string }>('POST /1/halcyx/~/devicedata/workouts/', { data })).id
}
const uploadRuns = async (...days: number[]): Promise<string[]> => {
  const ids: string[] = []
  // One after the other, so that ids[n] belongs to the nth day given.
  for (const day of days) ids.push(await upload(SmoothWorkoutEvent.RUN, day))
  return ids
}
const fetchRuns = async (...days: number[]): Promise<WorkoutAllInformationData[]> => {
  const ids = await uploadRuns(...days)
  const fetched = await asMain(() => workouts.fetchWorkouts(RUN, ids))
  // The answer may come in another order than the ids, so it is put back into the order of the
  // days. The tests rely on that when they name the first and the second.
  return fetched.toSorted((one, other) => ids.indexOf(one.id!) - ids.indexOf(other.id!))
}
async function fetchSession(day = 1) {
  const id = await upload(SmoothWorkoutEvent.MULTI_SPORTS, day)
  const [multisports] = await asMain(() => workouts.fetchWorkouts(MULTI_SPORTS, [id]))
  const childWorkoutList: WorkoutAllInformationData[] = []
  // The session only lists its legs by event and id; each is fetched as a workout of its own. The
  // loop keeps their order, which is the order in which they are stored.
  for (const leg of multisports.sportsInformation!) {
    childWorkoutList.push(...(await asMain(() => workouts.fetchWorkouts(leg.event, [leg.id]))))
  }
  return { multisports, childWorkoutList }
}
/**
 * Makes a new record, so the fetched one can still serve as the web's copy. The copy is shallow:
 * parts that aren't replaced are shared.
 */
const changed = (workout: WorkoutAllInformationData, members: Partial<WorkoutAllInformationData>) =>
  Object.assign(new WorkoutAllInformationData(), workout, members)
const stored = () => asMain(() => workouts.getIDList())

test('workouts come from the web ten at a time, whole, and are kept so', async () => {
  const ids = await uploadRuns(...Array.from({ length: 12 }, (_, day) => day))
  // Leaves out the uploads, so that only the fetching is counted.
  web.cloud.journal.length = 0
  const fetched = await asMain(() => workouts.fetchWorkouts(RUN, ids))
  // The second word of a journal line is a path, and URL needs some host to parse it.
  const asked = web.cloud.journal.map((line) => new URL(line.split(' ')[1], 'http://cloud').searchParams)
  // Twelve ids make one request of ten and one of two. Sets are compared because it doesn't matter
  // which goes out first.
  expect(new Set(asked.map((query) => query.getAll('ids').length))).toEqual(new Set([10, 2]))
  expect(new Set(fetched.map(({ id }) => id))).toEqual(new Set(ids))
  expect(await asMain(() => workouts.fetchWorkouts(RUN, []))).toEqual([])
  // Still two: the empty list above was answered without asking the web.
  expect(web.cloud.journal).toHaveLength(2)

  const localIds = await asMain(() => workouts.addWorkouts(fetched))
  // The local ids come in the order of the workouts given, so the same index finds both.
  for (const [at, localId] of localIds.entries()) {
    const { detailInformation, lapDataList, graphData, gpsData, productInformation } = fetched[at]
    expect(await main(datastore.getWorkoutDetailInfo, localId)).toEqual(detailInformation)
    expect(await main(datastore.getWorkoutLapDataList, localId)).toEqual(lapDataList)
    expect(await main(datastore.getWorkoutGraphData, localId)).toEqual(graphData)
    expect(await main(datastore.getWorkoutGpsSummaryData, localId)).toEqual(gpsData)
    expect(await main(datastore.getWorkoutProductInfo, localId)).toEqual(productInformation)
  }
  const [latest] = await asMain(() => workouts.getWorkouts(null, null, null, 1))
  expect(latest).toMatchObject({ id: ids[11], event: RUN })
  // Day 2 started on the third at 06:30, long before 23:00, and is still found: the bounds count
  // as whole days. The limit of 0 doesn't cut the list.
  const [from, to] = [parseDate('2024-05-03T23:00:00+09:00'), parseDate('2024-05-04')]
  expect(await asMain(() => workouts.getWorkouts(RUN, from, to, 0))).toMatchObject([{ id: ids[3] }, { id: ids[2] }])
  expect(await asMain(() => workouts.getWorkouts(BIKE))).toEqual([])
})

test('the web’s copy takes the place of what the phone measured at the same time; a failure gives it back', async () => {
  const [first, second] = await fetchRuns(1, 2)
  // Has the times of the first run but no id on the web, like a recording that the phone took from
  // a watch.
  const measured = await main(datastore.registerWorkoutInfo, web.user, changed(first, { id: null, gpsData: null }))
  // Without a start it can't be stored. It stands second in the list, so the failure comes when
  // the measured run has already been replaced.
  const broken = changed(second, { startDateTime: null })
  await expect(asMain(() => workouts.addWorkouts([first, broken]))).rejects.toBeDefined()
  // The measured run is back but has no id on the web, so this list stays empty and the next line
  // looks for it by its local id.
  expect(await stored()).toEqual([])
  expect(await asMain(() => workouts.getWorkoutDataByResourceID(RUN, measured))).toMatchObject({ event: RUN })

  // An empty lap list is a part and gets stored, whereas null is skipped. That is why the reads
  // below give an empty list and null.
  await asMain(() => workouts.addWorkouts([first, changed(second, { gpsData: null, lapDataList: [] })]))
  expect(await asMain(() => workouts.getWorkoutDataByResourceID(RUN, measured))).toBeNull()
  expect(await stored()).toEqual([second.id, first.id])
  const list = await asMain(() => workouts.getWorkouts())
  expect(await main(datastore.getWorkoutLapDataList, list[0].workoutId!)).toEqual([])
  expect(await main(datastore.getWorkoutGpsSummaryData, list[0].workoutId!)).toBeNull()
})

test('what waited here until the web’s copy came is no more needed from its watch', async () => {
  const [run] = await fetchRuns(1)
  // Only a record with this status is settled when the web's copy replaces it.
  const waiting = changed(run, { id: null, updateStatus: UpdateStatus.NOT_UPLOAD, workoutIndex: 3 })
  const id = await main(datastore.registerWorkoutInfo, web.user, waiting)
  const watch = DeviceInformationData.fromJSON({ hardwareInfo: { serialNumber: 'A1' } })!
  await main(datastore.setWorkoutDeviceInfo, id, watch)
  await asMain(() => workouts.addWorkouts([run]))
  // The verdict is found by user, watch, place and start together. Serial number and place are
  // those stored with the waiting run, not with the web's copy.
  const recording = { userId: web.user, kind: 'workout', watch: 'A1', place: 3, start: run.startDateTime! } as const
  expect(asMain(() => get('verdicts').is(recording, 'settled'))).toBe(true)
})

test('workouts that have swapped their times on the web are both there afterwards', async () => {
  const [first, second] = await fetchRuns(1, 2)
  await asMain(() => workouts.addWorkouts([first, second]))
  const timesOf = ({ startDateTime, endDateTime }: WorkoutAllInformationData) => ({ startDateTime, endDateTime })
  // The first takes over the times of the second, which is deleted as its duplicate. When the
  // second has its turn it is no longer found, and is added anew.
  const swapped = [changed(first, { ...timesOf(second), name: 'First' }), changed(second, timesOf(first))]
  await asMain(() => workouts.updateWorkouts(swapped))
  const list = await asMain(() => workouts.getWorkouts())
  // The first run now has the later day and leads the list.
  expect(list.map(({ id }) => id)).toEqual([first.id, second.id])
  expect(list[0]).toMatchObject({ name: 'First', distance: first.distance })
  // The run that was added anew must have its parts too, not just its record.
  for (const { id } of list) {
    expect((await asMain(() => workouts.getWorkoutAllInfoWithId(id!)))!.detailInformation).toBeTruthy()
  }
})

test('a session is stored with its legs in order or not at all, and goes with them', async () => {
  const session = await fetchSession()
  const { multisports, childWorkoutList: legs } = session
  // The third leg fails after the session and two legs have been written, and all three have to
  // vanish.
  const broken = [...legs.slice(0, 2), changed(legs[2], { startDateTime: null })]
  const halfway = asMain(() => workouts.addFullSetMultiSportsWorkout({ multisports, childWorkoutList: broken }))
  await expect(halfway).rejects.toBeDefined()
  expect(await stored()).toEqual([])

  await asMain(() => workouts.addFullSetMultiSportsWorkout(session))
  const [{ multiSportsId }] = await asMain(() => workouts.getWorkouts(MULTI_SPORTS))
  const kept = await asMain(() => workouts.getMultiSportsChildWorkoutAllInfoList(multisports.id!))
  expect(kept.map(({ event }) => event)).toEqual([
    MULTI_OPEN_WATER_SWIM,
    MULTI_TRANSITION,
    MULTI_BIKE,
    MULTI_TRANSITION,
    MULTI_RUN,
  ])

  // An update of a session writes its record and its track but not its details. The altered
  // calories are there to show that they don't get through.
  const edited = Object.assign(new MultiSportsAllInformationData(), multisports, {
    name: 'Lake',
    detailInformation: { calorie: 1 },
  })
  await asMain(() => workouts.updateMultiSportsWorkouts([edited]))
  expect(await asMain(() => workouts.getWorkoutDataByResourceID(MULTI_SPORTS, multiSportsId!))).toMatchObject({
    name: 'Lake',
  })
  const detail = await asMain(() => workouts.getWorkoutDetailDataByResourceID(MULTI_SPORTS, multiSportsId!))
  expect(detail).toEqual(multisports.detailInformation)

  const [run] = await fetchRuns(2)
  await asMain(() => workouts.addWorkouts([run]))
  // An unknown id is passed over and doesn't stop the deletion of the next.
  await asMain(() => workouts.deleteWorkouts(['unknown', multisports.id!]))
  // The run alone is left, so the five legs went with their session.
  expect(await stored()).toEqual([run.id])
})

test('the health store gets workouts and legs but no transitions, and one that it refuses is left out', async () => {
  const session = await fetchSession()
  const runs = await fetchRuns(2, 3)
  await asMain(() => workouts.addFullSetMultiSportsWorkout(session))
  await asMain(() => workouts.addWorkouts(runs))
  const entries = [
    { event: RUN, id: runs[0].id! },
    { event: RUN, id: 'gone' },
    { event: MULTI_SPORTS, id: session.multisports.id! },
    { event: RUN, id: runs[1].id! },
  ]
  // Watches the reading, to show that the export stops before it while the cooperation is off.
  const read = vi.spyOn(workouts, 'getWorkoutInfoWithId')
  await asMain(() => workouts.exportWorkoutListToHealthPlatform(entries))
  expect(read).not.toHaveBeenCalled()

  await asMain(() => get('healthPlatformUseCase').beginCooperation(true))
  its.phone.health.failNext(HealthError.DATA_ACCESS_ERROR)
  await asMain(() => workouts.exportWorkoutListToHealthPlatform(entries))
  // Two runs and three legs without the transitions make five, and one is refused. Nine are asked
  // for so that a surplus would show.
  expect(its.phone.health.latest(9).map(({ kind }) => kind)).toEqual(['workout', 'workout', 'workout', 'workout'])
})

test('a web that refuses one of several requests gives nothing, and the reason', async () => {
  // Eleven ids need two requests, of which one is refused; the workouts of the other aren't handed
  // out either.
  const ids = await uploadRuns(...Array.from({ length: 11 }, (_, day) => day))
  web.cloud.faults.answer('/run/workouts/', new Refusal(400, 'validation_error'))
  await expect(asMain(() => workouts.fetchWorkouts(RUN, ids))).rejects.toMatchObject({
    at: DashboardDAOErrorAt.WEB_ACCESS,
    reason: DashboardDAOWebReason.INVALID_DATA,
    developerInformation: '[WEB_ACCESS, INVALID_DATA] <- getWorkoutsFromWebManager <- fetchWorkoutsFromWebManager',
  })
})
