/*
 * Runs the initialization of a watch against a sandbox of phone, watch, web account and database,
 * and compares what each of them holds afterwards. A test connects a watch, puts values into its
 * memory or into the account, calls `initialize` with an option, and reads the results back. Which
 * side wins depends on timestamps, so many tests set these relative to the present. The helpers
 * share one app from `withApp`.
 */
import { expect, test, vi } from 'vitest'
import { DateTime, formatDate } from '@/base/dates'
import { InitialSetting, SyncSmartPhoneType } from '@/domain/entity/device/DeviceDataDefine'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { promised } from '@/gateway/ask'
import { catalogue } from '@sandbox/watch/catalogue'
import { changeSetting } from '@sandbox/watch/settingsMemory'
import { timeFromPhone } from '@sandbox/watch/state'
import { withApp } from '@sandbox/withApp'
import type { InitializeOption } from './PairingInitializeUseCaseServiceImplement'

const { its, datastore, main, web, call, of, shown, press } = withApp()

const service = () => of.registry.get('pairingInitializeUseCaseService')
/**
 * Looked up on each call, since `connect` may choose another watch.
 */
const memory = () => its.phone.watches.chosen.watch
/**
 * Has the format that the service uses for its own dates, so it finds the records the service has
 * written.
 */
const today = formatDate(DateTime.now(), 'YYYY-MM-DD')

async function connect(name = 'T-60') {
  const { pairingId, advertisedName } = catalogue.find((model) => model.name === name)!
  // The sandbox must have its watch chosen before the app connects, and `memory()` reads that same
  // watch.
  its.phone.watches.choose(name)
  return its.page.run(() => promised(of.registry.get('deviceManager')).connect(pairingId, advertisedName))
}
const initialize = (opt?: InitializeOption) => its.page.run(() => service().initializeConnectedDevice(opt))
/**
 * Watch timestamps count seconds from the year 2000, but not from the same moment: the tests count
 * `weightUpdateAt` from local midnight and `targetUpdateAt` from UTC midnight. Mixing them up
 * shifts a stamp by the offset of the time zone, enough to make the wrong side the newer one.
 */
const secondsAt = (date: DateTime, from: DateTime) => Math.round(date.diff(from).as('seconds'))

test('a watch is told the time and its user, keeps its newer values, and leaves its welcome screens', async () => {
  await connect()
  const now = DateTime.now()
  // The clock starts 90 seconds ahead and with its link to the phone off, so the later 0 and the
  // changed setting can only come from the initialization.
  memory().secondsAhead = 90
  changeSetting(its.phone.watches.chosen, 'time.syncSmartPhone', SyncSmartPhoneType.OFF)
  // The watch counts weight and height in hundredths: 6120 is 61.2 on the web, and 16,850 is
  // 168.5.
  Object.assign(memory().profile, { weight: 6120, weightUpdateAt: secondsAt(now, DateTime.local(2000)) })
  // Stamped a day ahead, so the goal of the watch is newer than any set during the test.
  Object.assign(memory().target, {
    targetStep: 12_000,
    targetUpdateAt: secondsAt(now.plus({ days: 1 }), DateTime.utc(2000)),
  })
  expect(await initialize('pairing')).toBe(true)
  expect(memory()).toMatchObject({
    secondsAhead: 0,
    settings: { [timeFromPhone]: 'AQ==' },
    userID: web.user,
    firmware: { version: '1.08', initialSetting: InitialSetting.INIT },
    profile: { weight: 6120, height: 16_850 },
  })
  // The weight of the watch must have reached both the web and the phone; checking one alone would
  // miss a half-finished exchange.
  const [weight] = await call(web.manager.getBodyWeights, web.user, { limit: 1, order: 1 })
  expect(weight).toMatchObject({ date: today, bodyWeight: 61.2 })
  expect(await main(datastore.getBodyConditionWeight, web.user, today)).toMatchObject({ bodyWeight: 61.2 })
  expect(await main(datastore.getWellnessBasicInfo, web.user)).toMatchObject({ height: 168.5 })
  expect(await main(datastore.getActivityGoalInfo, web.user, today)).toMatchObject({ goalSteps: 12_000 })
})

