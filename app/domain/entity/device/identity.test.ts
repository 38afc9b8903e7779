/*
 * Checks how a stored pairing turns into the name under which the watch is sold. The serial number
 * gives the hardware type and, where models share one, a character that tells them apart;
 * destination and grade then choose among that model's names, and null means that nothing fits.
 * The remaining tests cover what this rests on: the fields of the serial number, the JSON round
 * trip and the look-up by name.
 */
import { expect, test } from 'vitest'
import { JSONConverter } from '@/base/JSONConverter'
import { DeviceDestinationCode, DeviceModel, Grade, memberByName, ModelTypeDefine } from './DeviceDataDefine'
import { DeviceHardwareInformationData } from './DeviceHardwareInformationData'
import { DeviceInformationData } from './DeviceInformationData'

/**
 * The last is the code of the United States behind a space. It must count as unknown: for 917Q
 * with the premium grade it gives T-447, not T-467.
 */
const destinations = { US: '1840', JP: '2392', CN: '6156', TW: '3158', other: ' 1840' }

const watch = (serialNumber: string, destination = destinations.US, grade = Grade.NORMAL) =>
  DeviceInformationData.fromJSON(
    JSON.stringify({ pairingId: 'a', hardwareInfo: { serialNumber }, productInfo: { destination, grade } }),
  )!

// The first four rows share the ending 017Q, which is Q710 backwards, so the ninth character
// decides: F, 9 and 1 have a model, 2 has none.
test.each([
  ['00012300FAX7017Q', 'RK-600'],
  ['000123009AX7017Q', 'RK-500'],
  ['000123001AX7017Q', 'RK-400'],
  ['000123002AX7017Q', null],
  ['00012300FAX7117Q', 'RK-700'],
  ['00012300FAX7217Q', 'RK-200'],
  ['00012300FAX7317Q', 'RK-750'],
  ['00012300FAX7417Q', 'RK-620'],
  ['00012300FAX7517Q', 'RK-220'],
  ['00012300FAX7XXXX', null],
  ['0001', null],
])('the serial number %s is that of a %s', (serialNumber, name) => {
  expect(watch(serialNumber).getDeviceName()).toBe(name)
})

test.each([
  // For the United States, Japan, China, Taiwan and a destination that nobody knows.
  ['617Q', Grade.NORMAL, ['T-27', null, 'T-20', null, 'T-27']],
  ['717Q', Grade.PREMIUM, ['T-407', 'T-400', 'T-400', 'T-400', 'T-407']],
  ['817Q', Grade.NORMAL, ['T-67', 'T-60', 'T-60', 'T-60', 'T-67']],
  ['917Q', Grade.PREMIUM, ['T-467', 'N-450', null, 'N-450', 'T-447']],
  ['917Q', Grade.NORMAL, ['T-447', 'T-450', null, null, 'T-447']],
  ['027Q', Grade.NORMAL, [null, null, 'W-200', null, 'W-200']],
])('the models that end in %s with grade %i are named by destination', (type, grade, names) => {
  const named = Object.values(destinations).map((one) => watch(`00012300FAX7${type}`, one, grade).getDeviceName())
  expect(named).toEqual(names)
})

test('the serial number tells where a watch comes from', () => {
  const { hardwareInfo } = watch('00012300FAX7017Q')
  expect(hardwareInfo!.getCarpellaDeviceNumber()).toBe('000123')
  expect(hardwareInfo!.getProductionType()).toBe('A')
  expect(hardwareInfo!.getProductionMonth()).toBe(10)
  expect(hardwareInfo!.getProductionYear()).toBe(7)
  expect(['1', '9', 'X', 'Y', 'W', 'Z', '0', '12', ''].map((one) => hardwareInfo!.parseMonth(one))).toEqual([
    1, 9, 10, 11, 12, 0, 0, 0, 0,
  ])
  const unread = new DeviceHardwareInformationData()
  expect([unread.getModelType(), unread.getModel()]).toEqual([ModelTypeDefine.UNKNOWN, DeviceModel.UNKNOWN])
})

test('a pairing comes back as it was stored, also with a part missing', () => {
  // The result is compared as text, so the false, the null and the order of the members must all
  // survive.
  const json =
    '{"pairingId":"a","productInfo":{"destination":"2392","isGrade":false},"firmwareInfo":{"version":"1.10"},"hardwareInfo":null}'
  const pairing = DeviceInformationData.fromJSON(json)!
  expect(JSONConverter.toJSON(pairing)).toBe(json)
  expect(pairing.productInfo!.getDestinationCode()).toBe(DeviceDestinationCode.JP)
  expect(pairing.getDeviceName()).toBeNull()
  expect(DeviceInformationData.fromJSON('null')).toBeNull()
})

test('members are found by their exact name only', () => {
  expect(memberByName(ModelTypeDefine, 'Q710')).toBe(0)
  expect(memberByName(DeviceModel, 'P618')).toBe(8)
  // A plain look-up would also find inherited members such as `constructor` and, in a numeric
  // enum, the name behind '7'.
  for (const name of ['q710', 'Q71', '7', 'constructor', '__proto__', 7, null, undefined]) {
    expect(memberByName(ModelTypeDefine, name)).toBe(ModelTypeDefine.UNKNOWN)
  }
})
