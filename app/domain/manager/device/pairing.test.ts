import { join } from 'node:path'
import Sqlite from 'better-sqlite3'
import { expect, test } from 'vitest'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DeviceComponentErrorCode as Code } from '@/domain/entity/error/DeviceComponentServiceError'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { withWatch } from '@sandbox/watch/withWatch'
import { DeviceManagerImplement } from './DeviceManagerImplement'

const { its, datastore, main, background, watch, ask, connect, pair, fault, asked } = withWatch()

const questions = [
  'isAvailableSimpleActivityData',
  'isAvailableAGPSData',
  'isAvailableAGPSLocations',
  'isAvailableUpdateFirmware',
  'isAvailableProfileInfo',
  'isAvailableTarget',
  'isAvailableMeasurementData',
  'isAvailableSleepData',
  'isAvailableTimeInformation',
  'isAvailableAutoAGPS',
  'isAvailableDeviceStatus',
  'isAvailableUserIdSetting',
  'isSupportedPermanentConnection',
  'isAvailableWorkoutSetting',
  'isAvailableWatchFaceSetting',
  'isAvailableActivitySetting',
  'isAvailableGeneralSetting',
] as const
/** A sign for each question in their order. */
const answersOf = (manager: DeviceManagerImplement) => questions.map((one) => (manager[one]() ? '+' : '-')).join('')

test.each([
  ['RK-200', '++--+--------+--+'],
  ['RK-220', '++--++-------+--+'],
  ['RK-400', '----+------------'],
  ['RK-500', '-+--+--------+--+'],
  ['RK-600', '-+--+--------+--+'],
  ['RK-620', '++--++-------+--+'],
  ['RK-700', '-+--+--------+--+'],
  ['RK-750', '-+--++++-----+-++'],
  ['T-20', '-+-++++++++++++++'],
  ['T-27', '-++++++++++++++++'],
  ['T-60', '-++++++++++++++++'],
  ['T-400', '-++++++++++++++++'],
  ['T-447', '-++++++++++++++++'],
  ['N-450', '-++++++++++++++++'],
  ['W-200', '-++++++++++++++++'],
  ['Unknown model', '-----------------'],
])('a %s says what it is and what it can do, and the other page finds it', async (name, answers) => {
  const { manager } = watch
  manager.setPairingSelectModel('T series')
  const named = (one: DeviceManagerImplement) =>
    new Promise((resolve) => its.page.run(() => one.getDeviceName(resolve)))
  expect([await named(manager), answersOf(manager)]).toEqual(['PAIR_T series', '-'.repeat(questions.length)])
  const { productInfo } = await connect(name)
  expect([await named(manager), productInfo!.isGrade]).toEqual([null, !name.startsWith('RK')])
  await ask((...callbacks) => manager.savePairing(...callbacks))
  const other = new DeviceManagerImplement(datastore)
  await ask((...callbacks) => other.initialize(...callbacks))
  for (const one of [manager, other]) {
    expect([await named(one), answersOf(one)]).toEqual([name === 'Unknown model' ? null : name, answers])
  }
  expect(await ask<boolean>((...callbacks) => other.isConnected(...callbacks))).toBe(true)
})

const stored = () => main(datastore.getPairingDeviceInfo, 'runner')
const signIn = (userId: string) => main(datastore.setLoginInfo, Object.assign(new LoginInformationData(), { userId }))
const isConnected = (manager = watch.manager) => ask<boolean>((...callbacks) => manager.isConnected(...callbacks))
const failure = (errorCode: number) => [null, expect.objectContaining({ errorCode })]

test('a manager that nobody has initialised answers too, and it follows whoever signs in', async () => {
  await pair('T-60')
  const manager = new DeviceManagerImplement(datastore)
  const initialize = () => ask((...callbacks) => manager.initialize(...callbacks))
  its.page.run(() => manager.cancel())
  await expect(ask((...callbacks) => manager.getUserIdSetting(...callbacks))).rejects.toEqual(
    failure(Code.COMMAND_INVALID_OPERATION),
  )
  await main(datastore.clearLoginInfo)
  await initialize()
  expect(await isConnected(manager)).toBe(false)
  await signIn('runner')
  await initialize()
  expect(await isConnected(manager)).toBe(true)
  await signIn('swimmer')
  manager.destory()
  await initialize()
  expect([await isConnected(manager), manager.isSupportedPermanentConnection()]).toEqual([false, false])
})

