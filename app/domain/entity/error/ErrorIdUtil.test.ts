/*
 * Checks the text made from a failure's codes, character by character, and the dialogs chosen for
 * a watch's failures with and without pairing.
 */
import { expect, test } from 'vitest'
import { DeviceComponentErrorCode as Code } from './DeviceComponentServiceError'
import { ErrorDialogPattern as Pattern } from './ErrorDialogPattern'
import { ErrorIdUtil } from './ErrorIdUtil'

// 0x401107 is written as 401107 and split after two characters into 40 and 1107. Screens are
// padded or cut to their last four digits, so 12345 gives 2345. Source 61 has the extended part
// even when it is null.
test.each<[string, ...Parameters<typeof ErrorIdUtil.create>]>([
  ['90-0030-0002', 0x900002, 30],
  ['40-9000-1107', 0x401107, 9000],
  ['40-9000-1107', 0x401107, 9000, 0],
  ['61-0030-1001-000000', 0x611001, 30, null],
  ['61-0030-5001-062910', 0x615001, 30, 0x062910],
  ['70-0030-5003-001a2b', 0x705003, 30, 0x1a2b],
  ['0-9000-', 0, 9000],
  ['90-2345-0002', 0x900002, 12345],
])('%s', (id, ...given) => {
  expect(ErrorIdUtil.create(...given)).toBe(id)
})

test('a failure of a watch has its dialog, and some have another while pairing', () => {
  const pattern = ErrorIdUtil.getDeviceComponentErrorMessage
  expect(pattern(Code.PERIPHERAL_NOT_FOUND)).toBe(Pattern.EDLG_BLE_COM_TIMEOUT)
  expect(pattern(Code.PERIPHERAL_NOT_FOUND, true)).toBe(Pattern.EDLG_BLE_DEVICE_NOT_FOUND_AT_PAIR)
  expect(pattern(Code.COMMAND_FLASH_LOCKED, false)).toBe(Pattern.EDLG_BLE_FLASH_LOCKED)
  expect(pattern(Code.COMMAND_FLASH_LOCKED, true)).toBe(Pattern.EDLG_FLASH_LOCKED)
  expect(pattern(Code.COMMAND_IS_BUSY, true)).toBe(Pattern.EDLG_BLE_BUSY)
  expect(pattern(0x900001)).toBe(Pattern.EDLG_BLE_COM)
})
