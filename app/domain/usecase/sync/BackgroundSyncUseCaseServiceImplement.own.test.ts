/*
 * Drives the synchronisation use case against a hand-made manager that takes its progress answers
 * from `runs` and writes starts, stops and permissions into `log`. A test sets the shared
 * variables, plays the page through `tell`, then runs a step with `act`, which empties the log and
 * returns what the step left there. Comparing whole arrays checks the order of the calls as well
 * as their presence. The service is built anew before each test, so starts are held until a test
 * sends `COMPLETE`.
 */
import { setImmediate } from 'node:timers/promises'
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import {
  BackgroundSyncInitializeEventType as PageEvent,
  BackgroundSyncPermissionState as Permission,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import type { BackgroundSyncManagerServiceImplement } from '@/domain/manager/backgroundSync/BackgroundSyncManagerServiceImplement'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'

const { its, datastore, main } = withDatastore()

/**
 * -1 means that nothing runs; the service counts 0 and above as running.
 */
const idle = { background: -1, forced: false, firmware: -1, agps: -1, activity: -1 }
/** What the runner answers; null fails. */
let runs: { background: number | null; forced: boolean; firmware: number; agps: number; activity: number }
let permission: Permission
let staysConnected: boolean
let tell: (event: PageEvent) => void
let log: string[]
let service: BackgroundSyncUseCaseServiceImplement

/**
 * A callback without an argument logs its bare name, one with an argument adds it as JSON, so
 * `successCallback(0)` appears as `done 0`.
 */
const note = (what: string) => (answer?: unknown) =>
  void log.push(answer === undefined ? what : `${what} ${JSON.stringify(answer)}`)

const manager: Partial<BackgroundSyncManagerServiceImplement> = {
  reset: () => {},
  initializeSync: (callback) => void (tell = callback),
  getBackgroundSyncProgress: (success, failure) =>
    runs.background === null ? failure(null, null, null, null) : success(runs.background, runs.forced),
  getFWUpdateProgress: (success) => success?.(runs.firmware, 0),
  getAutoAGPSSyncProgress: (success) => success(runs.agps),
  getActivitySyncProgress: (success) => success(runs.activity),
  getBackgroundSyncPermissionState: () => permission,
  // The service awaits this confirmation before it goes on, so without `confirm()` a stop or
  // restart would hang halfway.
  setBackgroundSyncPermissionState: (state, confirm) => {
    log.push(`background ${state}`)
    confirm()
  },
  setAutoAGPSSyncPermissionState: (state, confirm) => {
    log.push(`agps ${state}`)
    confirm()
  },
  startBackgroundSync: note('startBackgroundSync'),
  startActivitySync: note('startActivitySync'),
  startFWUpdate: note('startFWUpdate'),
  stopBackgroundSync: note('stopBackgroundSync'),
  stopAutoAGPSSync: note('stopAutoAGPSSync'),
  stopActivitySync: note('stopActivitySync'),
  stopFWUpdate: note('stopFWUpdate'),
}

async function act(what: () => unknown): Promise<string[]> {
  log = []
  its.page.run(() => void what())
  // Many steps return nothing and go on in promises, so turns of the event loop are awaited
  // instead of the step. This also lets a step return that is still pending.
  for (let turn = 0; turn < 20; turn++) await setImmediate()
  return log
}

beforeEach(() => {
  // A new target for each test, so that a resume listener of an earlier service isn't heard here.
  Object.assign(globalThis, { document: new EventTarget() })
  runs = idle
  permission = Permission.SYNC_START_OK
  staysConnected = true
  log = []
  service = new BackgroundSyncUseCaseServiceImplement(
    manager as BackgroundSyncManagerServiceImplement,
    datastore,
    { isSupportedPermanentConnection: () => staysConnected } as DeviceManagerImplement,
    { retryExportHoldingHealthData: note('health') },
  )
  // Must come before any `tell`, since this call is what hands the page's callback over.
  service.initializeSync(note('there'))
})

const start = () => service.startSynchronize(false, note('done'), (...errors) => note('failed')(errors))

// Satellite or activity progress blocks a start, yet still answers success. Otherwise it starts if
// background is below 0 or firmware is at least 0: 100 with 50 starts, 40 with -1 doesn't.
test.each<[what: string, running: Partial<typeof runs>, expected: string[]]>([
  ['nothing runs', {}, ['startBackgroundSync', 'done 0']],
  ['a background run goes on', { background: 40 }, ['done 0']],
  ['one updates the firmware', { background: 100, firmware: 50 }, ['startBackgroundSync', 'done 0']],
  ['satellite data are refreshed', { agps: 0 }, ['done 0']],
  ['activity is read', { activity: 5 }, ['done 0']],
  ['the runner fails', { background: null }, ['failed [null,null,null,null]']],
])('a start when %s', async (_, running, expected) => {
  tell(PageEvent.COMPLETE)
  runs = { ...idle, ...running }
  expect(await act(start)).toEqual(expected)
})

test('a start waits for the page, and only the last one is kept', async () => {
  expect(await act(() => tell(PageEvent.PASE1_SUCCESS))).toEqual(['background 1', 'agps 1', 'there'])
  // Held, not refused: neither callback is heard. The next start overwrites it, so `first` isn't
  // called when the page completes.
  expect(await act(() => service.startFwUpdate(note('first'), note('failed')))).toEqual([])
  expect(await act(start)).toEqual([])
  expect(await act(() => tell(PageEvent.COMPLETE))).toEqual(['startBackgroundSync', 'done 0'])
  expect(await act(() => service.startFwUpdate(note('first'), note('failed')))).toEqual(['startFWUpdate', 'first 0'])
})

test('a watch that doesn’t stay connected is never synchronised in the background', async () => {
  staysConnected = false
  expect(await act(() => tell(PageEvent.PASE1_SUCCESS))).toEqual(['background 0', 'agps 0', 'there'])
  // The refusal comes before the check for the page, so no `COMPLETE` is needed to get it.
  expect(await act(start)).toEqual(['failed [null,null,null,{"errorCode":3}]'])
})

/**
 * Each permission is withdrawn before its stop goes out. The firmware stop is absent because it
 * needs `stopFWUpdate`.
 */
const stops = ['background 0', 'stopBackgroundSync', 'agps 0', 'stopAutoAGPSSync', 'stopActivitySync']

test.each<[what: string, running: Partial<typeof runs>, restart: string[]]>([
  ['nothing', {}, []],
  ['a run', { background: 40 }, ['startBackgroundSync']],
  ['a firmware update', { background: 100, forced: true }, ['startFWUpdate']],
])('a stop that interrupts %s is made good by the next restart', async (_, running, restart) => {
  runs = { ...idle, ...running }
  expect(await act(() => service.abortSynchronize(true, false, note('done')))).toEqual([...stops, 'done 0'])
  runs = idle
  // A second stop that keeps nothing must leave alone what the first one remembered.
  await act(() => service.abortSynchronize(false, false, () => {}))
  const again = () => service.restartSynchronizeIfNeeded(note('done'))
  expect(await act(again)).toEqual(['background 1', ...restart, 'agps 1', 'done 0'])
  // Taking up the interrupted run also forgets it, so a second restart only gives the permissions
  // back.
  expect(await act(again)).toEqual(['background 1', 'agps 1', 'done 0'])
})

test.each([
  ['the watch', () => service.abortSynchronize(false, true, () => {})],
  ['the user', () => service.reset()],
])('an interrupted firmware update is forgotten with %s', async (_, part) => {
  // The progress of 100 matters: below 0 the stop would remember nothing, and the test would prove
  // nothing.
  runs = { ...idle, background: 100, forced: true }
  await act(() => service.abortSynchronize(true, false, () => {}))
  runs = idle
  await act(part)
  expect(await act(() => service.restartSynchronizeIfNeeded(() => {}))).toEqual(['background 1', 'agps 1'])
})

test('who waits for the ends gets them even if the runner fails', async () => {
  // The failed question counts as progress -1, so nothing is remembered but the stops still go
  // out.
  runs = { ...idle, background: null }
  expect(await act(() => service.abortSynchronize(true, true, note('done')))).toEqual([
    ...stops,
    'stopFWUpdate',
    'done 0',
  ])
})

test('an end that is lost holds nobody for longer than three minutes', async () => {
  // Only these two are faked; `act` needs the real `setImmediate` to get on.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const ended = vi.fn()
  // The manager here reports no end of any kind, so only the time limit can resolve this.
  await act(() => service.endSynchronize(false, false).then(ended))
  vi.advanceTimersByTime(179_000)
  expect(await act(() => {})).toEqual([])
  expect(ended).not.toHaveBeenCalled()
  // 179,000 and 1,000 ms make the full 180,000, which is three minutes.
  vi.advanceTimersByTime(1000)
  await act(() => {})
  expect(ended).toHaveBeenCalled()
  vi.useRealTimers()
})

/**
 * Negative seconds give a time in the future, as -3600 does for the clock that was ahead.
 */
const ago = (seconds: number) => DateTime.now().minus({ seconds })

// The pause is 120 seconds, so 121 starts and 118 doesn't, with two seconds to spare for the test
// itself. Distance counts in both directions, so an hour ahead starts too. The firmware limit is
// 180: 170 blocks, 190 no longer does.
test.each<
  [what: string, given: { last?: number; firmware?: number; isForbidden?: boolean; running?: number }, starts: boolean]
>([
  ['for the first time', {}, true],
  ['after two minutes', { last: 121 }, true],
  ['sooner', { last: 118 }, false],
  ['on a phone whose clock was ahead', { last: -3600 }, true],
  ['while synchronisation is forbidden', { isForbidden: true }, false],
  ['beside a run', { running: 40 }, false],
  ['while the watch starts with new firmware', { firmware: 170 }, false],
  ['when it never came back from that', { firmware: 190 }, true],
])('a return to the app %s', async (_, { last, firmware, isForbidden, running }, starts) => {
  tell(PageEvent.PASE1_SUCCESS)
  // The page comes twice, yet `health` is expected once below: the resume listener is registered
  // only the first time.
  await act(() => tell(PageEvent.PASE1_SUCCESS))
  // Without a user the return to the app would end before it looks at any progress.
  await main(datastore.setLoginInfo, { userId: 'runner' })
  if (firmware) await main(datastore.setFirmUpdateStartDatetime, ago(firmware))
  const result = Object.assign(new SyncResultInformationData(), { syncEndDatetime: last && ago(last) })
  if (last) await main(datastore.setSyncResultInfo, 'runner', result)
  if (isForbidden) permission = Permission.SYNC_START_NG
  runs = { ...idle, background: running ?? -1 }
  // The health export is retried even when no synchronisation may start. It is logged first
  // because the start has several answers to await.
  expect(await act(() => document.dispatchEvent(new Event('resume')))).toEqual([
    'health',
    ...(starts ? ['startBackgroundSync'] : []),
  ])
})
