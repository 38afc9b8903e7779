import { mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Phone } from '@sandbox/phone/Phone'

let folder: string
let phone: Phone
let page: ReturnType<Phone['openPage']>

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  turnOn()
  await call('openDatabase')
})
afterEach(() => {
  phone.turnOff()
  rmSync(folder, { recursive: true })
})

function turnOn(): void {
  phone = new Phone({ database: join(folder, 'phone.sqlite') })
  page = phone.openPage('main')
}

const call = <Answer>(action: string, ...args: unknown[]): Promise<Answer> =>
  new Promise((resolve, reject) =>
    page.exec((answer) => resolve(answer as Answer), reject, 'DatastoreComponent', action, args),
  )
/** For the actions that answer text of JSON. */
const read = async <Answer>(action: string, ...args: unknown[]): Promise<Answer> =>
  JSON.parse(await call<string>(action, ...args)) as Answer

interface Row {
  readonly workoutId: number
  readonly name: string
}
const names = (rows: readonly { name?: string }[]) => rows.map(({ name }) => name).join(' ')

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
const addWorkout = (...record: Parameters<typeof workout>) =>
  call<number>('registerWorkoutInfo', 'runner', workout(...record))
const addSession = (...record: Parameters<typeof workout>) =>
  call<number>('registerMultiSportsInfo', 'runner', workout(...record))

/** The legs are stored in another order than they were run in. */
async function addTriathlon(startDateTime: string) {
  const session = await addSession('triathlon', startDateTime, { event: undefined, distance: 51_500 })
  const run = await addWorkout('leg-run', startDateTime, { event: WorkoutEvent.MULTI_RUN, distance: 10_000 })
  const swim = await addWorkout('leg-swim', startDateTime, { event: WorkoutEvent.MULTI_OPEN_WATER_SWIM })
  const bike = await addWorkout('leg-bike', startDateTime, { event: WorkoutEvent.MULTI_BIKE, distance: 40_000 })
  await call('setMultiSportsChildWorkoutIdList', session, [swim, bike, run])
  return { session, legs: [swim, bike, run] }
}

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
  [{ searchWord: '%' }, ''],
  [{ searchWord: '' }, 'late triathlon twin-b twin-a swim ride early'],
]

test.each(searches)('list, count, position and neighbours agree about %j', async (search, found) => {
  await addWorkout('early', '2024-05-01T06:00:00+09:00')
  await addWorkout('ride', '2024-05-01T18:00:00+09:00', { event: WorkoutEvent.BIKE, measurementTime: 3600 })
  await addWorkout('swim', '2024-05-02T06:00:00+09:00', { event: WorkoutEvent.POOL_SWIM, swimDistance: 1500 })
  await addWorkout('twin-a', '2024-05-02T07:00:00+09:00', { distance: 5000 })
  await addWorkout('twin-b', '2024-05-02T07:00:00+09:00', { type: 3 })
  await addTriathlon('2024-05-03T06:00:00+09:00')
  await addWorkout('late', '2024-05-03T23:30:00+09:00')
  await call('registerWorkoutInfo', 'somebody else', workout('foreign', '2024-05-03T06:00:00+09:00'))

  const text = JSON.stringify(search)
  expect(names(await call<Row[]>('getAllWorkoutInfoList', 'runner', text))).toBe(found)
  for (const [family, neighbours] of [
    ['AllWorkout', null],
    ['Workout', 'getPreviousAndNextWorkoutId'],
    ['MultiSports', 'getPreviousAndNextMultiSportsId'],
  ]) {
    const rows = await call<Row[]>(`get${family}InfoList`, 'runner', text)
    expect(await call(`get${family}InfoCount`, 'runner', text)).toBe(rows.length)
    for (const [at, { workoutId }] of rows.entries()) {
      const one = JSON.stringify({ ...search, limit: 1, offset: at })
      expect(await call(`get${family}InfoList`, 'runner', one)).toEqual([rows[at]])
      // The position among all goes by another meaning of the sport, and so is asked without one.
      if (family !== 'AllWorkout' || !('event' in search)) {
        expect(await call(`get${family}Position`, 'runner', workoutId, text)).toBe(at)
      }
      if (!neighbours) continue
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
  expect(await position(run, WorkoutEvent.RUN)).toBe(2)
  expect(await position(session, WorkoutEvent.MULTI_SPORTS)).toBe(1)
  expect(await position(legs[0], WorkoutEvent.MULTI_RUN)).toBe(0)
})

test('legs keep their order, show in no other list and go with their session', async () => {
  const { session, legs } = await addTriathlon('2024-05-03T06:00:00+09:00')
  await call('setWorkoutDetailInfo', legs[0], '{"calorie":300}')
  const listLegs = () => call<Row[]>('getMultiSportsChildWorkoutInfoList', session)
  expect((await listLegs()).map(({ workoutId }) => workoutId)).toEqual(legs)
  expect(await call('getWorkoutLocalIdList', 'runner', null, -1, -1, null)).toEqual([])
  expect(await call('getWorkoutIdList', 'runner', null, -1, -1, null)).toEqual(['leg-bike', 'leg-swim', 'leg-run'])
  await call('deleteMultiSportsInfo', session)
  expect(await listLegs()).toEqual([])
  expect(await call('getWorkoutInfoWithId', 'leg-run')).toBeNull()
  expect(await call('getWorkoutDetailInfo', legs[0])).toBeNull()
})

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
  await call('registerWorkoutInfo', 'somebody else', workout('a', '2024-05-02T06:00:00+09:00'))
  const deleted = await call('deleteWorkouts', 'runner', include, exclude, JSON.stringify(search))
  const rows = await call<Row[]>('getAllWorkoutInfoList', 'runner', '{}')
  expect([names(rows), deleted]).toEqual([left, 4 - rows.length])
  expect(await call('getAllWorkoutInfoCount', 'somebody else', '{}')).toBe(1)
})

