import { DateTime } from '@/base/dates'
import { translate } from '@/base/translation'
import { TimeStyle } from '@/domain/entity/constant/settings'
import { hourOnDial, inHalfOfDay } from '@/filter/timeFilters'
import { numbers, padded, pick, wheel, type Column } from './columns'

type Picked = (value: number) => void
type PickedPair = (larger: number, smaller: number) => void
type Clock<Words> = [min: number, max: number, interval: number, unit: Words, value: number, callback: Picked]

const MINUTE = 60
const HOUR = 3600

/** Pickers of durations, in seconds, and of clock times, as hours x 100 + minutes. */

export function ss(min: number, max: number, _interval: number, value: number, callback: Picked): void {
  const seconds = wheel(numbers(Math.ceil(min), max), value, String(value))
  pick([2, seconds, word('SECONDS'), 2], callback)
}

/** Hands over minutes and seconds. */
export function mmss(
  min: number,
  max: number,
  interval: number,
  value: number,
  callback: PickedPair,
  optUnit?: string | null,
): void {
  const countsSeconds = interval < MINUTE
  const firstMinute = min >= MINUTE ? Math.ceil(min / MINUTE) : 0
  const minutes = numbers(firstMinute, Math.floor(max / MINUTE), countsSeconds ? 1 : interval / MINUTE)
  const seconds = countsSeconds ? numbers(0, 59, interval, 2) : numbers(0, 0, 1, 2)
  const [minute, second] = [Math.floor(value / MINUTE), value % MINUTE]
  const wheels = [
    wheel(minutes, minute, String(minute)),
    word('MINUTES'),
    wheel(seconds, second, padded(second)),
    word('SECONDS'),
  ]
  pick(isGiven(optUnit) ? [2, ...wheels, optUnit, 1] : [3, ...wheels, 3], callback)
}

/** Hands over hours and minutes. */
export function hhmm(min: number, max: number, interval: number, value: number, callback: PickedPair): void {
  const lastHour = Math.floor(max / HOUR)
  const [firstMinute, lastMinute] = lastHour ? [0, 59] : [min, max].map((seconds) => Math.floor(seconds / MINUTE))
  const [hour, minute] = [Math.floor(value / HOUR), Math.floor((value % HOUR) / MINUTE)]
  const hours = wheel(numbers(0, lastHour), hour, String(hour))
  const minutes = wheel(numbers(firstMinute, lastMinute, interval / MINUTE, 2), minute, padded(minute))
  pick([1, hours, word('HOURS'), minutes, word('MINUTES'), 1], callback)
}

/** As minutes x 100 + seconds, with the words for both. */
export function lap(
  ...[min, max, interval, [minuteWord, secondWord], value, callback]: Clock<readonly [string, string]>
): void {
  const { larger, smaller } = split(value)
  const minutes = wheel(numbers(Math.ceil(min), max), larger)
  const seconds = wheel(numbers(0, 59, interval, 2), smaller)
  pick([3, minutes, minuteWord, seconds, secondWord, 3], (minute, second) => callback(minute * 100 + second))
}

/**
 * By the twelve hours of a dial; the words are those for AM, for PM and between hours and minutes. The wheels stand as the
 * user's language writes a time.
 */
export function time(
  ...[min, max, interval, [am, pm, between], value, callback]: Clock<readonly [string, string, string]>
): void {
  const { larger, smaller } = split(value)
  const half = wheel(
    [am, pm].map((text, index) => ({ text, value: index * 12 })),
    value >= 1200 ? 12 : 0,
  )
  const shownHour = hourOnDial(larger)
  const earlier = hourOnDial(0) ? 0 : 1
  const hours = wheel(numbers(Math.ceil(min) - earlier, max - earlier), shownHour, String(shownHour))
  const dial = [hours, between, clockMinutes(interval, smaller)]
  const choose = (halfDay: number, hour: number, minute: number) => callback((halfDay + (hour % 12)) * 100 + minute)
  if (inHalfOfDay(0, ':').startsWith(':')) {
    pick([1, ...dial, half, 1], (hour, minute, halfDay) => choose(halfDay, hour, minute))
  } else pick([1, half, ...dial, 1], choose)
}

export function time24(...[min, max, interval, [between], value, callback]: Clock<readonly [string]>): void {
  const { larger, smaller } = split(value)
  const hours = wheel(numbers(Math.ceil(min), max), larger, String(larger))
  pick([1, hours, between, clockMinutes(interval, smaller), 1], (hour, minute) => callback(hour * 100 + minute))
}

/** A time such as "23:18", on the clock that the user reads. It has no date, so no hour is left out where one is skipped. */
export function timeOfDay(shown: string, style: string, callback: (time: string) => void): void {
  const value = Number(shown.replace(':', ''))
  const choose = (chosen: number): void => {
    const { larger, smaller } = split(chosen)
    callback(`${padded(larger)}:${padded(smaller)}`)
  }
  if (style === TimeStyle.TWELVE_TENSE) time(1, 12, 1, clockWords(), value, choose)
  else time24(0, 23, 1, [translate('STR_DEVSET_UNIT_COLON')], value, choose)
}

/** Hands over today at that time, whatever the day of the given date. */
export function time24WithDate(date: DateTime, callback: (time: DateTime) => void): void {
  time24(0, 23, 1, [translate('STR_DEVSET_UNIT_COLON')], clockTime(date), (chosen) => callback(today(chosen)))
}

/** As `time24WithDate`, by the twelve hours of a dial. */
export function timeWithDate(date: DateTime, callback: (time: DateTime) => void): void {
  time(1, 12, 1, clockWords(), clockTime(date), (chosen) => callback(today(chosen)))
}

const isGiven = (text: string | null | undefined): text is string => text !== null && text !== undefined

const word = (unit: 'HOURS' | 'MINUTES' | 'SECONDS'): string => translate(`STR_DEVSET_UNIT_${unit}_PICKER`)

export const clockWords = () =>
  [inHalfOfDay(0, '').trim(), inHalfOfDay(12, '').trim(), translate('STR_DEVSET_UNIT_COLON')] as const

const clockMinutes = (interval: number, minute: number): Column<number> =>
  wheel(numbers(0, 59, interval, 2), minute, padded(minute))

/** 1305 is 13 and 5. */
const split = (value: number): { larger: number; smaller: number } => ({
  larger: Math.floor((value % 10_000) / 100),
  smaller: value % 100,
})

/** By the date's own clock: a workout abroad began at the hour that the runner saw there. */
const clockTime = ({ hour, minute }: DateTime): number => hour * 100 + minute

function today(time: number): DateTime {
  const { larger: hour, smaller: minute } = split(time)
  return DateTime.local().startOf('day').set({ hour, minute })
}
