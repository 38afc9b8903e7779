/*
 * Follows workouts through a served component: entered by hand, measured by a watch, moved to
 * another sport, and listed with conditions. `record` uploads a generated watch file straight to
 * the sandbox, so that a measured workout exists before the component asks for it. Prepared
 * answers from `cloud.faults` show how one and the same entry is read for different sports.
 * `cloud.journal` holds the requests that arrived, which proves both what was asked and that
 * nothing was asked at all.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { EditType, SmoothWorkoutEvent, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { clockText } from '@/gateway/web/values'
import { serveComponent } from '@sandbox/cloud/serveComponent'
import { singleSports } from '@sandbox/cloud/workouts/sports'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const workoutOf = (members: Partial<WorkoutInformationData>) => Object.assign(new WorkoutInformationData(), members)
/**
 * The part of a workout that is somebody's own words and judgement. It is sent along in an update
 * however the workout was measured.
 */
const remarks = {
  name: 'Along the river',
  type: WorkoutType.TRAINING,
  weather: Weather.SUNNY,
  weatherText: 'Bright',
  temperature: 21,
  temperatureText: '21',
  rank: 7,
  note: 'Easy',
}
const measures = { measurementTime: 1800, measurementTimeCentisecond: 50, distance: 5000 }

test.each(singleSports)('a workout by hand is stored, changed and deleted: $word', async ({ event }) => {
  const { call, component } = served
  // The number of the sport shifts the day, so each sport gets a date of its own.
  const startDateTime = parseDate('2024-05-01T06:30:00+09:00')!.plus({ days: event })
  // These four come back as they were given, among them `workoutId`, the number on the caller's
  // side.
  const given = { workoutId: 12, endDateTime: startDateTime, isCustomWorkout: true, editType: EditType.ALL_EDIT }
  const workout = workoutOf({
    ...remarks,
    ...measures,
    ...given,
    startDateTime,
    dayLightSavingsTime: 60,
    updateStatus: 1,
  })
  const stored = await call(component.registerWorkout, event, workout)
  const sharing = { isShared: false, isMapShared: false, shareId: null }
  // The 60 minutes of summer time and the status 1 that were sent both come back as 0.
  const result = { ...given, ...remarks, ...measures, ...sharing, event, dayLightSavingsTime: 0, updateStatus: 0 }
  expect(stored).toMatchObject({ ...result, startDateTime, id: expect.any(String), etag: expect.any(String) })

  const change = { name: 'Home', startDateTime: startDateTime.plus({ hours: 1 }), distance: 6000, isShared: true }
  // The record is changed in place but keeps its first tag, which the stale attempt below relies
  // on.
  Object.assign(stored, change)
  const changed = await call(component.updateWorkout, stored.id!, event, stored.etag!, stored)
  expect(changed).toMatchObject({ ...result, ...change, shareId: expect.any(String) })
  // `updateWorkout` returned a new record and left `stored` as it was, so its tag is now one
  // change behind.
  const stale = call(component.updateWorkout, stored.id!, event, stored.etag!, stored)
  await expect(stale).rejects.toMatchObject({ reason: 'precondition_failed' })
  const [found] = await call(component.getWorkouts, event, { ids: [stored.id!] })
  expect(found).toMatchObject({ ...remarks, ...measures, name: 'Home', distance: 6000, etag: changed.etag })
  // Compares what the clock shows and not the objects, which may differ in their zone.
  expect(clockText(found.startDateTime)).toBe(clockText(change.startDateTime))

  // With null for the tag the deletion goes through without a check of the version.
  expect(await call(component.deleteWorkout, stored.id!, event, null)).toBeNull()
  expect(await call(component.getWorkouts, event, null)).toEqual([])
})

const { RUN, BIKE, TRAILRUN, POOL_SWIM, OPEN_WATER_SWIM, INDOOR_BIKE } = WorkoutEvent
const { MULTI_RUN, MULTI_OPEN_WATER_SWIM, MULTI_SPORTS, MULTI_WALK } = WorkoutEvent

/**
 * Uploads a workout that starts at 07:10 in Tokyo on the given day and returns the id it is stored
 * under. The fixed seed keeps the generated workout the same from run to run.
 */
async function record(sport: SmoothWorkoutEvent, day: string): Promise<string> {
  const start = DateTime.fromISO(`${day}T07:10:00`, { zone: 'Asia/Tokyo' })
  const data = Buffer.from(writeWorkout(makeWorkout({ sport, start, seed: 1 }))).toString('base64')
  return (await served.ask<{ id: string }>('POST /1/halcyx/~/devicedata/workouts/', { data })).id
}

