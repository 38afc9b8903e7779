/*
 * Checks which days pulseDays picks, in which order, and which of them are rebuilt, with today
 * fixed at 10 May.
 */
import { expect, test } from 'vitest'
import { pulseDays } from './pulseDays'

const today = '2024-05-10'

test.each([
  { marked: [], changed: ['2024-05-08'], days: '' },
  { marked: ['2024-05-08', '2024-05-06'], changed: [], days: '08 07 06 05' },
  { marked: ['2024-05-08', '2024-05-07'], changed: ['2024-05-08'], days: '08 07 06' },
  { marked: [], changed: ['2024-05-09', today], days: '(10) (09)' },
  { marked: ['2024-05-09'], changed: [today], days: '(10) 09 08' },
  { marked: [today, '2024-05-08'], changed: [today], days: '10 09 08 07' },
])('with $marked.length marked days and $changed from the web: $days', ({ marked, changed, days }) => {
  // Brackets mean fetched but not rebuilt: with the 9th marked and today changed, "(10) 09 08" has
  // the 9th once, as a rebuilt day.
  const write = ({ date, isRebuilt }: ReturnType<typeof pulseDays>[number]) =>
    isRebuilt ? date.slice(-2) : `(${date.slice(-2)})`
  expect(pulseDays(marked, changed, today).map(write).join(' ')).toBe(days)
})
