import { DateTime, formatDate, IANAZone } from '@/base/dates'
import { FatalError } from './FatalError'
import { ErrorCode } from './HalcyxConstants'
import type { ParseableFormat } from './ParseableFormat'

const units = ['year', 'month', 'week', 'day', 'hour', 'minute', 'second', 'millisecond'] as const
type Unit = (typeof units)[number]

/** Undefined for others: screens pass "custom" as a unit, and the date then stays as it is. */
const unitOf = (name: string): Unit | undefined => units.find((unit) => name === unit || name === `${unit}s`)

/** Months count from 0. */
type Fields = Partial<Record<Exclude<Unit, 'week'>, number>>

/**
 * A date with the zone in which it is read. No operation changes it; those that move it give a new one.
 * Weeks begin on Sunday, "isoWeek" on Monday.
 */
export class HalcyxDate {
  constructor(
    readonly dateTimeValue: DateTime,
    /** Whether it is the user's clock time, and not an instant that came with its offset. */
    readonly isLocalTime: boolean,
    readonly parseableFormat?: ParseableFormat,
  ) {}

  startOf(unit: string): HalcyxDate {
    return this.with(toEdge(this.dateTimeValue, 'startOf', unit))
  }

  endOf(unit: string): HalcyxDate {
    return this.with(toEdge(this.dateTimeValue, 'endOf', unit))
  }

  add(amount: number, unit: string): HalcyxDate {
    const known = unitOf(unit)
    return known ? this.with(this.dateTimeValue.plus({ [known]: amount })) : this.clone()
  }

  subtract(amount: number, unit: string): HalcyxDate {
    return this.add(-amount, unit)
  }

  /** The same time on another day of the week; 0 is Sunday, 7 the next one. */
  weekday(day: number): HalcyxDate {
    return this.add(day - this.day(), 'day')
  }

  utc(): HalcyxDate {
    return this.with(this.dateTimeValue.toUTC())
  }

  set(fields: Fields): HalcyxDate
  set(unit: keyof Fields, value: number): HalcyxDate
  set(given: Fields | keyof Fields, value?: number): HalcyxDate {
    const { month, ...fields } = typeof given === 'string' ? ({ [given]: value } as Fields) : given
    return this.with(this.dateTimeValue.set(month === undefined ? fields : { ...fields, month: month + 1 }))
  }

  clone(): HalcyxDate {
    return this.with(this.dateTimeValue)
  }

  /** The same clock time in another zone, without its milliseconds; only a local time moves. */
  updateTimeZoneOnly(timeZone?: string | null): HalcyxDate {
    if (!this.isLocalTime || !timeZone) return this
    return this.with(this.dateTimeValue.startOf('second').setZone(timeZone, { keepLocalTime: true }))
  }

  /** What a clock in the phone's zone shows: another instant where the zones differ. */
  toDate(): Date {
    if (!this.isLocalTime) {
      const message = 'converting a zoned date to a platform date is not supported'
      throw new FatalError(ErrorCode.HalcyxDate.UnsupportedOperation, message, null)
    }
    return this.dateTimeValue.setZone('system', { keepLocalTime: true }).toJSDate()
  }

  format(pattern: string): string {
    return formatDate(this.dateTimeValue, this.convertFormatPattern(pattern))
  }

  formatUtc(): string {
    return formatDate(this.dateTimeValue.toUTC(), 'YYYY-MM-DDTHH:mm:ss[Z]')
  }

  /** Takes the letters of other pattern languages too. */
  convertFormatPattern(pattern: string): string {
    return pattern.replaceAll('yyyy', 'YYYY').replaceAll('dd', 'DD').replaceAll("'", '')
  }

  isValid(): boolean {
    return this.dateTimeValue.isValid
  }

  /** Whole units. From days upwards clocks are compared, below them instants. */
  diff(other: HalcyxDate, unit: string): number {
    const known = unitOf(unit) ?? 'millisecond'
    const isByClock = units.indexOf(known) <= units.indexOf('day')
    const [end, start] = [this, other].map(({ dateTimeValue }) =>
      isByClock ? dateTimeValue.setZone('utc', { keepLocalTime: true }) : dateTimeValue,
    )
    // The age of a user is asked for each day of a year, and the library takes long to count years.
    if (known === 'year' && end >= start) {
      const years = end.year - start.year
      return start.plus({ years }) > end ? years - 1 : years
    }
    // Adding 0 makes 0 of -0.
    return Math.trunc(end.diff(start, known).as(known)) + 0
  }

  isAfter(other: HalcyxDate): boolean {
    return this.valueOf() > other.valueOf()
  }

  /** Minutes. */
  utcOffset(): number {
    return this.dateTimeValue.offset
  }

  /** Only of a named zone. */
  tz(): string | undefined {
    const { zone } = this.dateTimeValue
    return zone instanceof IANAZone ? zone.name : undefined
  }

  year(): number {
    return this.dateTimeValue.year
  }

  /** 0 is January. */
  month(): number {
    return this.dateTimeValue.month - 1
  }

  /** Of the month. */
  date(): number {
    return this.dateTimeValue.day
  }

  /** Of the week; 0 is Sunday. */
  day(): number {
    return this.dateTimeValue.weekday % 7
  }

  hour(): number {
    return this.dateTimeValue.hour
  }

  minute(): number {
    return this.dateTimeValue.minute
  }

  valueOf(): number {
    return this.dateTimeValue.toMillis()
  }

  private with(dateTimeValue: DateTime): HalcyxDate {
    return new HalcyxDate(dateTimeValue, this.isLocalTime, this.parseableFormat)
  }
}

/** The first or the last millisecond of the unit. */
function toEdge(date: DateTime, edge: 'startOf' | 'endOf', name: string): DateTime {
  if (name === 'isoWeek') return date[edge]('week')
  const unit = unitOf(name)
  // The library's weeks begin on Monday.
  if (unit === 'week') return date.plus({ day: 1 })[edge]('week').minus({ day: 1 })
  return unit ? date[edge](unit) : date
}
