/*
 * Runs the checks of form fields over tables of values that must pass or fail, then tries ranges,
 * decimals and cuts. The last test also measures time, with very long texts that break the
 * patterns only at their end.
 */
import { expect, test } from 'vitest'
import { ValidationUtil as Check } from './ValidationUtil'

/**
 * One character but two UTF-16 units, which are what length and slice count.
 */
const emoji = '\u{1f3c3}'

test.each([
  {
    check: 'isNumber',
    passes: ['', null, '0', '-0', '12.5', '-0.25', 12.5],
    fails: ['01', '.5', '5.', '+5', '1e5', '1-1', '1.5\n'],
  },
  { check: 'isInteger', passes: ['', '007', '-12'], fails: ['1-1', '1.0', '-', '١'] },
  { check: 'isAlphanum', passes: ['', 'aZ09'], fails: ['a b', 'é', '_'] },
  { check: 'isHalfwidth', passes: ['', 'a b', '\u3000', '\u00a0\n', '!}'], fails: ['~', 'Ａ', emoji] },
  {
    check: 'isEmail',
    passes: ['', 'a@b.c', 'a\\.~b@x-1.co.jp'],
    fails: ['.a@b.c', 'a@b', 'a@b..c', '@b.c', 'a@b.c ', 'a@@b.c'],
  },
  {
    check: 'isValidGlobalIdMailAddress',
    passes: ['.a@b.c', "o'neil+{x}@b.c"],
    fails: ['', null, 'a\\b@b.c', 'a@b', 'a,b@b.c'],
  },
  {
    check: 'isValidGlobalIdPassword',
    passes: ['aZ0!#$%&*+=?@_-'],
    fails: ['', undefined, 'a b', 'a~', 'a.b', 'a^'],
  },
  { check: 'isEmoji', passes: [`a${emoji}`], fails: ['', null, 'a', '\ud83c', '♥'] },
] as const)('$check', ({ check, passes, fails }) => {
  for (const value of passes) expect(Check[check](value), JSON.stringify(value)).toBe(true)
  for (const value of fails) expect(Check[check](value), JSON.stringify(value)).toBe(false)
})

test('ranges include their ends, and what is no number is for another check', () => {
  // 'abc' becomes NaN, which is neither below nor above a bound, so it passes; '' becomes 0 and
  // falls below 1. A least bound of null is 0 and turns -5 down, where undefined sets none.
  const cases: [...Parameters<typeof Check.isRangeValue>, boolean][] = [
    [5, 1, 5, true],
    ['1', 1, 5, true],
    ['abc', 1, 5, true],
    ['', 1, 5, false],
    [null, 0, 5, true],
    [5, undefined, 4, false],
    [-5, undefined, 4, true],
    [-5, null, 4, false],
  ]
  for (const [value, min, max, passes] of cases) expect(Check.isRangeValue(value, min, max), String(value)).toBe(passes)
  expect(Check.isRangeLength(emoji, 2, 2)).toBe(true)
  expect(Check.isRangeLength(null, 1)).toBe(false)
  expect(Check.isRangeLength(12345, undefined, 4)).toBe(false)
})

test('decimals are those behind the first point', () => {
  const cases: [string, number, boolean][] = [
    ['12.345', 2, false],
    ['12.34', 2, true],
    ['12', 0, true],
    ['12.', 0, true],
    ['1.5.123', 1, true],
  ]
  for (const [value, length, passes] of cases) expect(Check.isDecimal(value, length), value).toBe(passes)
})

test('no cut goes through an emoji', () => {
  // For 1234 and the emoji, a cut at 5 would split units 4 and 5, so it moves back to 4. A
  // negative offset counts as 0, since slice would count it from the end.
  const cases: [string, number, string][] = [
    ['123456', 5, '12345'],
    [`1234${emoji}`, 5, '1234'],
    [`123${emoji}4`, 5, `123${emoji}`],
    [emoji, 1, ''],
    ['12', 0, ''],
    ['12', -1, ''],
    ['12', 50, '12'],
  ]
  for (const [text, offset, cut] of cases) expect(Check.sanitizeForSurrogatePair(text, offset)).toBe(cut)
})

test('a long text that fails at its end is turned down at once', () => {
  const long = 200_000
  const hostile = ['a', '1', ' ', '.', '1.', 'a@a.', '@', '-'].map((part) => `a@${part.repeat(long)}\u3042`)
  const before = performance.now()
  // Without the leading a@ the number patterns get into the run as well.
  for (const text of [...hostile, ...hostile.map((one) => one.slice(2))]) {
    for (const check of ['isNumber', 'isInteger', 'isEmail', 'isValidGlobalIdMailAddress'] as const) {
      expect(Check[check](text)).toBe(false)
    }
    Check.isDecimal(text, 1)
    Check.isHalfwidth(text)
  }
  expect(performance.now() - before).toBeLessThan(2000)
})
