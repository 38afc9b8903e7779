/*
 * Runs the device service against a simulated phone and watch, from a call on the page down to the
 * link and back. A test usually pushes a fault for an action of the link, such as a made-up
 * answer, a failure or silence, and then calls the service, whose callbacks `ask` turns into a
 * promise. Tests of waiting time stop the clock with `stopTheClock` and move it with `pass`. The
 * watch is chosen and connected before a test starts, so two calls already stand in the link's
 * journal.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { GetDataFilterDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceComponentErrorCode as Code } from '@/domain/entity/error/DeviceComponentServiceError'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { withDatabase } from '@sandbox/phone/database/withDatabase'
import { catalogue } from '@sandbox/watch/catalogue'
import type { Effect } from '@sandbox/watch/faults'
import { yes } from './answers'
import type { Callbacks } from './calls'
import { DeviceComponentServiceImplement } from './DeviceComponentServiceImplement'

/** A watch without a limit to what it can be asked. */
class AnyWatch extends DeviceComponentServiceImplement {
  /**
   * These answers open the gate in `askIf`, so the calls below reach the link whatever the model
   * can do. Target and firmware update keep the model's own answer, and the test of refused calls
   * relies on that.
   */
  override isAvailableProfileInfo = yes
  override isAvailableSimpleActivityData = yes
  override isAvailableMeasurementSummaryData = yes
  override isAvailableSleepSummary = yes
  override isAvailableTimeInformation = yes
  override isAvailableDeviceStatus = yes
}
const watch = new AnyWatch()
const { pairingId: id } = catalogue.find(({ name }) => name === 'T-60')!
const { NOT_UPLOADED } = GetDataFilterDefine

const { its } = withDatabase()

/**
 * A promise settles once and takes one value. A second callback or a further argument would go
 * unnoticed here, so tests that count calls, or want the bytes beside the error, pass functions of
 * their own.
 */
const ask = <Result>(act: (...callbacks: Callbacks<Result>) => void): Promise<Result> =>
  new Promise((resolve, reject) => its.page.run(() => act(resolve, reject)))
const strike = (action: string, effect: Effect) => its.phone.watches.link.faults.push({ action, effect })
/**
 * With `succeeded` true the value takes the success path, where the operation's reader has to make
 * sense of it. A bad value thus tests the reader and not the conversion of errors.
 */
const answer = (action: string, value: unknown) => strike(action, { answer: value, succeeded: true })
const failure = (errorCode: number) => expect.objectContaining({ errorCode })

beforeEach(async () => {
  its.phone.watches.choose('T-60')
  await ask((...callbacks) => watch.connect('T-60', id, ...callbacks))
  await ask((...callbacks) => watch.connectAfterProcess(id, 'T-60', ...callbacks))
})
// Timers and spies are global. A clock left stopped would carry over into the connecting before
// the next test.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

// The first six rows carry an `errorCode` of their own, which is converted; the text "3101"
// doesn't pass for the number. With the code only inside `reason` there is nothing to convert, and
// the 0 that the error was made with stays. The last four hold no record, so the result is
// UNKNOWN_ERROR without any conversion.
test.each([
  ['{"errorCode":1}', Code.CANCEL],
  ['{"errorCode":4008}', Code.COMMAND_FLASH_LOCKED],
  ['{"errorCode":1003}', Code.INVALID_PARAMETER],
  ['{"errorCode":4004}', Code.COMMAND_INVALID_PARAMETER],
  ['{"errorCode":0}', Code.UNKNOWN_ERROR],
  ['{"errorCode":"3101"}', Code.UNKNOWN_ERROR],
  ['{"reason":{"errorCode":3101}}', 0],
  [undefined, Code.UNKNOWN_ERROR],
  ['null', Code.UNKNOWN_ERROR],
  ['3101', Code.UNKNOWN_ERROR],
  ['The watch is gone', Code.UNKNOWN_ERROR],
])('the failure %s has a code', async (reply, errorCode) => {
  // `readOr` logs a reply that it can't read; the spy keeps that out of the test's output.
  vi.spyOn(console, 'error').mockReturnValue()
  strike('getProfileInfo', { answer: reply, succeeded: false })
  await expect(ask((...callbacks) => watch.getProfileInfo(id, ...callbacks))).rejects.toEqual(failure(errorCode))
})