test('the goal that was changed last counts for both', async () => {
  // The watch counts burnt calories in tenths, so 2500 here becomes 25,000 in its memory.
  const goal = { date: today, goalSteps: 9000, goalCalorieOut: 2500 }
  await call(web.manager.setActivityGoal, web.user, Object.assign(new ActivityGoalInformationData(), goal))
  await connect()
  await initialize('pairing')
  expect(memory().target).toMatchObject({ targetStep: 9000, targetAccumulateBurnCalorie: 25_000 })

  const { cloud } = web
  // Emptied in place, so that just the requests from here on are counted.
  cloud.journal.length = 0
  await initialize('pairing')
  // Reading a goal is allowed; only POST and PUT count as writing. A second run with nothing
  // changed must write none.
  const written = () => cloud.journal.filter((request) => /^(POST|PUT).*goal/.test(request)).length
  expect(written()).toBe(0)

  // One minute ahead makes the watch newer than the web's goal. The count then goes from 0 to 1,
  // as the journal isn't emptied in between.
  const later = DateTime.now().plus({ minutes: 1 })
  Object.assign(memory().target, { targetStep: 7000, targetUpdateAt: secondsAt(later, DateTime.utc(2000)) })
  await initialize('pairing')
  expect(written()).toBe(1)
  expect(memory().target).toMatchObject({ targetStep: 7000 })
})

test('records that are fetched by hand leave a goal that another phone has set after the watch', async () => {
  await connect()
  await initialize('pairing')
  // Three ages are at play: the phone's copy is two hours old, the watch's goal one hour, and the
  // web's is set just now. Measured against the copy alone the watch would win with 7000; only a
  // look at the web gives 9000.
  const changed = DateTime.now().minus({ hours: 1 })
  Object.assign(memory().target, { targetStep: 7000, targetUpdateAt: secondsAt(changed, DateTime.utc(2000)) })
  const copy = { date: today, goalSteps: 8000, updateDatetime: changed.minus({ hours: 1 }) }
  await main(datastore.setActivityGoalInfo, web.user, Object.assign(new ActivityGoalInformationData(), copy))
  const goal = { date: today, goalSteps: 9000, goalCalorieOut: 2500 }
  await call(web.manager.setActivityGoal, web.user, Object.assign(new ActivityGoalInformationData(), goal))
  await initialize('upload')
  expect(await call(web.manager.getActivityGoals, web.user, { limit: 1, order: 1 })).toMatchObject([goal])
  expect(memory().target).toMatchObject({ targetStep: 9000 })
})

/** A swimmer's watch, who has just told it what he weighs and aims at. */
async function connectSomebodyElses(): Promise<void> {
  await connect()
  // Both stamps are the present, so by age alone these values would win. The differing `userID` is
  // what must keep them out.
  const now = DateTime.now()
  memory().userID = 'swimmer'
  Object.assign(memory().profile, { weight: 9120, weightUpdateAt: secondsAt(now, DateTime.local(2000)) })
  Object.assign(memory().target, { targetStep: 3000, targetUpdateAt: secondsAt(now, DateTime.utc(2000)) })
}

// The last column is what the watch should hold in the end: steps, then burnt calories in tenths.
// Without a goal of her own that is 10,000 and 0, not the 3000 of the former owner.
test.each([
  ['a goal of her own', [{ goalSteps: 9000, goalCalorieOut: 2500 }], [9000, 25_000]],
  ['no goal', [], [10_000, 0]],
])('whoever takes over somebody else’s watch, with %s, gets neither his weight nor his goal', async (_, own, aims) => {
  const goals = own.map((goal) => Object.assign(new ActivityGoalInformationData(), { date: today, ...goal }))
  for (const goal of goals) await call(web.manager.setActivityGoal, web.user, goal)
  await connectSomebodyElses()
  // The first attempt breaks, and it is still his.
  its.phone.watches.link.faults.push({ action: 'setTarget', times: 3, effect: { fail: 4006 } })
  // The first round fails at `setTarget`, the second goes through. Had the first already made the
  // watch hers, the second would take his values for her own.
  for (const isDone of [false, true]) {
    // Not awaited yet, because the work stands still until the dialogs are answered. A rejection
    // becomes false, to be compared with `isDone`.
    const work = initialize('pairing').catch(() => false)
    await press('OK')
    await press('OK')
    expect(await work).toBe(isDone)
  }
  const { userID, profile, target } = memory()
  // 5730 is the 57.3 of her own account, not his 9120.
  expect([userID, profile.weight]).toEqual([web.user, 5730])
  expect([target.targetStep, target.targetAccumulateBurnCalorie]).toEqual(aims)
  const latest = { limit: 1, order: 1 }
  expect(await call(web.manager.getBodyWeights, web.user, latest)).toMatchObject([{ bodyWeight: 57.3 }])
  // For the row without a goal `own` is empty, and an array matches only one of equal length: so
  // nothing of his may have been stored as her goal.
  expect(await call(web.manager.getActivityGoals, web.user, latest)).toMatchObject(own)
  expect(await main(datastore.getBodyConditionWeight, web.user, today)).toMatchObject({ bodyWeight: 57.3 })
})

