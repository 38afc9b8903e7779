/*
 * Runs a row of the table through the filter and then through the two readers, in that order,
 * because the filter changes the array that they read.
 */
import { expect, test } from 'vitest'
import { GraphPattern } from '@/domain/usecase/shared/graph/HorizontalGraphData'
import { filterGraphData, partsOf, sumSubjectValue } from './horizontalParts'

const { SINGLE, LEFT_RIGHT, LEFT_CENTER_RIGHT, BODY_CONDITION_VO2MAX } = GraphPattern

test.each<[GraphPattern, number | number[], number[], number]>([
  [SINGLE, 0.4, [0.4], 0.4],
  [SINGLE, [42, 9], [42], 42],
  [LEFT_RIGHT, [0.5, 60], [0, 60], 60],
  [LEFT_CENTER_RIGHT, [20, 0.9, 1], [20, 0, 1], 21],
  [BODY_CONDITION_VO2MAX, [0.5, 20, 20, 20, 39.5], [0.5, 20, 20, 20, 39.5], 100],
])('pattern %i of %j', (graphPattern, subjectValue, parts, sum) => {
  const data = { graphPattern, subjectValue, targetValue: null }
  filterGraphData(data)
  expect(partsOf(data)).toEqual(parts)
  expect(sumSubjectValue(data)).toBe(sum)
  // The table's own array has been changed, not a copy. A single bar is left out: its value may be
  // a plain number, or keep a 9 that isn't drawn.
  if (graphPattern !== SINGLE) expect(subjectValue).toEqual(parts)
})