test('a workout is found by its clock times, which watch and web give different offsets', async () => {
  const times = { endDateTime: '2024-05-01T07:00:00+09:00', workoutIndex: 4, totalBinarySize: 900 }
  await addWorkout('ended', '2024-05-01T06:00:00+09:00', times)
  await addWorkout('endless', '2024-05-01T06:00:00+09:00', { endDateTime: null })
  const find = async (...key: unknown[]) =>
    (await read<Row | null>('getWorkoutInfoWithPrimaryColumns', 'runner', '2024-05-01T06:00:00+00:00', ...key))?.name
  expect(await find('2024-05-01T07:00:00+00:00', -1, -1)).toBe('ended')
  expect(await find('2024-05-01T07:00:00+00:00', 4, 900)).toBe('ended')
  expect(await find('2024-05-01T07:00:00+00:00', 5, 900)).toBeUndefined()
  expect(await find(null, -1, -1)).toBe('endless')
})

test('what the web knows is stored once; the id of something deleted is never given again', async () => {
  const id = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  expect(await addWorkout('run', '2024-05-01T06:30:00+09:00')).toBe(id)
  // Uploaded from here while its copy came back from the web.
  const local = await addWorkout('same run', '2024-05-01T06:30:00+09:00', { id: null })
  await call('updateWorkoutInfo', workout('run', '2024-05-01T06:30:00+09:00', { workoutId: local }))
  expect(await read('getWorkoutInfoWithId', 'run')).toMatchObject({ workoutId: local })
  expect(await call('getWorkoutInfoCount', 'runner', '{}')).toBe(1)
  await call('deleteWorkoutInfo', local)
  expect(await addWorkout('next', '2024-05-02T06:00:00+09:00')).toBeGreaterThan(local)
})

test('a row of the list names the averages of a workout and of a session alike', async () => {
  const run = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  await call('setWorkoutDetailInfo', run, '{"avePitch":172,"aveStride":104,"avePulse":141,"maxHR":170,"minHR":88}')
  const session = await addSession('triathlon', '2024-05-02T06:00:00+09:00')
  await call('setMultiSportsDetailInfo', session, '{"pulse":150,"maxHeartRate":180,"minHeartRate":90}')
  expect(await call('getAllWorkoutInfoList', 'runner', '{}')).toMatchObject([
    { workoutId: session, event: 40, avePulse: 150, maxHR: 180, minHR: 90, pitch: null },
    { workoutId: run, event: 0, avePulse: 141, maxHR: 170, minHR: 88, pitch: 172, stride: 104 },
  ])
})

