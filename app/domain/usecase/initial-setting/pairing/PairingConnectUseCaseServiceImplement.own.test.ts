/*
 * Pairs simulated watches with the app and checks what is left afterwards in the datastore, on the
 * watch and on the phone's link. Each test starts a pairing through connect or pair, answers the
 * dialogs while it runs, and then looks at how it ended: with a watch, null or "cancelled". Faults
 * put on the link, or a spy on its call method, make the watch fail, keep silent or answer late.
 * The stored device, the connection and the permanent connection have to agree, whichever way a
 * pairing ends.
 */
import { expect, test, vi } from 'vitest'
import { Sex } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import { catalogue } from '@sandbox/watch/catalogue'
import { withApp } from '@sandbox/withApp'

const { its, datastore, main, web, of, shown, press } = withApp()

const connection = () => of.registry.get('PairingConnectUseCaseService')
const stored = () => main(datastore.getPairingDeviceInfo, web.user)
/**
 * Asks about the watch chosen last, so the answer changes its subject once another one is chosen.
 */
const isConnected = () => its.phone.watches.link.connections.has(its.phone.watches.chosen.model.pairingId)
/** What decides whether home synchronises with a watch. */
const staysConnected = () => of.registry.get('deviceManager').isSupportedPermanentConnection()

/** Ends with the watch, or with "cancelled". */
const connect = (scanned: Partial<DeviceScannedInformationData>) =>
  new Promise((resolve) =>
    its.page.run(() =>
      connection().bluetoothConnect(scanned as DeviceScannedInformationData, resolve, () => resolve('cancelled')),
    ),
  )
function pair(name: string) {
  // A name that the catalogue lacks would throw here, so even "Unknown model" has to have an
  // entry.
  const { pairingId, advertisedName: deviceName } = catalogue.find((model) => model.name === name)!
  its.phone.watches.choose(name)
  return connect({ pairingId, deviceName })
}

test.each([
  ['RK-200', '201'],
  ['RK-220', '202'],
  ['RK-400', '203'],
  ['RK-500', '204'],
  ['RK-600', '205'],
  ['RK-620', '206'],
  ['RK-700', '207'],
  ['RK-750', '208'],
  ['T-20', '000301'],
  ['T-27', '000302'],
  ['T-60', '000303'],
  ['T-400', '000304'],
  ['T-447', '000305'],
  ['N-450', '000306'],
])('a new %s becomes the user’s and learns who they are', async (name, serial) => {
  const settingsOfAnother = of.registry.get('CacheDataStroeService')
  // Leaves one entry in the sync list before the pairing, so that the empty list expected later
  // shows that pairing clears it.
  settingsOfAnother.keepInStep([{ classId: 0x2805, index: 0, body: new Uint8Array(1) }])
  const end = pair(name)
  expect(await press('OK')).toEqual([`Paired with ${serial}`])
  expect(await end).toMatchObject({ hardwareInfo: expect.anything() })
  expect((await stored())!.getDeviceName()).toBe(name)
  expect(settingsOfAnother.getSyncList()).toEqual([])
  const { watch, model } = its.phone.watches.chosen
  // Weight and height are kept in fractions that differ by model: with 2 units to the kilogram,
  // 57.3 would become Math.round(114.6), which is 115.
  const units = model.units.profile
  expect(watch.profile).toMatchObject({
    dateOfBirthYear: 1980,
    dateOfBirthMonth: 2,
    dateOfBirthDay: 29,
    sex: Sex.FEMALE,
    weight: Math.round(57.3 * units),
    height: Math.round(168.5 * units),
  })
  // Only a companion model is told the user's ID and stays connected; the others are let go after
  // pairing, though they are stored all the same.
  const isCompanion = model.abilities.includes('companion')
  expect(watch.userID).toBe(isCompanion ? web.user : undefined)
  expect(isConnected()).toBe(isCompanion)
})

test.each(['W-200', 'Unknown model'])('a %s is let go, and the next watch is another one', async (name) => {
  const { link } = its.phone.watches
  // Taken before the spy replaces the method, since the mock would otherwise call itself without
  // end.
  const call = link.call.bind(link)
  // A phone takes its time to let go of a watch.
  vi.spyOn(link, 'call').mockImplementation((question) => {
    if (question.action === 'disconnect') setTimeout(() => call(question), 5000)
    else call(question)
  })
  // The promise is awaited only after the press, because the dialog has to be answered while the
  // pairing still runs.
  const end = pair(name)
  expect(await press('OK')).toEqual(['Orvanta doesn’t support this watch'])
  await end
  const { watch } = its.phone.watches.chosen
  expect([await stored(), watch.userID]).toEqual([null, undefined])
  expect(isConnected()).toBe(false)
  const next = pair('T-60')
  expect(await press('OK')).toEqual(['Paired with 000303'])
  await next
})

