/*
 * Table tests that first send codes through `readErrorCode` and `errorCodeText` together, then
 * look at the object handed from one to the other.
 */
import { expect, test } from 'vitest'
import { errorCodeText, readErrorCode, type ErrorCode } from './errorCode'

// 0x1234567 on screen 12345 is cut from the left on both sides: the last six hex digits 234567
// give 23 and 4567, the screen gives 2345. A sub code counts just for codes beginning with 615.
test.each<[ErrorCode, number | null | undefined, ErrorCode, string | null]>([
  [0x702001, 3, 0x123456, '70-0003-2001'],
  [String(0x900002), undefined, undefined, '90-XXXX-0002'],
  [0x615001, 40, undefined, '61-0040-5001-000000'],
  [0x615001, 40, '', '61-0040-5001-000000'],
  [0x615001, 40, 0x6020ab, '61-0040-5001-6020ab'],
  [0x402109, 9000, null, '40-9000-2109'],
  [0, null, undefined, '00-XXXX-0000'],
  [0x1234567, 12345, undefined, '23-2345-4567'],
  [null, 3, 5, null],
  ['', 3, 5, null],
])('code %j on screen %j with %j', (code, screen, subCode, text) => {
  expect(errorCodeText(readErrorCode(code, screen, subCode))).toBe(text)
})

// `toStrictEqual` also fails on a key that is there but undefined, so unknown parts must be left
// out altogether.
test.each<[ErrorCode, number | undefined, ErrorCode, object]>([
  [0x900002, undefined, 5, { errorCode: '900002' }],
  [0x615001, 40, 7, { errorCode: '615001', displayId: 40, subErrorCode: '000007' }],
  [undefined, 40, 7, { displayId: 40 }],
])('of code %j on screen %j with %j only what is known is reported', (code, screen, subCode, reported) => {
  expect(readErrorCode(code, screen, subCode)).toStrictEqual(reported)
})
