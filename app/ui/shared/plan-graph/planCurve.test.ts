/*
 * Runs planCurve on a plan of ten days and 50,000 metres with a changing today, comparing the
 * whole result. The length stays 10 in each case, as both the first and the last day count.
 */
import { expect, test } from 'vitest'
import { planCurve } from './planCurve'

/**
 * The later day stands first, so the expected points also prove the sorting.
 */
const results = [
  { date: '2024-01-04', distance: 8000 },
  { date: '2024-01-02', distance: 5000 },
]
const ten = { startDate: '2024-01-01', endDate: '2024-01-10' }

test.each([
  [
    'while it runs, the line goes on to today',
    '2024-01-05',
    results,
    8000,
    [
      [0, 0],
      [2, 5000],
      [4, 8000],
      [5, 8000],
    ],
    50_000,
  ],
  [
    'after its end, to the last day',
    '2024-02-05',
    results,
    60_000,
    [
      [0, 0],
      [2, 5000],
      [4, 8000],
      [10, 8000],
    ],
    60_000,
  ],
  ['without a workout there is no line', '2024-01-05', [], null, [], 50_000],
  ['before the first day there is none either, and room for the target alone', '2023-12-31', [], 60_000, [], 50_000],
] as const)('%s', (_, nowDate, days, actual, done, most) => {
  expect(planCurve({ target: 50_000, actual }, { ...ten, nowDate }, days)).toEqual({ length: 10, done, most })
})
