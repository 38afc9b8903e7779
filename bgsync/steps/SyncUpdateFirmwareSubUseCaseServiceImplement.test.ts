/*
 * Runs the firmware step against a simulated watch and cloud and checks what it tells, what it
 * writes and what it remembers. A test publishes an offer, calls update and compares the notices
 * collected there with the watch's version and the stored start time. An offer serves one run, so
 * publish comes before each run that gets as far as the web. ServerSettings and the language are
 * shared by the whole process and are put back after each test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { ServerSettings } from '@/base/ServerSettings'
import { changeLanguage } from '@/base/translation'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import {
  BackgroundSyncFwUpdateEventType as Event,
  BackgroundSyncFwUpdatePhaseType as Phase,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { breakEachCall } from '@sandbox/breakEachCall'
import { Reply } from '@sandbox/cloud/resource'
import { localServerSettings } from '@sandbox/cloud/serverSettings'
import { buildFirmwareFile } from '@sandbox/watch/firmwareFile'
import { withTransfers } from '@sandbox/withTransfers'

const its = withTransfers()
/**
 * Kept so that afterEach can restore it, since the tests overwrite the shared settings object in
 * place.
 */
const { Download: usual } = ServerSettings
const file = buildFirmwareFile({
  image: new Uint8Array(1500).fill(1),
  resource: new Uint8Array(500).fill(2),
  resourceVersion: 'R2.00.00',
})

beforeEach(async () => {
  await changeLanguage('en')
  Object.assign(ServerSettings, { Download: localServerSettings(its.world.address).Download })
  // The cradle is a condition for writing, so it holds from the start and a test that needs the
  // opposite takes it away.
  its.world.phone.watches.setOnCradle(true)
})
afterEach(async () => {
  Object.assign(ServerSettings, { Download: usual })
  await changeLanguage('en')
})

/**
 * These are functions and not constants, so they look at the current world at each call.
 */
const service = () => its.world.services.get('syncUpdateFirmwareSubUseCaseService')
const watches = () => its.world.phone.watches
const version = () => watches().chosen.watch.firmware.version
const startTime = () => its.world.run(() => its.world.database.getFirmUpdateStartDatetime())

/** Publishes firmware, for one run. */
function publish(offered = '2.00', size = file.length): void {
  // The size that is offered can differ from the length of the file that is served, which lets a
  // test offer a file that doesn't match.
  const { faults } = its.world.cloud
  const location = `${its.world.address}/dsc/firmware.bin`
  const list = `[T-60 iOS Series]\nDriverVersion=${offered}\nDriverLocation=${location}\nDriverSize=${size}`
  faults.answer('DriverUpdateInfo', new Reply(list, { 'Content-Type': 'text/plain' }))
  faults.answer('firmware.bin', new Reply(file, { 'Content-Type': 'application/octet-stream' }))
}

/** Answers what was told; progress as phase, percent and event. */
async function update(isForced = true, hear?: (told: unknown[]) => void): Promise<unknown[][]> {
  const told: unknown[][] = []
  const note = ({ data }: StepNotice) => {
    // Dropping undefined values makes a notice without an event two entries long, as in [writing,
    // 25], and one with an event three. A text notice becomes an array with just its text.
    told.push(Object.values(data as object).filter((value) => value !== undefined))
    hear?.(told.at(-1)!)
  }
  // The third argument of then hears the progress. A rejection still passes through, so tests can
  // expect it from update itself.
  await its.world.run(() => service().syncUpdateFirmware(its.world.userId, isForced).then(null, null, note))
  return told
}

const { FW_UPDATE_PHASE_DOWNLOADING: downloading, FW_UPDATE_PHASE_WRITING: writing } = Phase
/**
 * The last notice of a run that ends by an event, whether or not something was written.
 */
const ended = (event: Event) => [Phase.FW_UPDATE_PHASE_DO_FW_UPDATE, 100, event]
/**
 * Matches the English text only, so it suits the tests that leave the language alone.
 */
const announced = [expect.stringContaining('firmware')]

