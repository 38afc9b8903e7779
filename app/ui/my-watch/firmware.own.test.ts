/*
 * Drives the firmware screen against a simulated phone, watch and cloud, from the offer of version
 * 2.00 to its confirmation, and through cancels, refusals and lost connections. open() pairs a
 * watch, has the download information fetched and ends in show(), which makes the screen; update()
 * taps and agrees. Many tests hold one step with holdRestart() or updateUntil(), look at the mode
 * and then let it go on. The variables screen and scope are shared, and afterEach ends just the
 * latest pair, so a test that makes a second screen has to end the first one itself.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { openBrowser } from '@/base/browser'
import { DateTime } from '@/base/dates'
import { openModals } from '@/base/modals'
import { rootScope, Scope } from '@/base/Scope'
import { FWUPDATETYPE as Type } from '@/domain/entity/backgroundSync/FWUPDATETYPE'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { FirmwareInformationController } from './FirmwareInformationController'

const { its, datastore, main, web, of, shown, press, run, get, pair, opened } = withPairedWatch()

vi.mock('@/base/browser', () => ({ openBrowser: vi.fn() }))
let screen: FirmwareInformationController
let scope: Scope

/** For a watch that the download site has newer firmware for. Ends when the screen knows what to show, or has gone. */
async function open(name = 'T-60', happen = () => {}): Promise<Type> {
  await pair(name)
  // An update needs the watch on its cradle; one of the tests below takes it off again and expects
  // to be told.
  its.phone.watches.setOnCradle(true)
  await run(() => get('firmwareUpdateService').getFirmwareDownloadInformation())
  // Runs after the download information is there and before the screen is made, so a watch can go
  // out of range in between.
  happen()
  return show()
}
async function show(): Promise<Type> {
  scope = new Scope(rootScope)
  screen = run(() => of.registry.make(FirmwareInformationController, scope))
  // A screen that can't find out what to show keeps its first mode and opens a dialog, so either
  // of the two ends the wait.
  await vi.waitUntil(() => screen.mode !== Type.FW_UPDATE_NOT_DETECTED || shown().length)
  return screen.mode
}
/**
 * It polls, so a mode that passes between two looks isn't seen. Tests that want to see a short one
 * hold the step first.
 */
const shows = (mode: Type) => vi.waitFor(() => expect(screen.mode).toBe(mode))
const version = () => its.phone.watches.chosen.watch.firmware.version

/** The user asks for the update. */
async function update(): Promise<void> {
  // Not awaited, so that the question it brings up can be answered on the next line.
  run(() => void screen.onClickUpdate())
  await press('OK')
}

/** The watch takes its time to start again. */
function holdRestart() {
  const { connections } = its.phone.watches.link
  // Reconnecting now succeeds without doing anything, so the watch stays away until the returned
  // function is called.
  const restart = vi.spyOn(connections, 'reconnect').mockResolvedValue()
  return () => {
    // Restored first, or the call below would reach the stub again and the watch would never come
    // back.
    restart.mockRestore()
    void connections.reconnect()
  }
}

beforeEach(() => {
  vi.mocked(openBrowser).mockClear()
  // The list of open dialogs is shared by the whole module, so one that a test leaves behind would
  // still be there in the next.
  openModals.forEach((modal) => modal.close())
})
afterEach(() => {
  screen.ended()
  scope.end()
})

test('new firmware is offered, written and confirmed', async () => {
  expect([await open(), screen.firmInfo!.version, screen.station]).toEqual([Type.FW_UPDATE_NEW_IDLE, '2.00', undefined])
  const restart = holdRestart()
  await update()
  expect([screen.mode, screen.station]).toEqual([Type.FW_UPDATE_NEW_BEFORE_SYNC, 0])
  await shows(Type.FW_UPDATE_NEW_REBOOT)
  // Once the watch restarts a cancel changes nothing: the mode stays, and so does station 2.
  run(() => screen.onClickCancel())
  expect([screen.mode, screen.station]).toEqual([Type.FW_UPDATE_NEW_REBOOT, 2])
  restart()
  expect(await press('OK')).toEqual(['The watch now runs version 2.00'])
  await shows(Type.FW_UPDATE_NEW_NONE)
  expect([version(), screen.deviceInfo!.firmwareInfo!.version]).toEqual(['2.00', '2.00'])
  // The stored start time has to go with the confirmation, because a screen that is opened later
  // reads from it that a restart is under way.
  expect(await main(datastore.getFirmUpdateStartDatetime)).toBeNull()
})

