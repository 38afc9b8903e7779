/*
 * Runs the search for a watch inside a whole app on a simulated phone whose Bluetooth, location
 * and watches the tests control. A test sets the phone up, often with a fault queued for one
 * action, starts an operation on the page, answers the dialog if one is due and checks which
 * callback was called. An operation that ends in a dialog is started without awaiting it, since it
 * waits for the press.
 */
import { expect, test, vi } from 'vitest'
import { rootScope } from '@/base/Scope'
import { withApp } from '@sandbox/withApp'

const { its, of, press, shown } = withApp()

const search = () => of.registry.get('PairingConnectUseCaseService')
const link = () => its.phone.watches.link

/** The phone that the app runs on from now on. */
function usePhone(platform: 'Android' | 'iOS', osVersion: string): void {
  // The platform and version are set before the page opens, so the app starts with them, and later
  // calls run on the new page.
  its.page = Object.assign(its.phone, { platform, osVersion }).openPage('main')
}
/** Which of the two callbacks was called. */
const check = (operation: 'requestGetGpsPermission' | 'bluetoothSettingCheck') =>
  new Promise((resolve) =>
    its.page.run(() =>
      search()[operation](
        () => resolve('ready'),
        () => resolve('failed'),
      ),
    ),
  )

test('an iPhone with Bluetooth off tells its user; an Android phone switches it on', async () => {
  link().switchBluetooth(false)
  const onIPhone = check('bluetoothSettingCheck')
  expect(await press('OK')).toEqual(['Turn on or allow Bluetooth to find your watch'])
  expect(await onIPhone).toBe('failed')
  usePhone('Android', '14')
  expect(await check('bluetoothSettingCheck')).toBe('ready')
  expect(link().connections.isBluetoothOn).toBe(true)
  link().switchBluetooth(false)
  // Now the switching on itself fails, which ends in the failure callback without a dialog, unlike
  // on the iPhone above.
  link().faults.push({ action: 'setBluetoothEnabled', effect: { fail: 1 } })
  expect([await check('bluetoothSettingCheck'), shown()]).toEqual(['failed', []])
})

// The number is how many calls to the link pass before Bluetooth comes on; with Infinity it never
// does.
test.each([
  ['comes on in the end', 5, 'ready'],
  ['stays off', Infinity, 'failed'],
])('an Android phone says at once that Bluetooth is on, and it %s', async (_, looks, outcome) => {
  usePhone('Android', '14')
  link().switchBluetooth(false)
  // Answers with success but switches nothing on, so the app has to look for itself whether
  // Bluetooth is on.
  link().faults.push({ action: 'setBluetoothEnabled', times: Infinity, effect: { answer: null, succeeded: true } })
  // Taken before the spy replaces it; otherwise the mock would call itself without end.
  const call = link().call.bind(link())
  const asked = vi.spyOn(link(), 'call').mockImplementation((question) => {
    // The current call is already counted, so with 5 Bluetooth comes on at the sixth call, before
    // that call is passed on. Calls of every action count.
    if (asked.mock.calls.length > looks) link().switchBluetooth(true)
    call(question)
  })
  expect([await check('bluetoothSettingCheck'), shown()]).toEqual([outcome, []])
  // Asked to switch on once; the waiting is done by looking again, not by asking again.
  expect(asked.mock.calls.filter(([{ action }]) => action === 'setBluetoothEnabled')).toHaveLength(1)
})

// Location matters from Android 6.0 on. The row with 10 guards against comparing versions as text,
// where '10' would come before '6.0'.
test.each([
  ['5.1.1', 'ready'],
  ['6.0', 'failed'],
  ['10', 'failed'],
])('Android %s without location: %s', async (osVersion, outcome) => {
  usePhone('Android', osVersion)
  link().isLocationOn = false
  const checked = check('bluetoothSettingCheck')
  // On 5.1.1 no dialog opens, so waiting for a press there would never end.
  if (outcome === 'failed')
    expect(await press('OK')).toContain('Turn on the phone’s location. It is needed to find a watch.')
  expect(await checked).toBe(outcome)
})

test('who refuses the location hears why it is needed, who closes the question hears nothing', async () => {
  // The two failure codes differ in what follows: 2005 opens an explanation, while 1 further down
  // ends without a word.
  link().faults.push({ action: 'setLocationPermissionEnabled', effect: { fail: 2005 } })
  const refused = check('requestGetGpsPermission')
  expect(await press('OK')).toContain('Orvanta isn’t allowed to use your location')
  expect(await refused).toBe('failed')
  link().faults.push({ action: 'setLocationPermissionEnabled', effect: { fail: 1 } })
  expect([await check('requestGetGpsPermission'), shown()]).toEqual(['failed', []])
  // Ready with no new fault queued, which shows that each of the two was used up by one call.
  expect(await check('requestGetGpsPermission')).toBe('ready')
})

test('a scan tells of each watch until it is stopped, and of its end once', async () => {
  its.phone.watches.choose('T-60')
  const found = vi.fn()
  const stopped = vi.fn()
  const cancelled = vi.fn()
  its.page.run(() => search().startScan(found, cancelled, stopped))
  await vi.waitFor(() => expect(found).toHaveBeenCalledWith({ pairingId: 'SIM-000303', deviceName: 'T-60 SIM 000303' }))
  // Stopped only after the first watch was found. The second is chosen afterwards and must not be
  // reported.
  its.page.run(() => search().bluetoothSearchDeviceCancel())
  its.phone.watches.choose('T-400')
  await vi.waitFor(() => expect(stopped).toHaveBeenCalled())
  // One watch, one end and no cancellation: a scan that the app stops itself doesn't count as
  // failed.
  expect([found.mock.calls.length, stopped.mock.calls.length, cancelled.mock.calls.length]).toEqual([1, 1, 0])
})

test('a scan that fails says so, after the screen has heard of it', async () => {
  // Runs when the event is sent and demands that no dialog is open at that moment.
  const heard = vi.fn(() => expect(shown()).toEqual([]))
  const stopHearing = rootScope.on('pairingConnectDialog', heard)
  const cancelled = new Promise<void>((resolve) =>
    its.page.run(() =>
      search().startScan(
        () => {},
        resolve,
        () => {},
      ),
    ),
  )
  // Switching Bluetooth off under a running scan is what makes it fail.
  link().switchBluetooth(false)
  expect(await press('OK')).toContain('Orvanta can’t use Bluetooth')
  await cancelled
  expect(heard).toHaveBeenCalledTimes(1)
  // The listener sits on the root scope and would otherwise outlast this test.
  stopHearing()
})

test('a scan that fails once nobody looks any more has ended, and what waited for its end goes on', async () => {
  const stopped = new Promise<void>((resolve) =>
    its.page.run(() =>
      search().startScan(
        () => {},
        () => {},
        resolve,
      ),
    ),
  )
  link().switchBluetooth(false)
  // Follows the failure with no await between, so nobody looks any more when it is dealt with. The
  // third callback must still be called, or the wait below would never end.
  its.page.run(() => search().bluetoothSearchDeviceCancel())
  await stopped
  expect(shown()).toEqual([])
})
