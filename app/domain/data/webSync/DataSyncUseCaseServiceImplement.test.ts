/*
 * Runs the synchronisation against a simulated web and a simulated phone and compares what both
 * have afterwards. fillWeb puts data on the web as if from another phone, a run fetches them, and
 * expectSame checks that the two sides agree. Between these the tests disturb the run: a second
 * run, another user, a wrong clock, a full database, a deleted night or a health store that
 * refuses.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DateTime, formatDate, parseDate } from '@/base/dates'
import { recordingOfSleep } from '@/domain/data/watch/Verdicts'
import dashboardDao from '@/domain/data/workouts/module'
import { DashboardDAOErrorAt } from '@/domain/entity/error/DashboardDAOException'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { deviceManager } from '@/domain/manager/device/module'
import { compareSides } from '@sandbox/cloud/compareSides'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import type { DataSyncUseCaseServiceImplement } from './DataSyncUseCaseServiceImplement'
import dashboard from './module'

const { its, web, main, datastore, call, get, asMain } = withDataServices({}, deviceManager, dashboardDao, dashboard)
let sync: DataSyncUseCaseServiceImplement
beforeEach(() => void (sync = get('dataSyncUseCaseService')))
// Takes back the spies, so that a replaced `send` or `registerSleepInfo` doesn't reach the next
// test. Faked time isn't covered by this.
afterEach(() => void vi.restoreAllMocks())

/**
 * Fixed when the tests are loaded, so the days below don't move when a test changes the clock.
 */
const today = DateTime.local().startOf('day')
const dayOf = (daysAgo: number) => formatDate(today.minus({ days: daysAgo }), 'YYYY-MM-DD')
/**
 * Start and end lie on the same day; a night across midnight needs another start, as in the test
 * of the deleted night.
 */
const night = (daysAgo: number, start: string, end: string) =>
  Object.assign(new SleepInformationData(), {
    startDatetime: parseDate(`${dayOf(daysAgo)}T${start}`),
    endDatetime: parseDate(`${dayOf(daysAgo)}T${end}`),
    updateStatus: SleepUpdateStatus.NOT_UPLOAD,
  })

/** Another phone brings these to the web. */
async function fillWeb(daysAgo = 3): Promise<void> {
  const date = dayOf(daysAgo)
  const measured = { start_datetime: `${date}T07:00:00`, measure_time: 1800, distance: 5000 }
  await web.ask('POST /1/halcyx/~/run/workouts/', measured)
  await call(web.manager.setBodyWeight, web.user, { date, bodyWeight: 61 })
  await call(web.manager.setSleep, web.user, night(daysAgo, '00:30:00', '07:00:00'))
  const meal = { startDatetime: parseDate(`${date}T12:00:00`), type: MealType.LUNCH, amount: AmountType.HEAVY }
  await call(web.manager.setMeal, web.user, meal)
  // The goals depend on the day, so that those of several calls can be told apart: 3 days ago
  // gives 3000, 2 days ago 2000.
  await call(web.manager.setWorkoutGoal, web.user, WorkoutEvent.RUN, { date, goalDistanceWeek: 1000 * daysAgo })
  await call(web.manager.setActivityGoal, web.user, { date, goalDurationDay: 90, goalSteps: 1000 * daysAgo })
}

async function expectSame(): Promise<void> {
  const { web: onWeb, phone } = await asMain(() => compareSides(get))
  expect(phone).toEqual(onWeb)
}

test('two runs at once store everything once', async () => {
  await fillWeb()
  // What comes to the web in the second of a run is told again by the next.
  web.cloud.now = () => DateTime.utc().plus({ minutes: 1 })
  // Both are started before either is awaited. One answers true and the other false, and nothing
  // may be there twice.
  const runs = asMain(() => [sync.syncData(), sync.syncData()])
  expect(await Promise.all(runs)).toEqual([true, false])
  await expectSame()
})

test('whoever signs in while a run waits for the web gets nothing of it, and later all that is theirs', async () => {
  await fillWeb()
  const held = web.cloud.faults.hold('/body_weights/')
  const run = asMain(() => sync.syncData())
  // The user must change in the middle of the run, after its request has gone out and before the
  // answer is there.
  await held.isReady
  const { user } = web
  web.user = 'somebody else'
  held.release()
  await expect(run).rejects.toMatchObject({ at: DashboardDAOErrorAt.UNDEFINED, errorCode: null, reason: null })
  // Neither a weight nor a sync record may be kept under the new name. A record alone would
  // already do harm: their own first run would start from it and miss what is older.
  expect(await main(datastore.getBodyConditionWeightList, web.user, null, null)).toEqual([])
  expect(await main(datastore.getBodyWeightDifferenceAcquireInfo, web.user)).toBeNull()
  web.user = user
  // The broken run must not have moved the first user's records past what it hadn't stored.
  await asMain(() => sync.syncData())
  await expectSame()
})