test.each([
  ['a run', SmoothWorkoutEvent.RUN, RUN, {}],
  ['an indoor ride', SmoothWorkoutEvent.INDOOR_BIKE, INDOOR_BIKE, { distance: 9000 }],
])('of %s that a watch measured only what may be corrected is sent', async (_, sport, event, correction) => {
  const { call, component } = served
  // The remainder is 0 to 8, so the day runs from 1 to 9 and fits behind the written 0: a sport
  // numbered 10 gives 2023-05-02.
  const id = await record(sport, `2023-05-0${1 + (sport % 9)}`)
  const find = async () => (await call(component.getWorkouts, event, { ids: [id] }))[0]
  const found = await find()
  // Taken out before the update below, because `Object.assign` overwrites these members in `found`
  // itself.
  const { startDateTime, measurementTime, distance } = found
  const moved = { startDateTime: startDateTime!.plus({ days: 1 }), measurementTime: 1, distance: 9000 }
  // `found` brings the `editType` it was read with, and that decides which of the moved members
  // are sent.
  const changed = await call(component.updateWorkout, id, event, null, Object.assign(found, moved, { name: 'Mine' }))
  // The start was not sent, so it is null in the result, and the time is the measured one instead
  // of the 1 that was tried.
  expect(changed).toMatchObject({ name: 'Mine', measurementTime, startDateTime: null })
  expect(changed).not.toHaveProperty('lapDataList')
  // Read afresh, the run has kept all its measurements. The indoor ride has taken over the
  // distance of 9000, but neither the start nor the time.
  expect(await find()).toMatchObject({ name: 'Mine', startDateTime, measurementTime, distance, ...correction })
})

test('a run becomes a trail run where it is stored', async () => {
  const { call, component } = served
  const id = await record(SmoothWorkoutEvent.RUN, '2023-06-01')
  // The record names the new sport, while the call below still names the one under which the
  // workout is stored.
  const workout = workoutOf({ event: TRAILRUN, editType: EditType.NORMAL_EDIT })
  expect(await call(component.updateWorkout, id, RUN, null, workout)).toMatchObject({ id, event: TRAILRUN })
  expect(await call(component.getWorkouts, TRAILRUN, { ids: [id] })).toMatchObject([{ id, event: TRAILRUN }])
})

test('legs can’t be made or deleted, and some sports have no list; nobody is asked then', async () => {
  const { call, component, cloud } = served
  // No server gave a reason, and the request didn't time out either: the error arises before
  // anything is sent.
  const failure = { reason: null, isTimeoutErrorOccured: false }
  await expect(call(component.registerWorkout, MULTI_RUN, workoutOf({}))).rejects.toMatchObject(failure)
  await expect(call(component.deleteWorkout, '1', MULTI_RUN, null)).rejects.toMatchObject(failure)
  // These two are missing from the table of clients, whereas a running leg is in it and only lacks
  // the requests to make or delete one.
  for (const event of [MULTI_SPORTS, MULTI_WALK]) {
    await expect(call(component.getWorkouts, event, null)).rejects.toMatchObject(failure)
  }
  expect(cloud.journal).toEqual([])
})

/**
 * The two levels differ, 200 and 0, so swapping them would show. The 0 and the false values must
 * also reach the query instead of being taken for unset.
 */
const everything = {
  ids: ['0123456789abcdef', '0123456789abcdee'],
  from: '2024-05-01',
  to: '2024-05-31',
  limit: 5,
  offset: 0,
  order: SearchOrderDefine.ASC,
  containsWorkoutDetail: true,
  containsLaps: false,
  containsGraph: true,
  containsGPS: true,
  containsDeviceSettings: false,
  gpsInfoLevel: 200,
  graphInfoLevel: 0,
}
test.each([
  ['nothing', null, ''],
  [
    'everything',
    everything,
    'from=2024-05-01&gps=true&gps_detail=200&graph=true&graph_detail=0&ids=0123456789abcdee&ids=0123456789abcdef&' +
      'laps=false&limit=5&offset=0&order=asc&settings=false&to=2024-05-31&workout_detail=true',
  ],
])('a list that asks for %s does so for every sport', async (_, condition, query) => {
  const { call, component, cloud } = served
  // The ride takes the levels in one order, the swim and the leg in the other.
  for (const event of [BIKE, OPEN_WATER_SWIM, MULTI_RUN]) await call(component.getWorkouts, event, condition)
  // Parameters are sorted because their order may differ from sport to sport. A request without a
  // query counts as an empty text.
  const queries = cloud.journal.map((asked) => (asked.split('?')[1] ?? '').split('&').toSorted().join('&'))
  expect(queries).toEqual([query, query, query])
})

