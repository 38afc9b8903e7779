/*
 * Checks how roundDate fills in missing days and keeps a plan between two days and a year long,
 * inside 2000 to 2099.
 */
import { expect, test } from 'vitest'
import { isoDay, localDate } from '@/base/dates'
import { roundDate } from './planDates'

// A year after 1 March 2023 is 1 March 2024, so the last day allowed is the one before, 29
// February.
test.each([
  [null, null, '2024-05-10', '2024-05-17'],
  ['2024-05-20', '2024-05-20', '2024-05-20', '2024-05-21'],
  ['2024-05-20', '2024-05-01', '2024-05-20', '2024-05-21'],
  ['2024-01-15', '2026-01-01', '2024-01-15', '2025-01-14'],
  ['2024-02-29', '2026-01-01', '2024-02-29', '2025-02-28'],
  ['2023-03-01', '2026-01-01', '2023-03-01', '2024-02-29'],
  ['1999-12-31', '2000-01-05', '2000-01-01', '2000-01-05'],
  ['2099-12-31', '2100-06-01', '2099-12-30', '2099-12-31'],
  ['2099-06-01', '2100-06-01', '2099-06-01', '2099-12-31'],
])('from %s to %s', (start, end, ...expected) => {
  const [from, to] = [start, end].map((day) => day && localDate(day))
  // The fixed today keeps the first row independent of the clock.
  const { startDate, endDate } = roundDate(from || null, to || null, localDate('2024-05-10T18:00:00')!)
  expect([startDate, endDate].map(isoDay)).toEqual(expected)
})
