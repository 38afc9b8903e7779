/*
 * Runs the firmware service against the sandbox's phone, watches and cloud. Most tests pair a
 * watch, let the download site offer a version and then compare three outcomes: the badge, whether
 * the user is asked, and the versions heard with the broadcasts. The service keeps some state in
 * memory and some in storage, which is why several tests make it anew in between.
 */
import { beforeEach, expect, test } from 'vitest'
import { rootScope } from '@/base/Scope'
import { AppUser } from '@/domain/entity/account/AppUser'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { promised } from '@/gateway/ask'
import { Reply } from '@sandbox/cloud/resource'
import { catalogue } from '@sandbox/watch/catalogue'
import { withApp } from '@sandbox/withApp'
import { FirmwareUpdateServiceImplement } from './FirmwareUpdateServiceImplement'

const { its, datastore, main, web, of } = withApp()

let service: FirmwareUpdateServiceImplement
/** The versions that came with the broadcasts. */
let heard: unknown[]

/**
 * A new instance forgets the found versions and that the user was asked, but what was stored about
 * the last question remains. That stands for a restart of the app.
 */
const restart = () => (service = its.page.run(() => of.registry.make(FirmwareUpdateServiceImplement)))
const run = <Result>(act: () => Result): Result => its.page.run(act)

beforeEach(() => {
  restart()
  heard = []
  // Vitest calls a function returned from here after the test, which ends the listening.
  return rootScope.on('is-update-firmware', (version?: unknown) => heard.push(version))
})

async function pair(name: string): Promise<void> {
  const { pairingId, advertisedName } = catalogue.find((model) => model.name === name)!
  its.phone.watches.choose(name)
  const watch = promised(of.registry.get('deviceManager'))
  await run(() => watch.connect(pairingId, advertisedName))
  await run(() => watch.savePairing())
}

/** What the download site has for every watch. */
function offer(version: string): void {
  // Both models get the same version, so a test can change the watch without changing the offer.
  const sections = ['T-60', 'T-400'].map((name) => `[${name} iOS Series;iOS]\nDriverVersion=${version}`)
  web.cloud.faults.answer('DriverUpdateInfo', new Reply(sections.join('\n'), {}))
}
async function gather(version: string): Promise<void> {
  offer(version)
  await run(() => service.getFirmwareDownloadInformation())
}
function hasBadge(): boolean {
  // The flag isn't kept up to date by itself; it has to be worked out before it is read.
  service.getFirmwareUpdateFlagChecked()
  return service.updateNoticeFlag
}
const asks = (isThere = true) => run(() => service.isShowFirmWareUpdateDialog(() => isThere))

// Versions are compared as decimal numbers: 1.10 is 1.1 and so below 1.9, but above 1.08. Both "0"
// and "soon" become null, which means unknown and never counts as news. The broadcast comes in
// every case, once and without a version.
test.each([
  ['1.08', '1.10', true],
  ['1.08', '1.08', false],
  ['1.9', '1.10', false],
  ['1.10', '1.9', true],
  ['0', '1.9', false],
  ['1.08', '0', false],
  ['1.08', 'soon', false],
])('a watch with %s is told of %s: %s', async (current, offered, isNews) => {
  its.phone.watches.choose('T-60')
  its.phone.watches.chosen.watch.firmware.version = current
  await pair('T-60')
  await gather(offered)
  expect([hasBadge(), await asks(), heard]).toEqual([isNews, isNews, [undefined]])
})

test('the user is asked once for each version and model, and once while the app runs', async () => {
  await pair('T-60')
  await gather('1.10')
  // Somebody who has gone on wasn't asked.
  expect(await asks(false)).toBe(false)
  // Both calls wait for the same data, but between checking and setting the flag there is no wait,
  // so just the first gets a yes.
  expect(await Promise.all([asks(), asks()])).toEqual([true, false])
  await gather('1.11')
  // 1.11 is new, but this instance has asked already.
  expect(await asks()).toBe(false)
  restart()
  await gather('1.10')
  // After the restart the stored answer for T-60 and 1.10 still holds.
  expect(await asks()).toBe(false)
  await gather('1.11')
  expect(await asks()).toBe(true)
  await run(() => promised(of.registry.get('deviceManager')).releasePairing())
  await pair('T-400')
  restart()
  await gather('1.11')
  // The version was asked about before, but for T-60. The stored answer counts for name and
  // version together.
  expect(await asks()).toBe(true)
})

test('without a watch, or without an answer, there is no news, and what was offered before stays noted', async () => {
  const noted = () => main(datastore.getFirmDownloadInfo, web.user, FirmwareDownloadInfoKind.DASHBORAD)
  await gather('1.10')
  // Without a paired watch the service gives up before it asks the download site, so nothing is
  // noted.
  expect([hasBadge(), await asks(), await noted()]).toEqual([false, false, null])
  await pair('T-60')
  await gather('1.10')
  expect(hasBadge()).toBe(true)
  web.cloud.isReachable = false
  await run(() => service.getFirmwareDownloadInformation())
  // The failure sets both versions to null, which hides the badge and ends the question early,
  // though the stored offer is untouched.
  expect([hasBadge(), await asks()]).toEqual([false, false])
  expect(await noted()).toMatchObject({ version: '1.10' })
})

test('the badge follows the watch and the background page', async () => {
  run(() => service.releasePairingInfo())
  // With nothing found yet, releasing returns before the broadcast.
  expect(heard).toEqual([])
  await pair('T-60')
  const found = { name: 'T-60', version: '1.10' }
  await main(datastore.setFirmDownloadInfo, web.user, FirmwareDownloadInfoKind.DASHBORAD, found)
  await run(() => service.updateFirmwareInfo())
  expect(hasBadge()).toBe(true)
  // Null means that the watch told no version, so the known one stays.
  run(() => service.updatePairingInfo(null))
  expect(hasBadge()).toBe(true)
  run(() => service.updatePairingInfo('1.10'))
  expect(hasBadge()).toBe(false)
  // 1.09 is below the offered 1.10 and would bring the badge back, so its absence below is due to
  // the release.
  run(() => service.updatePairingInfo('1.09'))
  run(() => service.releasePairingInfo())
  expect(hasBadge()).toBe(false)
  expect(heard).toEqual([undefined, null, '1.10', '1.09', undefined])
  // The next watch has told its version, and nobody has asked yet what there is for it.
  run(() => service.updatePairingInfo('1.00'))
  // The release dropped the offer too, and a version from the watch alone doesn't create a new
  // record.
  expect(hasBadge()).toBe(false)
})

test('whoever signs in next has no badge of the former user’s watch, however late the answer for that comes', async () => {
  await pair('T-60')
  const { isReady, release } = web.cloud.faults.hold('DriverUpdateInfo')
  const asked = run(() => service.getFirmwareDownloadInformation())
  // By now the service has read the user's id, so the late answer is filed under the former user.
  await isReady
  const settings = of.registry.get('ApplicationSettingCallService')
  const former = settings.getUserInformationData()
  const signIn = (userInfo: AppUser) => run(() => settings.setSetting({ userInfo }))
  signIn(Object.assign(new AppUser(), { userId: 'swimmer' }))
  release()
  await asked
  expect([hasBadge(), await asks()]).toEqual([false, false])
  signIn(former)
  // The result was kept with its owner's id, so it counts again without another request.
  expect(hasBadge()).toBe(true)
})
