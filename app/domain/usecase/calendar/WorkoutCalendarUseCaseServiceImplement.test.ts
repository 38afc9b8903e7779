/*
 * Runs the calendar service against a sandbox datastore and cloud: workouts and sessions are
 * registered, loaded by span and read back by day, with their tracks from the phone or the web.
 * What infoOf tells needs a load before it, while selecting a day reads the store itself. The
 * order of selecting and fetching matters, since a fetch works on the rows of the selection that
 * was current when it began.
 */
import { beforeEach, expect, test } from 'vitest'
import { DateTime, isoDay, parseDate } from '@/base/dates'
import workouts from '@/domain/data/workouts/module'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { SmoothWorkoutEvent, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { MapMessage } from '@/domain/usecase/map/MapDataDefinitions'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import module from './module'
import type { WorkoutCalendarUseCaseServiceImplement } from './WorkoutCalendarUseCaseServiceImplement'
import { categorizeAndAggregateWorkoutData } from './WorkoutDailyInfo'

const { web, main, datastore, get, asMain } = withDataServices({}, workouts, module)
const { RUN, WALK, BIKE, POOL_SWIM, MULTI_SPORTS } = WorkoutEvent
const { TO_COME, NO_NETWORK } = MapMessage
let calendar: WorkoutCalendarUseCaseServiceImplement
// The service reads rows under the user id that it holds, which is empty until it is set.
beforeEach(() => {
  calendar = asMain(() => get('workoutCalendarUseCaseService'))
  calendar.setUserId(web.user)
})

/**
 * The members are assigned last, so a test can replace the default sport, a run, or any other
 * value.
 */
const add = (at: string, members: Partial<WorkoutInformationData>) =>
  main(
    datastore.registerWorkoutInfo,
    web.user,
    Object.assign(new WorkoutInformationData(), { event: RUN, startDateTime: parseDate(at) }, members),
  )
const addSession = (at: string, members: Partial<MultiSportsInformationData>) =>
  main(
    datastore.registerMultiSportsInfo,
    web.user,
    Object.assign(new MultiSportsInformationData(), { startDateTime: parseDate(at) }, members),
  )
/**
 * The span covers each day on which these tests register workouts. Loading again replaces its days
 * instead of adding to them.
 */
const load = () => asMain(() => calendar.getWorkoutIDListWithTerm('2024-05-27', '2024-06-30'))
const infoOf = (day: string, event?: WorkoutEvent) =>
  categorizeAndAggregateWorkoutData(calendar.getWorkouts(day, event))

test('a day tells what was done on it, by the clock where it was done', async () => {
  // This run begins at 14:30 universal time and the swim below at 17:00, so the swim is the later
  // one though its clock shows an earlier hour. Both belong to 1 June, by their own clocks.
  await add('2024-06-01T23:30:00+09:00', { distance: 5000, type: WorkoutType.RACE })
  await add('2024-06-01T07:00:00-10:00', { event: POOL_SWIM, distance: 0, swimDistance: 800 })
  await add('2024-06-01T08:00:00+09:00', { event: WALK, isCustomWorkout: true })
  await addSession('2024-06-01T12:00:00+09:00', { distance: 40_000, type: WorkoutType.OLYMPIC })
  await load()
  // The distance is 5000 of the run, 800 of the swim, taken from swimDistance, and 40,000 of the
  // session; the walk has none and adds 0.
  expect(infoOf('2024-06-01')).toEqual({
    times: { run: 2, swim: 1, bike: 0, other: 1 },
    totalDist: 45_800,
    isRace: true,
  })
  // The race of that day is the run, so the session alone isn't one, though it has a type too.
  expect(infoOf('2024-06-01', MULTI_SPORTS)).toMatchObject({ totalDist: 40_000, isRace: false })
  expect(infoOf('2024-06-01', POOL_SWIM)).toMatchObject({ times: { run: 0, swim: 1 }, totalDist: 800 })
  // No rows give null and not 0, so a day without rides differs from a ride without a distance.
  expect(infoOf('2024-06-01', BIKE)).toMatchObject({ totalDist: null })
  expect(infoOf('2024-06-02')).toMatchObject({ totalDist: null, isRace: false })
  const day = await asMain(() => calendar.getWorkoutInfoListSelectDate('2024-06-01'))
  // Sorted by instant and not by the clock: in universal time the walk began at 23:00 the day
  // before, the others at 03:00, 14:30 and 17:00.
  expect(day.map((row) => row.workoutKind)).toEqual([WALK, MULTI_SPORTS, RUN, POOL_SWIM])
})

test('two loads at once count nothing twice, and another user sees nothing of it', async () => {
  await add('2024-06-01T07:00:00+09:00', { distance: 5000 })
  // Both reads can be under way together. Each load clears its span only after its own read and
  // fills it without a pause, so the later one replaces the row of the earlier.
  await Promise.all([load(), load()])
  expect(calendar.getWorkouts('2024-06-01')).toHaveLength(1)
  // A change of user swaps in an empty map, so the day is gone without a new load.
  calendar.setUserId('somebody else')
  expect(calendar.getWorkouts('2024-06-01')).toEqual([])
})

/** On the phone without its track; the web has it. */
async function addTracked(sport: SmoothWorkoutEvent, at: string): Promise<void> {
  const bytes = writeWorkout(makeWorkout({ sport, start: parseDate(at)!, seed: 1 }))
  // The record on the phone gets the id that the cloud answers with, because the web is later
  // asked for the track by id.
  const { id } = await web.ask<{ id: string }>('POST /1/halcyx/~/devicedata/workouts/', {
    data: Buffer.from(bytes).toString('base64'),
  })
  if (sport === SmoothWorkoutEvent.MULTI_SPORTS) await addSession(at, { id })
  else await add(at, { id, event: sport === SmoothWorkoutEvent.BIKE ? BIKE : RUN })
}

test('a track that is missing comes from the web, to the workout or session that it is of, and stays', async () => {
  const day = '2024-06-03'
  await addTracked(SmoothWorkoutEvent.RUN, `${day}T07:00:00+09:00`)
  await addTracked(SmoothWorkoutEvent.MULTI_SPORTS, `${day}T12:00:00+09:00`)
  await add(`${day}T18:00:00+09:00`, { isCustomWorkout: true })
  await load()
  const rows = await asMain(() => calendar.getWorkoutInfoListSelectDate(day))
  expect(rows.map(({ gpsData }) => Boolean(gpsData))).toEqual([false, false, false])
  // The third workout was never sent to the cloud, so it is neither queued nor marked.
  expect(rows.map(({ noTrack }) => noTrack)).toEqual([TO_COME, TO_COME, undefined])
  await asMain(() => calendar.getGPSDataFromWeb())
  // The fetch writes into the same row objects that the selection returned, so the day needn't be
  // selected again.
  expect(rows.map(({ noTrack }) => noTrack)).toEqual([undefined, undefined, undefined])
  // The latitudes are one string with commas, cut to the 100 points that the service asks for.
  expect(rows.map(({ gpsData }) => gpsData?.gpsLatitude?.split(',').length)).toEqual([100, 100, undefined])
  expect(rows[0].gpsData!.gpsLatitude).not.toBe(rows[1].gpsData!.gpsLatitude)

  // With the cloud out of reach, these tracks can only be the copies that the fetch kept on the
  // phone.
  web.cloud.isReachable = false
  await load()
  const again = await asMain(() => calendar.getWorkoutInfoListSelectDate(day))
  expect(again.map(({ gpsData }) => gpsData?.gpsLatitude)).toEqual(rows.map(({ gpsData }) => gpsData?.gpsLatitude))
})

test('a track that the web can’t be asked for isn’t said to be none, and the next is asked for all the same', async () => {
  const day = '2024-06-03'
  await addTracked(SmoothWorkoutEvent.RUN, `${day}T07:00:00+09:00`)
  await addTracked(SmoothWorkoutEvent.BIKE, `${day}T12:00:00+09:00`)
  const [run, ride] = await asMain(() => calendar.getWorkoutInfoListSelectDate(day))
  // The refusal stands on the path for runs. The run is first in the queue, being the earlier, so
  // the ride shows that the loop goes on after a failure.
  web.cloud.faults.answer('run/workouts', new Refusal(503, 'system_maintenance'))
  await asMain(() => calendar.getGPSDataFromWeb())
  expect([run.noTrack, ride.noTrack]).toEqual([NO_NETWORK, undefined])
  expect(ride.gpsData).toBeTruthy()
})

test('an answer that comes once another day is selected doesn’t reach that day', async () => {
  await addTracked(SmoothWorkoutEvent.RUN, '2024-06-03T07:00:00+09:00')
  await addTracked(SmoothWorkoutEvent.BIKE, '2024-06-04T07:00:00+09:00')
  await load()
  const held = web.cloud.faults.hold('run/workouts')
  await asMain(() => calendar.getWorkoutInfoListSelectDate('2024-06-03'))
  const first = asMain(() => calendar.getGPSDataFromWeb())
  // The other day has to be selected while the request is under way, not before it.
  await held.isReady
  const [ride] = await asMain(() => calendar.getWorkoutInfoListSelectDate('2024-06-04'))
  held.release()
  await first
  // The first fetch holds on to its own queue and puts the late answer into the run's row. The
  // ride is in the new queue, which no fetch has worked through yet.
  expect(ride.gpsData).toBeUndefined()
  await asMain(() => calendar.getGPSDataFromWeb())
  const [run] = await asMain(() => calendar.getWorkoutInfoListSelectDate('2024-06-03'))
  // The late answer was still stored under the run, so selecting its day again finds the track.
  expect(run.gpsData!.gpsLatitude).toBeTruthy()
  expect(ride.gpsData!.gpsLatitude).not.toBe(run.gpsData!.gpsLatitude)
})

test('only days that can have any activity are asked for it', async () => {
  const today = isoDay(DateTime.local())
  const day = { date: today, steps: 9000, activityKind: 1 }
  // The cast lets a record through that has only the members needed here.
  await main(datastore.setWellnessActivityInfo, web.user, day as never)
  expect(await asMain(() => calendar.getActivityData(today))).toMatchObject({
    steps: 9000,
    exercise: null,
    sleep: null,
  })
  // One day is too early and the other hasn't begun, so both are answered with null before a
  // summary is asked for.
  const others = ['2011-12-31', isoDay(DateTime.local().plus({ days: 1 }))]
  for (const other of others) expect(await asMain(() => calendar.getActivityData(other))).toBeNull()
})
