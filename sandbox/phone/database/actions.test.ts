/*
 * Calls the database's actions by name, as the app does, and checks what later calls answer. Most
 * tests store a few records as JSON text for the user 'runner' and then ask for them in ways where
 * a wrong order, day or owner would show. The expected lists have no room for records of another
 * test, so each test counts on starting with an empty database. A few look past the answers, at
 * the files in the database's folder.
 */
import { readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { withDatabase } from './withDatabase'

/**
 * call gives the answer as the action left it, often JSON text; read gives the value that this
 * text holds. A failed action rejects with text that contains an errorCode.
 */
const { its, call, read, turnOn } = withDatabase()

const names = (records: readonly { name: string }[]) => records.map(({ name }) => name).join(' ')

test('a day is told by its wellness activity, else by the simple one that was updated last', async () => {
  const simple = (date: string, steps: number, serialNumber: string, updateDate: string) =>
    call('setSimpleActivityInfo', 'runner', JSON.stringify({ date, steps, serialNumber, updateDate }))
  // Without steps the key is missing from the record, since JSON.stringify leaves out what is
  // undefined.
  const wellness = (date: string, updateStatus: number, steps?: number) =>
    call('setWellnessActivityInfo', 'runner', JSON.stringify({ date, updateStatus, steps }))
  // In universal time these three updates are at 21:00, 23:00 and 14:00 on May 1, so 'b' with 200
  // steps is the latest. Compared as text, 'a' would win.
  await simple('2024-05-01', 100, 'a', '2024-05-02T06:00:00+09:00')
  await simple('2024-05-01', 200, 'b', '2024-05-01T23:00:00+00:00')
  await simple('2024-05-01', 300, 'c', '2024-05-01T23:00:00+09:00')
  await simple('2024-05-02', 400, 'a', '2024-05-02T23:00:00+09:00')
  await wellness('2024-05-02', 0, 500)
  // Status 1 marks a day yet to be computed. May 4 therefore falls back on its simple record with
  // 600 steps, and May 5, which has nothing else, is missing from the list.
  await simple('2024-05-04', 600, 'a', '2024-05-04T23:00:00+09:00')
  await wellness('2024-05-04', 1)
  await wellness('2024-05-05', 1)
  // This night counts for May 2 alone, by the date written in its end. In universal time it ends
  // at 21:30 on May 1, so converting it first would move it to the wrong day. Its light sleep is
  // 60 + 5 awake = 65.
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
  // The limit keeps the newest days of the range: up to May 3 that is May 2.
  expect(await list(null, '2024-05-03', 1)).toMatchObject([days[1]])
  expect(await list('2024-05-03', '2024-05-03', 1)).toEqual([])
})

test('sleeps belong to the day of waking up, and the day adds them up', async () => {
  const sleep = (startDatetime: string, endDatetime: string, durationL4: number) =>
    call<number>('registerSleepInfo', 'runner', JSON.stringify({ startDatetime, endDatetime, durationL4 }))
  // The nap is stored first although it begins later, so the order of sleepItems below can't come
  // from the order of storing. Both end on May 2, and 1800 + 3600 makes 5400.
  const nap = await sleep('2024-05-02T13:00:00+00:00', '2024-05-02T14:00:00+00:00', 1800)
  const night = await sleep('2024-05-01T23:00:00+00:00', '2024-05-02T06:30:00+00:00', 3600)
  expect(await call('getSleepDailyInfoList', 'runner', '2024-05-02', '2024-05-02')).toMatchObject([
    { endDate: '2024-05-02', durationL4: 5400, sleepItems: [{ sleepId: night }, { sleepId: nap }] },
  ])
  // By its start the night belongs to May 1, and the nap is left out.
  expect(await read('getSleepInfoListByStartDate', 'runner', '2024-05-01', '2024-05-01', -1, null)).toMatchObject([
    { sleepId: night },
  ])
})

test('a weight holds until the next one, and a goal of one sport says nothing of another', async () => {
  const weigh = (date: string, bodyWeight: number) =>
    call('setBodyConditionWeight', 'runner', JSON.stringify({ date, bodyWeight }))
  await weigh('2024-05-01', 60)
  await weigh('2024-05-10', 58)
  // A second weight for the same day replaces the first, so May 10 answers 59. April 30 lies
  // before any weight and has none.
  await weigh('2024-05-10', 59)
  const weightOn = async (day: string) =>
    (await read<{ bodyWeight: number } | null>('getBodyConditionWeight', 'runner', day))?.bodyWeight
  expect(await Promise.all(['2024-04-30', '2024-05-09', '2024-05-10'].map(weightOn))).toEqual([undefined, 60, 59])

  await call('setWorkoutGoalInfo', 'runner', '{"date":"2024-05-01","event":0,"goalDistanceWeek":30000}')
  // The goals differ in sport and date, so an answer that ignored the event would show the wrong
  // field. Event 2 has no goal at all and gets null, not the goal of another sport.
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
  // The id is the name, and the update time is the same for all three, so it can't decide their
  // order.
  const plan = (name: string, startDate: string, endDate: string, updateDatetime = '2024-05-01T06:00:00+09:00') =>
    call('setWorkoutPlanInfo', 'runner', JSON.stringify({ id: name, name, startDate, endDate, updateDatetime }))
  // This plan ended the day before May 5 and is left out there, while 'short', which ends on that
  // very day, still counts.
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
  // 'full' is the one medal already read, which is why the unseen ones are 'half' and 'ride'.
  // 'half' and 'full' share their time, so their kindPriority of 2 and 1 puts 'full' first. On the
  // wall 'half' (3) comes before 'full' (4), yet 'ride' stays last despite its 1: displayOrder
  // alone doesn't explain that order, as 'ride' is of another sport.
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

test.each([
  { kind: 'Sleep', remove: (id: number) => call('deleteSleepInfo', id) },
  { kind: 'Meal', remove: () => call('deleteMealInfoWithUserId', 'runner', '2024-05-02', null) },
])('a $kind that comes back from the web is the one that it was', async ({ kind, remove }) => {
  const record = { id: 'known', startDatetime: '2024-05-02T01:00:00+09:00', endDatetime: '2024-05-02T06:30:00+09:00' }
  const register = (more: object) =>
    call<number>(`register${kind}Info`, 'runner', JSON.stringify({ ...record, ...more }))
  const id = await register({})
  await remove(id)
  // Stored between the removal and the return. SQLite may give the number of a deleted last row to
  // the next one, so without a memory of former ids this record could take the number of 'known'.
  const other = await register({ id: 'new', startDatetime: '2024-05-02T00:30:00+09:00' })
  expect(await register({})).toBe(id)
  expect(other).not.toBe(id)
})

test('a night moves onto the times of its own copy, but not onto those of another', async () => {
  const store = (id: string | null, hour: number) =>
    call<number>('registerSleepInfo', 'runner', JSON.stringify({ id, ...at(hour) }))
  // The hour gets a fixed zero in front, so it must stay below 9 for the end to be a valid time.
  const at = (hour: number) => ({
    startDatetime: `2024-05-02T0${hour}:00:00+09:00`,
    endDatetime: `2024-05-02T0${hour + 1}:00:00+09:00`,
  })
  const change = (sleepId: number, id: string, hour: number) =>
    call('updateSleepInfo', JSON.stringify({ sleepId, id, ...at(hour) }))
  // The awaits run one after another: 'own' has no id from the web yet, and 'copy' is the same
  // night under the id 'a'.
  const [own, copy, other] = [await store(null, 1), await store('a', 3), await store('b', 5)]
  await change(own, 'a', 3)
  // These times belong to 'b', so the change is refused. The list below shows that the refusal
  // left 'own' at hour 3, and that 'copy' went when 'own' took over its id and times.
  await expect(change(own, 'a', 5)).rejects.toContain('errorCode')
  expect(await read('getSleepInfoList', 'runner', null, -1, null)).toMatchObject([
    { sleepId: own, id: 'a', ...at(3) },
    { sleepId: other, id: 'b', ...at(5) },
  ])
  // Shows that there were two records to begin with; otherwise the list above would prove nothing
  // about the copy.
  expect(copy).not.toBe(own)
})

/**
 * Latin-1 turns each byte into one character, so plain text is found even among the binary pages.
 * The log next to the database is searched as well.
 */
const filesWith = (text: string) =>
  readdirSync(its.folder).filter((name) => readFileSync(join(its.folder, name), 'latin1').includes(text))

test('tokens can’t be read in the files of the database, nor their key by others', async () => {
  const token = JSON.stringify({ userId: 'runner', accessToken: 'very-secret' })
  await call('setAccessTokenInfo', token)
  expect(await call('getAccessTokenInfo', 'runner')).toBe(token)
  its.phone.turnOff()
  expect(filesWith('very-secret')).toEqual([])
  const key = join(its.folder, 'phone.sqlite.key')
  // The mask covers the rights of the group and of others, so zero means that the owner alone has
  // any.
  expect(statSync(key).mode & 0o077).toBe(0)

  // The key must go while the phone is off, because a KeyStore keeps the key in memory once it has
  // read it. Afterwards a new key is made, the seal no longer opens, and the token reads as null
  // instead of failing.
  rmSync(key)
  await turnOn()
  expect(await call('getAccessTokenInfo', 'runner')).toBeNull()
})

test('what the app waits for without listening to failures is answered all the same', async () => {
  // No page may be added, so the long id below can't be stored. The action answers null in place
  // of the error, and the second call shows that nothing was kept.
  its.phone.datastore.limitSize(0)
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
  // The record has one field, and the others must survive it: this changes stepConfirmed and keeps
  // confirmedDate. The user comes after the record here, unlike in most actions.
  await call('setActivityGoalAchievementInfo', '{"stepConfirmed":true}', 'runner')
  await call('setActivityGoalAchievementInfo', '{"calorieConfirmed":true}', 'runner')
  const stored = { confirmedDate: day, stepConfirmed: true, calorieConfirmed: true }
  expect(await read('getActivityGoalAchievementInfo', 'runner')).toEqual(stored)
})

test('wiping a user takes everything of theirs, whether the id comes as text or as a number', async () => {
  const fill = async (user: string | number) => {
    const id = await call<number>('registerWorkoutInfo', user, `{"event":0,"note":"secret of ${user}"}`)
    await call('setWorkoutDetailInfo', id, '{}')
    await call('setAccountInfo', user, '{}')
    await call('setBodyConditionFat', user, '{"date":"2024-05-01"}')
    return id
  }
  // The detail is asked for by the workout's id, not by the user, so it shows whether what hangs
  // on a workout goes with it.
  const look = async (user: string, id: number) =>
    Promise.all([
      call('getWorkoutInfoCount', user, '{}'),
      call('getWorkoutDetailInfo', id),
      call('getAccountInfo', user),
      read<unknown[]>('getBodyConditionFatList', user, null, null).then(({ length }) => length),
    ])
  const [mine, other] = [await fill(12), await fill('13')]
  // Null names no user, and nothing may be deleted for it.
  await call('deleteUserAllInfo', null)
  expect(await look('12', mine)).toEqual([1, '{}', '{}', 1])
  await call('deleteUserAllInfo', '12')
  expect(await look('12', mine)).toEqual([0, null, null, 0])
  expect(await look('13', other)).toEqual([1, '{}', '{}', 1])
  // Deleted text must be gone from the log and from the freed pages too. The other user's note is
  // found in the main file alone, which shows that the log was emptied into it.
  expect([filesWith('secret of 12'), filesWith('secret of 13')]).toEqual([[], ['phone.sqlite']])
})
