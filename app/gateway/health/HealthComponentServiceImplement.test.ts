/*
 * Runs the health service against the sandbox's phone and checks what reaches the health store,
 * what comes back from it and with which code a call fails. `asMain` lets a call come from the
 * main page, `begin` gets access to the store, and `written` reads back what arrived there. Tests
 * that expect data to be written or read await `begin` first, since without access a write is
 * rejected. The last test replaces the page's `exec` to give answers that can't be read.
 */
import { expect, test, vi } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { MealType } from '@/domain/entity/wellness/MealType'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { withDatabase } from '@sandbox/phone/database/withDatabase'
import { HealthComponentServiceImplement } from './HealthComponentServiceImplement'

const { its } = withDatabase()
const health = new HealthComponentServiceImplement()
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const begin = () => asMain(() => health.beginCooperation(true))
/**
 * The store keeps the samples as JSON text; parsed, they can be compared whatever the order of
 * their members.
 */
const written = () => its.phone.health.latest(9).map(({ key, samples }) => [key, JSON.parse(samples)] as const)
const failed = (errorCode: HealthError) => ({ errorCode })

const at = (text: string) => parseDate(text)!
const start = at('2017-04-11T18:29:48+01:00')
/**
 * Taken from the clock of the machine that runs the test, as `setWorkout` does, so the expectation
 * holds in any time zone.
 */
const here = DateTime.local().offset
// An `end` of null means that nothing may be written. 19:29:48+02:00 is 17:29:48Z, the very
// instant of `start`, and a workout by hand without a duration ends 0 seconds after it began, so
// both are dropped. A measurement time alone gives an end only to workouts by hand: 17:29:48Z and
// 1800 seconds make 17:59:48Z.
test.each<[string, Partial<WorkoutInformationData>, end: string | null, offset?: number]>([
  ['by hand', { isCustomWorkout: true, measurementTime: 1800 }, '2017-04-11T17:59:48.000Z', here],
  [
    'by hand, with an end',
    { isCustomWorkout: true, endDateTime: start.plus({ hours: 1 }) },
    '2017-04-11T18:29:48.000Z',
    here,
  ],
  ['from Greenwich', { endDateTime: start.plus({ hours: 1 }), timeZoneOffset: 0 }, '2017-04-11T18:29:48.000Z', 0],
  ['without an end', { measurementTime: 1800 }, null],
  ['without a duration', { endDateTime: at('2017-04-11T19:29:48+02:00') }, null],
  ['by hand, without a duration', { isCustomWorkout: true }, null],
])('a workout %s', async (_, members, end, timeZoneOffset) => {
  await begin()
  const workout: WorkoutInformationData = { event: WorkoutEvent.RUN, startDateTime: start, ...members }
  await asMain(() => health.setWorkout(workout))
  expect(written()).toEqual(end ? [['2017-04-11T17:29:48.000Z 0', { end, timeZoneOffset }]] : [])
  // `setWorkout` completes the record it was given, so the offset must show on the caller's object
  // too. The 0 of Greenwich has to survive, as only a missing offset is filled in.
  if (end) expect(workout.timeZoneOffset).toBe(timeZoneOffset)
})

test('only sleeps that lasted are written', async () => {
  await begin()
  const sleep = (from: string, to: string) => ({ startDatetime: at(from), endDatetime: at(to) })
  // Both are 22:00Z, so this sleep has no length although its two dates differ.
  const none = sleep('2017-04-10T23:00:00+01:00', '2017-04-11T00:00:00+02:00')
  await asMain(() => health.setSleeps('2017-04-10', 60, [none]))
  expect(written()).toEqual([])
  await asMain(() =>
    health.setSleeps('2017-04-10', 60, [none, sleep('2017-04-10T23:00:00+01:00', '2017-04-11T07:00:00+01:00')]),
  )
  expect(written()).toEqual([['2017-04-10', [{ start: '2017-04-10T22:00:00.000Z', end: '2017-04-11T06:00:00.000Z' }]]])
})

test('what others measured comes with the days of the asked offset, the newest first', async () => {
  await begin()
  const store = its.phone.health
  // With 540 minutes this is 08:30 on May 2, and the next one 15:00 that day. The third falls on
  // 00:00 of May 3 and must be left out.
  store.measure('weight', 64, at('2024-05-01T23:30:00Z'))
  store.measure('weight', 63, at('2024-05-02T06:00:00Z'))
  store.measure('weight', 62, at('2024-05-02T15:00:00Z'))
  store.measure('fat', 18, at('2024-05-01T23:30:00Z'))
  store.measure('meal', 650, at('2024-05-01T23:30:00Z'))
  const ask = (get: 'getBodyWeights' | 'getBodyFats' | 'getDietaryEnergies', day: string, offset: number) =>
    asMain(() => health[get](day, day, offset))
  expect(await ask('getBodyWeights', '2024-05-02', 540)).toEqual([
    { date: '2024-05-02', bodyWeight: 63 },
    { date: '2024-05-02', bodyWeight: 64 },
  ])
  // The same instant, 23:30Z, is 19:30 on May 1 at -240 minutes.
  expect(await ask('getBodyFats', '2024-05-01', -240)).toEqual([{ date: '2024-05-01', bodyFat: 18 }])
  const startDatetime = at('2024-05-02T08:30:00+09:00')
  expect(await ask('getDietaryEnergies', '2024-05-02', 540)).toEqual([
    { startDatetime, type: MealType.BREAKFAST, amount: -1, calorieIn: 650 },
  ])
})

