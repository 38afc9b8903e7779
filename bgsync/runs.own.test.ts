/*
 * Drives whole synchronisation runs on a simulated phone, with the real steps replaced by fakes. A
 * test fills `acts` with what single steps should do, posts a command to the background page and
 * waits for the message that ends the run. Then it compares the steps that ran, the progress, the
 * other messages and the history in the datastore. These records are shared by all tests and set
 * anew before each one; a test that starts several runs has to empty them itself where old entries
 * would be in the way.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Deferred, reporting } from '@/base/Deferred'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import { SyncPhaseCode as Phase } from '@/domain/entity/backgroundSync/SyncPhaseCode'
import { SyncResultCode as Result } from '@/domain/entity/backgroundSync/SyncResultCode'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { ask } from '@/gateway/ask'
import { withPages } from '@sandbox/phone/runner/withPages'
import { firmwareStage, steps, type RunStep } from './steps/stages'
import type { TransferSteps } from './steps/TransferSteps'

/** What the steps do in a test; the others just end. */
let acts: Record<string, RunStep>
/**
 * Names of the entry methods in the order in which they were called, including those that then
 * failed.
 */
let ran: string[]

/**
 * Built from the same list of stages that the runs use, so a step that is added there gets its
 * fake without a change here.
 */
const fakes = Object.fromEntries(
  [...steps, firmwareStage.step].map(({ service, entry }) => {
    // Looks into `acts` only when it is called. The fakes are made once for all tests, and each
    // test can still give a step another behaviour.
    const run: RunStep = (...given) => {
      ran.push(entry)
      return acts[entry]?.(...given) ?? Promise.resolve()
    }
    return [service, Object.fromEntries([[entry, run]])]
  }),
) as unknown as TransferSteps['all']

const { its } = withPages([], fakes)

/** What the page says, progress apart. */
let messages: string[]
let progress: number[]
/**
 * Stands for the next message only: it is resolved and replaced each time one arrives.
 */
let next = new Deferred()

/**
 * Compares the whole text, payload included, and looks at what has already come. A message left
 * over from an earlier run therefore ends the wait at once, which is why tests that wait for the
 * same end twice empty `messages` in between.
 */
async function comes(message: string): Promise<void> {
  while (!messages.includes(message)) await next.promise
}

beforeEach(async () => {
  acts = {}
  ran = []
  messages = []
  progress = []
  const android = globalThis.android!
  // Bound to its object and called further down, so that the simulated shell still hears
  // everything while the test listens in.
  const tell = android.resultCallback.bind(android)
  android.resultCallback = (type, json) => {
    // Only types that end in "Notify" carry progress. `backgroundSyncNotifyOfSavedWorkout` has the
    // word in the middle and stays among the messages.
    if (type.endsWith('Notify')) progress.push((JSON.parse(json!) as { progress: number }).progress)
    else messages.push(json === undefined ? type : `${type} ${json}`)
    tell(type, json)
    // The message is recorded before the waiting test is woken. The test goes on only after this
    // callback has returned, so if it has to wait again it already finds the new `next`.
    next.resolve()
    next = new Deferred()
  }
  const runner = its.services.get('backgroundSyncComponentService')
  its.main.run(() => runner.initializeSync(() => {}))
  await comes('initializeSync 3')
  messages = []
})

async function run(category: string, action: string, end: string, retryCount = 0): Promise<void> {
  its.phone.runner.page.post({ category, action, args: { retryCount } })
  await comes(end)
}
/**
 * Without an argument `undefined` is handed on, and the default of `run` makes it 0.
 */
const synchronise = (retryCount?: number) =>
  run('backgroundSync', 'startBackgroundSync', 'endBackgroundSync', retryCount)

/**
 * The newest run comes first; the test with two runs relies on it when it reads entry 0.
 */
async function readHistory() {
  const { getSyncResultInfoList } = its.services.get('datastoreComponentService')
  const entries = await its.main.run(() => ask(getSyncResultInfoList, 'runner', null, 9, 0))
  return entries.map(({ syncResultCode, errorPhaseCode, errorCode }) => [syncResultCode, errorPhaseCode, errorCode])
}

