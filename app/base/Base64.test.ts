/*
 * Checks the encoder against Node's `Buffer` and reads each text back to the same bytes.
 */
import { expect, test } from 'vitest'
import { Base64 } from './Base64'

test('writes and reads every length as the standard does', () => {
  // The lengths cover whole groups of three and tails of one and two bytes.
  for (let length = 0; length < 70; length++) {
    const bytes = Uint8Array.from({ length }, (_, index) => (index * 97 + length) % 256)
    const text = Buffer.from(bytes).toString('base64')
    expect(Base64.fromArrayBuffer(bytes.buffer)).toBe(text)
    expect(new Uint8Array(Base64.toArrayBuffer(text))).toEqual(bytes)
  }
})

test('reads over white space and missing pads, but nothing foreign', () => {
  expect(new Uint8Array(Base64.toArrayBuffer('A Q\r\nI'))).toEqual(new Uint8Array([1, 2]))
  // A lone fifth character, the URL alphabet, an inner pad and an incomplete padding.
  for (const text of ['AQIDB', 'AQ-_', 'AQ=I', 'TWFuAA=']) expect(() => Base64.toArrayBuffer(text)).toThrow()
})