test('a new watch is nobody’s until it is saved, and a connected one stays whatever is asked for', async () => {
  const { manager } = watch
  const { pairingId } = await connect('T-60')
  expect(await stored()).toBeNull()
  await ask((...callbacks) => manager.savePairing(...callbacks))
  expect(await stored()).toMatchObject({ pairingId, firmwareInfo: { version: '1.08' } })
  const still = await ask<DeviceInformationData>((...callbacks) => manager.connect('other', 'T-20', ...callbacks))
  expect([still.pairingId, asked('connect').length]).toEqual([pairingId, 1])
  await expect(ask((...callbacks) => manager.connect('other', null, ...callbacks))).rejects.toEqual(
    failure(Code.PERIPHERAL_NOT_COMPATIBLE),
  )
})

test.each([
  [2, 3, null],
  [3, 3, Code.COMMAND_FLASH_LOCKED],
])('a question that fails %i times is asked %i times', async (times, count, errorCode) => {
  await pair('T-60')
  fault({ action: 'getDeviceStatus', times, effect: { fail: 4008 } })
  const status = ask((...callbacks) => watch.manager.getDeviceStatus(...callbacks))
  if (errorCode) await expect(status).rejects.toEqual(failure(errorCode))
  else expect(await status).toMatchObject({ isPermissionUpload: true })
  expect(asked('getDeviceStatus').length).toBe(count)
})

test('a cancelled question isn’t asked again, and one for a record that isn’t there fails', async () => {
  await pair('T-60')
  const status = () => ask((...callbacks) => watch.manager.getDeviceStatus(...callbacks))
  fault({ action: 'getDeviceStatus', effect: { fail: 1 } })
  await expect(status()).rejects.toEqual(failure(Code.CANCEL))
  expect(asked('getDeviceStatus').length).toBe(1)
  fault({ action: 'getDeviceStatus', times: 3, effect: { answer: 'null', succeeded: true } })
  await expect(status()).rejects.toEqual(failure(Code.COMMAND_PARSERESPONSE_ERROR))
})

test('only a watch that is disconnected, or can be, leaves its user', async () => {
  const release = () => ask((...callbacks) => watch.manager.releasePairing(...callbacks))
  await pair('RK-750')
  await expect(release()).rejects.toEqual(failure(Code.RELEASE_PAIRING_IS_CONNECT))
  expect(await stored()).not.toBeNull()
  await ask((...callbacks) => watch.manager.disconnect(...callbacks))
  await release()
  expect(await stored()).toBeNull()
  await pair('T-60')
  await release()
  expect([await stored(), await isConnected()]).toEqual([null, false])
})

test.each([FirmwareDownloadInfoKind.DASHBORAD, FirmwareDownloadInfoKind.BG_SYNC])(
  'firmware that was offered for a watch goes with it (%i)',
  async (kind) => {
    await pair('T-60')
    const offer = Object.assign(new DeviceFirmwareDownloadInformationData(), { version: '2.00' })
    await main(datastore.setFirmDownloadInfo, 'runner', kind, offer)
    await ask((...callbacks) => watch.manager.releasePairing(...callbacks))
    expect(await main(datastore.getFirmDownloadInfo, 'runner', kind)).toBeNull()
  },
)

test('a pairing that can’t be removed whole stays whole', async () => {
  await pair('T-60')
  const error = new DatastoreComponentServiceError()
  const deleteWorkoutCache: typeof datastore.deleteWorkoutCache = (_, __, failed) => failed!(error)
  const broken = Object.assign(new DatastoreComponentServiceImplement(), { deleteWorkoutCache })
  const manager = new DeviceManagerImplement(broken)
  await ask((...callbacks) => manager.initialize(...callbacks))
  await expect(ask((...callbacks) => manager.releasePairing(...callbacks))).rejects.toEqual([error, null])
  expect([await stored(), manager.isSupportedPermanentConnection()]).toEqual([expect.anything(), true])
})

test('while something else holds the database the watch stays, and later units end all the same', async () => {
  await pair('T-60')
  const elsewhere = new Sqlite(join(its.folder, 'phone.sqlite'))
  elsewhere.exec('BEGIN IMMEDIATE')
  const remove = () => ask((...callbacks) => watch.manager.removePairingDeviceData(...callbacks))
  await expect(remove()).rejects.toEqual([expect.any(DatastoreComponentServiceError), null])
  elsewhere.close()
  await remove()
  await background(datastore.setLastLoginUserId, 'runner')
  expect(await stored()).toBeNull()
})