/**
 * Makes a step that reports the given notices in order and then ends well.
 */
const saying =
  (...notices: [key: string, data: unknown][]): RunStep =>
  () =>
    reporting<void, StepNotice>(async (notify) => notices.forEach(([key, data]) => notify({ key, data })))

test('a whole run tells how far it is, and each step has its share', async () => {
  acts = {
    getWorkoutData: saying(['splitLapProgress', 50], ['workoutData', 17], ['dataProgress', 50]),
    syncUploadWorkout: saying(['progress', 33], ['progress', 66], ['progress', 100]),
    getActivityData: saying(['activityDate', '2024-03-15'], ['progress', 50]),
    syncUpdateFirmware: saying(
      ['progress', { fwUpdatePhaseType: 1, progress: 50 }],
      ['firmwareUpdateExists', { text: 'New' }],
    ),
  }
  await synchronise()
  // Each step maps its own 0 to 100 onto its share of the run, rounded down. The upload of
  // workouts has 40 to 46: 33 percent gives 41.98 and so 41, 66 percent gives 43, 100 percent
  // gives 46, and the end of the step says 46 again. The last 50 follows the 100 because firmware
  // counts on a scale of its own.
  expect(progress).toEqual([5, 5, 7, 10, 15, 30, 40, 41, 43, 46, 46, 58, 71, 73, 83, 85, 90, 95, 100, 50])
  expect(messages).toEqual([
    'backgroundSyncNotifyOfSavedWorkout {"workoutId":17}',
    'firmwareUpdateExists {"text":"New"}',
    'endBackgroundSync',
  ])
  expect(await readHistory()).toEqual([[Result.SUCCESS, undefined, undefined]])
})

test('the short runs have only some of the steps', async () => {
  acts.getActivityData = saying(['progress', 1], ['progress', 50])
  await run('activitySync', 'startActivitySync', 'endActivitySync')
  // `splice(0)` returns the entries and empties the array, so the second run is compared without
  // those of the first.
  expect(ran.splice(0)).toEqual(['getActivityData', 'syncUploadActivity', 'getSleepData', 'syncUploadSleepInfo'])
  // Reading the activity has 0 to 55 here: 1 percent is 0.55 and becomes 0, 50 percent is 27.5 and
  // becomes 27. The number may thus fall back after the first 5.
  expect(progress.splice(0)).toEqual([5, 0, 27, 55, 65, 85, 100])
  await run('autoAGPSSync', 'startAutoAGPSSync', 'endAGPSSync')
  expect(ran).toEqual(['syncAGPS'])
  expect(progress).toEqual([100])
})

/**
 * `SyncUsecaseError` has a place for each layer, in the order datastore, device, web,
 * synchronisation; the layer that is filled decides how a run takes the failure.
 */
const web = (errorCode: WebErrorCode) =>
  new SyncUsecaseError(null, null, Object.assign(new WebManagerError(null, null), { errorCode }), null)
const database = new SyncUsecaseError(
  Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_FATAL_ERROR }),
  null,
  null,
  null,
)
const watch = (errorCode: DeviceComponentErrorCode) =>
  new SyncUsecaseError(null, new DeviceComponentServiceError(errorCode), null, null)

const [error, end] = ['backgroundSyncError', 'endBackgroundSync']