test('totals go by the day on the workout’s own clock, and neither legs nor missing numbers count', async () => {
  await addWorkout('first', '2024-05-01T00:30:00+09:00', { distance: 5000, measurementTime: 1500 })
  await addWorkout('second', '2024-05-01T22:00:00-07:00', { distance: 3000, measurementTime: 900 })
  await addWorkout('no distance', '2024-05-01T12:00:00+09:00', { measurementTime: 600 })
  await addWorkout('swim', '2024-05-31T12:00:00+09:00', { event: WorkoutEvent.POOL_SWIM, swimDistance: 800 })
  await addTriathlon('2024-06-02T06:00:00+09:00')
  const may = { from: '2024-05-01', to: '2024-05-31' }
  const terms = [{ from: '2024-06-01', to: '2024-06-30' }, { from: '2024-01-01', to: '2024-01-31' }, may]
  expect(await call('getAllWorkoutDistanceTotalList', 'runner', terms)).toEqual([51_500, 0, 8800])
  expect(await call('getWorkoutDistanceTotalList', 'runner', WorkoutEvent.RUN, [may])).toEqual([8000])
  expect(await call('getWorkoutSwimDistanceTotalList', 'runner', WorkoutEvent.POOL_SWIM, [may])).toEqual([800])
  expect(await read('getWorkoutAggregateInfoList', 'runner', 1, '2024-05-01', '2024-06-02', -1)).toMatchObject([
    { date: '2024-06-02', event: 40, distance: 51_500 },
    { date: '2024-05-31', event: 10, distance: 0, swimDistance: 800 },
    { date: '2024-05-01', event: 0, distance: 8000, measurementTime: 3000 },
  ])
  expect(await read('getWorkoutAggregateInfoList', 'runner', 2, '2024-05-01', '2024-05-31', 0)).toMatchObject([
    { date: '2024-05', event: 0, distance: 8000 },
  ])
})

test('a day is told by its wellness activity, else by the simple one that was updated last', async () => {
  const simple = (date: string, steps: number, serialNumber: string, updateDate: string) =>
    call('setSimpleActivityInfo', 'runner', JSON.stringify({ date, steps, serialNumber, updateDate }))
  const wellness = (date: string, updateStatus: number, steps?: number) =>
    call('setWellnessActivityInfo', 'runner', JSON.stringify({ date, updateStatus, steps }))
  await simple('2024-05-01', 100, 'a', '2024-05-02T06:00:00+09:00')
  await simple('2024-05-01', 200, 'b', '2024-05-01T23:00:00+00:00')
  await simple('2024-05-01', 300, 'c', '2024-05-01T23:00:00+09:00')
  await simple('2024-05-02', 400, 'a', '2024-05-02T23:00:00+09:00')
  await wellness('2024-05-02', 0, 500)
  await simple('2024-05-04', 600, 'a', '2024-05-04T23:00:00+09:00')
  await wellness('2024-05-04', 1)
  await wellness('2024-05-05', 1)
  const night = { startDatetime: '2024-05-01T23:00:00+09:00', endDatetime: '2024-05-02T06:30:00+09:00' }
  await call(
    'registerSleepInfo',
    'runner',
    JSON.stringify({ ...night, durationL1: 60, durationL4: 40, awakeDuration: 5 }),
  )
  await call('registerMealInfo', 'runner', '{"startDatetime":"2024-05-04T12:00:00+09:00","calorieIn":700}')

  const days = [
    { date: '2024-05-04', activityKind: 0, isSimpleActivityFlag: true, steps: 600, isMealFlag: true, calorieIn: 700 },
    {
      date: '2024-05-02',
      activityKind: 1,
      steps: 500,
      isSleepFlag: true,
      deepSleepDuration: 40,
      shallowSleepDuration: 65,
    },
    { date: '2024-05-01', activityKind: 0, steps: 200, isSleepFlag: false, isMealFlag: false },
  ]
  const list = (from: string | null, to: string, limit: number) =>
    read('getActivityDailySummaryInfoList', 'runner', from, to, limit)
  expect(await list(null, '2024-05-31', -1)).toMatchObject(days)
  expect(await list(null, '2024-05-03', 1)).toMatchObject([days[1]])
  expect(await list('2024-05-03', '2024-05-03', 1)).toEqual([])
})