test('new firmware is announced once, in the user’s language, and comes to the watch', async () => {
  const { world } = its
  const config = Object.assign(new ApplicationConfigData(), { language: 'ja' })
  await world.run(() => world.database.setApplicationConfig(world.userId, config))
  publish()
  // The two download figures and the 0 come from the step itself, the four percentages after them
  // from the writing. The idle notice closes a run that has written.
  expect(await update()).toEqual([
    ['ウォッチの新しいファームウェアがあります。'],
    [downloading, 50],
    [downloading, 100],
    [writing, 0],
    ...[25, 51, 76, 100].map((percent) => [writing, percent]),
    [Phase.FW_UPDATE_PHASE_SEND_UPDATE_START, 100],
    ended(Event.FW_UPDATE_EVENT_COMPLETE),
    [Phase.FW_UPDATE_PHASE_IDLE, -1],
  ])
  expect([version(), await startTime()]).toEqual(['2.00', expect.anything()])

  // The watch is back, whoever has seen that.
  await world.connect()
  publish()
  // Watch and offer are both at 2.00 now, so the run ends before any announcement. The start time
  // is gone because the run began by closing the update before it.
  expect(await update()).toEqual([ended(Event.FW_UPDATE_EVENT_NOT_NEED_UPDATE)])
  expect(await startTime()).toBeNull()
  const paired = await world.run(() => world.database.getPairingDeviceInfo(world.userId))
  expect(paired!.firmwareInfo!.version).toBe('2.00')
})

// The last row shows that versions aren't compared as text, where 10.00 would sort before 9.99.
// Newer firmware ends with AUTO_UPDATE_OFF here because the run isn't forced and the user hasn't
// allowed writing.
test.each([
  ['1.09', '1.10', Event.FW_UPDATE_EVENT_AUTO_UPDATE_OFF],
  ['1.10', '1.10', Event.FW_UPDATE_EVENT_NOT_NEED_UPDATE],
  ['9.99', '10.00', Event.FW_UPDATE_EVENT_AUTO_UPDATE_OFF],
])('a watch with %s and an offer of %s', async (held, offered, event) => {
  watches().chosen.watch.firmware.version = held
  publish(offered)
  const isNewer = event !== Event.FW_UPDATE_EVENT_NOT_NEED_UPDATE
  expect(await update(false)).toEqual([...(isNewer ? [announced] : []), ended(event)])
})

test('without the user’s order firmware is written only where they have allowed it, and never off the cradle', async () => {
  const { world } = its
  await world.run(() => world.database.setBackgroundFirmUpdateEnabled(world.userId, true))
  watches().setOnCradle(false)
  publish()
  // The announcement comes before the look at the cradle, so the user hears of the firmware even
  // when it can't be written yet.
  expect(await update(false)).toEqual([announced, ended(Event.FW_UPDATE_EVENT_NOT_CONNECTED_CRADLE)])
  watches().setOnCradle(true)
  publish()
  expect(await update(false)).toContainEqual([writing, 100])
  expect(version()).toBe('2.00')
})

test('what isn’t the file that was offered never gets near the watch', async () => {
  const refused = { webError: { errorCode: WebErrorCode.GET_DOWNLOAD_FIRMWARE_ACQUISITION_ERROR }, deviceError: null }
  // One byte more is promised than is served, so the length check refuses the download.
  publish('2.00', file.length + 1)
  await expect(update()).rejects.toMatchObject(refused)

  // The list came over a safe line, and the file doesn't.
  const secure = { Download: { ...usual, SERVER_PATH: 'https://download.example/list' } }
  // The settings change when the list is asked for, so the list's own request is prepared under
  // the local ones and the file is judged under the secure path.
  its.world.decide = ({ name }) =>
    name.includes('DriverUpdateInfo') ? () => Object.assign(ServerSettings, secure) : undefined
  publish()
  await expect(update()).rejects.toMatchObject(refused)
  // The link's journal shows that no write was even tried, which the watch's version alone
  // wouldn't prove.
  expect(watches().link.journal.some(({ action }) => action === 'updateFirmware')).toBe(false)
})

test('a watch keeps its firmware when writing breaks, and takes the new one the next time', async () => {
  watches().link.faults.push({ action: 'updateFirmware', times: 3, after: { bytes: 700 }, effect: { fail: 4006 } })
  publish()
  const percents: unknown[] = []
  const work = update(true, ([phase, percent]) => phase === writing && percents.push(percent))
  await expect(work).rejects.toMatchObject({
    deviceError: { errorCode: DeviceComponentErrorCode.COMMAND_EXECUTION_FAILURE },
  })
  // The 0 is told before writing starts. Each 25 belongs to one of three tries, which all break
  // after 700 bytes.
  expect(percents).toEqual([0, 25, 25, 25])
  // The start time is stored only after writing has succeeded, so a broken write leaves none and
  // the next run reports no failed update.
  expect([version(), await startTime()]).toEqual(['1.08', null])
  expect(service().getCurrentProgress().data).toMatchObject({
    fwUpdatePhaseType: Phase.FW_UPDATE_PHASE_IDLE,
    progress: -1,
  })
  publish()
  await update()
  expect(version()).toBe('2.00')
})