// Each row gives the failures by entry method, the last step that still ran, the messages and the
// history. Uploads that the web refuses let the run go on to the firmware, and the history then
// names the first phase that failed, even if others follow. A failed download, the database, the
// watch or an unexpected exception ends the run at that step.
test.each<[what: string, failures: Record<string, unknown>, last: string, messages: string[], history: unknown[]]>([
  [
    'what the web doesn’t take is left behind',
    { syncUploadWorkout: web(WebErrorCode.OTHER_ERROR), syncBodyCondition: web(WebErrorCode.COMMON_PARSE_ERROR) },
    'syncUpdateFirmware',
    [end],
    [[Result.UNSYNCHRONIZED, Phase.UPLOAD_WORKOUT, '50-9000-0003']],
  ],
  [
    'a closed service is told once, and the phone asked to try again',
    {
      syncUploadWorkout: web(WebErrorCode.COMMON_SYSTEM_MAINTENANCE),
      syncAGPS: web(WebErrorCode.COMMON_SYSTEM_MAINTENANCE),
    },
    'syncUpdateFirmware',
    [error, 'backgroundSyncRetry {"retryCount":1}', end],
    [[Result.UNSYNCHRONIZED, Phase.UPLOAD_WORKOUT, expect.any(String)]],
  ],
  [
    'a full store is told each time',
    {
      syncUploadWorkout: web(WebErrorCode.POST_WORKOUT_DATA_LIMIT_OVER),
      syncUploadActivity: web(WebErrorCode.POST_ACTIVITY_DATA_LIMMIT_OVER),
      syncUploadSleepInfo: web(WebErrorCode.POST_DEVICEDATA_WORKOUTS_WORKOUT_COUNT_LIMIT_EXCEEDED),
    },
    'syncUpdateFirmware',
    [error, error, error, end],
    [[Result.UNSYNCHRONIZED, Phase.UPLOAD_WORKOUT, '80-9000-d202']],
  ],
  [
    'without the web no download goes on',
    { getWorkoutData: web(WebErrorCode.OTHER_ERROR) },
    'getWorkoutData',
    [error, end],
    [[Result.ERROR, Phase.GET_WORKOUT, '50-9000-0003']],
  ],
  [
    'without the database nothing goes on',
    { syncUploadActivity: database },
    'syncUploadActivity',
    [error, end],
    [[Result.ERROR, Phase.UPLOAD_WELLNES_ACTIVITY, '90-9000-0001']],
  ],
  [
    'a watch that has gone away is no news for the history',
    { getSleepData: watch(DeviceComponentErrorCode.DID_DISCONNECT_PERIPHERAL) },
    'getSleepData',
    [error, end],
    [],
  ],
  [
    'a watch that was cut off is no news at all',
    { getSleepData: watch(DeviceComponentErrorCode.CANCEL) },
    'getSleepData',
    [end],
    [],
  ],
  [
    'a step that breaks ends its run too',
    { syncTimeInformation: new TypeError('Oh') },
    'syncTimeInformation',
    [error, end],
    [[Result.ERROR, Phase.SYNC_DATETIME, '0-9000-']],
  ],
  [
    'firmware that can’t be fetched is told, and the run has gone well',
    { syncUpdateFirmware: web(WebErrorCode.OTHER_ERROR) },
    'syncUpdateFirmware',
    [error, end],
    [[Result.SUCCESS, undefined, undefined]],
  ],
])('%s', async (_, failures, last, expected, history) => {
  for (const [entry, failure] of Object.entries(failures)) acts[entry] = () => Promise.reject(failure)
  // Starts with two retries left, so the closed service has to answer with a `retryCount` of 1.
  await synchronise(2)
  expect(ran.at(-1)).toBe(last)
  // Cuts the payload off error messages only; the one that asks for a retry keeps its count.
  expect(messages.map((message) => message.replace(/Error .*/, 'Error'))).toEqual(expected)
  expect(await readHistory()).toEqual(history)
})

// The run is started as a firmware update, yet it ends with the message of a full synchronisation
// and leaves no entry in the history.
test('a watch that keeps its data to itself only gets the time and the satellites', async () => {
  its.phone.watches.chosen.watch.permitsUpload = false
  await run('fwUpdate', 'startFWUpdate', 'endBackgroundSync')
  expect(ran).toEqual(['syncTimeInformation', 'syncAGPS'])
  expect(progress).toEqual([5, 5, 95, 100])
  expect(await readHistory()).toEqual([])
})