const readWorkout = (...[success, failed]: Callbacks<unknown>) =>
  watch.getDeviceGPSMeasurementData(id, 'serial', 1, null, 0, true, 300, vi.fn(), vi.fn(), success, failed)
const readList = (...[success, failed]: Callbacks<unknown>) =>
  watch.getDeviceGPSMeasurementSplitLapData(id, null, 0, NOT_UPLOADED, 8, vi.fn(), vi.fn(), vi.fn(), success, failed)

const run = '{"workoutInformationData":{"event":0},"workoutProductInformationData":{}}'
// A reply that can't be read must still end its call, with COMMAND_PARSERESPONSE_ERROR from
// `listen`. The rows get there in different ways: JSON cut short, a bare number where a record
// belongs, a word among numbers, text that is no Base64, bytes beside a workout with a null part,
// and a workout without bytes.
test.each([
  ['getProfileInfo', '{"weight":', (...to: Callbacks<unknown>) => watch.getProfileInfo(id, ...to)],
  ['getProfileInfo', '', (...to: Callbacks<unknown>) => watch.getProfileInfo(id, ...to)],
  ['getProfileInfo', '62', (...to: Callbacks<unknown>) => watch.getProfileInfo(id, ...to)],
  ['getBinaryData', '?', (...to: Callbacks<ArrayBuffer>) => watch.getBinaryData(id, 5, 0, ...to)],
  ['getSleepSummaryIndexTable', '4,seven', (...to: Callbacks<number[]>) => watch.getSleepSummaryIndexTable(id, ...to)],
  ['getGPSMeasurementSplitLap', 'null', readList],
  ['getGPSMeasurementAll', '{"byteData":"?"}', readWorkout],
  ['getGPSMeasurementAll', '{"byteData":""}', readWorkout],
  [
    'getGPSMeasurementAll',
    '{"byteData":"AQID","deviceGPSMeasurementData":{"workoutInformationData":null}}',
    readWorkout,
  ],
  ['getGPSMeasurementAll', `{"deviceGPSMeasurementData":${run}}`, readWorkout],
])('%s ends when the watch answers %s', async (action, reply, act) => {
  vi.spyOn(console, 'error').mockReturnValue()
  answer(action, reply)
  await expect(ask(act)).rejects.toEqual(failure(Code.COMMAND_PARSERESPONSE_ERROR))
})

/** Lets minutes pass; what the simulated phone does needs none. */
async function pass(seconds: number): Promise<void> {
  // `stopTheClock` leaves `setImmediate` real, so this waits for a genuine turn of the event loop,
  // in which pending work can go on before the time moves.
  await new Promise(setImmediate)
  await vi.advanceTimersByTimeAsync(seconds * 1000)
}
/**
 * With `setImmediate` faked as well, `pass` would hang on its first line.
 */
const stopTheClock = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })

test('a call that nobody answers is given up after two minutes, and a late answer reaches nobody', async () => {
  stopTheClock()
  strike('getProfileInfo', 'silence')
  const [success, failed] = [vi.fn(), vi.fn()]
  its.page.run(() => watch.getProfileInfo(id, success, failed))
  await pass(119)
  expect(failed).not.toHaveBeenCalled()
  // The 120th second, which ends the call.
  await pass(1)
  // The call is closed by now, so whatever the phone reports about the lost watch finds `isOpen`
  // false and is dropped.
  its.phone.watches.setInRange(false)
  await pass(200)
  expect(failed.mock.calls).toEqual([[failure(Code.CONNECTION_TIMEOUT)]])
  expect(success).not.toHaveBeenCalled()
})