test('whoever returns to the screen while the watch starts again sees how far that is', async () => {
  await open()
  const restart = holdRestart()
  await update()
  await shows(Type.FW_UPDATE_NEW_REBOOT)
  // The first screen is wound down by hand, because show() overwrites both variables and afterEach
  // could no longer reach it.
  run(screen.cancel)
  screen.ended()
  scope.end()
  expect([await show(), shown()]).toEqual([Type.FW_UPDATE_NEW_REBOOT, []])
  restart()
  expect(await press('OK')).toEqual(['The watch now runs version 2.00'])
})

test('a watch that is back at once is confirmed all the same', async () => {
  await open()
  // Without holdRestart() the reboot mode may be over too soon to be waited for, so just the
  // dialog and the last mode are looked at.
  await update()
  expect(await press('OK')).toEqual(['The watch now runs version 2.00'])
  await shows(Type.FW_UPDATE_NEW_NONE)
})

test('an update that has to wait for another run goes on when that has ended', async () => {
  await open()
  // The background run gets stuck at this request, so the update asked for below finds another run
  // under way.
  const answer = web.cloud.faults.hold('difference')
  run(() => get('BackgroundSyncUiManagementService').start())
  await answer.isReady
  await update()
  const modes: Type[] = []
  // The mode is noted at each event, since a short fall back to idle wouldn't show in a look at
  // the end.
  scope.on('dashboard-sync-event', () => modes.push(screen.mode))
  // Never let go in this test, so the reboot mode stays long enough to be seen.
  holdRestart()
  answer.release()
  await shows(Type.FW_UPDATE_NEW_REBOOT)
  expect(modes).not.toContain(Type.FW_UPDATE_NEW_IDLE)
})

/** Stops the next update at that point. Ends when it is reached, with what lets it go on. */
async function updateUntil(moment: string): Promise<() => void> {
  if (moment === 'the watch is being written') {
    // The link falls silent after 5000 bytes, in the middle of the writing. Nothing is held that
    // could be released, so the function returned for this case is empty.
    its.phone.watches.link.faults.push({ action: 'updateFirmware', after: { bytes: 5000 }, effect: 'silence' })
    await update()
    await shows(Type.FW_UPDATE_NEW_WRITING)
    return () => {}
  }
  // Set up before the update starts, or the request could be through before anything holds it.
  const held = web.cloud.faults.hold(moment)
  await update()
  await held.isReady
  return held.release
}
const moments = ['difference', 'firmware.bin', 'the watch is being written']

test.each(moments)('a cancel at "%s" ends the update, and the next one goes through', async (moment) => {
  await open()
  const goOn = await updateUntil(moment)
  run(() => screen.onClickCancel())
  // Goes on only after the cancel: the late answer must not bring the ended update back to life.
  goOn()
  expect(screen.mode).toBe(Type.FW_UPDATE_NEW_IDLE)
  const restart = holdRestart()
  await update()
  await shows(Type.FW_UPDATE_NEW_REBOOT)
  restart()
  await press('OK')
  await shows(Type.FW_UPDATE_NEW_NONE)
})

// The last entry of a row is what the dialog has to contain, or null where the update ends without
// one.
test.each<[what: string, happen: () => void, says: string | null]>([
  [
    'the watch doesn’t lie on its cradle',
    () => its.phone.watches.setOnCradle(false),
    'Put it there and start the update again.',
  ],
  [
    'the server has no file',
    () => web.cloud.faults.answer('firmware.bin', new Refusal(404, 'not_found')),
    'The service can’t do this right now',
  ],
  ['the watch gives its data to nobody', () => (its.phone.watches.chosen.watch.permitsUpload = false), null],
  [
    'the watch goes away',
    () =>
      its.phone.watches.link.faults.push({
        action: 'updateFirmware',
        times: 3,
        after: { bytes: 5000 },
        effect: { fail: 3101 },
      }),
    null,
  ],
])('when %s the update ends, and the user can go on', async (_, happen, says) => {
  await open()
  happen()
  await update()
  if (says) expect(await press('OK')).toContain(says)
  await shows(Type.FW_UPDATE_NEW_IDLE)
  expect([shown(), version()]).toEqual([[], '1.08'])
  // A cancel may come too early to lead anywhere, so each try repeats it until 'back' has been
  // opened, and exactly once.
  await vi.waitFor(() => {
    run(screen.cancel)
    expect(opened).toEqual(['back'])
  })
})

