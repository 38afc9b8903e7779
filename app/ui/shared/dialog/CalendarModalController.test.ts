/*
 * Checks the first and last of the 42 days shown around a month, and how many belong to it, for
 * weeks from Sunday and from Monday.
 */
import { expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { daysAround } from './CalendarModalController'

const { SUNDAY, MONDAY } = WeekdayId

// 1 October 2017 is a Sunday: weeks from Sunday start on it, weeks from Monday six days earlier,
// on 25 September.
test.each([
  [2017, 5, SUNDAY, '2017-04-30', '2017-06-10'],
  [2017, 10, SUNDAY, '2017-10-01', '2017-11-11'],
  [2017, 10, MONDAY, '2017-09-25', '2017-11-05'],
  [2017, 5, MONDAY, '2017-05-01', '2017-06-11'],
])('%i-%i in weeks from day %i is shown from %s to %s', (year, month, firstDay, first, last) => {
  const days = daysAround(DateTime.local(year, month, 17), firstDay)
  expect([days[0].key, days.at(-1)!.key]).toEqual([first, last])
  expect(days.filter((day) => !day.isOutside)).toHaveLength(DateTime.local(year, month).daysInMonth!)
})