test('every reply gives a transfer two minutes more', async () => {
  its.phone.watches.record(SmoothWorkoutEvent.RUN)
  stopTheClock()
  const { faults } = its.phone.watches.link
  // Silence after the first reply strikes twice: once the other page's transfer, which then holds
  // the watch, and once the transfer under test.
  faults.push({ action: 'getGPSMeasurementAll', times: 2, after: { replies: 1 }, effect: 'silence' })
  // The other page keeps the watch busy for a while.
  const other = its.phone.openPage('background')
  other.call('DeviceComponent', 'getGPSMeasurementAll', [id, null, 1], vi.fn())
  const failed = vi.fn()
  const replied = new Promise((resolve) =>
    its.page.run(() =>
      watch.getDeviceGPSMeasurementData(id, null, 1, null, 0, false, -1, resolve, vi.fn(), vi.fn(), failed),
    ),
  )
  // The transfer under test has waited 100 of its 120 seconds when the cancel frees the watch. Its
  // first reply starts the clock anew, so 119 more pass without a failure, 219 since the call, and
  // the 2 after that go beyond the new limit.
  await pass(100)
  other.call('DeviceComponent', 'cancel', [], vi.fn())
  await replied
  await pass(119)
  expect(failed).not.toHaveBeenCalled()
  await pass(2)
  expect(failed).toHaveBeenCalledTimes(1)
})

// A stop puts ten seconds in place of the patience that the call had. The transfer has waited 100
// seconds, so it ends at 110 by the cancel and not at 120 by its own limit; the scan had no limit
// until then.
test.each([
  ['cancel', 'getGPSMeasurementAll', readWorkout, () => watch.cancel()],
  ['stopScan', 'scanDevice', (...to: Callbacks<unknown>) => watch.scanDevice(['T'], ...to), () => watch.stopScan()],
])('a %s that the phone doesn’t hear ends %s after ten seconds', async (stop, _, act, cancel) => {
  its.phone.watches.record(SmoothWorkoutEvent.RUN)
  stopTheClock()
  strike(stop, 'silence')
  strike('getGPSMeasurementAll', 'silence')
  const failed = vi.fn()
  its.page.run(() => act(vi.fn(), failed))
  await pass(100)
  its.page.run(cancel)
  await pass(9)
  expect(failed).not.toHaveBeenCalled()
  await pass(1)
  // A transfer that is broken off hands over a second argument, the bytes so far, which is null
  // here as no reply brought any. A scan has no such argument.
  expect(failed.mock.calls).toEqual([[failure(Code.CANCEL), ...(stop === 'cancel' ? [null] : [])]])
})

test('a scan and a question to the user may take as long as they need', async () => {
  stopTheClock()
  strike('setLocationPermissionEnabled', 'silence')
  const failed = vi.fn()
  its.page.run(() => {
    watch.scanDevice(['X'], vi.fn(), failed)
    watch.setLocationPermissionEnabled(vi.fn(), failed)
  })
  // An hour is thirty times the usual two minutes, so a call with the default patience would have
  // failed long before.
  await pass(3600)
  expect(failed).not.toHaveBeenCalled()
})

test('a broken transfer brings the bytes that are there by then', async () => {
  its.phone.watches.record(SmoothWorkoutEvent.RUN)
  const cut = { action: 'getGPSMeasurementAll', after: { bytes: 1000 }, effect: { fail: 3101 } }
  its.phone.watches.link.faults.push(cut)
  // The failure callback gets two arguments here, more than `Callbacks` admits, hence the casts.
  // `ask` would keep the error and lose the bytes.
  const [error, bytes] = await new Promise<[unknown, ArrayBuffer | null]>((resolve) =>
    its.page.run(() => readWorkout(vi.fn(), ((...heard: never) => resolve(heard)) as never)),
  )
  expect(error).toEqual(failure(Code.DID_DISCONNECT_PERIPHERAL))
  expect(bytes!.byteLength).toBe(1000)
})