// A stop during the watch's status answer ends the run at once. The download isn't cut off: it
// runs to its end, 100 and the writing phase's 0 are told, and the next check finds the stop.
test.each([
  ['getDeviceStatus', []],
  [
    'firmware.bin',
    [
      [downloading, 50],
      [downloading, 100],
      [writing, 0],
    ],
  ],
])('stopped during "%s" it writes nothing', async (moment, more) => {
  watches().link.faults.push({ action: moment, effect: 'silence' })
  publish()
  // The cancel waits for a later turn of the event loop, so it doesn't happen inside the call that
  // it is meant to interrupt.
  const stop = () => void setImmediate(() => its.world.run(() => service().cancel()))
  its.world.decide = ({ name }) => (name.includes(moment) ? stop : undefined)
  expect(await update()).toEqual([announced, ...more, ended(Event.FW_UPDATE_EVENT_COMPLETE)])
  expect(version()).toBe('1.08')
})

test('stopped while it writes it leaves the old firmware, and no word of an end', async () => {
  publish()
  const told: unknown[] = []
  const work = update(true, (notice) => {
    told.push(notice)
    if (notice[0] === writing && notice[1] === 25) its.world.run(() => service().cancel())
  })
  // Once writing has begun a stop is a rejection with CANCEL and no longer an ending with an
  // event, so the last notice is the percentage at which it was stopped.
  await expect(work).rejects.toMatchObject({ deviceError: { errorCode: DeviceComponentErrorCode.CANCEL } })
  expect([version(), told.at(-1)]).toEqual(['1.08', [writing, 25]])
})

test('firmware that the watch didn’t keep is written again only when the user asks for it, who hears of it once', async () => {
  const { world } = its
  await world.run(() => world.database.setBackgroundFirmUpdateEnabled(world.userId, true))
  const isWritten = async (isForced: boolean) => {
    publish()
    const told = await update(isForced)
    // Plays a watch that comes back with its old firmware although writing went through.
    watches().chosen.watch.firmware.version = '1.08'
    await world.connect()
    // Answers true when something was written, and otherwise the notices themselves, so that one
    // helper serves both kinds of expectation.
    return told.some(([phase]) => phase === writing) || told
  }
  const off = ended(Event.FW_UPDATE_EVENT_AUTO_UPDATE_OFF)
  for (const isForced of [false, true]) {
    expect(await isWritten(isForced)).toBe(true)
    // The first run after the write finds 1.08 below the written 2.00, tells of the failure and
    // clears the start time. The run after it has nothing left to tell.
    expect(await isWritten(false)).toEqual([['The watch couldn’t be updated'], off])
    expect(await isWritten(false)).toEqual([off])
  }
  // Only the version last written is held back, so 2.01 is written again without an order.
  publish('2.01')
  expect(await update(false)).toContainEqual([writing, 100])
})

test('what the site offers now counts, and a version that it has withdrawn isn’t announced again', async () => {
  const { world } = its
  const offered = async (version: string) => {
    publish(version)
    const told = await update(false)
    const { database, userId } = world
    const offer = await world.run(() => database.getFirmDownloadInfo(userId, FirmwareDownloadInfoKind.DASHBORAD))
    // Two notices mean an announcement and the ending, one means the ending alone.
    return [offer!.version, told.length > 1]
  }
  expect(await offered('2.10')).toEqual(['2.10', true])
  // The dashboard's record follows the offer down to 2.00, while the record of what was announced
  // stays at 2.10. That is why 2.10 is silent when it returns.
  expect(await offered('2.00')).toEqual(['2.00', false])
  expect(await offered('2.10')).toEqual(['2.10', false])
})

test('a watch that the user has parted with gets nothing', async () => {
  const { world } = its
  await world.run(() => world.database.deletePairingDeviceInfo(world.userId))
  // A missing pairing rejects the run with a device error and isn't told as an event.
  await expect(update()).rejects.toMatchObject({
    deviceError: { errorCode: DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED },
  })
})

test('stopped or broken anywhere, it goes through the next time', async () => {
  const { world } = its
  await breakEachCall(world, {
    async prepare() {
      // Forgets what was announced and written, so that each round starts like a first offer.
      await world.run(() => world.database.deleteFirmDownloadInfo(world.userId, FirmwareDownloadInfoKind.BG_SYNC))
      watches().chosen.watch.firmware.version = '1.08'
      // Published twice because an offer serves one run: once for the run that is broken and once
      // for the one that must go through.
      publish()
      publish()
      await world.connect()
    },
    run: () => update(),
    cancel: () => service().cancel(),
    check: () => expect(version()).toBe('2.00'),
  })
})
