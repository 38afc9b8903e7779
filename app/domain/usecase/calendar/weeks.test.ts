/*
 * Checks that a day leads to a week number and back to a week that holds it, for weeks from Sunday
 * or Monday, across the ends of months and years and on a leap day.
 */
import { expect, test } from 'vitest'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { weekAt, weekOf } from './weeks'

const { SUNDAY, MONDAY } = WeekdayId

test.each([
  ['2025-03-01', SUNDAY, '2025-02-23', '2025-03-01'],
  ['2025-03-01', MONDAY, '2025-02-24', '2025-03-02'],
  ['2025-06-01', SUNDAY, '2025-06-01', '2025-06-07'],
  ['2025-06-01', MONDAY, '2025-05-26', '2025-06-01'],
  ['2012-01-01', MONDAY, '2011-12-26', '2012-01-01'],
  ['2024-02-29', MONDAY, '2024-02-26', '2024-03-03'],
])('the week of %s that begins on weekday %i', (day, firstDay, from, to) => {
  // Both calls need the same first weekday, since it shifts the days that a number stands for.
  const week = weekAt(weekOf(day, firstDay), firstDay)
  expect(week).toMatchObject({ from, to })
  expect(week.days).toHaveLength(7)
  expect(week.days).toContain(day)
})