/**
 * One entry with the members of running and swimming side by side, which no single sport would use
 * in full.
 */
const whole = {
  id: '1',
  workout_info: { start_datetime: '2017-04-11T07:30:00+09:00', swim_time: 60, pool_size: 25 },
  workout_detail: { pace: 300, mode: 1, rest_number: 2, training_effect: 3.5, min_heart_rate: 50 },
  laps: [{ kind: 2, stride: 90, stroke_count: 12 }],
  graph: { distances: [1, null, 2.5], kind: '1,2', swim_pace: 90, altitudes: [4], heart_rate_accuracies: [0] },
  gps: { gps_latitude: [35.5, 35.25] },
}
// `kind` shows the split best: its 2 lands in `kind` for a run and in `swimKind` for a swim. Lists
// become texts joined by commas, where a gap stays a gap, so [1, null, 2.5] is read as '1,,2.5'.
test.each([
  [
    MULTI_RUN,
    { swimTime: null, poolSize: null },
    { avePace: 300, mode: null, restNumber: null, trainingEffect: 3.5, minHR: 50 },
    { kind: 2, swimKind: null, stride: 90, strokeCount: null },
    { distances: '1,,2.5', swimKind: null, swimPace: null, altitudes: '4', heartRateAccuracies: '0' },
  ],
  [
    POOL_SWIM,
    { swimTime: 60, poolSize: 25 },
    { avePace: null, mode: 1, restNumber: 2, trainingEffect: 3.5, minHR: null },
    { kind: null, swimKind: 2, stride: null, strokeCount: 12 },
    { distances: '1,,2.5', swimKind: '1,2', swimPace: '90', altitudes: null, heartRateAccuracies: null },
  ],
  [
    MULTI_OPEN_WATER_SWIM,
    { swimTime: 60, poolSize: 25 },
    { avePace: null, mode: 1, restNumber: null, trainingEffect: null, minHR: null },
    { kind: null, swimKind: 2, stride: null, strokeCount: 12 },
    { distances: '1,,2.5', swimKind: null, swimPace: '90', altitudes: null, heartRateAccuracies: '0' },
  ],
])('of an answer the sport %i takes what belongs to it', async (event, summary, detail, lap, graph) => {
  const { call, component, cloud } = served
  // The second entry has the same parts, but null or empty, to show what remains of them.
  cloud.faults.answer('/workouts/', {
    items: [whole, { ...whole, laps: null, graph: {}, workout_detail: {}, gps: null }],
  })
  const [found, bare] = await call(component.getWorkouts, event, null)
  expect(found).toMatchObject({ ...summary, event, detailInformation: detail, lapDataList: [lap], graphData: graph })
  expect(found).toMatchObject({ temperature: null, productInformation: null })
  // Unlike the dates of an account, the start keeps the offset it was sent with.
  expect(found.startDateTime!.toISO()).toBe('2017-04-11T07:30:00.000+09:00')
  // A pool swim gets no track even though the answer holds one. For the others, a list that is
  // missing from the track becomes null.
  const track = event === POOL_SWIM ? null : { gpsLatitude: '35.5,35.25', gpsLongitude: null, gpsAltitude: null }
  expect(found.gpsData).toEqual(track && expect.objectContaining(track))
  // No laps give an empty list, and so does `lapIndex` of an empty graph, while its other lists
  // become null. Callers can go through the laps without a check.
  expect(bare).toMatchObject({ lapDataList: [], graphData: { lapIndex: [], times: null }, gpsData: null })
  expect(bare.detailInformation).toMatchObject({ avePace: null, mode: null })
})

test('an answer that holds no workouts is a failure', async () => {
  const { call, component, cloud } = served
  // First the list itself is missing, then an entry has nothing but an id. Both arrive with status
  // 200, which the failure keeps, and it is the reading that fails.
  for (const answer of [{}, { items: [{ id: '1' }] }]) {
    cloud.faults.answer('/workouts/', answer)
    await expect(call(component.getWorkouts, RUN, null)).rejects.toMatchObject({ httpStatusCode: 200, reason: null })
  }
})
