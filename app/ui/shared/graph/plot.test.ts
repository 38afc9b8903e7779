/*
 * Checks the geometry of graphs by plain numbers, without an element to draw into: scales and
 * places, stacked parts, bar outlines, the thinning of curves and the search for samples. The
 * curve tests share one pair of scales, in which 100 units of x fall on a pixel and larger values
 * get a smaller y.
 */
import { expect, test } from 'vitest'
import { barPath, finder, linear, plotOf, runsOf, slots, stack, type Value } from './plot'

test('bars stand in the middle of equal places, larger values higher', () => {
  const plot = plotOf({ width: 100, height: 60 }, { left: 20, right: 10, top: 5, bottom: 15 }, slots(7), [0, 8])
  // 70 pixels remain for 7 bars, so places are 10 wide and the first middle is at 20 + 5.
  expect([0, 3, 6].map(plot.x)).toEqual([25, 55, 85])
  expect([0, 8].map(plot.y)).toEqual([45, 5])
  expect(plot.y.invert(25)).toBe(4)
})

test('a scale whose values are all the same still has places', () => {
  // The span of 0 is taken as 1; a division by 0 would end in NaN here.
  expect(linear([3, 3], [0, 10])(3)).toBe(0)
})

test('parts stand upon each other, whatever is missing, and hang down below zero', () => {
  const up = [
    [1, null, 3],
    [2, 2, null],
  ]
  // A missing value keeps its entry, without height. In the third column it ends where the 3 does,
  // so both count as outermost.
  expect(stack(up)).toEqual([
    [
      { from: 0, to: 1, isOutermost: false },
      { from: 0, to: 0, isOutermost: false },
      { from: 0, to: 3, isOutermost: true },
    ],
    [
      { from: 1, to: 3, isOutermost: true },
      { from: 0, to: 2, isOutermost: true },
      { from: 3, to: 3, isOutermost: true },
    ],
  ])
  const both = [[4], [-2], [-1]]
  expect(stack(both).map(([{ from, to }]) => [from, to])).toEqual([
    [0, 4],
    [0, -2],
    [-2, -3],
  ])
})

test.each([
  ['upwards', 40, 10, 'M6 40V14Q6 10 10 10H10Q14 10 14 14V40Z'],
  ['downwards', 40, 70, 'M6 40V66Q6 70 10 70H10Q14 70 14 66V40Z'],
  ['hardly at all', 40, 39, 'M6 40V40Q6 39 7 39H13Q14 39 14 40V40Z'],
])('a bar that grows %s is round at its end alone', (_, foot, end, path) => {
  expect(barPath(10, 8, foot, end, 4)).toBe(path)
})

const scales = { x: linear([0, 1000], [0, 10]), y: linear([0, 100], [100, 0]) }
const curveOf = (values: readonly Value[], times: readonly Value[] = [...values.keys()]) => ({
  samples: values,
  x: (_: Value, index: number) => times[index],
  y: (value: Value) => value,
})

test('a long series keeps the peaks of each pixel, and where the line comes in and leaves', () => {
  const values = Array.from({ length: 1000 }, (_, index) => (index === 523 ? 99 : index === 578 ? 1 : 50 + (index % 2)))
  const [run] = runsOf(curveOf(values), scales)
  expect(run.length).toBeLessThanOrEqual(40)
  // Pixel 5 holds samples 500 to 599. Kept are the first, the 99 at 523, the 1 at 578 and the
  // last, in that order, with y as 100 minus the value.
  expect(run.filter(([x]) => Math.floor(x) === 5).map(([, y]) => y)).toEqual([50, 1, 99, 49])
})

test('a sample without a value, or without a place, interrupts the line', () => {
  const runs = runsOf(curveOf([10, 20, null, 30, 40, 50], [0, 100, 200, 300, null, 500]), scales)
  expect(runs).toEqual([
    [
      [0, 90],
      [1, 80],
    ],
    [[3, 70]],
    [[5, 50]],
  ])
})

test.each([
  // value, before, nearest
  [-5, 0, 0],
  [10, 0, 1],
  [14, 1, 1],
  [15, 1, 1],
  [16, 1, 3],
  [99, 4, 4],
])('at %d a finger finds sample %d where it comes down and %d when it moves', (value, before, nearest) => {
  const samples = finder({ samples: [0, 10, null, 20, 30], x: (place) => place })
  // A sample exactly at the finger isn't before it: at 10 sample 0 is still found, while the
  // nearest is sample 1. At 15 both neighbours are 5 away and the earlier one wins.
  expect([samples.before(value), samples.nearest(value)]).toEqual([before, nearest])
})

test('without samples nothing is found', () => {
  const none = finder({ samples: [{}, {}], x: () => null })
  expect([none.before(3), none.nearest(3)]).toEqual([undefined, undefined])
})
