/*
 * Pins the step of 30 days back and the point where it gives way to null.
 */
import { expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { refetchStart } from './refetchStart'

// 31 January 2012 less 30 days is 1 January, which isn't later than the default day, hence null.
test.each([
  [null, null],
  ['2016-08-31T00:30:00+09:00', '2016-08-01'],
  ['2016-08-31T23:30:00-09:00', '2016-08-01'],
  ['2012-01-31T23:59:59+09:00', null],
  ['2012-02-01T00:00:00+09:00', '2012-01-02'],
])('after %s everything since %s is fetched again', (last, start) => {
  expect(refetchStart(parseDate(last))).toBe(start)
})

test('a time that lies ahead counts as now', () => {
  const now = DateTime.local()
  expect(refetchStart(now.plus({ years: 1 }))).toBe(now.minus({ days: 30 }).toISODate())
})
