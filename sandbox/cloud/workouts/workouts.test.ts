/*
 * Runs the workout resources from end to end: each test gets a freshly served user, sends requests
 * as a client would and looks at the answers. Recordings are made up and encoded by the watch's
 * own codec, so uploads pass through the real decoder. The tests cover parts and thinning, sports
 * that change, sessions with legs, entries by hand, forbidden edits, clashes in time, refused
 * uploads, and searching.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { SmoothWorkoutEvent, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { refused, serveUser } from '@sandbox/cloud/serveUser'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'

type Served = Awaited<ReturnType<typeof serveUser>>
const firstDay = DateTime.fromISO('2024-05-01T07:10:00', { zone: 'Asia/Tokyo' })
let day: DateTime
let served: Served
beforeEach(async () => {
  // The day moves on with each upload, so it is set back for each test to keep the expected dates
  // fixed.
  day = firstDay
  served = await serveUser()
})
afterEach(() => served.stop())

interface Item {
  readonly id: string
  readonly etag: string
  readonly workout_info: Record<string, unknown>
  /**
   * This and the members below are there only when the parts were asked for.
   */
  readonly workout_detail?: Record<string, unknown>
  readonly laps?: { readonly distance: number; readonly end_point: number }[]
  readonly graph?: { readonly times: number[]; readonly lap_index: { readonly index: number }[] }
  readonly gps?: { readonly gps_time: number[]; readonly event_index?: { readonly index: number }[] }
  readonly settings?: Record<string, unknown>
  readonly sports?: { readonly id: string; readonly event: number }[]
}
type List = { readonly items: Item[] }

const path = '/1/halcyx/~'
/** Each on a day of its own. */
async function upload(sport: SmoothWorkoutEvent): Promise<Item & { readonly event: WorkoutEvent }> {
  // Two workouts can't start at the same moment, so uploads within a test mustn't share a day. The
  // first one lands on 2024-05-02.
  day = day.plus({ days: 1 })
  const data = Buffer.from(writeWorkout(makeWorkout({ sport, start: day, seed: 1 }))).toString('base64')
  const watch = { model_type: 'Q716', item_name: 'T-27', fw_version: '1.10' }
  return served.ask(`POST ${path}/devicedata/workouts/`, { ...watch, data })
}
const everything = { workout_detail: true, laps: true, graph: true, gps: true, settings: true }
const find = async (word: string, params: object) =>
  (await served.ask<List>(`GET ${path}/${word}/workouts/`, undefined, { params: params as never })).items

test('an uploaded workout comes back whole, and its parts only when they are asked for', async () => {
  const { id, etag, event } = await upload(SmoothWorkoutEvent.RUN)
  expect(event).toBe(WorkoutEvent.RUN)
  const [summary] = await find('run', { ids: [id] })
  // Exactly these three: a part that slipped in unasked would fail here.
  expect(Object.keys(summary)).toEqual(['id', 'etag', 'workout_info'])
  const [whole] = await find('run', { ids: [id], ...everything })
  expect(whole).toMatchObject({ id, etag, workout_info: { event, start_datetime: '2024-05-02T07:10:00+09:00' } })
  // The two names are swapped around on the way in: what the upload calls item_name comes back as
  // model_type.
  expect(whole.settings).toMatchObject({ model_type: 'T-27', product_code: 'Q716', target_hr_zone_1_lower: 95 })
  expect(whole.laps!.reduce((sum, { distance }) => sum + distance, 0)).toBe(whole.workout_info.distance)
  const [thin] = await find('run', { ids: [id], ...everything, gps_detail: 5, graph_detail: 9 })
  expect([thin.gps!.gps_time.length, thin.graph!.times.length]).toEqual([5, 9])
  // Thinning keeps both ends, so the fifth of five points is still the last one recorded.
  expect([thin.gps!.gps_time[0], thin.gps!.gps_time[4]]).toEqual([0, whole.gps!.gps_time.at(-1)])
  // Marks count the points that are left. The last lap's mark moves to index 8, the last of nine.
  expect(thin.graph!.lap_index.at(-1)!.index).toBe(8)
  // The lap's end is recounted against the thinned track of five points, not the graph of nine.
  expect(thin.laps!.at(-1)!.end_point).toBe(4)
})

