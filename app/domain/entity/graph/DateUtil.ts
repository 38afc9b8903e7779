/*
 * Creates, compares, moves and matches dates for the graphs. A text goes through rawParse, which
 * finds its format and hands it to the parser for local or for zoned times; numbers and platform
 * dates become local times directly. Comparisons go back to the beginning of a unit and subtract
 * timestamps, and matching by type is built on them. The week functions come from another module
 * and are offered here under the same names.
 */
import { DateTime, IANAZone, parseDate } from '@/base/dates'
import { FatalError } from './FatalError'
import { DateType, ErrorCode, WeekdayId } from './HalcyxConstants'
import { HalcyxDate } from './HalcyxDate'
import type { Maybe } from './Maybe'
import { ParseableFormat } from './ParseableFormat'
import { getWeekRangeDataForActivity, getWeekRangeDate, getWeekRangeOfDate } from './weeks'

type Given = Maybe<HalcyxDate>
/** The name of a time zone; without one the phone's. */
type Zone = Maybe<string>

/**
 * Positive when the first date's unit begins later. Dates in different zones may differ although their calendars show
 * the same day.
 */
function compareBy(unit: string) {
  function compare(first: HalcyxDate, second: HalcyxDate): number
  function compare(first: Given, second: Given): number | undefined
  function compare(first: Given, second: Given): number | undefined {
    // Undefined is kept apart from 0, so two absent dates do not count as the same.
    if (!first || !second) return undefined
    // The class is looked up only when a comparison runs. That matters because compareBy is called
    // while the static fields of the class are still being set up.
    return DateUtil.timestampStartOf(first, unit) - DateUtil.timestampStartOf(second, unit)
  }
  return compare
}

export class DateUtil {
  /** What comparing equal dates gives. */
  static readonly SAME_DATE = 0

  static readonly compareYear = compareBy('year')
  static readonly compareMonth = compareBy('month')
  static readonly compareDay = compareBy('day')
  static readonly compareHour = compareBy('hour')
  static readonly compareMinute = compareBy('minute')

  /**
   * Compares the instants to the millisecond, without cutting them to a unit, and needs both
   * dates.
   */
  static compareDate(first: HalcyxDate, second: HalcyxDate): number {
    return first.valueOf() - second.valueOf()
  }

  static timestampStartOf(date: HalcyxDate, unit: string): number {
    return date.startOf(unit).valueOf()
  }

  /** "0900", "-0530". */
  static convertTZOffsetStrToHourFromMin(minutes: number): string {
    if (typeof minutes !== 'number' || Number.isNaN(minutes)) return ''
    // The sign is taken off before dividing, since rounding down would go wrong below zero: -330 /
    // 60 would give -6 hours, whereas 330 gives 5 hours and 30 minutes.
    const size = Math.abs(minutes)
    const parts = [Math.floor(size / 60), size % 60].map((part) => DateUtil.fillTimeZoneByZero(String(part)))
    return (minutes < 0 ? '-' : '') + parts.join('')
  }

  /** Null for no text and for an impossible date; a text of another form throws. */
  static rawParse(value: Maybe<string>, zone: Zone, isLoggedin: boolean): HalcyxDate | null {
    if (!value || typeof value !== 'string') return null
    // The first format in the list whose pattern fits decides, so the order of the list counts if
    // patterns overlap.
    const format = ParseableFormat.list.find(({ pattern }) => new RegExp(pattern).test(value))
    if (!format) {
      throw new FatalError(ErrorCode.DateHelper.UnsupportedFormat, `unsupported format. value=${value}`, null)
    }
    // The zone is used for local times alone, and only when logged in; a zoned text carries its
    // own.
    return format.isLocalTime
      ? DateUtil.parseLocalDateTime(format, value, isLoggedin ? zone : null)
      : DateUtil.parseZonedDateTime(format, value)
  }

  static parse(value: Maybe<string>, zone?: Zone): HalcyxDate | null {
    // Only null stands for not logged in. An omitted zone counts as logged in, but ends up in the
    // phone's zone just the same.
    return DateUtil.rawParse(value, zone, zone !== null)
  }

  /** The clock time that the phone's zone shows, moved to the given one. */
  static parseFromPlatformDate(date: Date, zone?: Zone): HalcyxDate {
    return new HalcyxDate(DateTime.fromJSDate(date).setZone(zone || 'system', { keepLocalTime: true }), true)
  }

  /** Year, month from 0, day, hour, minute, second, millisecond; the last ones may be missing. */
  static parseFromNumberArray(numbers: readonly number[], zone?: Zone): HalcyxDate {
    const [year, month = 0, day, hour, minute, second, millisecond] = numbers
    // Luxon counts months from 1, the list from 0. Missing fields stay undefined, and Luxon fills
    // them with their lowest value: [2016] is 1 January at 00:00. Impossible numbers give an
    // invalid date, not null.
    const fields = { year, month: month + 1, day, hour, minute, second, millisecond }
    return new HalcyxDate(DateTime.fromObject(fields, { zone: zone || 'system' }), true)
  }

