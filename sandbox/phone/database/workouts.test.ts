/*
 * Stores workout records through the same named actions that the app calls, then checks what the
 * reading actions answer. `workout` builds the record text, `addWorkout`, `addSession` and
 * `addTriathlon` register it for the user 'runner', and the local ids they return go into later
 * calls. A second user, 'somebody else', holds records that must stay out of the runner's lists
 * and deletions. The expectations rely on a table that is empty when a test begins, and on lists
 * that run from newest to oldest with the higher id first at equal instants.
 */
import { expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { withDatabase } from './withDatabase'

const { call, read } = withDatabase()

interface Row {
  readonly workoutId: number
  readonly resourceId: string
  readonly name: string
}
/**
 * Goes by name and not by resource id, because the deletion test has a workout whose id is null
 * and which still has to show up in the expected text.
 */
const names = (rows: readonly Row[]) => rows.map(({ name }) => name).join(' ')

/** With the numbers that the app puts in place of missing ones. */
const workout = (name: string | null, startDateTime: string, more: object = {}) =>
  JSON.stringify({
    workoutId: 0,
    id: name,
    name,
    startDateTime,
    event: WorkoutEvent.RUN,
    type: 1,
    distance: -1,
    swimDistance: -1,
    measurementTime: -1,
    measurementTimeCentisecond: -1,
    workoutIndex: -1,
    totalBinarySize: -1,
    updateStatus: 0,
    ...more,
  })
/**
 * The first argument becomes both the resource id and the name, unless `more` overrides one of
 * them. The answer is the local id, which is what parts, positions and legs are addressed by.
 */
const addWorkout = (...record: Parameters<typeof workout>) =>
  call<number>('registerWorkoutInfo', 'runner', workout(...record))
const addSession = (...record: Parameters<typeof workout>) =>
  call<number>('registerMultiSportsInfo', 'runner', workout(...record))

/** The legs are stored in another order than they were run in. */
async function addTriathlon(startDateTime: string) {
  // `JSON.stringify` drops a member that is undefined, so this record has no event at all. Its row
  // still gets the multisport event, because the column takes that from the kind and not from the
  // record.
  const session = await addSession('triathlon', startDateTime, { event: undefined, distance: 51_500 })
  const run = await addWorkout('leg-run', startDateTime, { event: WorkoutEvent.MULTI_RUN, distance: 10_000 })
  const swim = await addWorkout('leg-swim', startDateTime, { event: WorkoutEvent.MULTI_OPEN_WATER_SWIM })
  const bike = await addWorkout('leg-bike', startDateTime, { event: WorkoutEvent.MULTI_BIKE, distance: 40_000 })
  // The place in this array becomes the leg number: swim 0, bike 1, run 2, although the run was
  // stored first and has the lowest id.
  await call('setMultiSportsChildWorkoutIdList', session, [swim, bike, run])
  return { session, legs: [swim, bike, run] }
}

/**
 * The found texts are resource ids, newest first. A record without a distance or time drops out as
 * soon as a bound is given, for -1 is stored as null: `maxTime` 3600 finds the ride alone, and
 * `minTime` 3601 finds nothing. The distance range takes twin-a by its 5000 and the swim by its
 * 1500 swum metres, while the triathlon's 51,500 is too far. A bare day as `to` still includes
 * that whole day. The percent sign is looked for as a plain character, not as a wildcard.
 */
const searches: [search: object, found: string][] = [
  [{}, 'late triathlon twin-b twin-a swim ride early'],
  [{ event: WorkoutEvent.RUN }, 'late twin-b twin-a early'],
  [{ event: WorkoutEvent.MULTI_SPORTS }, 'triathlon'],
  // 06:00 in Tokyo is still the evening before in Greenwich.
  [{ from: '2024-05-03T00:00:00Z', to: '2024-05-03T23:59:59Z' }, 'late triathlon'],
  [{ to: '2024-05-01' }, 'ride early'],
  [{ minDistance: 1500, maxDistance: 20_000 }, 'twin-a swim'],
  [{ maxTime: 3600 }, 'ride'],
  [{ minTime: 3601 }, ''],
  [{ tagArray: [2, 5, 4, 3] }, 'twin-b'],
  [{ searchWord: 'TWIN-' }, 'twin-b twin-a'],
  // As some keyboards write it.
  [{ searchWord: 'e\u0301te\u0301' }, 'ride'],
  [{ searchWord: '%' }, ''],
  [{ searchWord: '' }, 'late triathlon twin-b twin-a swim ride early'],
]

test.each(searches)('list, count, position and neighbours agree about %j', async (search, found) => {
  // Only the name is null here; the resource id stays 'early', which is how the expected texts can
  // list it.
  await addWorkout('early', '2024-05-01T06:00:00+09:00', { name: null })
  const ride = { name: 'Tour d’Été', event: WorkoutEvent.BIKE, measurementTime: 3600 }
  await addWorkout('ride', '2024-05-01T18:00:00+09:00', ride)
  await addWorkout('swim', '2024-05-02T06:00:00+09:00', { event: WorkoutEvent.POOL_SWIM, swimDistance: 1500 })
  await addWorkout('twin-a', '2024-05-02T07:00:00+09:00', { distance: 5000 })
  await addWorkout('twin-b', '2024-05-02T07:00:00+09:00', { type: 3 })
  await addTriathlon('2024-05-03T06:00:00+09:00')
  await addWorkout('late', '2024-05-03T23:30:00+09:00')
  // Starts at the same moment as the triathlon, so a query that forgot the user would show it
  // right beside that one.
  await call('registerWorkoutInfo', 'somebody else', workout('foreign', '2024-05-03T06:00:00+09:00'))

  const text = JSON.stringify(search)
  const all = await call<Row[]>('getAllWorkoutInfoList', 'runner', text)
  expect(all.map(({ resourceId }) => resourceId).join(' ')).toBe(found)
  // There is no action for the neighbours among all workouts, hence the null, which ends the inner
  // loop early for that family.
  for (const [family, neighbours] of [
    ['AllWorkout', null],
    ['Workout', 'getPreviousAndNextWorkoutId'],
    ['MultiSports', 'getPreviousAndNextMultiSportsId'],
  ]) {
    const rows = await call<Row[]>(`get${family}InfoList`, 'runner', text)
    expect(await call(`get${family}InfoCount`, 'runner', text)).toBe(rows.length)
    for (const [at, { workoutId }] of rows.entries()) {
      // Pages of one row must cut the list at the same places as the whole list does. With twins
      // at one instant that holds only if the order is settled by the id too.
      const one = JSON.stringify({ ...search, limit: 1, offset: at })
      expect(await call(`get${family}InfoList`, 'runner', one)).toEqual([rows[at]])
      // The position among all goes by another meaning of the sport, and so is asked without one.
      if (family !== 'AllWorkout' || !('event' in search)) {
        // The position is the number of chosen rows that are newer, so it equals the index in a
        // list that starts with the newest.
        expect(await call(`get${family}Position`, 'runner', workoutId, text)).toBe(at)
      }
      if (!neighbours) continue
      // The newer neighbour comes first and the older one second. Past either end of the list the
      // index finds nothing, which stands for the 0 that the action gives there.
      const around = [rows[at - 1]?.workoutId ?? 0, rows[at + 1]?.workoutId ?? 0]
      expect(await call(neighbours, 'runner', workoutId, text)).toEqual(around)
    }
  }
})

test('the position among all workouts takes the sport for that of the workout itself', async () => {
  const run = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  const { session, legs } = await addTriathlon('2024-05-02T06:00:00+09:00')
  await addWorkout('ride', '2024-05-03T06:00:00+09:00', { event: WorkoutEvent.BIKE })
  const position = (id: number, event: number) => call('getAllWorkoutPosition', 'runner', id, JSON.stringify({ event }))
  // The ride and the triathlon are newer, which makes 2. Were the event used as a condition, the
  // run would be alone among its kind and the answer 0.
  expect(await position(run, WorkoutEvent.RUN)).toBe(2)
  expect(await position(session, WorkoutEvent.MULTI_SPORTS)).toBe(1)
  // A leg isn't among the chosen rows, so its place is null, no row compares as greater than null,
  // and the count is 0.
  expect(await position(legs[0], WorkoutEvent.MULTI_RUN)).toBe(0)
})

test('legs keep their order, show in no other list and go with their session', async () => {
  const { session, legs } = await addTriathlon('2024-05-03T06:00:00+09:00')
  // Gives one leg a part of its own, so that the end of the test can tell whether parts go along
  // with a deleted leg.
  await call('setWorkoutDetailInfo', legs[0], '{"calorie":300}')
  const listLegs = () => call<Row[]>('getMultiSportsChildWorkoutInfoList', session)
  expect((await listLegs()).map(({ workoutId }) => workoutId)).toEqual(legs)
  expect(await call('getWorkoutLocalIdList', 'runner', null, -1, -1, null)).toEqual([])
  // The three legs share one instant, so they come by falling id: bike, swim, run. The session's
  // own resource id is missing, since sessions have a list of their own.
  expect(await call('getWorkoutIdList', 'runner', null, -1, -1, null)).toEqual(['leg-bike', 'leg-swim', 'leg-run'])
  // Some callers hold the id as text.
  expect(await read('getMultiSportsInfoWithMultiSportsId', String(session))).toMatchObject({ name: 'triathlon' })
  await call('deleteMultiSportsInfo', session)
  expect(await listLegs()).toEqual([])
  expect(await call('getWorkoutInfoWithId', 'leg-run')).toBeNull()
  expect(await call('getWorkoutDetailInfo', legs[0])).toBeNull()
})

// The columns are the ids to include, the ids to spare, the search, and the names that are left.
// Null for the ids to include means no restriction, unlike an empty array. In the fourth case
// 'local' goes as well: its missing resource id matches none of the spared ones.
test.each([
  ['an empty list names none', [], null, {}, 'triathlon b a local'],
  ['ids of nobody are passed over', ['a', 'nobody', 'triathlon'], null, {}, 'b local'],
  ['without a list all go', null, null, {}, ''],
  ['all but some', null, ['a'], {}, 'a'],
  ['all that match', null, null, { to: '2024-05-02' }, 'triathlon b'],
])('deleting many: %s', async (_, include, exclude, search, left) => {
  await addWorkout('local', '2024-05-01T06:00:00+09:00', { id: null })
  await addWorkout('a', '2024-05-02T06:00:00+09:00')
  await addWorkout('b', '2024-05-03T06:00:00+09:00')
  await addTriathlon('2024-05-04T06:00:00+09:00')
  // Has the resource id 'a' as well, so deleting the runner's 'a' must not reach it; the last
  // expectation checks this in each case.
  await call('registerWorkoutInfo', 'somebody else', workout('a', '2024-05-02T06:00:00+09:00'))
  const deleted = await call('deleteWorkouts', 'runner', include, exclude, JSON.stringify(search))
  const rows = await call<Row[]>('getAllWorkoutInfoList', 'runner', '{}')
  // Four records stand in the list before, so the number deleted is 4 less what is left. The three
  // legs that vanish with the triathlon aren't counted, as SQLite leaves rows removed by a foreign
  // key action out of its changes.
  expect([names(rows), deleted]).toEqual([left, 4 - rows.length])
  expect(await call('getAllWorkoutInfoCount', 'somebody else', '{}')).toBe(1)
})

test('a workout is found by its clock times, which watch and web give different offsets', async () => {
  const times = { endDateTime: '2024-05-01T07:00:00+09:00', workoutIndex: 4, totalBinarySize: 900 }
  await addWorkout('ended', '2024-05-01T06:00:00+09:00', times)
  await addWorkout('endless', '2024-05-01T06:00:00+09:00', { endDateTime: null })
  // Asks with an offset of +00:00 for what was stored with +09:00. These are different instants
  // with the same clock time, and the clock time has to decide.
  const find = async (...key: unknown[]) =>
    (await read<Row | null>('getWorkoutInfoWithPrimaryColumns', 'runner', '2024-05-01T06:00:00+00:00', ...key))?.name
  // Both workouts start at the same time; the end picks one, and -1 for index and size leaves
  // these open.
  expect(await find('2024-05-01T07:00:00+00:00', -1, -1)).toBe('ended')
  expect(await find('2024-05-01T07:00:00+00:00', 4, 900)).toBe('ended')
  // The stored index is 4, so 5 finds no record, and the optional access turns the null into
  // undefined.
  expect(await find('2024-05-01T07:00:00+00:00', 5, 900)).toBeUndefined()
  // A null end finds the record that has none, rather than standing for whichever end there is.
  expect(await find(null, -1, -1)).toBe('endless')
})

test('what the web knows is stored once; the id of something deleted is never given again', async () => {
  const id = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  // A second registration under a known resource id answers with the id of the first one, even
  // though the start has moved by half an hour.
  expect(await addWorkout('run', '2024-05-01T06:30:00+09:00')).toBe(id)
  // Uploaded from here while its copy came back from the web.
  const local = await addWorkout('same run', '2024-05-01T06:30:00+09:00', { id: null })
  // The update gives the local row a resource id that another row already has. The updated row
  // keeps its local id and the other one goes, which leaves a count of 1.
  await call('updateWorkoutInfo', workout('run', '2024-05-01T06:30:00+09:00', { workoutId: local }))
  expect(await read('getWorkoutInfoWithId', 'run')).toMatchObject({ workoutId: local })
  expect(await call('getWorkoutInfoCount', 'runner', '{}')).toBe(1)
  await call('deleteWorkoutInfo', local)
  // The table is empty again here. Ids counted from the highest present row would start over, and
  // a reference kept to the deleted workout would then point to a new one.
  expect(await addWorkout('next', '2024-05-02T06:00:00+09:00')).toBeGreaterThan(local)
})

test('a row of the list names the averages of a workout and of a session alike', async () => {
  const run = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  await call('setWorkoutDetailInfo', run, '{"avePitch":172,"aveStride":104,"avePulse":141,"maxHR":170,"minHR":88}')
  const session = await addSession('triathlon', '2024-05-02T06:00:00+09:00')
  await call('setMultiSportsDetailInfo', session, '{"pulse":150,"maxHeartRate":180,"minHeartRate":90}')
  // The session's `pulse`, `maxHeartRate` and `minHeartRate` come out under the same names as the
  // workout's own members. What a detail lacks is null in the row, like the session's pitch.
  expect(await call('getAllWorkoutInfoList', 'runner', '{}')).toMatchObject([
    { workoutId: session, event: 40, avePulse: 150, maxHR: 180, minHR: 90, pitch: null },
    { workoutId: run, event: 0, avePulse: 141, maxHR: 170, minHR: 88, pitch: 172, stride: 104 },
  ])
})

test('totals go by the day on the workout’s own clock, and neither legs nor missing numbers count', async () => {
  // In Greenwich this is still 30 April, and the next one is already 2 May. By their own clocks
  // both belong to 1 May, which gives 5000 + 3000 = 8000 metres.
  await addWorkout('first', '2024-05-01T00:30:00+09:00', { distance: 5000, measurementTime: 1500 })
  await addWorkout('second', '2024-05-01T22:00:00-07:00', { distance: 3000, measurementTime: 900 })
  await addWorkout('no distance', '2024-05-01T12:00:00+09:00', { measurementTime: 600 })
  await addWorkout('swim', '2024-05-31T12:00:00+09:00', { event: WorkoutEvent.POOL_SWIM, swimDistance: 800 })
  // A swim with no swum distance counts by its plain one, so the swims of the day come to 800 +
  // 1000 = 1800.
  await addWorkout('swim by hand', '2024-05-31T18:00:00+09:00', { event: WorkoutEvent.POOL_SWIM, distance: 1000 })
  await addTriathlon('2024-06-02T06:00:00+09:00')
  const may = { from: '2024-05-01', to: '2024-05-31' }
  // Out of the order of time on purpose of the check: the totals have to follow the order of the
  // terms, not that of the dates.
  const terms = [{ from: '2024-06-01', to: '2024-06-30' }, { from: '2024-01-01', to: '2024-01-31' }, may]
  // June has the session's 51,500 without the legs' 50,000 on top, January has nothing and gives
  // 0, and May adds up to 8000 + 1800 = 9800.
  expect(await call('getAllWorkoutDistanceTotalList', 'runner', terms)).toEqual([51_500, 0, 9800])
  expect(await call('getWorkoutDistanceTotalList', 'runner', WorkoutEvent.RUN, [may])).toEqual([8000])
  expect(await call('getWorkoutSwimDistanceTotalList', 'runner', WorkoutEvent.POOL_SWIM, [may])).toEqual([1800])
  // Unit 1 groups by day and -1 takes every sport, with the session standing for its legs. The
  // time of 3000 is 1500 + 900 + 600, so a workout without a distance still adds its time.
  expect(await read('getWorkoutAggregateInfoList', 'runner', 1, '2024-05-01', '2024-06-02', -1)).toMatchObject([
    { date: '2024-06-02', event: 40, distance: 51_500 },
    { date: '2024-05-31', event: 10, swimDistance: 1800 },
    { date: '2024-05-01', event: 0, distance: 8000, measurementTime: 3000 },
  ])
  expect(await read('getWorkoutAggregateInfoList', 'runner', 2, '2024-05-01', '2024-05-31', 0)).toMatchObject([
    { date: '2024-05', event: 0, distance: 8000 },
  ])
})

test('bytes come back as they were, and none is not the same as zero', async () => {
  const id = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  const stored = () => call('getWorkoutBinaryData', id)
  expect(await stored()).toBeNull()
  await call('setWorkoutBinaryData', id, new ArrayBuffer(0))
  // An empty buffer comes back as empty text, while null is kept for a workout that has had no
  // bytes set.
  expect(await stored()).toBe('')
  await call('setWorkoutBinaryData', id, new Uint8Array([0, 128, 255]).buffer)
  // The answer is Base64: the bytes 0, 128 and 255 make four characters. Two of these bytes lie
  // outside ASCII and would suffer if they were handled as text.
  expect(await stored()).toBe('AID/')
})

test.each(['Workout', 'MultiSports'])('a picture of the map goes when its %s gets another track', async (family) => {
  const id = await call<number>(`register${family}Info`, 'runner', workout('run', '2024-05-01T06:00:00+09:00'))
  const track = (gpsLatitude: string) => call(`set${family}GpsSummaryData`, id, JSON.stringify({ gpsLatitude }))
  const picture = () => call(`get${family}CachedMap`, id, 'map_list')
  await track('35.1,35.2')
  await call(`set${family}CachedMap`, id, 'map_list', 'picture')
  // Storing an equal track again must leave the picture alone; the next call changes one number,
  // and that has to remove it.
  await track('35.1,35.2')
  expect(await picture()).toBe('picture')
  await track('35.1,35.3')
  expect(await picture()).toBeNull()
})