test('with the switch on the watch is updated without being asked, and a cancel turns it off', async () => {
  await open()
  // Holding the file keeps the update from ending, so that there is still something to cancel.
  const download = web.cloud.faults.hold('firmware.bin')
  await run(() => screen.autoUpdateCheck())
  const isStored = () => main(datastore.getBackgroundFirmUpdateEnabled, web.user)
  expect([screen.mode, await isStored()]).toEqual([Type.FW_UPDATE_NEW_BEFORE_SYNC, true])
  await download.isReady
  run(() => screen.onClickCancel())
  download.release()
  await vi.waitFor(async () => expect([screen.isAutoUpdate, await isStored()]).toEqual([false, false]))
})

test('a switch that can’t be stored goes back, and nothing is updated', async () => {
  await open()
  // The real call is kept, bound to its object, because the spy hands it each action but the one
  // that stores the switch.
  const call = its.phone.datastore.call.bind(its.phone.datastore)
  vi.spyOn(its.phone.datastore, 'call').mockImplementation((asked) =>
    asked.action === 'setBackgroundFirmUpdateEnabled' ? asked.fail('{"errorCode":9437185}') : call(asked),
  )
  await run(() => screen.autoUpdateCheck())
  expect([screen.isAutoUpdate, screen.mode]).toEqual([false, Type.FW_UPDATE_NEW_IDLE])
})

test('a switch that is turned off again before it is stored updates nothing', async () => {
  await open()
  const call = its.phone.datastore.call.bind(its.phone.datastore)
  const waiting: (() => void)[] = []
  vi.spyOn(its.phone.datastore, 'call').mockImplementation((asked) =>
    asked.action === 'setBackgroundFirmUpdateEnabled' ? waiting.push(() => call(asked)) : call(asked),
  )
  // Both taps are made before either write is carried out. When the first write succeeds the
  // switch is already off again, so it must not start an update.
  const taps = [run(() => screen.autoUpdateCheck()), run(() => screen.autoUpdateCheck())]
  waiting.forEach((goOn) => goOn())
  await Promise.all(taps)
  expect([screen.isAutoUpdate, screen.mode]).toEqual([false, Type.FW_UPDATE_NEW_IDLE])
})

// 15 percent after 30 s fits a bar that runs over 200 s. A start 200 s ago is too old to count as
// a restart, so the update is offered again at 0.
test.each([
  [30, Type.FW_UPDATE_NEW_REBOOT, 15],
  [200, Type.FW_UPDATE_NEW_IDLE, 0],
])('a screen that is opened %i s after the restart began shows how far that is', async (seconds, mode, percent) => {
  await main(datastore.setFirmUpdateStartDatetime, DateTime.now().minus({ seconds }))
  expect([await open(), screen.percent]).toEqual([mode, percent])
})

test('a watch that comes back without what it was given isn’t updated, and the user hears it', async () => {
  await open()
  const restart = holdRestart()
  await update()
  await shows(Type.FW_UPDATE_NEW_REBOOT)
  // Set back while the watch is away, so the app meets 1.08 after the restart although 2.00 was
  // written.
  its.phone.watches.chosen.watch.firmware.version = '1.08'
  restart()
  run(() => get('BackgroundSyncUiManagementService').start())
  expect(await press('OK')).toEqual(['The watch couldn’t be updated'])
  await shows(Type.FW_UPDATE_NEW_IDLE)
  expect(version()).toBe('1.08')
})

