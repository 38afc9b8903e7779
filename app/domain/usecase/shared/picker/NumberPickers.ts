/*
 * Builds the wheels for picking a whole number, a decimal or a number digit by digit, and passes
 * them to `pick`. A method lists its rows with `numbers`, sets each wheel to the current value
 * with `wheel`, and puts empty columns and the unit around them. On OK the chosen rows come back
 * from left to right and, where there are several, are joined into one number for the callback; on
 * cancel the callback isn't called. Nothing is stored between calls, but methods that delegate
 * need `this`, so they can't be passed around detached.
 */
import { decimalPoint } from '@/filter/decimalPoint'
import { DUMMY_TEXT, numbers, pick, still, wheel, type Column, type Part } from './columns'

type Picked = (value: number) => void
type WithUnit = [min: number, max: number, interval: number, unit: string, value: number, callback: Picked]

/** Pickers of numbers. None of them checks a value beyond the rows that it lists. */
export class NumberPickers {
  integer(min: number, max: number, interval: number, value: number, callback: Picked): void {
    // The value's own text goes along because it may match no row. With rows 0, 5 and 10 and a
    // value of 7, the wheel stands at 0 while the preselected text is "7".
    pick([2, wheel(numbers(min, max, interval), value, String(value)), 2], callback)
  }

  integerUnit(min: number, max: number, interval: number, unit: string, value: number, callback: Picked): void {
    pick([2, wheel(numbers(min, max, interval), value, String(value)), unit, 2], callback)
  }

  poolsize(...given: WithUnit): void {
    this.integerUnit(...given)
  }

  trainingtime(...given: WithUnit): void {
    this.integerUnit(...given)
  }

  trainingdistance(...given: WithUnit): void {
    this.integerUnit(...given)
  }

  combination(...given: WithUnit): void {
    this.integerUnit(...given)
  }

  repetition(...given: WithUnit): void {
    this.integerUnit(...given)
  }

  metronome(...given: WithUnit): void {
    this.integerUnit(...given)
  }

  decimal(min: number, max: number, interval: number, value: number, callback: Picked): void {
    // Rounding `min` up keeps whole numbers below it off the wheel: a minimum of 0.5 starts at 1,
    // where `decimalUnit` starts at 0.
    const whole = wheel(numbers(Math.ceil(min), max), Math.floor(value), String(Math.floor(value)))
    pick([2, whole, decimalPoint(), tenths(interval, value), 2], (...digits) => callback(join(digits)))
  }

  decimalUnit(min: number, max: number, interval: number, unit: string, value: number, callback: Picked): void {
    const whole = wheel(numbers(Math.floor(min), max), Math.floor(value), String(Math.floor(value)))
    pick(besideUnit(unit, whole, decimalPoint(), tenths(interval, value)), (...digits) => callback(join(digits)))
  }

  secondDecimalPlaceUnit(...[min, max, interval, unit, value, callback]: WithUnit): void {
    const whole = wheel(numbers(Math.floor(min), max), Math.floor(value))
    pick(besideUnit(unit, whole, decimalPoint(), hundredths(interval, value)), (...digits) => callback(join(digits, 2)))
  }

  speed(...[min, max, interval, unit, value, callback]: WithUnit): void {
    const whole = wheel(numbers(Math.ceil(min), max), Math.floor(value))
    pick([3, whole, decimalPoint(), tenths(interval, value), unit, 2], (...digits) => callback(join(digits)))
  }

  distance(...given: WithUnit): void {
    this.speed(...given)
  }

  /** One wheel for each digit. The wheels can show more than `max`, which the caller has to bear in mind. */
  integerSplitDigitsPicker(...[, max, interval, unit, value, callback]: WithUnit): void {
    // A place that `max` doesn't reach becomes a still blank. With a maximum of 1500, the two
    // highest places are blank, the thousands offer 0 and 1, and the lower ones 0 to 9.
    const places = [100_000, 10_000, 1000, 100, 10].map((place): Column => {
      const digit = Math.floor(value / place) % 10
      const top = Math.floor(max / place)
      return top ? wheel(numbers(0, Math.min(top, 9)), digit) : still(DUMMY_TEXT, String(digit))
    })
    const units = numbers(0, 9, interval)
    // Steps down to the nearest listed digit: with an interval of 5 the rows are 0 and 5, so a
    // value ending in 4 stands at 0.
    const chosen = units.findLast((row) => row.value <= value % 10)!
    // Still columns hand over nothing, so only real digits are joined: 1, 2, 3 and 0 give 1230.
    pick([...places, wheel(units, chosen.value), unit, 1], (...digits) => callback(Number(digits.join(''))))
  }
}

/** The longer the unit's name, the fewer empty columns leave it room. */
function besideUnit<Value>(unit: string, ...parts: Part<Value>[]): Part<Value>[] {
  if (unit.length < 4) return [3, ...parts, unit, 2]
  return [unit.length < 6 ? 2 : 1, ...parts, unit, 1]
}

const digitsAfterPoint = (value: number): string => String(value).split('.')[1] ?? ''

const tenths = (interval: number, value: number): Column<number> =>
  wheel(numbers(0, 9, Math.floor(interval * 10)), Number(digitsAfterPoint(value)))

const hundredths = (interval: number, value: number): Column<number> =>
  wheel(numbers(0, 99, Math.floor(interval * 100), 2), Number(digitsAfterPoint(value).slice(0, 2).padEnd(2, '0')))

const join = ([whole, fraction]: number[], digits = 1): number =>
  Number(`${whole}.${String(fraction).padStart(digits, '0')}`)
