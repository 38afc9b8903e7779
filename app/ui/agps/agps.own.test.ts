/*
 * Runs the satellite update with a simulated watch, phone and web, and makes each of them fail in
 * turn. update() opens the screen and starts the work without waiting for it, press() answers the
 * dialog, and expectReturn() checks that the user is back at the watch. The link is shared: its
 * faults are queued beforehand, and its journal tells afterwards what the watch was asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openModals } from '@/base/modals'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { AgpsController } from './AgpsController'

const { its, web, of, shown, press, run, get, pair, opened } = withPairedWatch()

let screen: AgpsController
const link = () => its.phone.watches.link
const fault = (fault: (typeof its.phone.watches.link.faults)[number]) => link().faults.push(fault)

/** The user opens the screen and asks for fresh data. */
function update(): void {
  screen = run(() => of.registry.make(AgpsController))
  run(() => void screen.onClickUpdate())
}
/** Whatever has happened, the user is back at the watch, and nothing stands in the way. */
async function expectReturn(): Promise<void> {
  // The whole list is compared, so a second navigation to '/watch' would fail the test as well.
  await vi.waitFor(() => expect(opened).toEqual(['/watch']))
  const isConnected = () => link().connections.has(its.phone.watches.chosen.model.pairingId)
  // A phone that supports a permanent connection may stay connected; on others the link has to be
  // released.
  const staysConnected = get('deviceManager').isSupportedPermanentConnection()
  await vi.waitFor(() => expect([isConnected() && !staysConnected, shown()]).toEqual([false, []]))
}

// A dialog left over from an earlier test would otherwise be the one that press() answers.
beforeEach(() => openModals.forEach((modal) => modal.close()))

test.each(['T-60', 'RK-700'])('a %s gets fresh data once, however often that is asked', async (name) => {
  await pair(name)
  update()
  // The second click and the back key both come while the first update runs, and neither may have
  // an effect: one data transfer in the journal, one navigation.
  run(() => void screen.onClickUpdate())
  run(screen.back)
  expect(await press('OK')).toEqual(['Updated'])
  await expectReturn()
  expect(link().journal.filter(({ action }) => action === 'setAGPSDataSetting')).toHaveLength(1)
})

const unavailable = new Refusal(503, 'system_maintenance')

test.each<[what: string, happen: () => void, says: string]>([
  [
    'the service is closed',
    () => web.cloud.faults.answer('/agps/', unavailable),
    'The service is down for maintenance',
  ],
  ['there is no network', () => (web.cloud.isReachable = false), 'No internet connection'],
  [
    'the watch refuses the data',
    () => fault({ action: 'setAGPSDataSetting', times: 3, effect: { fail: 4006 } }),
    'The watch didn’t get the data',
  ],
  [
    'the watch goes away',
    () => fault({ action: 'setAGPSDataSetting', times: 3, effect: { fail: 3101 } }),
    'The connection to the watch was lost',
  ],
  ['the watch is far away', () => its.phone.watches.setInRange(false), 'The watch isn’t answering'],
  ['Bluetooth is off', () => link().switchBluetooth(false), 'Turn on or allow Bluetooth to find your watch'],
])('when %s the user is told and can go on', async (_, happen, says) => {
  // Pairing comes before the trouble, so that the trouble hits the update and not the pairing.
  await pair('RK-700')
  happen()
  update()
  expect(await press('OK')).toContain(says)
  await expectReturn()
})

test('a fault of the program blames neither web nor watch, and is logged', async () => {
  await pair('RK-700')
  const fault = new TypeError('cannot read properties of null')
  // Throws just once, in the middle of the update. The error comes from neither the web nor the
  // watch, so the general message has to appear.
  vi.spyOn(get('ApplicationSettingCallService'), 'getUserId').mockImplementationOnce(() => {
    throw fault
  })
  const log = vi.spyOn(console, 'error').mockReturnValue()
  update()
  expect(await press('OK')).toEqual(['Something went wrong on the phone', 'Restart your phone and try again.'])
  // The very error that was thrown has to be logged, a single time.
  expect(log).toHaveBeenCalledExactlyOnceWith(expect.any(String), fault)
  await expectReturn()
})

test('a watch that needs newer firmware for it says so', async () => {
  its.phone.watches.choose('RK-500')
  // The old version is in place before pairing, so the app can't have seen a newer one.
  its.phone.watches.chosen.watch.firmware.version = '1.39'
  await pair('RK-500')
  update()
  expect(await press('OK')).toEqual(['The watch needs newer firmware for this.'])
  await expectReturn()
})

test('who is tired of waiting for the watch gets away, also from a phone that connects it all the same', async () => {
  await pair('RK-700')
  // Keeps the real call, which the replacement below passes everything on to except 'connect'.
  const call = link().call.bind(link())
  let connect = () => {}
  vi.spyOn(link(), 'call').mockImplementation((asked) => {
    // The connect request is held back, as if the phone were still trying; calling connect() later
    // lets it through.
    if (asked.action === 'connect') connect = () => call(asked)
    else call(asked)
  })
  update()
  await press('Cancel')
  await expectReturn()
  const releases = () => link().journal.filter(({ action }) => action === 'disconnect').length
  // Counted after the return, so that the release made by cancelling isn't mistaken for the one
  // that the late connection needs.
  const before = releases()
  connect()
  await vi.waitFor(() => expect(releases()).toBe(before + 1))
  // The late connection must not navigate again: the list of opened routes still has one entry.
  await expectReturn()
})

test('a connection that somebody else cancels frees the screen without a word', async () => {
  await pair('RK-700')
  fault({ action: 'connect', effect: 'silence' })
  update()
  // The watch has been called.
  await vi.waitUntil(() => !link().faults.length)
  // Cancels behind the screen's back, without its dialog. The waiting update has to end by itself,
  // since the back key is ignored while it runs.
  run(() => get('deviceManager').cancel())
  await expectReturn()
})
