/*
 * Table tests for the variant of `errorCodeText` that takes code, screen and sub code directly and
 * builds the text in one call.
 */
import { expect, test } from 'vitest'
import { errorCodeText, type ErrorCode } from './errorCodeText'

// `String(0x900002)` is the decimal text 9437186, which is turned back into hex 900002 before it
// is split into 90 and 0002.
test.each<[ErrorCode, number | undefined, ErrorCode, string | null]>([
  [0x702001, 3, 0x123456, '70-0003-2001'],
  [String(0x900002), undefined, undefined, '90-XXXX-0002'],
  [0x615001, 40, undefined, '61-0040-5001-000000'],
  [0x615001, 40, '', '61-0040-5001-000000'],
  [0x615001, 40, 0x6020ab, '61-0040-5001-6020ab'],
  [0x402109, 9000, null, '40-9000-2109'],
  [0, undefined, undefined, '00-XXXX-0000'],
  [0x1234567, 12345, undefined, '23-2345-4567'],
  [null, 3, 5, null],
  ['', 3, 5, null],
])('code %j on screen %j with %j', (code, screen, subCode, text) => {
  expect(errorCodeText(code, screen, subCode)).toBe(text)
})