  static now(zone?: Zone): HalcyxDate {
    return new HalcyxDate(DateTime.now().setZone(zone || 'system'), true)
  }

  static nextYear(date: HalcyxDate, years = 1): HalcyxDate {
    return date.add(years, 'year')
  }

  /**
   * A day the target month lacks becomes its last one: 31 January 2016 leads to 29 February. Going
   * on and back again may therefore end on another day.
   */
  static nextMonth(date: HalcyxDate, months = 1): HalcyxDate {
    return date.add(months, 'month')
  }

  static nextDay(date: HalcyxDate, days = 1): HalcyxDate {
    return date.add(days, 'days')
  }

  static prevYear(date: HalcyxDate, years = 1): HalcyxDate {
    return date.subtract(years, 'year')
  }

  static prevMonth(date: HalcyxDate, months = 1): HalcyxDate {
    return date.subtract(months, 'month')
  }

  static prevDay(date: HalcyxDate, days = 1): HalcyxDate {
    return date.subtract(days, 'days')
  }

  static format(date: HalcyxDate, pattern: string): string {
    return date.format(pattern)
  }

  static readonly getWeekRangeDate = getWeekRangeDate
  static readonly getWeekRangeDataForActivity = getWeekRangeDataForActivity
  static readonly getWeekRangeOfDate = getWeekRangeOfDate

  static formatUtc(date: HalcyxDate): string {
    return date.formatUtc()
  }

  /** Minutes match in steps of five that begin at the second date. */
  static isMatchedDate(currentDate: Given, compareDate: Given, comparison: DateType): boolean {
    if (!currentDate || !compareDate) return false
    // A number outside the enum finds no entry, and the answer is false instead of an error.
    return matches[comparison]?.(currentDate, compareDate) ?? false
  }

  static parseLocalDateTime(format: ParseableFormat, value: string, zone?: Zone): HalcyxDate | null {
    // The text names no zone, so its digits are kept and only the zone under them is exchanged.
    // Converting the instant instead would shift the clock time.
    const date = parseDate(value)?.setZone(zone || 'system', { keepLocalTime: true })
    // An impossible date, or a zone that Luxon does not know, ends here as null.
    return date?.isValid ? new HalcyxDate(date, true, format) : null
  }

  static parseZonedDateTime(format: ParseableFormat, value: string): HalcyxDate | null {
    const date = parseDate(value)
    // Given just the text "UTC", Luxon would choose a fixed offset; the IANA zone keeps the name
    // that tz() reports.
    return date && new HalcyxDate(date.setZone(IANAZone.create('UTC')), false, format)
  }

  /**
   * Meant for one or two digits: "5" becomes "005" and then "05". Of a longer text only the last
   * two characters remain.
   */
  static fillTimeZoneByZero(text: string): string {
    return `00${text}`.slice(-2)
  }
}

type Match<Result = boolean> = (current: HalcyxDate, compared: HalcyxDate) => Result

const isSame =
  (compare: Match<number>): Match =>
  (...dates) =>
    compare(...dates) === DateUtil.SAME_DATE

const isInWeek =
  (weekdayId: WeekdayId): Match =>
  (current, compared) => {
    const { startdate, enddate } = getWeekRangeOfDate(compared, weekdayId)!
    // Both ends belong to the week. Comparing by day makes the time of the current date
    // irrelevant.
    return DateUtil.compareDay(current, startdate) >= 0 && DateUtil.compareDay(current, enddate) <= 0
  }

/**
 * This has to stand below the class, because its entries read the static comparisons as soon as
 * the table is built. isMatchedDate reads the table only when called. The type demands an entry
 * for every DateType.
 */
const matches: Record<DateType, Match> = {
  [DateType.YEAR]: isSame(DateUtil.compareYear),
  [DateType.MONTH]: isSame(DateUtil.compareMonth),
  [DateType.DAY]: isSame(DateUtil.compareDay),
  [DateType.HOUR]: isSame(DateUtil.compareHour),
  [DateType.MINUTE](...dates) {
    const difference = DateUtil.compareMinute(...dates)
    // Both sides are beginnings of minutes, so the difference is a multiple of 60,000: four
    // minutes give 240,000 and match, five give 300,000 and do not.
    return difference >= 0 && difference < 5 * 60_000
  },
  [DateType.WEEK_SUNDAY]: isInWeek(WeekdayId.SUNDAY),
  [DateType.WEEK_MONDAY]: isInWeek(WeekdayId.MONDAY),
}
