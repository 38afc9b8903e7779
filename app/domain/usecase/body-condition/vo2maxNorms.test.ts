/*
 * Checks the widths of the bands, the place of a value on the scale and its band.
 */
import { expect, test } from 'vitest'
import { rateVo2max } from './vo2maxNorms'

// For 45 at 35: (45 - 28.7) / (62.4 - 28.7) is 48.37 percent, and two limits are passed, so it is
// band 3. A value below the scale stands at 0.
test.each([
  [35, true, 45, [36.5, 10.09, 9.2, 20.18, 24.04], 48.37, 3],
  // Beyond the scale, which is the usual one again for the next value.
  [72, false, 50, [20.7, 8.16, 10.5, 18.95, 41.69], 97.08, 5],
  [72, false, 40, [27.84, 10.98, 14.12, 25.49, 21.57], 91.37, 5],
  [25, true, 20, [36.18, 9.97, 15.38, 14.53, 23.93], 0, 1],
  [29, false, 39.5, [32.32, 12.2, 13.72, 18.9, 22.87], 44.51, 3],
  [30, false, 39.5, [33.44, 9.6, 14.24, 19.54, 23.18], 52.32, 3],
])('at %i, male: %s, a VO2max of %d is rated', (age, isMale, value, widths, now, band) => {
  expect(rateVo2max(age, isMale, value)).toMatchObject({ widths, now, label: `STR_TRENDS_VO2MAX-00${band}` })
})

test('without a value there is only the scale', () => {
  expect(rateVo2max(0, true, 0)).toMatchObject({ limits: [29.5, 42.2, 45.7, 51.1, 56.2, 64.6], now: null, label: null })
})
