/*
 * Reads date text, writes it back and compares clock time, offset and names. The language is
 * shared state, so the tests that change it end by setting English again.
 */
import { expect, test } from 'vitest'
import { DateTime, formatDate, instantText, localDate, parseDate, recordText, relativeText } from './dates'
import { changeLanguage } from './translation'

// 24:00:00 is exactly 86,400 seconds and becomes the next midnight. Year 0001 doesn't fit the
// quick pattern and goes through the library's reader.
test.each([
  ['2017-05-01T09:30:00+09:00', '2017-05-01T09:30:00+09:00'],
  ['2017-05-01T09:30:00-0330', '2017-05-01T09:30:00-03:30'],
  ['2017-05-01T09:30:00Z', '2017-05-01T09:30:00+00:00'],
  ['2017-05-01T09:30:00+0000', '2017-05-01T09:30:00+00:00'],
  ['2017-05-01T09:30:00.250', '2017-05-01T09:30:00+00:00'],
  ['2017-05-01 09:30:00', '2017-05-01T09:30:00+00:00'],
  ['2024-02-29', '2024-02-29T00:00:00+00:00'],
  ['2017-05-01T24:00:00', '2017-05-02T00:00:00+00:00'],
  ['0001-01-01T00:00:00', '0001-01-01T00:00:00+00:00'],
])('%s keeps its clock time and its offset', (text, written) => {
  expect(recordText(parseDate(text)!)).toBe(written)
})

/**
 * Date.UTC rolls 29 February 2023 over to 1 March, and the changed month gives it away; 24:30 is
 * 88,200 seconds, more than a day's 86,400.
 */
const noDates = ['2023-02-29', '2017-13-01', '2017-00-10', '2017-05-00', '2017-05-01T09:60:00', '2017-05-01T24:30:00']
test.each([null, undefined, '', ...noDates, 'Z', 'tomorrow'])('%j is no date', (text) => {
  expect(parseDate(text)).toBeNull()
})

test.each([
  ['YYYY-MM-DDTHH:mm:ss.SSS', '2017-05-01T00:05:09.040'],
  ['YYYY年M月D日', '2017年5月1日'],
  ['hh:mm A [at] Z', '12:05 AM at +09:00'],
  ['ddd, D MMM YY', 'Mon, 1 May 17'],
])('the pattern %s', (pattern, text) => {
  // The hour is left out and so is 0, which hh writes as 12.
  const date = DateTime.fromObject(
    { year: 2017, month: 5, day: 1, minute: 5, second: 9, millisecond: 40 },
    { zone: 'UTC+9' },
  )
  expect(formatDate(date, pattern)).toBe(text)
})

test('names follow the language, also those of dates that were there before', async () => {
  // Made before the language changes, because names are looked up when the date is written.
  const date = parseDate('2017-05-01')!
  await changeLanguage('fr-CA')
  expect(formatDate(date, 'dddd')).toBe('lundi')
  await changeLanguage('en')
  expect(formatDate(date, 'dddd')).toBe('Monday')
})

test('an instant crosses in universal time', () => {
  expect(instantText(parseDate('2016-08-01T09:30:00+09:00')!)).toBe('2016-08-01T00:30:00.000Z')
})

// The offset -09:00 gives way to the phone's zone without moving the clock time.
test.each(['2024-03-15', '20240315', '2024-03-15T00:00:00-09:00'])('%s begins at midnight on this phone', (text) => {
  expect(localDate(text)).toEqual(DateTime.local(2024, 3, 15))
})

test('how long ago it was is told in the language of the texts', async () => {
  const ago = (minutes: number) => relativeText(DateTime.now().minus({ minutes }))
  // Less than a minute is "now", and 130 minutes count as 2 whole hours.
  expect([ago(0), ago(5), ago(130)]).toEqual(['now', '5 minutes ago', '2 hours ago'])
  await changeLanguage('ja')
  expect([ago(0), ago(5)]).toEqual(['今', '5分前'])
  await changeLanguage('en')
})