test('sleeps belong to the day of waking up, and the day adds them up', async () => {
  const sleep = (startDatetime: string, endDatetime: string, durationL4: number) =>
    call<number>('registerSleepInfo', 'runner', JSON.stringify({ startDatetime, endDatetime, durationL4 }))
  const nap = await sleep('2024-05-02T13:00:00+00:00', '2024-05-02T14:00:00+00:00', 1800)
  const night = await sleep('2024-05-01T23:00:00+00:00', '2024-05-02T06:30:00+00:00', 3600)
  expect(await call('getSleepDailyInfoList', 'runner', '2024-05-02', '2024-05-02')).toMatchObject([
    { endDate: '2024-05-02', durationL4: 5400, sleepItems: [{ sleepId: night }, { sleepId: nap }] },
  ])
  expect(await read('getSleepInfoListByStartDate', 'runner', '2024-05-01', '2024-05-01', -1, null)).toMatchObject([
    { sleepId: night },
  ])
})

test('a weight holds until the next one, and a goal of one sport says nothing of another', async () => {
  const weigh = (date: string, bodyWeight: number) =>
    call('setBodyConditionWeight', 'runner', JSON.stringify({ date, bodyWeight }))
  await weigh('2024-05-01', 60)
  await weigh('2024-05-10', 58)
  await weigh('2024-05-10', 59)
  const weightOn = async (day: string) =>
    (await read<{ bodyWeight: number } | null>('getBodyConditionWeight', 'runner', day))?.bodyWeight
  expect(await Promise.all(['2024-04-30', '2024-05-09', '2024-05-10'].map(weightOn))).toEqual([undefined, 60, 59])

  await call('setWorkoutGoalInfo', 'runner', '{"date":"2024-05-01","event":0,"goalDistanceWeek":30000}')
  await call('setWorkoutGoalInfo', 'runner', '{"date":"2012-01-01","event":4097,"goalDistanceMonth":20240501}')
  expect(await read('getWorkoutGoalInfo', 'runner', 0, '2024-05-15')).toMatchObject({ goalDistanceWeek: 30_000 })
  expect(await read('getWorkoutGoalInfo', 'runner', 4097, '2012-01-01')).toMatchObject({
    goalDistanceMonth: 20_240_501,
  })
  expect(await call('getWorkoutGoalInfo', 'runner', 2, '2024-05-15')).toBeNull()
})

test.each([
  ['those that are not over yet, the nearest end first', '2024-05-05', 1, 'short long'],
  ['the last one when all are over', '2024-07-01', 1, 'long'],
  ['all, the newest first', null, 2, 'long short over'],
])('plans: %s', async (_, day, order, found) => {
  const plan = (name: string, startDate: string, endDate: string, updateDatetime = '2024-05-01T06:00:00+09:00') =>
    call('setWorkoutPlanInfo', 'runner', JSON.stringify({ id: name, name, startDate, endDate, updateDatetime }))
  await plan('over', '2024-04-01', '2024-05-04')
  await plan('long', '2024-05-01', '2024-05-31')
  await plan('short', '2024-05-01', '2024-05-05')
  expect(names(await read('getWorkoutPlanInfoList', 'runner', day, order, -1, null))).toBe(found)
})

test.each([
  ['the oldest first', 1, null, 'ride full half'],
  ['the newest first; the rank of the kind decides between equals', 2, null, 'full half ride'],
  ['as on the wall', 3, null, 'half full ride'],
  ['unseen ones alone', 3, true, 'half ride'],
])('medals: %s', async (_, order, unreadOnly, found) => {
  const medal = (name: string, event: number, kindPriority: number, displayOrder: number, achievedDatetime: string) =>
    call(
      'setPersonalRecordInfo',
      'runner',
      JSON.stringify({ id: name, name, event, kindPriority, displayOrder, achievedDatetime, read: name === 'full' }),
    )
  await medal('ride', WorkoutEvent.BIKE, 1, 1, '2024-05-01T06:00:00+09:00')
  await medal('half', WorkoutEvent.RUN, 2, 3, '2024-05-02T06:00:00+09:00')
  await medal('full', WorkoutEvent.RUN, 1, 4, '2024-05-02T06:00:00+09:00')
  expect(names(await read('getPersonalRecordInfoList', 'runner', null, null, unreadOnly, order, -1, null))).toBe(found)
})

