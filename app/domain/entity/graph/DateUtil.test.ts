/*
 * Pins down how texts, numbers and platform dates become dates, and how these are compared,
 * matched and grouped into weeks. Most cases are tables whose rows hold the input and the expected
 * result. Instants are checked through formatUtc, which does not depend on the zone, while weeks
 * are checked by the calendar days they show. Where no zone is given, the results depend on the
 * zone the tests run in.
 */
import { expect, test } from 'vitest'
import { DateUtil } from './DateUtil'
import { DateType, WeekdayId } from './HalcyxConstants'
import type { HalcyxDate } from './HalcyxDate'
import { ParseableFormat } from './ParseableFormat'
import type { WeekRange } from './WeekRange'

const { SUNDAY, MONDAY } = WeekdayId
const at = (text: string) => DateUtil.parse(text)!

/** The tests run in Tokyo. */
test.each([
  ['2016-05', null, '2016-04-30T15:00:00Z', ParseableFormat.YM],
  ['2016-05-01', '', '2016-04-30T15:00:00Z', ParseableFormat.YMD],
  ['2016-05-01T09:00:00', 'Asia/Tokyo', '2016-05-01T00:00:00Z', ParseableFormat.YMDHMS],
  ['2016-05-01T09:00:00', 'Europe/Paris', '2016-05-01T07:00:00Z', ParseableFormat.YMDHMS],
  ['2016-05-01T10:00:00Z', 'Europe/Paris', '2016-05-01T10:00:00Z', ParseableFormat.YMDHMS_Z],
])('%s in the zone %j', (text, zone, instant, format) => {
  // A text without a zone is a clock time in the given one: 09:00 in Paris in May is 07:00 UTC. A
  // text that ends in Z already names its instant, so there the zone changes nothing.
  const date = DateUtil.parse(text, zone)!
  expect([date.formatUtc(), date.parseableFormat, date.isLocalTime]).toEqual([instant, format, format.isLocalTime])
})

test('what is no date is null, what is of another form an error', () => {
  // The last three have a supported form but name a month, day or hour that does not exist.
  for (const text of [null, undefined, '', '2016-13', '2016-02-30', '2016-05-01T25:00:00']) {
    expect(DateUtil.parse(text)).toBeNull()
  }
  // Slashes, an offset other than Z and a leading space fit none of the supported forms.
  for (const text of ['2016/05/01', '2016-05-01T10:00:00+09:00', ' 2016-05-01']) {
    expect(() => DateUtil.parse(text)).toThrow(`unsupported format. value=${text}`)
  }
  expect(() => DateUtil.parse('x')).toThrow(expect.objectContaining({ name: 'FatalError' }))
})

test('dates come from numbers, and from what graphs hand back', () => {
  // Months count from 0 here, so 4 is May.
  expect(DateUtil.parseFromNumberArray([2016, 4, 1, 9], 'Europe/Paris').formatUtc()).toBe('2016-05-01T07:00:00Z')
  expect(DateUtil.parseFromNumberArray([2016]).format('YYYY-MM-DDTHH:mm')).toBe('2016-01-01T00:00')
  // This is 30 February. Unlike parse, the conversion from numbers returns an invalid date and not
  // null, so callers have to ask isValid.
  expect(DateUtil.parseFromNumberArray([2016, 1, 30]).isValid()).toBe(false)
  // 9:00 in Tokyo becomes 9:00 in Paris: the clock time stays and the instant moves by seven
  // hours.
  const moved = DateUtil.parseFromPlatformDate(new Date(2016, 4, 1, 9), 'Europe/Paris')
  expect([moved.format('H:mm'), moved.formatUtc()]).toEqual(['9:00', '2016-05-01T07:00:00Z'])
  expect(DateUtil.now('Europe/Paris').tz()).toBe('Europe/Paris')
})

test.each<['compareDay' | 'compareMonth' | 'compareDate', string, string, number]>([
  ['compareDay', '2016-06-15T23:59:00', '2016-06-15T00:01:00', 0],
  ['compareDay', '2016-06-16', '2016-06-15T23:59:00', 86_400_000],
  ['compareDay', '2016-06-15T23:59:00', '2016-06-16', -86_400_000],
  ['compareMonth', '2016-06-30', '2016-06-01', 0],
  ['compareDate', '2016-06-15T00:00:01', '2016-06-15', 1000],
])('%s of %s and %s', (compare, one, other, difference) => {
  // The difference is in milliseconds between the beginnings of the two units. 23:59 and 00:01 of
  // one day give 0, and a minute across midnight gives a whole day. Only compareDate counts the
  // time itself.
  expect(DateUtil[compare](at(one), at(other))).toBe(difference)
})

test('nothing equals an absent date', () => {
  expect(DateUtil.compareDay(null, null)).toBeUndefined()
  // The result is undefined and not 0, so a test for SAME_DATE fails when a date is absent.
  expect(DateUtil.compareDay(at('2016-06-15'), undefined)).not.toBe(DateUtil.SAME_DATE)
})

const days = (weeks: WeekRange[] | null) =>
  weeks?.map(({ startdate, enddate }) => `${startdate.format('MM-DD')} ${enddate.format('MM-DD')}`)