test('a watch without a name isn’t even connected', async () => {
  const end = connect({ pairingId: 'x' })
  expect(await press('OK')).toEqual(['Orvanta doesn’t support this watch'])
  expect(await end).toBeNull()
  // Without a deviceName the refusal comes before the link is asked to connect, so there is
  // nothing to disconnect either.
  expect(its.phone.watches.link.journal.some(({ action }) => action === 'connect')).toBe(false)
})

test.each([
  [['Cancel'], false],
  [['OK', 'Cancel'], false],
  [['OK', 'OK'], true],
])('somebody else’s watch is taken over only by who agrees twice: %j', async (answers, isTaken) => {
  // Chosen here already, so that the watch has its owner before the pairing starts; pair then
  // chooses the same name again.
  its.phone.watches.choose('T-60')
  const { model, watch } = its.phone.watches.chosen
  watch.userID = 'swimmer'
  const end = pair('T-60')
  const questions = ['the workouts still on it become yours', 'Really take over this watch?']
  for (const [index, answer] of answers.entries()) {
    // Waits for the question that belongs to this answer, or the second press could still meet the
    // first dialog.
    await vi.waitFor(() => expect(JSON.stringify(shown())).toContain(questions[index]))
    await press(answer)
  }
  // After both questions one more dialog has to be closed before the pairing ends; a cancelled one
  // shows none.
  if (isTaken) await press('OK')
  expect(await end).toEqual(isTaken ? expect.objectContaining({ pairingId: model.pairingId }) : 'cancelled')
  expect(watch.userID).toBe(isTaken ? web.user : 'swimmer')
  expect(await stored()).toEqual(isTaken ? expect.anything() : null)
  expect(isConnected()).toBe(isTaken)
  expect(staysConnected()).toBe(isTaken)
})

test('a watch whose pairing broke is forgotten, and home waits for none', async () => {
  // Three calls in a row fail, so a pairing that repeats the request twice still breaks.
  its.phone.watches.link.faults.push({ action: 'setProfileInfo', times: 3, effect: { fail: 3101 } })
  // The mock keeps the error from being shown, and its call is the sign that the pairing has given
  // up. The promise itself isn't awaited.
  const telling = vi.spyOn(of.registry.get('PairingSupportUseCaseService'), 'notifyError').mockReturnValue()
  void pair('T-60')
  await vi.waitFor(() => expect(telling).toHaveBeenCalled())
  expect([await stored(), isConnected(), staysConnected()]).toEqual([null, false, false])
})

test('who has waited for ten seconds can cancel, and pair another watch', async () => {
  // The connect request gets no answer at all, so the pairing can end only by the Cancel button.
  its.phone.watches.link.faults.push({ action: 'connect', effect: 'silence' })
  const end = pair('T-60')
  expect(await press('Cancel')).toEqual(['Connecting to 000303', 'Keep the watch beside the phone.'])
  expect(await end).toBe('cancelled')
  its.page.run(() => connection().cancel())
  // Else the phone would go on seeking the first watch, and take the next one from the user when it gives up.
  expect(its.phone.watches.link.journal.map(({ action }) => action)).toContain('cancel')
  const next = pair('RK-750')
  await press('OK')
  await next
  expect((await stored())!.getDeviceName()).toBe('RK-750')
})

test.each([
  ['connect', 'deafness'],
  ['connect', undefined],
  ['connectAfterProcess', undefined],
  ['getProductInformation', undefined],
  ['getHardwareInformation', undefined],
  ['getHardwareInformation', 'deafness'],
] as const)('a cancel during "%s" leaves no watch connected and says nothing (%s)', async (moment, effect) => {
  const { link } = its.phone.watches
  // Rows without an effect leave the link as it is, so there the cancel meets a watch that answers
  // normally.
  if (effect) link.faults.push({ action: moment, effect })
  const answer = link.call.bind(link)
  const asked = vi.spyOn(link, 'call').mockImplementation((question) => {
    // The question goes out first and the cancel follows at once, so it falls into a step that has
    // already begun.
    answer(question)
    if (question.action === moment) its.page.run(() => connection().cancel())
  })
  void pair('T-60')
  // The state awaited next is also the one before any connection, so without this wait the test
  // could pass before the cancel had happened.
  await vi.waitFor(() => expect(asked.mock.calls.map(([{ action }]) => action)).toContain(moment))
  // The app forgets the watch only once it is disconnected.
  await vi.waitFor(() => expect([isConnected(), shown(), staysConnected()]).toEqual([false, [], false]))
  expect(await stored()).toBeNull()
})
