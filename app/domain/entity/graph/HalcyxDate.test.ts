/*
 * Fixes the behaviour of HalcyxDate that the rest of the graphs build on: moving, differences,
 * patterns, zones, platform dates and fields. Dates are made with DateUtil, mostly in Tokyo time,
 * and compared through the clock time they show, with formatUtc where the instant matters.
 * Operations return a new date or the same one, and never change the one they are called on.
 */
import { expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { DateUtil } from './DateUtil'
import { HalcyxDate } from './HalcyxDate'

/** The tests run in Tokyo. */
const at = (text: string, zone = 'Asia/Tokyo') => DateUtil.parse(text, zone)!
const clock = (date: HalcyxDate) => date.format('YYYY-MM-DDTHH:mm:ss.SSS')

// "week" begins on Sunday and "isoWeek" on Monday: Sunday 12 June belongs to the ISO week from 6
// June. A unit called "custom" changes nothing. weekday(8) counts from the Sunday of the week, so
// 12 June leads to 20 June. In set, month 0 is January.
test.each<[string, (date: HalcyxDate) => HalcyxDate, string]>([
  ['2016-06-15T10:30:00', (date) => date.startOf('week'), '2016-06-12T00:00:00.000'],
  ['2016-06-12T10:30:00', (date) => date.startOf('week'), '2016-06-12T00:00:00.000'],
  ['2016-06-15T10:30:00', (date) => date.endOf('week'), '2016-06-18T23:59:59.999'],
  ['2016-06-12T10:30:00', (date) => date.startOf('isoWeek'), '2016-06-06T00:00:00.000'],
  ['2016-06-15T10:30:00', (date) => date.endOf('isoWeek'), '2016-06-19T23:59:59.999'],
  ['2016-06-15T10:30:00', (date) => date.endOf('hours'), '2016-06-15T10:59:59.999'],
  ['2016-06-15T10:30:00', (date) => date.startOf('custom'), '2016-06-15T10:30:00.000'],
  ['2016-06-15T10:30:00', (date) => date.add(3, 'custom'), '2016-06-15T10:30:00.000'],
  ['2016-06-15T10:30:00', (date) => date.weekday(8), '2016-06-20T10:30:00.000'],
  ['2016-01-31', (date) => date.add(1, 'month'), '2016-02-29T00:00:00.000'],
  ['2017-01-31', (date) => date.add(1, 'months'), '2017-02-28T00:00:00.000'],
  ['2016-03-31', (date) => date.subtract(1, 'month'), '2016-02-29T00:00:00.000'],
  ['2016-06-15T10:30:00', (date) => date.set({ year: 2017, month: 0, day: 2 }), '2017-01-02T10:30:00.000'],
  ['2016-06-15T10:30:00', (date) => date.set('hour', 7), '2016-06-15T07:30:00.000'],
  ['2016-06-15T10:30:00', (date) => date.utc(), '2016-06-15T01:30:00.000'],
])('%s moves by %s', (text, move, expected) => {
  const date = at(text)
  const before = clock(date)
  const moved = move(date)
  expect(clock(moved)).toBe(expected)
  // Even utc() leaves the mark of a local time and the format as they were; only the clock time is
  // converted.
  expect([moved.isLocalTime, moved.parseableFormat]).toEqual([true, date.parseableFormat])
  expect(clock(date)).toBe(before)
})

test('days keep the clock time when summer time begins, hours the time that goes by', () => {
  const evening = at('2016-03-12T22:00:00', 'America/New_York')
  // Summer time began that night, so 13 March had 23 hours. A day later it is 22:00 again, whereas
  // 24 hours later it is 23:00.
  expect(clock(evening.add(1, 'day'))).toBe('2016-03-13T22:00:00.000')
  expect(clock(evening.add(24, 'hours'))).toBe('2016-03-13T23:00:00.000')
  expect(evening.add(1, 'day').diff(evening, 'hours')).toBe(23)
  expect(evening.add(1, 'day').diff(evening, 'days')).toBe(1)
})

test.each([
  ['2016-06-15T10:00:00', '2016-06-14T11:00:00', { days: 0, hours: 23, minutes: 1380 }],
  ['2016-06-14T11:00:00', '2016-06-15T10:00:00', { days: 0, hours: -23 }],
  ['2016-06-15T10:00:00', '2016-05-15T10:00:01', { months: 0, weeks: 4 }],
  ['2016-06-15T10:00:00', '2014-06-15T10:00:00', { months: 24, years: 2, days: 731 }],
])('%s after %s, in whole units', (one, other, differences) => {
  // Differences are cut towards zero: one second short of a month is 0 months, but 4 weeks. toBe
  // tells 0 from -0, so a difference of less than a day backwards must be a plain 0.
  for (const [unit, expected] of Object.entries(differences)) expect(at(one).diff(at(other), unit)).toBe(expected)
})

test.each([
  ['yyyy/MM/dd', '2016/05/01'],
  ["yyyy-MM-dd'T'HH:mm:ss", '2016-05-01T13:05:00'],
  ['h:mm A', '1:05 PM'],
  ['H:mm', '13:05'],
])('the pattern %s', (pattern, expected) => {
  // Patterns may write year and day in small letters and put literal text in quotes.
  expect(at('2016-05-01T13:05:00').format(pattern)).toBe(expected)
})

test('a zone moves the instant of a local time and nothing of a zoned one', () => {
  const local = new HalcyxDate(parseDate('2016-05-01T09:00:00.750+09:00')!, true)
  const moved = local.updateTimeZoneOnly('Asia/Karachi')
  // 09:00 stays 09:00 but is now that of Karachi, five hours ahead of UTC. The milliseconds are
  // lost on the way.
  expect([clock(moved), moved.formatUtc(), moved.utcOffset()]).toEqual([
    '2016-05-01T09:00:00.000',
    '2016-05-01T04:00:00Z',
    300,
  ])
  expect(local.updateTimeZoneOnly('')).toBe(local)
  const zoned = at('2016-05-01T00:00:00Z')
  expect(zoned.updateTimeZoneOnly('Asia/Karachi')).toBe(zoned)
  // Only a zone with an IANA name is reported. A fixed offset, UTC reached through utc() and the
  // system's zone give undefined.
  expect([at('2016-05-01').tz(), zoned.tz(), zoned.utc().tz(), local.tz(), DateUtil.now().tz()]).toEqual([
    'Asia/Tokyo',
    'UTC',
    undefined,
    undefined,
    undefined,
  ])
})

test('a platform date shows the same clock time', () => {
  const leapDay = at('2016-02-29T12:00:00', 'America/New_York')
  // Noon in New York becomes noon in Tokyo, where the tests run, so the platform date is another
  // instant and good only for showing.
  expect(leapDay.toDate()).toEqual(new Date(2016, 1, 29, 12))
  // For a zoned time this is refused, as its clock time belongs to UTC.
  expect(() => at('2016-02-29T12:00:00Z').toDate()).toThrow(
    expect.objectContaining({ name: 'FatalError', isFatal: true, apiResponse: null }),
  )
})

test('its fields count as the old ones did', () => {
  const date = at('2016-01-03T04:05:00')
  // Months and weekdays count from 0: January is 0, and so is Sunday, which 3 January 2016 was.
  expect([date.year(), date.month(), date.date(), date.day(), date.hour(), date.minute()]).toEqual([
    2016, 0, 3, 0, 4, 5,
  ])
  // An impossible date can still be wrapped; the constructor does not throw, and isValid tells.
  expect(new HalcyxDate(DateTime.local(2016, 2, 30), true).isValid()).toBe(false)
})