test('tokens can’t be read in the files of the database, nor their key by others', async () => {
  const token = JSON.stringify({ userId: 'runner', accessToken: 'very-secret' })
  await call('setAccessTokenInfo', token)
  expect(await call('getAccessTokenInfo', 'runner')).toBe(token)
  phone.turnOff()
  const files = readdirSync(folder).map((name) => readFileSync(join(folder, name), 'latin1'))
  expect(files.filter((text) => text.includes('very-secret'))).toEqual([])
  const key = join(folder, 'phone.sqlite.key')
  expect(statSync(key).mode & 0o077).toBe(0)

  rmSync(key)
  turnOn()
  await call('openDatabase')
  expect(await call('getAccessTokenInfo', 'runner')).toBeNull()
})

test('what the app waits for without listening to failures is answered all the same', async () => {
  phone.datastore.limitSize(0)
  expect(await call('setLastLoginUserId', 'x'.repeat(100_000))).toBeNull()
  expect(await call('getLastLoginUserId')).toBeNull()
})

test('before anything is stored the prompt for a review may appear, and any notice is new', async () => {
  expect(await call('getCanReviewPrompt')).toBe(true)
  expect(await call('getLastPortalCheckDatetime', 'runner')).toBe('1970-01-01T00:00:00.000Z')
  expect(await call('getHealthCooperationStatus', null)).toBe(false)
})

test('confirming one goal leaves the others as they were', async () => {
  const day = '2024-05-01T06:00:00+09:00'
  await call('setActivityGoalAchievementInfo', JSON.stringify({ confirmedDate: day, stepConfirmed: false }), 'runner')
  await call('setActivityGoalAchievementInfo', '{"stepConfirmed":true}', 'runner')
  await call('setActivityGoalAchievementInfo', '{"calorieConfirmed":true}', 'runner')
  const stored = { confirmedDate: day, stepConfirmed: true, calorieConfirmed: true }
  expect(await read('getActivityGoalAchievementInfo', 'runner')).toEqual(stored)
})

test('bytes come back as they were, and none is not the same as zero', async () => {
  const id = await addWorkout('run', '2024-05-01T06:00:00+09:00')
  const stored = () => call('getWorkoutBinaryData', id)
  expect(await stored()).toBeNull()
  await call('setWorkoutBinaryData', id, new ArrayBuffer(0))
  expect(await stored()).toBe('')
  await call('setWorkoutBinaryData', id, new Uint8Array([0, 128, 255]).buffer)
  expect(await stored()).toBe('AID/')
})

test('wiping a user takes everything of theirs, whether the id comes as text or as a number', async () => {
  const fill = async (user: string | number) => {
    const id = await call<number>('registerWorkoutInfo', user, workout('run', '2024-05-01T06:00:00+09:00'))
    await call('setWorkoutDetailInfo', id, '{}')
    await call('setAccountInfo', user, '{}')
    await call('setBodyConditionFat', user, '{"date":"2024-05-01"}')
    return id
  }
  const look = async (user: string, id: number) =>
    Promise.all([
      call('getWorkoutInfoCount', user, '{}'),
      call('getWorkoutDetailInfo', id),
      call('getAccountInfo', user),
      read<unknown[]>('getBodyConditionFatList', user, null, null).then(({ length }) => length),
    ])
  const [mine, other] = [await fill(12), await fill('13')]
  await call('deleteUserAllInfo', null)
  expect(await look('12', mine)).toEqual([1, '{}', '{}', 1])
  await call('deleteUserAllInfo', '12')
  expect(await look('12', mine)).toEqual([0, null, null, 0])
  expect(await look('13', other)).toEqual([1, '{}', '{}', 1])
})
