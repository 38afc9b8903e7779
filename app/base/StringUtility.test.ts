/*
 * Checks the text helpers with values worked out by hand, including texts that are null or exactly
 * at the limit.
 */
import { expect, test } from 'vitest'
import { StringUtility } from './StringUtility'

test('cuts only what is too long', () => {
  const hundred = 'a'.repeat(100)
  expect(StringUtility.cut(`${hundred}b`, 100, '…')).toBe(`${hundred}…`)
  expect(StringUtility.cut(hundred, 100, '…')).toBe(hundred)
  expect(StringUtility.cut('abc', 2)).toBe('ab')
  expect(StringUtility.cut(null, 2)).toBeNull()
})

test('markers come and go without a trace', () => {
  const text = 'ab'.repeat(50)
  const notched = StringUtility.notch(text, 40)
  // Later runs take 39 units, as the marker fills the fortieth place; 21 remain.
  expect(notched.split('\b').map((run) => run.length)).toEqual([40, 39, 21])
  expect(StringUtility.restoreNotch(notched)).toBe(text)
  expect(StringUtility.notch('a'.repeat(40), 40)).toBe('a'.repeat(40))
  expect(StringUtility.notch(null, 40)).toBeNull()
})

test('a text keeps its identity', () => {
  expect(StringUtility.hashCode('abc')).toBe(96354)
  expect(StringUtility.hashCode('')).toBe(0)
  // The sum has overflowed into the sign bit, which must stay.
  expect(StringUtility.hashCode('Maintenance on Sunday')).toBe(-140559772)
})

test('puts a text in the place of another', () => {
  // The sign of the count is ignored: two characters go.
  expect(StringUtility.splice('12345', 1, -2, 'x')).toBe('1x45')
})
