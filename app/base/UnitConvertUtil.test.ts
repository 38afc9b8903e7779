/*
 * Fixes the results of the unit conversions and roundings to the last bit. `toBe` allows no
 * tolerance, so even regrouping a multiplication can make a row fail. Each table also feeds in
 * missing values, which must give null and not zero.
 */
import { expect, test } from 'vitest'
import { UnitConvertUtil as Units } from './UnitConvertUtil'

test.each([
  [Units.convertMeterToYard, 0.9144, 1],
  [Units.convertYardToMeter, 100, 91.44],
  [Units.convertMeterToMile, 1609.344, 1],
  [Units.convertMileToMeter, 2, 3218.688],
  [Units.convertMeterToFeet, 0.3048, 1],
  [Units.convertKirogramToPound, 60, 132.27369058431728],
  [Units.convertPoundToKirogram, 66.2, 30.02864728770886],
  [Units.convertCentimeterToInch, 254, 100],
  [Units.convertInchToCentimeter, 100, 254],
  [Units.convertPaceKirometerToMile, 300, 482.8032],
  [Units.convertPaceMileToKirometer, 482.8032, 300],
  [Units.convertPaceMeterToYard, 100, 91.44],
  [Units.convertTemperatureCelsiusToFahrenheit, 20, 68],
  [Units.convertTemperatureCelsiusToFahrenheit, 99.9, 211.82000000000002],
  [Units.convertTemperatureFahrenheitToCelsius, 212, 100],
  [Units.convertPressureHectopascalToInchOfMercury, 1, 0.029530102247979032],
  [Units.convertCentisecondToMinutes, 9000, 1.5],
  [Units.convertMinuteToSecond, 1.5, 90],
] as const)('%o of %d', (convert, value, result) => {
  expect(convert(value)).toBe(result)
  // Screens may hand over text, which must give the very same number.
  expect(convert(String(value))).toBe(result)
  // `Number` would turn the two blank texts into 0.
  for (const missing of [null, undefined, NaN, '', ' ', 'five']) expect(convert(missing)).toBeNull()
})

test('heights are whole feet and inches', () => {
  const feetAndInches = (ft: number, inches: number) => ({ ft, in: inches })
  expect(Units.convertCentimeterToFeetInch(170)).toEqual(feetAndInches(5, 7))
  // 182 cm are 71.65 inches, rounded to 72: six feet, not five feet and twelve inches.
  expect(Units.convertCentimeterToFeetInch(182)).toEqual(feetAndInches(6, 0))
  expect(Units.convertCentimeterToFeetInch(101.6)).toEqual(feetAndInches(3, 4))
  expect(Units.convertCentimeterToFeetInch(null)).toBeNull()
  expect(Units.convertFeetInchToCentimeter(5, 7)).toBe(170.18)
  // A missing part counts as zero: 60 inches are 152.4 cm.
  expect(Units.convertFeetInchToCentimeter(5, null)).toBe(152.4)
  expect(Units.convertFeetInchToCentimeter(undefined, '')).toBeNull()
})

// Some rows hold binary fractions as they are: 1.005 * 100 falls just short of 100.5 and gives 1,
// while 0.07 * 100 lies just above 7 and is raised to 8. Digits of 1.9 count as 1.
test.each([
  [Units.roundFractionDigits, 1.005, 2, 1],
  [Units.roundFractionDigits, 2.345, 2, 2.35],
  [Units.roundFractionDigits, -2.5, 0, -2],
  [Units.roundFractionDigits, 1234.5678, -2, 1200],
  [Units.roundFractionDigits, 1.26, 1.9, 1.3],
  [Units.floorFractionDigits, 0.29, 2, 0.28],
  [Units.ceilFractionDigits, 0.07, 2, 0.08],
  [Units.roundTotalDigits, 16.09344, 4, 16.09],
  [Units.roundTotalDigits, 123456, 2, 120000],
  [Units.roundTotalDigits, 99.95, 3, 100],
  [Units.roundTotalDigits, 0.123, 2, 0.123],
  [Units.floorTotalDigits, -1234, 2, -1300],
  [Units.ceilTotalDigits, 1201, 2, 1300],
  [Units.roundTotalDigits, 5, 0, null],
] as const)('%o of %d to %d digits', (round, value, digits, result) => {
  expect(round(value, digits)).toBe(result)
  expect(round(null, digits)).toBeNull()
  expect(round(value, undefined)).toBeNull()
})

// The object's keys arrive as text, so this reads text as well. The powers of ten are the edge
// cases.
test('counts the digits before the decimal point, and from -1 down below 1', () => {
  const counts = { 0: 1, 9.99: 1, 10: 2, [-10]: 2, 99: 2, 100: 3, 1: 1, 0.5: -1, 0.05: -2 }
  for (const [value, count] of Object.entries(counts)) expect(Units.numberOfDigits(value)).toBe(count)
})
