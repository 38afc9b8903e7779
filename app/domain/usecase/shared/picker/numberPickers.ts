/*
 * Offers number pickers as plain functions, so that they can be handed on without an object. Each
 * turns its range and current value into wheels, lays them out between empty columns, and lets
 * `pick` show them. The chosen rows return from left to right, and a function with several wheels
 * puts them together again before it calls back. Decimals are split into a whole and a fraction
 * wheel by way of the number's text, and `join` reverses that.
 */
import { decimalPoint } from '@/base/translation'
import { DUMMY_TEXT, numbers, pick, still, wheel, type Column, type Part } from './columns'

type Picked = (value: number) => void
type WithUnit = [min: number, max: number, interval: number, unit: string, value: number, callback: Picked]

/** Pickers of numbers. None of them checks a value beyond the rows that it lists. */

export function integer(min: number, max: number, interval: number, value: number, callback: Picked): void {
  pick([2, wheel(numbers(min, max, interval), value, String(value)), 2], callback)
}

export function integerUnit(...[min, max, interval, unit, value, callback]: WithUnit): void {
  pick([2, wheel(numbers(min, max, interval), value, String(value)), unit, 2], callback)
}

export function decimal(min: number, max: number, interval: number, value: number, callback: Picked): void {
  // The first row is the lowest whole number not below `min`: 1 for a minimum of 0.5. A value of
  // 0.7 then finds no row for its 0 and stands at 1, though "0" is its preselected text.
  const whole = wheel(numbers(Math.ceil(min), max), Math.floor(value), String(Math.floor(value)))
  pick([2, whole, decimalPoint(), tenths(interval, value), 2], (...digits) => callback(join(digits)))
}

export function decimalUnit(...[min, max, interval, unit, value, callback]: WithUnit): void {
  // Rounded down, so that a minimum of 0.5 still lets the user reach 0.5 to 0.9 by way of a whole
  // 0.
  const whole = wheel(numbers(Math.floor(min), max), Math.floor(value), String(Math.floor(value)))
  pick(besideUnit(unit, whole, decimalPoint(), tenths(interval, value)), (...digits) => callback(join(digits)))
}

export function secondDecimalPlaceUnit(...[min, max, interval, unit, value, callback]: WithUnit): void {
  const whole = wheel(numbers(Math.floor(min), max), Math.floor(value))
  pick(besideUnit(unit, whole, decimalPoint(), hundredths(interval, value)), (...digits) => callback(join(digits, 2)))
}

export function speed(...[min, max, interval, unit, value, callback]: WithUnit): void {
  const whole = wheel(numbers(Math.ceil(min), max), Math.floor(value))
  pick([3, whole, decimalPoint(), tenths(interval, value), unit, 2], (...digits) => callback(join(digits)))
}

/** One wheel for each digit. The wheels can show more than `max`, which the caller has to bear in mind. */
export function integerSplitDigitsPicker(...[, max, interval, unit, value, callback]: WithUnit): void {
  const places = [100_000, 10_000, 1000, 100, 10].map((place): Column => {
    const digit = Math.floor(value / place) % 10
    // How often the place fits into `max`; zero means that no number up to `max` needs this digit.
    // For 1500 it is 1 at the thousands and 15 at the hundreds, which the wheel cuts to 9.
    const top = Math.floor(max / place)
    return top ? wheel(numbers(0, Math.min(top, 9)), digit) : still(DUMMY_TEXT, String(digit))
  })
  const units = numbers(0, 9, interval)
  // Takes the last row not above the final digit, as an interval over 1 leaves digits out. Row 0
  // is there for any value from zero up.
  const chosen = units.findLast((row) => row.value <= value % 10)!
  pick([...places, wheel(units, chosen.value), unit, 1], (...digits) => callback(Number(digits.join(''))))
}

/** From -9999 to 9999. */
export function altitude(...[, , , unit, value, callback]: WithUnit): void {
  const sign = wheel(
    [
      { text: '-', value: -1 },
      { text: '+', value: 1 },
    ],
    value < 0 ? -1 : 1,
  )
  // The sign has its own wheel, so the digits come from the absolute value; rounding a negative
  // quotient down would give wrong ones. For -120 they are 0, 1, 2 and 0.
  const digits = [1000, 100, 10, 1].map((place) => wheel(numbers(0, 9), Math.floor(Math.abs(value) / place) % 10))
  // The sign stands leftmost and so arrives first, as the factor for the joined digits.
  pick([2, sign, ...digits, unit, 1], (factor, ...chosen) => {
    const amount = Number(chosen.join(''))
    // There is no "-0" in a display.
    callback(amount && factor * amount)
  })
}

/** What the watch's settings call them. */
export {
  integerUnit as poolsize,
  integerUnit as trainingtime,
  integerUnit as trainingdistance,
  integerUnit as combination,
  integerUnit as repetition,
  integerUnit as metronome,
  speed as distance,
}

/** The longer the unit's name, the fewer empty columns leave it room. */
function besideUnit<Value>(unit: string, ...parts: Part<Value>[]): Part<Value>[] {
  if (unit.length < 4) return [3, ...parts, unit, 2]
  return [unit.length < 6 ? 2 : 1, ...parts, unit, 1]
}

const digitsAfterPoint = (value: number): string => String(value).split('.')[1] ?? ''

const tenths = (interval: number, value: number): Column<number> =>
  wheel(numbers(0, 9, Math.floor(interval * 10)), Number(digitsAfterPoint(value)))

/**
 * Padding on the right keeps the place value: 5.5 has the digits "5", which become 50 hundredths,
 * while 5.05 stays at 5.
 */
const hundredths = (interval: number, value: number): Column<number> =>
  wheel(numbers(0, 99, Math.floor(interval * 100), 2), Number(digitsAfterPoint(value).slice(0, 2).padEnd(2, '0')))

/**
 * The zero in front keeps small fractions small: 5 and 5 with two digits give 5.05, not 5.5.
 */
const join = ([whole, fraction]: number[], digits = 1): number =>
  Number(`${whole}.${String(fraction).padStart(digits, '0')}`)
