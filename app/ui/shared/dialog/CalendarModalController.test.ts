import { expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { daysAround } from './CalendarModalController'

test.each([
  [2017, 5, '2017-04-30', '2017-06-10'],
  [2017, 10, '2017-10-01', '2017-11-11'],
  [2015, 2, '2015-02-01', '2015-03-14'],
])('%i-%i is shown from %s to %s', (year, month, first, last) => {
  const days = daysAround(DateTime.local(year, month, 17))
  expect([days[0].key, days.at(-1)!.key]).toEqual([first, last])
  expect(days.filter((day) => !day.isOutside)).toHaveLength(DateTime.local(year, month).daysInMonth!)
})