/** 1 May 2016 was a Sunday. */
test.each([
  [2016, 5, SUNDAY, false, ['05-01 05-07', '05-08 05-14', '05-15 05-21', '05-22 05-28', '05-29 05-31']],
  [2016, 5, MONDAY, false, ['05-01 05-08', '05-09 05-15', '05-16 05-22', '05-23 05-29', '05-30 05-31']],
  [2016, 7, SUNDAY, false, ['07-01 07-02', '07-03 07-09', '07-10 07-16', '07-17 07-23', '07-24 07-30', '07-31 07-31']],
  [2015, 2, SUNDAY, true, ['01-25 01-31', '02-01 02-07', '02-08 02-14', '02-15 02-21', '02-22 02-28', '03-01 03-07']],
  [2016, 5, SUNDAY, true, ['04-24 04-30', '05-01 05-07', '05-08 05-14', '05-15 05-21', '05-22 05-28', '05-29 06-04']],
  [2016, 5, MONDAY, true, ['04-25 05-01', '05-02 05-08', '05-09 05-15', '05-16 05-22', '05-23 05-29', '05-30 06-05']],
])('the weeks of %i-%i from day %i (calendar: %s)', (year, month, weekday, isCalendar, expected) => {
  const weeks = DateUtil.getWeekRangeDate(year, month, weekday, isCalendar)!
  // Without the calendar the weeks stop at the edges of the month, so 31 July 2016 is a week of
  // one day. With it they are whole and there are six: February 2015 fills exactly four weeks from
  // Sunday, and gets one more before and one after.
  expect(days(weeks)).toEqual(expected)
  expect(weeks.map(({ weekNo }) => weekNo)).toEqual(expected.map((_, index) => index + 1))
  for (const { startdate, enddate } of weeks) {
    // A range reaches from the first to the last millisecond of its days, so times on the last day
    // lie within it.
    expect([startdate, enddate].map((date) => date.format('HH:mm:ss.SSS'))).toEqual(['00:00:00.000', '23:59:59.999'])
  }
})

test('the weeks of an activity are whole', () => {
  const fromMonday = days(DateUtil.getWeekRangeDataForActivity(2016, 5, MONDAY))!
  expect([fromMonday.length, fromMonday[0], fromMonday.at(-1)]).toEqual([6, '04-25 05-01', '05-30 06-05'])
  const fromSunday = days(DateUtil.getWeekRangeDataForActivity(2016, 5, SUNDAY))!
  // No week is added to make six: May 2016 begins on a Sunday, so weeks from Sunday need only
  // five.
  expect([fromSunday.length, fromSunday[0], fromSunday.at(-1)]).toEqual([5, '05-01 05-07', '05-29 06-04'])
})

test('the week of a date', () => {
  const sunday = at('2016-05-01T10:00:00')
  // A Sunday closes the week that begins on Monday and opens the one that begins on Sunday.
  expect(days([DateUtil.getWeekRangeOfDate(sunday, MONDAY)!])).toEqual(['04-25 05-01'])
  expect(days([DateUtil.getWeekRangeOfDate(sunday, SUNDAY)!])).toEqual(['05-01 05-07'])
  expect(DateUtil.getWeekRangeOfDate(null, SUNDAY)).toBeNull()
})

test.each([
  [1999, 5, SUNDAY],
  [2016, 13, SUNDAY],
  [2016, 5, 3 as WeekdayId],
])('there are no weeks of %i-%i from day %i', (...month) => {
  // A year too early, a month that does not exist and a weekday other than Sunday or Monday give
  // null and no error.
  expect(DateUtil.getWeekRangeDate(...month, true)).toBeNull()
  expect(DateUtil.getWeekRangeDataForActivity(...month)).toBeNull()
})

test.each([
  [DateType.YEAR, '2016-12-31', '2016-01-01', true],
  [DateType.MONTH, '2016-05-31', '2016-06-01', false],
  [DateType.DAY, '2016-06-15T23:59:00', '2016-06-15', true],
  [DateType.HOUR, '2016-06-15T10:00:00', '2016-06-15T09:59:59', false],
  [DateType.MINUTE, '2016-06-15T10:04:59', '2016-06-15T10:00:30', true],
  [DateType.MINUTE, '2016-06-15T10:05:00', '2016-06-15T10:00:30', false],
  [DateType.MINUTE, '2016-06-15T09:59:00', '2016-06-15T10:00:00', false],
  [DateType.WEEK_SUNDAY, '2016-05-01T23:00:00', '2016-05-07', true],
  [DateType.WEEK_MONDAY, '2016-05-01T23:00:00', '2016-05-07', false],
  [99 as DateType, '2016-05-01', '2016-05-01', false],
])('by %i %s matches %s: %s', (type, current, compared, expected) => {
  // For minutes the seconds are cut off first: 10:04:59 against 10:00:30 is a difference of four
  // minutes and matches, 10:05:00 is five and does not. An earlier minute never matches. An
  // unknown type gives false.
  expect(DateUtil.isMatchedDate(at(current), at(compared), type)).toBe(expected)
  expect(DateUtil.isMatchedDate(null as HalcyxDate | null, at(compared), type)).toBe(false)
})

test.each([
  [540, '0900'],
  [-330, '-0530'],
  [345, '0545'],
  [0, '0000'],
  [NaN, ''],
])('an offset of %d minutes', (minutes, text) => {
  // A negative offset has a minus sign, a positive one no sign at all. NaN gives no text.
  expect(DateUtil.convertTZOffsetStrToHourFromMin(minutes)).toBe(text)
})