test('a pool has no track and no hills, an indoor bicycle no track', async () => {
  const swim = await upload(SmoothWorkoutEvent.POOL_SWIM)
  const [{ gps, workout_detail }] = await find('pool_swim', { ids: [swim.id], ...everything })
  expect([gps, workout_detail!.start_elevation, workout_detail!.total_stroke]).toEqual([
    undefined,
    undefined,
    expect.any(Number),
  ])
  // Uploaded as an outdoor ride, so the missing track below comes from the change of sport and not
  // from the recording.
  const ride = await upload(SmoothWorkoutEvent.BIKE)
  await served.ask(`PUT ${path}/bike/workouts/${ride.id}/`, { event: WorkoutEvent.INDOOR_BIKE })
  const [moved] = await find('indoor_bike', { ids: [ride.id], ...everything })
  expect([moved.gps, moved.workout_info.edit_type]).toEqual([undefined, 2])
  const { start_datetime } = moved.workout_info
  // Cutting to 19 characters drops the offset, as in 2024-05-03T07:10:00. The answer must bring
  // the same moment back with its offset.
  const corrected = { start_datetime: String(start_datetime).slice(0, 19), distance: 15_000 }
  const edited = served.ask(`PUT ${path}/indoor_bike/workouts/${ride.id}/`, corrected)
  expect(await edited).toMatchObject({ distance: 15_000, start_datetime })
  // Each list holds one sport, so the ride has left its old one.
  expect(await find('bike', { ids: [ride.id] })).toEqual([])
})

test('a session comes with its legs and goes with them', async () => {
  const { id } = await upload(SmoothWorkoutEvent.MULTI_SPORTS)
  const [session] = await find('multisports', { ids: [id], ...everything })
  expect(session.sports!.map(({ event }) => event)).toEqual([81, 41, 72, 41, 70])
  const [run] = await find('multisports_run', { ids: [session.sports![4].id], ...everything })
  const { gps_time, event_index } = session.gps!
  // The last leg begins at its mark and runs to the end of the joined track, so the difference is
  // the number of its own points.
  expect(gps_time.length - event_index![4].index).toBe(run.gps!.gps_time.length)
  // Legs are counted from the session's start; without that shift the times would fall back at
  // each new leg.
  expect(gps_time.toSorted((one, other) => one - other)).toEqual(gps_time)
  const change = (leg: object) => served.ask(`PUT ${path}/multisports_run/workouts/${run.id}/`, leg)
  // A leg can't turn into a swim, a single workout or a session. Another leg on land is allowed,
  // as shown below.
  for (const event of [WorkoutEvent.MULTI_OPEN_WATER_SWIM, WorkoutEvent.BIKE, WorkoutEvent.MULTI_SPORTS]) {
    await expect(change({ event })).rejects.toMatchObject(refused(400, 'modification_not_allowed'))
  }
  const leg = { event: WorkoutEvent.MULTI_BIKE, name: 'Hot', type: WorkoutType.RACE }
  expect(await change(leg)).toMatchObject(leg)
  const { total } = await served.ask<{ total: number }>(`GET ${path}/workout_count/`)
  await served.ask(`DELETE ${path}/multisports/workouts/${id}/`)
  // The leg is looked for under its new sport, where it was moved above.
  expect(await find('multisports_bike', { ids: [run.id] })).toEqual([])
  // Six rows are gone, but the count falls by one because legs aren't counted.
  expect(await served.ask(`GET ${path}/workout_count/`)).toMatchObject({ total: total - 1 })
})

/**
 * The fraction of the distance is there to be dropped: 5000.9 comes back as 5000.
 */
const byHand = { name: 'Along the river', start_datetime: '2024-07-01T06:30:00', measure_time: 1800, distance: 5000.9 }

test('a workout by hand begins in the time zone of its owner, and keeps what an edit leaves out', async () => {
  await served.ask(`PUT ${path}/application_config/`, { time_zone: 'Europe/Paris' })
  const made = await served.ask<Item>(`POST ${path}/run/workouts/`, { ...byHand, rank: 7, temperature: 21 })
  const times = { start_datetime: '2024-07-01T06:30:00+02:00', end_time: '2024-07-01T07:00:00+02:00' }
  // In minutes. Paris in July is 60 from its zone and 60 from summer time, which together make the
  // +02:00 above.
  const offsets = { time_zone_offset: 60, daylight_savings_time: 60 }
  expect(made).toMatchObject({ ...times, ...offsets, distance: 5000, shared: false, share_id: null, edit_type: 0 })
  // A rank of 0 and a temperature of -999 clear the value to null, while an empty note is kept as
  // an empty text. The start isn't sent, so the new end shows that it was remembered: 06:30 and
  // 3600 seconds give 07:30.
  const edit = { measure_time: 3600, rank: 0, temperature: -999, note: '', shared: true }
  const edited = await served.ask<object>(`PUT ${path}/run/workouts/${made.id}/`, edit)
  const share_id = expect.any(String) as string
  const cleared = { rank: null, temperature: null, note: '' }
  expect(edited).toMatchObject({ name: byHand.name, end_time: '2024-07-01T07:30:00+02:00', ...cleared, share_id })
})

