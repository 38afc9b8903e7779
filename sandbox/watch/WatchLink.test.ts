/*
 * Drives a whole Phone the way a page would: the tests send actions by name through page.call and
 * compare what comes back. Before each test a new folder, phone and page are made, and the folder
 * goes only after afterEach has turned the phone off. ask and askAll turn the callbacks into
 * promises, and connect brings a watch to the point where it takes questions. Through
 * phone.watches the tests reach behind the pages, to fill a memory, carry a watch away or queue
 * faults. The clock stands still, so dates can be written out as fixed values.
 */
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { GetDataFilterDefine, SyncSmartPhoneType, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Phone, type PhonePage } from '@sandbox/phone/Phone'
import { temporaryFolder } from '@sandbox/temporaryFolder'
import { readPulses } from '@sandbox/watch/codec/pulses'
import { readSimpleDay } from '@sandbox/watch/codec/simpleDay'
import { catalogue } from './catalogue'
import { checksumOf } from './firmwareFile'
import { linkCode } from './LinkError'

const now = DateTime.fromISO('2024-05-08T12:00:00', { zone: 'Asia/Tokyo' })
const idOf = (name: string) => catalogue.find((model) => model.name === name)!.pairingId
const { NOT_UPLOADED, UPLOADED } = GetDataFilterDefine

let folder: string
let phone: Phone
let page: PhonePage
beforeEach(() => {
  folder = temporaryFolder()
  phone = new Phone({ database: join(folder, 'phone.sqlite'), now: () => now })
  page = phone.openPage('main')
})
afterEach(() => phone.turnOff())

type Reply = Record<string, unknown>