test('firmware that the watch didn’t keep can be had by a tap although updates come by themselves', async () => {
  await open()
  const restart = holdRestart()
  await run(() => screen.autoUpdateCheck())
  expect(screen.canUpdate).toBe(false)
  await shows(Type.FW_UPDATE_NEW_REBOOT)
  its.phone.watches.chosen.watch.firmware.version = '1.08'
  restart()
  run(() => get('BackgroundSyncUiManagementService').start())
  await press('OK')
  await shows(Type.FW_UPDATE_NEW_IDLE)
  // The switch is still on, yet the tap that was barred during the automatic update is possible
  // again after the failure.
  expect([screen.isAutoUpdate, screen.canUpdate]).toEqual([true, true])
  screen.ended()
  scope.end()
  await show()
  await update()
  // That update alone ends.
  run(() => screen.onClickCancel())
  // With an update that the switch itself started, the same cancel would have turned the switch
  // off.
  expect(screen.isAutoUpdate).toBe(true)
  await update()
  expect(await press('OK')).toEqual(['The watch now runs version 2.00'])
})

test('an update to the version that replaces a withdrawn one is a success', async () => {
  await open()
  const withdrawn = { name: 'T-60', version: '9.00' }
  // 9.00 is stored for both kinds. The watch ends up with 2.00, so a comparison with either stored
  // version would call the update a failure.
  for (const kind of [FirmwareDownloadInfoKind.DASHBORAD, FirmwareDownloadInfoKind.BG_SYNC]) {
    await main(datastore.setFirmDownloadInfo, web.user, kind, withdrawn)
  }
  await update()
  expect(await press('OK')).toEqual(['The watch now runs version 2.00'])
  await shows(Type.FW_UPDATE_NEW_NONE)
})

test('a watch that comes back as it was leads to the guide', async () => {
  // A start time of just now, stored before the screen is made, lets it open in the middle of a
  // restart that no test step has begun.
  await main(datastore.setFirmUpdateStartDatetime, DateTime.now())
  await open()
  run(() => get('BackgroundSyncUiManagementService').updateNotify(null))
  expect([screen.station, await press('OK')]).toEqual([4, ['The watch couldn’t be updated']])
  await shows(Type.FW_UPDATE_NEW_IDLE)
  expect(vi.mocked(openBrowser).mock.calls[0][0]).toContain('/portal/help/firmware/t60/')
})

test('a watch that comes back without a word isn’t waited for for ever', async () => {
  const startBefore = (seconds: number) => main(datastore.setFirmUpdateStartDatetime, DateTime.now().minus({ seconds }))
  // The clock isn't faked, so 90 s have to pass twice: the stored start moves from 100 to 190
  // seconds ago, and the intervals advance by 90,000 ms.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  await startBefore(100)
  expect(await open()).toBe(Type.FW_UPDATE_NEW_REBOOT)
  await startBefore(190)
  run(() => vi.advanceTimersByTime(90_000))
  await shows(Type.FW_UPDATE_NEW_IDLE)
})

test('nobody walks away from a question, or is asked it twice', async () => {
  await open()
  // The second tap comes while the first question is still open and must not add another dialog.
  for (let taps = 0; taps < 2; taps++) run(() => void screen.onClickUpdate())
  expect(shown()).toHaveLength(1)
  run(screen.cancel)
  expect(opened).toEqual([])
})

test('a watch that a computer updates is asked for its version, and leads to the guide', async () => {
  await open('RK-700')
  await shows(Type.FW_UPDATE_OLD_UPDATE)
  expect([screen.firmInfo!.version, screen.deviceInfo!.firmwareInfo!.version]).toEqual(['2.00', '1.00'])
  const { connections } = its.phone.watches.link
  const { pairingId } = its.phone.watches.chosen.model
  // The connection stays open while the screen shows the watch, and leaving has to drop it. A
  // watch that stayed connected would fail the last expectation.
  expect(connections.has(pairingId)).toBe(true)
  run(screen.cancel)
  await vi.waitFor(() => expect([connections.has(pairingId), opened]).toEqual([false, ['back']]))
})

test.each([
  ['RK-700', 'The watch isn’t answering'],
  ['T-60', 'The connection to the watch was lost'],
])('without its %s the user is told and leaves', async (name, says) => {
  await open(name, () => its.phone.watches.setInRange(false))
  expect(await press('OK')).toEqual([says])
  await vi.waitFor(() => expect([opened, shown()]).toEqual([['back'], []]))
})
