/*
 * Checks how a period is divided into days, weeks or months, and how values find their place in
 * it. The first cases look at the number of slots and their labels, the others at choosing one
 * value for each slot and at adding up.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { localDate } from '@/base/dates'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { BodyConditionDispModeType } from './ShownPeriod'
import { addUp, pointsOf, slotsOf } from './trendSlots'

const { DISP_MODE_1MONTH: MONTH, DISP_MODE_3MONTH: QUARTER, DISP_MODE_1YEAR: YEAR } = BodyConditionDispModeType
const slots = (mode: BodyConditionDispModeType, start: string, end: string, weeks: WeekdayId | null = null) =>
  slotsOf({ mode, start: localDate(start)!, end: localDate(end)! }, weeks)
afterEach(() => vi.useRealTimers())

// The two lines of a label are joined by a space, so "20 " has nothing in its second line. The
// last week of May 2024 reaches into June but stays without a name, because the period ends on 31
// May.
test.each([
  [MONTH, '2024-02-16', '2024-03-15', null, 29, { 0: '· Feb', 4: '20 ', 14: '· Mar' }],
  [MONTH, '2024-01-30', '2024-02-29', null, 31, { 0: '30 ', 1: '· ', 2: '· Feb' }],
  [QUARTER, '2023-12-16', '2024-03-15', null, 91, { 0: ' ', 4: '20 ', 16: '1 Jan', 25: '10 ' }],
  [QUARTER, '2024-03-01', '2024-05-31', WeekdayId.MONDAY, 14, { 0: 'Mar ', 5: 'Apr ', 9: 'May ', 13: ' ' }],
  [QUARTER, '2023-12-16', '2024-03-15', WeekdayId.SUNDAY, 14, { 0: ' ', 3: 'Jan ', 11: 'Mar ', 13: ' ' }],
  [YEAR, '2023-10-16', '2024-10-15', null, 13, { 0: '10 ', 3: '1 2024', 12: '10 ' }],
  [YEAR, '2023-06-16', '2024-06-15', null, 13, { 0: '6 2023', 7: '1 2024' }],
  [YEAR, '2023-01-01', '2023-12-31', null, 12, { 0: '1 2023', 11: '12 ' }],
])('mode %i from %s to %s has its labels', (mode, start, end, weeks, count, labels) => {
  const all = slots(mode, start, end, weeks).labels.map((lines) => lines.join(' '))
  expect(all).toHaveLength(count)
  // Only the places named in the case are compared; the others are filled in from the result
  // itself.
  expect(all).toMatchObject(Object.assign([...all], labels))
})

// 20 March lies after the end of the period but still in its last month, so its 71 counts and
// beats the 72 of 2 March. 1 April is outside.
test('of a month the newest value counts, and what lies outside is left out', () => {
  const values = ['2024-04-01', '2024-03-20', '2024-03-02', '2024-01-31', '2022-12-31']
  const points = values.map((date, index) => ({ date, value: 70 + index }))
  expect(pointsOf(points, slots(YEAR, '2023-03-16', '2024-03-15'))).toEqual([
    [10, 73],
    [12, 71],
  ])
})

test('days are added up by their date in weeks as the user counts them', () => {
  vi.useFakeTimers({ now: new Date('2024-03-10T18:42:00') })
  const dates = ['2023-12-10', '2023-12-11', '2024-03-09', '2024-03-10', '2024-03-11', '2024-03-17', '2024-03-18']
  const weeks = (weekday: WeekdayId) => {
    const all = slots(QUARTER, '2023-12-16', '2024-03-15', weekday)
    // Each date adds its own power of ten, so a sum tells which dates are in it: 1100 is the third
    // and the fourth, 9 and 10 March.
    const steps = dates.map((_, index) => ({ step: 10 ** index }))
    const sums = addUp(steps, (index) => dates[index], ['step'], all).map(({ step }) => step)
    return [all.days[0], all.lastDay, all.now, sums.length, sums[0], ...sums.slice(-2)]
  }
  expect(weeks(WeekdayId.MONDAY)).toEqual(['2023-12-11', '2024-03-17', 12, 14, 10, 1100, 110_000])
  expect(weeks(WeekdayId.SUNDAY)).toEqual(['2023-12-10', '2024-03-16', 13, 14, 11, 100, 11_000])
})