/** Every answer of one call, the last one included; fails with what the link said. */
function askAll(action: string, ...args: unknown[]): Promise<Reply[]> {
  const replies: Reply[] = []
  return new Promise((resolve, reject) =>
    page.call('DeviceComponent', action, args, (answer, succeeded, more) => {
      // JSON objects and quoted strings are parsed, everything else stays as it came. So 1.08, OK,
      // a table such as 1,2,3 and bare base64 such as AQID remain strings.
      const reply = (typeof answer === 'string' && /^[{"]/.test(answer) ? JSON.parse(answer) : answer) as Reply
      replies.push(reply)
      // Rejects with the reply itself, not with an Error, which is why the tests compare
      // rejections with plain objects. Answers that came before the failure are dropped.
      if (!succeeded) reject(reply)
      else if (!more) resolve(replies)
    }),
  )
}
const ask = async (action: string, ...args: unknown[]) => (await askAll(action, ...args)).at(-1)
/**
 * Lets other fields stand beside the code. Where a test compares with a bare errorCode object
 * instead, nothing else may come with it.
 */
const failure = (errorCode: number) => expect.objectContaining({ errorCode })

/**
 * After connect alone, questions would still fail with notEstablished; connectAfterProcess lifts
 * that. The watch is chosen first, because connect gives up on one that stays out of range.
 */
async function connect(name: string): Promise<string> {
  phone.watches.choose(name)
  await ask('connect', idOf(name), name)
  await ask('connectAfterProcess', idOf(name), name)
  return idOf(name)
}

test.each(catalogue)('$name is found by what it calls itself, and answers once it is connected', async (model) => {
  const { name, advertisedName, pairingId, abilities } = model
  phone.watches.choose(name)
  // A scan does not end by itself, so the promise takes the first answer and ignores later ones.
  // One fitting prefix among several is enough.
  const scan = new Promise((resolve) =>
    page.call('DeviceComponent', 'scanDevice', ['Nothing', advertisedName.slice(0, 3)], resolve),
  )
  expect(JSON.parse((await scan) as string)).toEqual({ pairingId, deviceName: advertisedName })
  // The same question is put at each stage: first there is no connection, then one that is not
  // ready, and only after connectAfterProcess does it get through.
  await expect(ask('getProductInformation', pairingId)).rejects.toEqual(failure(linkCode.notConnected))
  await ask('connect', pairingId, advertisedName)
  await expect(ask('getProductInformation', pairingId)).rejects.toEqual(failure(linkCode.notEstablished))
  await ask('connectAfterProcess', pairingId, advertisedName)
  expect(await ask('getFirmwareInformation', pairingId)).toMatchObject({ version: model.firmwareVersion })
  const [productInfo, hardwareInfo] = [
    await ask('getProductInformation', pairingId),
    await ask('getHardwareInformation', pairingId),
  ]
  // The app's own class reads the two answers, so their field names and form are checked along
  // with the name.
  const paired = DeviceInformationData.fromJSON(JSON.stringify({ productInfo, hardwareInfo }))!
  expect(paired.getDeviceName()).toBe(name === 'Unknown model' ? null : name)
  const status = ask('getDeviceStatus', pairingId)
  if (abilities.includes('companion')) expect(await status).toMatchObject({ isPermissionUpload: true })
  else await expect(status).rejects.toEqual(failure(linkCode.unknownClass))
})

test.each([
  ['RK-200', 'getTarget', [], linkCode.unknownClass],
  ['RK-400', 'setAGPSDataSetting', [new ArrayBuffer(8)], linkCode.unknownClass],
  ['RK-750', 'getRealTimeProfile', [], linkCode.serviceNotFound],
  ['T-20', 'getTimeInformation', [], linkCode.unknownClass],
  ['T-60', 'getActivityData', [0, NOT_UPLOADED, 8], linkCode.unknownClass],
  ['T-60', 'getSleepSummaryData', ['serial', 99], linkCode.unknownIndex],
])('%s refuses %s', async (name, action, args, errorCode) => {
  const id = await connect(name)
  await expect(ask(action, id, ...args)).rejects.toEqual({ errorCode })
})

test('a workout that is cut off anywhere arrives byte for byte, each one once', async () => {
  const id = await connect('T-60')
  phone.watches.fill('week')
  // Asks for workout 2, unparsed. held is what an earlier try brought, and size the full length
  // that it belongs to; without them reading starts at byte 0.
  const readWorkout = (held?: ArrayBuffer, size = 0) =>
    askAll('getGPSMeasurementAll', id, 'serial', 2, held, size, false, -1)
  const bytesOf = (reply: Reply) => Buffer.from(reply.byteData as string, 'base64')
  const whole = bytesOf((await readWorkout()).at(-1)!)
  // For a workout of 1000 bytes the cuts fall at 0, 100, 200 and so on up to 900, and then at 999:
  // before the first byte, before the last, and in between.
  const cuts = Array.from({ length: 10 }, (_, tenth) => Math.floor((whole.length * tenth) / 10))
  for (const bytes of [...cuts, whole.length - 1]) {
    phone.watches.link.faults.push({
      action: 'getGPSMeasurementAll',
      after: { bytes },
      effect: { fail: linkCode.sizeMismatch + 100 },
    })
  }
  let held: ArrayBuffer | undefined
  for (const bytes of [...cuts, whole.length - 1]) {
    // A call that breaks still hands over its bytes in the rejected reply, and they include those
    // that were held before, not just the new ones.
    const cut = (await readWorkout(held, whole.length).catch((reply: Reply) => reply)) as Reply
    expect(bytesOf(cut).equals(whole.subarray(0, bytes))).toBe(true)
    // Copied, because a small Buffer can be a view into a pool that Node shares among Buffers. Its
    // own buffer would then be longer than the bytes that were read.
    held = new Uint8Array(bytesOf(cut)).buffer
  }
  // One byte is left, so a single chunk does it: the size, one report of progress, then the bytes.
  const rest = await readWorkout(held, whole.length)
  expect(rest.slice(0, -1)).toEqual([{ dataSize: whole.length }, { readSize: whole.length }])
  expect(bytesOf(rest.at(-1)!).equals(whole)).toBe(true)
  await expect(readWorkout(held, whole.length + 1)).rejects.toEqual({ errorCode: linkCode.sizeMismatch })
  // Held bytes are put in front just as they were handed in: eight zeros come back, followed by
  // the workout from byte 8 on.
  const damaged = Buffer.concat([Buffer.alloc(8), whole.subarray(8)])
  expect(bytesOf((await readWorkout(new ArrayBuffer(8), whole.length)).at(-1)!).equals(damaged)).toBe(true)
})

test('a cancel ends what its own page has running, and the other page has its turn', async () => {
  const id = await connect('T-60')
  phone.watches.fill('week')
  const other = phone.openPage('background')
  const size = new Promise((resolve) =>
    other.call('DeviceComponent', 'getGPSMeasurementAllDataSize', [id, 'serial', [1]], resolve),
  )
  const cut = new Promise((resolve) =>
    page.call('DeviceComponent', 'getGPSMeasurementAll', [id, 'serial', 1, null, 0, false, -1], (answer, succeeded) => {
      // Chunks are 512 bytes, so 1024 is the second report of progress, and the cancel arrives
      // while the workout is still being read.
      if (answer === '{"readSize":1024}') void ask('cancel')
      if (!succeeded) resolve(JSON.parse(answer as string))
    }),
  )
  // Asked while the workout has the watch, so it is still waiting for its turn when the cancel
  // ends it. The size question belongs to the other page and is left alone.
  await expect(ask('getProfileInfo', id)).rejects.toEqual({ errorCode: linkCode.cancelled })
  expect(await cut).toEqual({ errorCode: linkCode.cancelled, byteData: expect.any(String) })
  expect(await size).toBeGreaterThan(0)
  await ask('cancel')
  expect(await ask('getProfileInfo', id)).toMatchObject({ weight: 6200 })
})

test('a watch that was carried away is connected again when it returns, and both pages hear of it', async () => {
  const id = await connect('T-60')
  // Marks the watch that connect sought last. Without this the link would not seek it again when
  // it returns.
  await ask('startReconnectIfDisconnected')
  const pages = [page, phone.openPage('background')]
  const notices = pages.map(
    (one) => new Promise((resolve) => one.call('DeviceComponent', 'setReconnectNotifyCallback', [], resolve)),
  )
  phone.watches.link.faults.push({ action: 'getProfileInfo', effect: 'silence' })
  const question = ask('getProfileInfo', id)
  // The phone answers this itself, so it gets through although the silent question still has the
  // watch's turn.
  await ask('isGattServerOpen')
  phone.watches.setInRange(false)
  await expect(question).rejects.toEqual(failure(linkCode.connectionLost))
  expect(await ask('isConnected', id)).toBe(false)
  // Both calls use up their tries, as the watch is away. The name alone decides the code: the
  // advertised one counts as pairing.
  await expect(ask('connect', id, 'T-60')).rejects.toEqual(failure(linkCode.connectionTimeout))
  await expect(ask('connect', id, 'T-60 SIM 000303')).rejects.toEqual(failure(linkCode.pairingTimeout))
  phone.watches.setInRange(true)
  expect(await Promise.all(notices)).toEqual(['1.08', '1.08'])
  // No connectAfterProcess is needed here: a connection that the link restores by itself is ready
  // at once.
  expect(await ask('getProfileInfo', id)).toBeTruthy()
})

test('new firmware counts only once it has arrived whole', async () => {
  const id = await connect('N-450')
  await ask('startReconnectIfDisconnected')
  // Image and resource count as one run of 3000 + 1000 = 4000 bytes, so the break at 3999 below
  // keeps back just the last byte.
  const [image, resource] = [new Uint8Array(3000).fill(7), new Uint8Array(1000).fill(9)]
  const update = (version: string, checksum = checksumOf(image)) =>
    askAll('updateFirmware', id, version, image.buffer, 'R0000001', resource.buffer, checksum, checksumOf(resource))
  const version = async () => (await ask('getFirmwareInformation', id))!.version
  await expect(update('1.10', 1)).rejects.toEqual({ errorCode: linkCode.firmwareChecksum })
  await expect(update('0.94')).rejects.toEqual({ errorCode: linkCode.firmwareUpToDate })
  phone.watches.link.faults.push({ action: 'updateFirmware', after: { bytes: 3999 }, effect: { fail: 3102 } })
  // 3102 is not connectionLost (3101), so the connection survives and the version can be asked
  // right after.
  await expect(update('1.10')).rejects.toEqual({ errorCode: 3102 })
  expect(await version()).toBe('0.94')
  // Registered before the update, because the notice follows soon after the final OK. Waiting for
  // it also ensures that the watch is connected again for the last question.
  const restart = new Promise((resolve) => page.call('DeviceComponent', 'setReconnectNotifyCallback', [], resolve))
  expect((await update('1.10')).slice(-2)).toEqual([{ writeSize: 4000 }, 'OK'])
  expect(await restart).toBe('1.10')
  expect(await version()).toBe('1.10')
})

test('what was taken over leaves the list, for good', async () => {
  let id = await connect('T-60')
  phone.watches.fill('full')
  const list = (filter: GetDataFilterDefine) => askAll('getGPSMeasurementSplitLap', id, 'serial', 0, filter, 255)
  expect((await list(NOT_UPLOADED))[0]).toEqual({ dataCount: 255 })
  expect(await list(UPLOADED)).toEqual([{ dataCount: 0 }])
  await ask('updateGPSMeasurementAllUploadFlag', id, 'serial', 7, UploadFlagDefine.UPLOADED)
  await ask('setUserIdSetting', id, JSON.stringify({ userID: 'somebody' }))
  // The second phone opens the same folder, so what it knows of the watch can only be what the
  // first one kept. The old page belongs to the old phone, hence a new one.
  phone.turnOff()
  phone = new Phone({ database: join(folder, 'phone.sqlite'), now: () => now })
  page = phone.openPage('main')
  id = await connect('T-60')
  expect((await list(UPLOADED)).at(-1)).toMatchObject({ index: 7, finished: true })
  expect(await ask('getUserIdSetting', id)).toMatchObject({ userID: 'somebody' })
  // Another filling replaces the memory as a whole: the user is gone, and so is index 7.
  phone.watches.fill('new')
  expect(await ask('getUserIdSetting', id)).not.toHaveProperty('userID')
  await expect(ask('updateGPSMeasurementAllUploadFlag', id, 'serial', 7, UploadFlagDefine.UPLOADED)).rejects.toEqual({
    errorCode: linkCode.unknownIndex,
  })
})

test('a workout that nobody can read still gives its bytes, and new ones come with their graph thinned', async () => {
  const id = await connect('T-60')
  phone.watches.fill('odd')
  const read = (index: number, isParsed: boolean) =>
    ask('getGPSMeasurementAll', id, 'serial', index, null, 0, isParsed, 300)
  await expect(read(4, true)).rejects.toEqual(failure(linkCode.unreadableWorkout))
  expect(await read(4, false)).toEqual({ byteData: expect.any(String) })
  phone.watches.record(SmoothWorkoutEvent.BIKE)
  const { workoutGraphData: graph } = (await read(7, true))!.deviceGPSMeasurementData as Record<string, Reply>
  // The last argument asked for 300 points. The last lap must then point at 299, the end of the
  // thinned series 0 to 299, and not at its place in the full one.
  expect([graph.times, graph.altitudes].map((series) => (series as string).split(',').length)).toEqual([300, 300])
  expect((graph.lapIndex as Reply[]).at(-1)).toMatchObject({ graphIndex: 299 })
})

test('days, hours and nights come as records, and as the bytes that the servers read', async () => {
  const bytesOf = (reply?: Reply) => Buffer.from(reply!.byteData as string, 'base64')
  const simple = await connect('RK-220')
  phone.watches.fill('week')
  const days = await askAll('getActivityData', simple, 0, NOT_UPLOADED, 8)
  expect(days.length).toBe(9)
  expect(days[8]).toMatchObject({ activityYear: 2024, activityMonth: 5, activityDay: 7, finished: true })
  // The bytes are decoded and held against the hours of the same answer, so the two forms have to
  // agree.
  expect(readSimpleDay(bytesOf(days[8]))).toEqual({ date: '2024-05-07', hours: days[8].activityHourData })

  const id = await connect('T-60')
  phone.watches.fill('week')
  const table = (await ask('getMeasurementLightDataIndexTable', id)) as unknown as string
  const index = Number(table.split(',').at(-1))
  const summary = await ask('getMeasurementSummaryLightData', id, 'serial', index)
  const log = await ask('getMeasurementLightData', id, 'serial', index)
  // The reader takes the summary with the log directly behind it. The end it finds is one second
  // before the fixed noon.
  const pulses = readPulses(Buffer.concat([bytesOf(summary), bytesOf(log)]))
  expect(pulses.summary.endDateTime).toBe('2024-05-08T11:59:59+09:00')
  expect(pulses.log.pulse.join(',')).toBe(log!.pulse)
  // The night in which the clocks went forward, and none for the night without the watch.
  expect(await ask('getSleepSummaryIndexTable', id)).toBe('1,2,3,4,5,6,7,8')
  expect(await ask('getSleepSummaryData', id, 'serial', 4)).toMatchObject({ sleepStartDst: 0, sleepEndDst: 4 })
})

test('the list and the workout agree on when it began, in summer too', async () => {
  phone.turnOff()
  // The clock is handed over when the phone is made, so another zone needs another phone. Noon in
  // Tokyo is 03:00 UTC, which is 05:00 in Paris in summer, and a workout recorded now ends at that
  // moment.
  phone = new Phone({ database: join(folder, 'phone.sqlite'), now: () => now.setZone('Europe/Paris') })
  page = phone.openPage('main')
  const id = await connect('T-60')
  phone.watches.record(SmoothWorkoutEvent.RUN)
  const entry = await ask('getDeviceGPSMeasurementSplitLapDataByIndex', id, 'serial', 1)
  const read = await ask('getGPSMeasurementAll', id, 'serial', 1, null, 0, true, -1)
  const { workoutInformationData } = read!.deviceGPSMeasurementData as Record<string, Reply>
  const listed = Object.assign(new DeviceGPSMeasurementSplitLapData(), entry)
  expect(`${listed.getStartDateTimeString()}+02:00`).toBe(workoutInformationData.startDateTime)
  expect(`${listed.getEndDateTimeString()}+02:00`).toBe('2024-05-08T05:00:00+02:00')
})

test('values that were not converted are refused; settings are kept as they come', async () => {
  const id = await connect('T-60')
  // Weights travel as hundredths, so 62.5 has to be sent as 6250. The call below sends nothing but
  // the weight, and height and the rest stay as they were.
  await expect(ask('setProfileInfo', id, '{"weight":62.5}')).rejects.toEqual({ errorCode: linkCode.invalidParameter })
  await ask('setProfileInfo', id, '{"weight":6250}')
  expect(await ask('getProfileInfo', id)).toMatchObject({ weight: 6250, height: 17_000, isHeartRateMax: true })
  // The order matters: nothing is kept under 5 yet, hence unknownClass. Once three bytes are,
  // another index gives unknownIndex and another length invalidSize.
  await expect(ask('getBinaryData', id, 5, 0)).rejects.toEqual({ errorCode: linkCode.unknownClass })
  await ask('setBinaryData', id, new Uint8Array([1, 2, 3]).buffer, 5, 0)
  expect(await ask('getBinaryData', id, 5, 0)).toBe('AQID')
  await expect(ask('getBinaryData', id, 5, 1)).rejects.toEqual({ errorCode: linkCode.unknownIndex })
  await expect(ask('setBinaryData', id, new ArrayBuffer(2), 5, 0)).rejects.toEqual({ errorCode: linkCode.invalidSize })
})

test('a profile that is read and written back stays as large as it was', async () => {
  const id = await connect('T-60')
  const { watch } = phone.watches.chosen
  // watch is the live memory that the two writes go to. Without the copy it would be compared with
  // itself.
  const before = structuredClone([watch.profile, watch.target])
  await ask('setProfileInfo', id, JSON.stringify(await ask('getProfileInfo', id)))
  await ask('setTarget', id, 'serial', JSON.stringify(await ask('getTarget', id)))
  expect([watch.profile, watch.target]).toEqual(before)
})

test('whether the time comes from the phone is one setting, on whichever way it is written', async () => {
  const id = await connect('T-60')
  const timeFromPhone = 0x2013
  const read = async () => [
    (await ask('getTimeInformation', id))!.syncSmartPhone,
    await ask('getBinaryData', id, timeFromPhone, 0),
  ]
  await ask('setBinaryData', id, new Uint8Array([0]).buffer, timeFromPhone, 0)
  // AA== is one byte of 0 and AQ== one byte of 1. Each way of writing is checked through both ways
  // of reading.
  expect(await read()).toEqual([SyncSmartPhoneType.OFF, 'AA=='])
  await ask('setTimeInformation', id, JSON.stringify({ syncSmartPhone: SyncSmartPhoneType.ON }))
  expect(await read()).toEqual([SyncSmartPhoneType.ON, 'AQ=='])
})

test('the clock follows the phone; assisted GPS waits for its turn', async () => {
  const id = await connect('T-60')
  const { watch } = phone.watches.chosen
  watch.secondsAhead = 600
  await ask('syncTimeInformationWithoutTimeAdjustmentMethod', id, false)
  expect(watch.secondsAhead).toBe(600)
  await ask('syncTimeInformationWithoutTimeAdjustmentMethod', id, true)
  expect(watch.secondsAhead).toBe(0)
  await ask('calibrateAGPSLocation', id)
  const block = new Uint8Array([1, 2, 3]).buffer
  // After the calibration the first block is refused; the same block sent once more is taken.
  await expect(ask('setAGPSDataSetting', id, block)).rejects.toEqual({ errorCode: linkCode.executionFailure })
  await ask('setAGPSDataSetting', id, block)
  expect(watch.agps).toBe('AQID')
})

test('faults strike in their order: an unreadable answer, then one that comes in spite of a cancel', async () => {
  const id = await connect('T-60')
  phone.watches.fill('week')
  // Both are meant for the same action, so the first read takes the first fault and the second
  // read the other.
  phone.watches.link.faults.push(
    { action: 'getGPSMeasurementAll', effect: { answer: 'cut', succeeded: true } },
    { action: 'getGPSMeasurementAll', effect: 'deafness' },
  )
  const read = () => askAll('getGPSMeasurementAll', id, 'serial', 1, null, 0, false, -1)
  expect(await read()).toEqual(['cut'])
  // Deafness makes a transfer ignore the code cancelled and no other, so the read goes on until it
  // has its bytes.
  const [late] = await Promise.all([read(), ask('cancel')])
  expect(late.at(-1)).toHaveProperty('byteData')
})

test('the app finds in the database what went wrong', async () => {
  // The question fails before the page has opened the database, and the failure has to be found
  // there all the same.
  await expect(ask('getProfileInfo', idOf('T-60'))).rejects.toEqual({ errorCode: linkCode.notConnected })
  const askDatabase = (action: string) =>
    new Promise((resolve) => page.call('DatastoreComponent', action, [], (answer) => resolve(answer)))
  await askDatabase('openDatabase')
  const kept = (await askDatabase('getBLEInternalErrorInfo')) as string
  expect(JSON.parse(kept)).toEqual([failure(linkCode.notConnected)])
})