test('a clock that was ahead does no harm once it is right', async () => {
  await fillWeb(5)
  const now = DateTime.utc()
  web.cloud.now = () => now
  // Only the date is faked, so timers go on and nothing that waits for one hangs. The phone is now
  // a year ahead of the web, whose clock stands still.
  vi.useFakeTimers({ toFake: ['Date'], now: now.plus({ years: 1 }).toMillis() })
  await asMain(() => sync.syncData()).finally(() => vi.useRealTimers())
  // These come after a run that believed itself a year later. If the phone's own time decided what
  // to ask for, the second run would miss them.
  await fillWeb(2)
  await fillWeb(1)
  await asMain(() => sync.syncData())
  await expectSame()
})

test('sleeps that the web doesn’t have stay, also when a run breaks while it replaces the others', async () => {
  // The background page sends them.
  vi.spyOn(get('waitingRecords'), 'send').mockResolvedValue()
  // Both wait for their upload. The web gets a night with the times of `known` from fillWeb and
  // nothing like `own`.
  const [own, known] = [night(3, '13:00:00', '13:40:00'), night(3, '00:30:00', '07:00:00')].map((sleep, sleepIndex) =>
    Object.assign(sleep, { sleepIndex }),
  )
  await asMain(() => get('activityTrackItemDataService').storeSleepList([own, known]))
  await fillWeb()
  const sleeps = () => main(datastore.getSleepInfoList, web.user, null, -1, 0)
  const before = await sleeps()
  const error = Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_DISC_FULL_ERROR })
  // Fails the first registration only; the next goes to the real one. The failure callback is the
  // fourth argument.
  vi.spyOn(datastore, 'registerSleepInfo').mockImplementationOnce((...[, , , failure]) => failure?.(error))
  await expect(asMain(() => sync.syncData())).rejects.toMatchObject({ at: DashboardDAOErrorAt.DB_ACCESS_WRITE })
  // The old nights are deleted before the new ones are registered, so this holds only if the
  // deletion was undone.
  expect(await sleeps()).toEqual(before)

  await asMain(() => sync.syncData())
  // The night has become the web's and counts as synced; the nap from 13:00 still waits.
  expect((await sleeps()).map(({ updateStatus }) => updateStatus)).toEqual([
    SleepUpdateStatus.SYNCED,
    SleepUpdateStatus.NOT_UPLOAD,
  ])
  // The watch would bring the one that the web has once more as soon as it is corrected here.
  const isSettled = (sleep: SleepInformationData) => get('verdicts').is(recordingOfSleep(web.user, sleep), 'settled')
  expect(asMain(() => [known, own].map(isSettled))).toEqual([true, false])
})

test('a night that is deleted elsewhere leaves the phone’s health store and the day’s sum too', async () => {
  // A sum that isn't 0 beforehand, so that the 0 at the end shows that it was changed.
  const profile = Object.assign(new RealTimeProfileData(), { createDate: dayOf(3), deepSleepDuration: 9000 })
  await main(datastore.setRealTimeProfileData, web.user, profile)
  await asMain(() => get('healthPlatformUseCase').beginCooperation(true))
  const slept = Object.assign(night(3, '00:00:00', '06:00:00'), { startDatetime: parseDate(`${dayOf(4)}T23:00`) })
  const { id } = await call(web.manager.setSleep, web.user, slept)
  const inStore = () => its.phone.health.latest(9).map(({ kind, key }) => [kind, key])
  await asMain(() => sync.syncSleepData())
  // The store has the night under the day of going to bed, 4 days ago, though it ended 3 days ago.
  expect(inStore()).toEqual([['sleep', dayOf(4)]])
  await call(web.manager.deleteSleep, web.user, id!)
  await asMain(() => sync.syncSleepData())
  // The web names the day of waking up, so the day before has to be exported too for the night to
  // vanish here.
  expect(inStore()).toEqual([])
  const [day] = await main(datastore.getActivityDailySummaryInfoList, web.user, dayOf(3), dayOf(3), 1)
  expect(day.deepSleepDuration).toBe(0)
})

test('with the phone’s health store data go both ways, and nothing that it refuses stops a run', async () => {
  await fillWeb()
  await asMain(() => get('healthPlatformUseCase').beginCooperation(true))
  // Minus -12 hours adds them: noon of yesterday.
  its.phone.health.measure('meal', 700, today.minus({ days: 1, hours: -12 }))
  // One access to the health store fails, yet the run must finish and both sides agree.
  its.phone.health.failNext(HealthError.DATA_ACCESS_ERROR)
  await asMain(() => sync.syncData())
  await expectSame()
})
