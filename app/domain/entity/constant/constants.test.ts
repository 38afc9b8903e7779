/*
 * Checks the limits against each other across units, and the time zones against the runtime's own
 * data.
 */
import { expect, test } from 'vitest'
import { HEIGHT, WEIGHT } from './limits'
import { Timezone } from './settings'

test('what is accepted in pounds or inches fits the bounds in kilograms and centimetres', () => {
  // Kilograms per pound, about 0.4536: 396.8 lb gives 179.99 kg, but 396.9 would exceed 180.
  const pound = 29727 / 65535
  expect(WEIGHT.RANGE.MIN.MILE * pound).toBeGreaterThanOrEqual(WEIGHT.RANGE.MIN.METER)
  expect(WEIGHT.RANGE.MAX.MILE * pound).toBeLessThanOrEqual(WEIGHT.RANGE.MAX.METER)
  const centimetres = ({ FT, INCH }: { FT: number; INCH: number }) => (FT * 12 + INCH) * 2.54
  expect(centimetres(HEIGHT.RANGE.MIN.MILE)).toBeGreaterThanOrEqual(HEIGHT.RANGE.MIN.METER)
  expect(centimetres(HEIGHT.RANGE.MAX.MILE)).toBeLessThanOrEqual(HEIGHT.RANGE.MAX.METER)
})

test('every time zone on offer exists', () => {
  // `Intl.DateTimeFormat` throws a RangeError for a zone the runtime doesn't know.
  for (const timeZone of Object.values(Timezone))
    expect(() => new Intl.DateTimeFormat('en', { timeZone })).not.toThrow()
})