test('what a watch has measured stays as it was, and a swim stays a swim', async () => {
  const { id, etag } = await upload(SmoothWorkoutEvent.RUN)
  const change = (data: object, headers = {}) => served.ask(`PUT ${path}/run/workouts/${id}/`, data, { headers })
  const [{ workout_info }] = await find('run', { ids: [id] })
  const { measure_time, distance } = workout_info
  // Sending measured values back unchanged is no modification, so a client may return the whole
  // form.
  await change({ measure_time, distance, name: 'Same as ever' })
  for (const forbidden of [{ distance: 1 }, { measure_time: 1 }, { event: WorkoutEvent.POOL_SWIM }, { event: 70 }]) {
    await expect(change(forbidden)).rejects.toMatchObject(refused(400, 'modification_not_allowed'))
  }
  // The tag dates from the upload, and the renaming above has since replaced it.
  await expect(change({}, { 'If-Match': etag })).rejects.toMatchObject(refused(412, 'precondition_failed'))
  const elsewhere = served.ask(`PUT ${path}/bike/workouts/${id}/`, {})
  await expect(elsewhere).rejects.toMatchObject(refused(404, 'workout_not_found'))
})

test('nobody does two things at the same moment, in whatever time zone', async () => {
  await served.ask(`PUT ${path}/application_config/`, { time_zone: 'Europe/Paris' })
  await served.ask(`POST ${path}/run/workouts/`, byHand)
  const start_datetime = '2024-08-01T06:30:00'
  const { id } = await served.ask<Item>(`POST ${path}/walk/workouts/`, { ...byHand, start_datetime })
  const duplicated = refused(400, 'resource_duplicated')
  await expect(served.ask(`POST ${path}/bike/workouts/`, { ...byHand, start_datetime })).rejects.toMatchObject(
    duplicated,
  )
  // The upload adds a day, which makes it 13:30 on 1 August in Tokyo: the same moment as 06:30 in
  // Paris, where the walk begins.
  day = DateTime.fromISO('2024-07-31T13:30:00', { zone: 'Asia/Tokyo' })
  await expect(upload(SmoothWorkoutEvent.RUN)).rejects.toMatchObject(duplicated)
  // The clash is found on a change as well, here with the run that was added first.
  const moved = served.ask(`PUT ${path}/walk/workouts/${id}/`, { start_datetime: byHand.start_datetime })
  await expect(moved).rejects.toMatchObject(duplicated)
})

// From the outside in: the text, the bytes, then the decoded values. AAAA is proper Base64, so it
// gets as far as the decoder.
test.each([
  ['not Base64', '!', 'base64_decode_error'],
  ['no workout', 'AAAA', 'devicedata_workouts_parse_error'],
  ['a workout without time', withInformation({ measurementTime: 0 }), 'workout_is_not_measured'],
  ['a workout beyond the world', withInformation({ distance: 1e12 }), 'smoothing_module_output_error'],
])('an upload of %s is refused', async (_, data, code) => {
  const upload = served.ask(`POST ${path}/devicedata/workouts/`, { data })
  await expect(upload).rejects.toMatchObject(refused(400, code))
})

function withInformation(information: object): string {
  // The table above is built while the module loads, before beforeEach has set the day, so this
  // takes the constant instead.
  const run = makeWorkout({ sport: SmoothWorkoutEvent.RUN, start: firstDay, seed: 1 })
  return Buffer.from(writeWorkout({ ...run, information: { ...run.information, ...information } } as never)).toString(
    'base64',
  )
}

test('lists select, sort and cut; whoever names workouts gets them whatever else is asked', async () => {
  const starts = [1, 2, 3, 4].map((date) => `2023-01-0${date}T23:50:00`)
  const made: Item[] = []
  for (const [index, start_datetime] of starts.entries()) {
    // Distances fall from 4000 to 1000 as the dates rise, and types alternate between 1 and 2, so
    // that each order and filter gives a different answer.
    const walk = {
      ...byHand,
      name: `Walk ${index}`,
      start_datetime,
      distance: 1000 * (4 - index),
      type: 1 + (index % 2),
    }
    made.push(await served.ask<Item>(`POST ${path}/trekking/workouts/`, walk))
  }
  const names = async (params: object) => (await find('trekking', params)).map(({ workout_info }) => workout_info.name)
  expect(await names({})).toEqual(['Walk 3', 'Walk 2', 'Walk 1', 'Walk 0'])
  // The last day counts in full, although the walk begins at 23:50.
  expect(await names({ from: '2023-01-02', to: '2023-01-03', order: 'asc' })).toEqual(['Walk 1', 'Walk 2'])
  // The longest come first: of 4000, 3000, 2000 and 1000 the offset skips one and the limit takes
  // the next two.
  expect(await names({ order_type: 'distance', limit: 2, offset: 1 })).toEqual(['Walk 1', 'Walk 2'])
  // Type 2 leaves walks 1 and 3, and only the latter, with 1000, is short enough. The word matches
  // in spite of its small letter.
  expect(await names({ search_word: 'walk', race_type: [2], distance_to: 1500 })).toEqual(['Walk 3'])
  expect(await names({ ids: [made[0].id], from: '2024-01-01', search_word: 'nothing' })).toEqual(['Walk 0'])
  // A page beyond the end is empty, not an error.
  expect(await names({ offset: 4 })).toEqual([])
  await expect(find('trekking', { limit: 21 })).rejects.toMatchObject(refused(400, 'validation_error'))
})