test('where nothing is to come a list of workouts ends at once, and one of days tells only that', async () => {
  stopTheClock()
  answer('getGPSMeasurementSplitLap', '{"dataCount":0,"dataSize":5}')
  answer('getActivityData', '{"dataCount":0}')
  const [counted, sized, heard, failed] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()]
  its.page.run(() => {
    watch.getDeviceGPSMeasurementSplitLapData(id, null, 0, NOT_UPLOADED, 8, counted, sized, sized, heard, failed)
    watch.getDeviceActivitySimpleData(id, 0, NOT_UPLOADED, 8, counted, heard, failed)
  })
  await pass(300)
  // Both calls tell the count of 0. The one `[null, true]` is the end of the workout list; the
  // call for days leaves `heard` alone. The `dataSize` of 5 isn't passed on when nothing is to
  // come.
  expect([counted, heard, sized, failed].map(({ mock }) => mock.calls)).toEqual([[[0], [0]], [[null, true]], [], []])
})

// `refuse` calls `failed` before the method returns, so this test can look at the result without
// waiting.
test('what the model can’t do is refused at once, and the watch isn’t asked', () => {
  const failed = vi.fn()
  its.page.run(() => {
    watch.getTarget(id, null, vi.fn(), failed)
    watch.updateFirmware(id, '1', new ArrayBuffer(1), 1, '1', new ArrayBuffer(1), 1, vi.fn(), vi.fn(), failed)
  })
  expect(failed.mock.calls).toEqual([
    [failure(Code.COMMAND_INVALID_OPERATION)],
    [failure(Code.COMMAND_INVALID_OPERATION)],
  ])
  expect(its.phone.watches.link.journal.map(({ action }) => action)).toEqual(['connect', 'connectAfterProcess'])
})

const readDay = (...[success, failed]: Callbacks<unknown>) =>
  watch.getDeviceActivitySimpleData(id, 0, NOT_UPLOADED, 8, vi.fn(), success, failed)

test.each<[string, (...callbacks: Callbacks<unknown>) => void, reply: object, record: object]>([
  ['getGPSMeasurementSplitLap', readList, { distanceUnit: 1, summerTime: 30 }, { distanceUnit: 1, summerTime: 30 }],
  ['getGPSMeasurementSplitLap', readList, { distanceUnit: 2, summerTime: '30' }, { distanceUnit: 99, summerTime: 99 }],
  [
    'getActivityData',
    readDay,
    { lapIndex: [{ step: 5 }, null], summerTime: 45 },
    { lapIndex: [{ step: 5 }], summerTime: 99 },
  ],
  ['getActivityData', readDay, { lapIndex: null }, { lapIndex: [] }],
  [
    'getMeasurementSummaryLightData',
    (...to) => watch.getMeasurementSummaryData(id, null, 1, ...to),
    { exerciseCalorieOut: 1235, restCalorieOut: null, isTotalUpFloorCount: true },
    { exerciseCalorieOut: 124, restCalorieOut: null, isTotalUpFloorCount: false },
  ],
  [
    'getSleepSummaryData',
    (...to) => watch.getSleepSummaryData(id, null, 1, ...to),
    { measurementMode: 'DEEP' },
    { measurementMode: 99 },
  ],
  [
    'getTimeInformation',
    (...to) => watch.getTimeInformation(id, ...to),
    { timeZoneAdjust: 2, syncSmartPhone: 1, autoSerch: 7, byteData: 'AQID' },
    { timeZoneAdjust: 2, syncSmartPhone: 1, autoSerch: 99, byteData: new Uint8Array([1, 2, 3]).buffer },
  ],
  [
    'getDeviceStatus',
    (...to) => watch.getDeviceStatus(id, ...to),
    { communicationSpeedSetting: 7 },
    { communicationSpeedSetting: 0 },
  ],
  [
    'getHardwareInformation',
    (...to) => watch.getDeviceHardwareInformationData(id, ...to),
    { model: 'P615', modelType: '' },
    { model: 5, modelType: 11 },
  ],
])('%s is read member by member', async (action, act, reply, record) => {
  // `other` has no reader of its own and must come through as it was sent.
  answer(action, JSON.stringify({ ...reply, finished: true, other: 'kept' }))
  expect(await ask(act)).toEqual(expect.objectContaining({ ...record, other: 'kept' }))
})