test('the user is asked once, and only by the page that can be seen', async () => {
  const store = its.phone.health
  // The first question is refused, each later one granted.
  store.askPerson = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
  // With `forced` false the call fails without a question, which the count at the end proves.
  const inBackground = () => its.phone.openPage('background').run(() => health.beginCooperation(false))
  await expect(inBackground()).rejects.toEqual(failed(HealthError.DATA_ACCESS_ERROR))
  await expect(begin()).rejects.toEqual(failed(HealthError.AUTH_CANCEL))
  await expect(asMain(() => health.setSteps('2024-05-01', 540, [1], 3600))).rejects.toEqual(
    failed(HealthError.DATA_ACCESS_ERROR),
  )
  await begin()
  await begin()
  // Succeeds now without a question, because access was granted on the main page.
  await inBackground()
  // One question was refused and one granted; the second `begin` after the grant added none.
  expect(store.askPerson).toHaveBeenCalledTimes(2)
})

test('a write that failed on its way is held until it succeeds, the newest of each day', async () => {
  await begin()
  const store = its.phone.health
  const walk = (steps: number, day = '2024-05-01') => asMain(() => health.setSteps(day, 540, [steps], 3600))
  const steps = () => store.latest(9).map(({ title }) => title)
  // One error for each of the three writes that follow, in this order, so that the retry meets
  // none.
  store.failNext(HealthError.NETWORK_ERROR, HealthError.TIMEOUT_ERROR, HealthError.UNKNOWN_ERROR)
  await expect(walk(100)).rejects.toEqual(failed(HealthError.NETWORK_ERROR))
  await expect(walk(200)).rejects.toEqual(failed(HealthError.TIMEOUT_ERROR))
  // An unknown error isn't held for another try, so the steps of May 2 never arrive.
  await expect(walk(300, '2024-05-02')).rejects.toEqual(failed(HealthError.UNKNOWN_ERROR))
  asMain(() => health.retrySetHoldingHealthData())
  // The retry returns no promise, so the test has to poll. Of the two held writes for May 1 only
  // the newer one, with 200 steps, is left.
  await vi.waitUntil(() => steps().length)
  expect(steps()).toEqual(['2024-05-01: 200 steps'])

  store.failNext(HealthError.NETWORK_ERROR)
  await expect(walk(400)).rejects.toEqual(failed(HealthError.NETWORK_ERROR))
  // Meant for the first deletion, whose failure the service swallows; the second one then forgets
  // the held 400 steps.
  store.failNext(HealthError.NETWORK_ERROR)
  await asMain(() => health.deleteAllHoldingHealthData())
  await asMain(() => health.deleteAllHoldingHealthData())
  asMain(() => health.retrySetHoldingHealthData())
  // Gives the retry, which can't be awaited, time to finish before the steps are looked at.
  await asMain(() => health.getBodyFats('2024-05-01', '2024-05-01', 0))
  expect(steps()).toEqual(['2024-05-01: 200 steps'])
})

test('a device without a store says so, and nothing else works there', async () => {
  expect(await asMain(() => health.getSupportedStatus())).toBe(true)
  its.phone.health.isSupported = false
  expect(await asMain(() => health.getSupportedStatus())).toBe(false)
  await expect(begin()).rejects.toEqual(failed(HealthError.UNKNOWN_ERROR))
})

test.each([
  ['getBodyWeights', 'not a list', true],
  ['beginCooperation', 'not an error', false],
] as const)('%s fails when the store answers %s', async (operation, answer, succeeds) => {
  // `succeeds` picks the callback that gets the answer. Text that is no list fails in `list`, and
  // text that is no error fails in `readError`; both must end as the unknown error.
  vi.spyOn(its.page, 'exec').mockImplementation((success, failure) => (succeeds ? success : failure)(answer))
  // The cast only drops the parameters; the method is still called on `health`, so `this` stays.
  const call = asMain(() => (health[operation] as () => Promise<unknown>)())
  await expect(call).rejects.toEqual(failed(HealthError.UNKNOWN_ERROR))
})