test('a free watch becomes the user’s, and that of somebody else is left alone', async () => {
  const state = its.phone.watches.chosen.watch
  delete state.userID
  await synchronise()
  expect(state.userID).toBe('runner')
  state.userID = 'somebody'
  ran = []
  // Without this the wait for `endBackgroundSync` would be over at once, with the message of the
  // first run.
  messages = []
  await synchronise()
  expect(ran).toEqual([])
  expect(messages[0]).toContain(`"deviceError":{"errorCode":${DeviceComponentErrorCode.COMMAND_USER_ID_ERROR}}`)
  expect((await readHistory())[0]).toEqual([Result.ERROR, Phase.CONNECT_DEVICE, '40-9000-2010'])
  expect(state.userID).toBe('somebody')
})

test('for nobody no watch is asked', async () => {
  const { clearLoginInfo } = its.services.get('datastoreComponentService')
  await its.main.run(() => ask(clearLoginInfo))
  // Forgets what the setup exchanged with the watch, so the journal shows only what these runs
  // ask.
  its.phone.watches.link.journal.length = 0
  await run('activitySync', 'startActivitySync', 'endActivitySync')
  expect(messages.splice(0)[0]).toContain(`"errorCode":${DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED}`)
  await run('activitySync', 'startActivitySync', 'endActivitySync')
  expect(messages[0]).toContain('"syncError":{"errorCode":3}')
  expect(its.phone.watches.link.journal.map(({ action }) => action)).not.toContain('getUserIdSetting')
})

test('who signs in next isn’t connected to the watch of the user before', async () => {
  const { setLoginInfo } = its.services.get('datastoreComponentService')
  await its.main.run(() => ask(setLoginInfo, Object.assign(new LoginInformationData(), { userId: 'guest' })))
  its.phone.watches.link.journal.length = 0
  its.phone.runner.page.post({ category: 'sync', action: 'initializeSync' })
  await comes('initializeSync 2')
  await run('activitySync', 'startActivitySync', 'endActivitySync')
  // Stricter than a check for one action: nothing at all may have gone over the link to the former
  // user's watch.
  expect(its.phone.watches.link.journal).toEqual([])
})

test('a stop ends the run after the step that can’t be cancelled; a second start is refused', async () => {
  // The three commands arrive while this step is at work, and the step ends only once the last one
  // is answered. The refused start gets an error and an end message of its own, the stop gets no
  // answer until the run ends. It works although it names another category than the one the run
  // was started with.
  acts.syncBodyCondition = async () => {
    its.phone.runner.page.post({ category: 'autoAGPSSync', action: 'startAutoAGPSSync' })
    its.phone.runner.page.post({ category: 'fwUpdate', action: 'stopFWUpdate' })
    its.phone.runner.page.post({ category: 'activitySync', action: 'getActivitySyncProgress' })
    await comes('activitySyncProgress -1')
  }
  await synchronise()
  expect(messages).toEqual([
    'autoAGPSSyncError {"datastoreError":null,"deviceError":null,"webError":null,"syncError":{"errorCode":2}}',
    'endAGPSSync',
    'activitySyncProgress -1',
    'endBackgroundSync',
  ])
  expect(ran.at(-1)).toBe('syncBodyCondition')
  expect(await readHistory()).toEqual([[Result.CANCEL, Phase.SYNC_BODY_CONDITION, undefined]])
})

test('a stop doesn’t wait for a watch that says nothing', async () => {
  its.phone.watches.link.faults.push({ action: 'getUserIdSetting', effect: 'silence' })
  const start = synchronise()
  // The fault leaves the list when it is used, so an empty list means that the watch has been
  // asked and the run is now waiting. A stop sent earlier would test something else.
  await vi.waitFor(() => expect(its.phone.watches.link.faults).toEqual([]))
  await run('backgroundSync', 'stopBackgroundSync', 'endBackgroundSync')
  // Both calls wait for the same end message, and the comparison below proves that it came just
  // once.
  await start
  expect([ran, messages]).toEqual([[], ['endBackgroundSync']])
})