test('records that are fetched by hand take the user from the phone, and don’t touch the clock', async () => {
  await connect()
  await initialize('pairing')
  // Set after the first run, which would have put it right. That it is still 90 at the end shows
  // that `upload` leaves the clock alone, and the empty journal that no web request was made.
  memory().secondsAhead = 90
  web.cloud.journal.length = 0
  expect(await initialize('upload')).toBe(true)
  expect([memory().secondsAhead, web.cloud.journal]).toEqual([90, []])
})

test('without an option a stranger’s watch is taken over unseen, and nobody hears of a failure', async () => {
  await connect()
  await initialize('pairing')
  // The watch is hers already, so the foreign id is the one thing that differs in the next run.
  memory().userID = 'swimmer'
  const dialogs = vi.spyOn(of.registry.get('modalDialogService'), 'transmittingDialogOpen')
  expect([await initialize(), memory().userID]).toEqual([true, web.user])
  // Out of range the watch can't answer, yet without an option the result is still true. The same
  // state with `upload` rejects, and only `deviceError` is filled.
  its.phone.watches.setInRange(false)
  expect(await initialize()).toBe(true)
  expect(dialogs).not.toHaveBeenCalled()
  await expect(initialize('upload')).rejects.toMatchObject({
    datastoreError: null,
    deviceError: { errorCode: DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED },
    webError: null,
  })
})

// The second column is the result. Up to `setProfileInfo` a cancel makes it false; at
// `startReconnectIfDisconnected` it comes too late and the result stays true.
test.each([
  ['syncTimeInformationWithoutTimeAdjustmentMethod', false],
  ['getUserIdSetting', false],
  ['getProfileInfo', false],
  ['getTarget', false],
  ['setProfileInfo', false],
  ['startReconnectIfDisconnected', true],
])('a cancel during "%s" lets that step end, and makes it %s', async (moment, isDone) => {
  await connect()
  const { link } = its.phone.watches
  // Bound before the spy takes its place; calling `link.call` inside the spy would call the spy
  // again without end.
  const answer = link.call.bind(link)
  vi.spyOn(link, 'call').mockImplementation((question) => {
    // The cancel comes just before the question is passed on, so the step has begun and still gets
    // its answer.
    if (question.action === moment) service().cancelInitialize()
    answer(question)
  })
  expect(await initialize('pairing')).toBe(isDone)
  // The dialogs may close a moment after the result is there, hence the waiting.
  await vi.waitFor(() => expect(shown()).toEqual([]))
})

test('what the phone can’t keep whole it doesn’t keep at all', async () => {
  await connect()
  const error = Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_DISC_FULL_ERROR })
  // Replaces the step that completes the transaction with one that reports a full disk, so the
  // failure comes after the writes and not before them.
  const setTransactionSuccessful: typeof datastore.setTransactionSuccessful = (_, failure) => failure!(error)
  Object.assign(of.registry.get('datastoreComponentService'), { setTransactionSuccessful })
  await expect(initialize('pairing')).rejects.toMatchObject({ datastoreError: error, deviceError: null })
  // Both records must be missing: a user without the weight, or the reverse, would mean that half
  // of the transaction had stayed.
  expect(await main(datastore.getUserInfo, web.user)).toBeNull()
  expect(await main(datastore.getBodyConditionWeight, web.user, today)).toBeNull()
})
