/*
 * Checks how wide the spans between time ticks are and how many ticks they yield. The three
 * helpers shorten the calls, and `count` is fed the result of `span`, as a graph would use the two
 * together.
 */
import { expect, test } from 'vitest'
import type { Value } from './plot'
import { TimeTickValuesUtil } from './TimeTickValuesUtil'

const span = (minutes: Value) => TimeTickValuesUtil.graphTickValuesSpan(minutes)
const halfSpan = (minutes: Value) => TimeTickValuesUtil.graphTickValuesHalfSpan(minutes)
const count = (minutes: Value, each: Value) => TimeTickValuesUtil.graphTickValueCount(minutes, each)

// 1801 minutes are just over 30 hours, more than six spans of 5 hours hold, so the span becomes 10
// hours, or 600 minutes. 1801 / 600 is 3.002, rounded up to 4.
test.each([
  // minutes, span for six ticks and their count, span for three
  [6 / 60, 1 / 60, 6, 2 / 60],
  [25 / 60, 5 / 60, 5, 10 / 60],
  [3, 0.5, 6, 1],
  [6, 1, 6, 2],
  [150, 30, 5, 60],
  [720, 120, 6, 300],
  [1801, 600, 4, 1200],
  [2400, 600, 4, 1200],
])('%d minutes are counted by %d in %d ticks, or by %d', (minutes, whole, ticks, half) => {
  expect([span(minutes), count(minutes, span(minutes)), halfSpan(minutes)]).toEqual([whole, ticks, half])
})

// Zero minutes still have a span, the smallest one, but no count.
test('no time has no ticks', () => {
  expect([span(null), halfSpan(undefined), count(0, span(0)), count(5, null)]).toEqual(Array(4).fill(undefined))
})
