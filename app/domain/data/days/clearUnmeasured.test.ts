/*
 * Checks which zeros of a day's summary become null, by the kind of watch and by what else was
 * measured in the same group.
 */
import { expect, test } from 'vitest'
import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import { clearUnmeasured } from './clearUnmeasured'

const cleared = (summary: ActivityDailySummaryInformationData) => {
  clearUnmeasured(summary)
  return Object.keys(summary).filter((name) => summary[name as keyof typeof summary] === null)
}
const nothing = { steps: 0, exerciseCalorieOut: 0, restCalorieOut: 0, mentalHighStressDuration: 0 }

// 20 calories at rest prove that the calories were measured, so the 0 for exercise stays; likewise
// 60 of low stress keep the 0 of high stress.
test.each([
  [{}, ['exerciseCalorieOut', 'mentalHighStressDuration', 'restCalorieOut', 'steps']],
  [{ restCalorieOut: 20 }, ['mentalHighStressDuration', 'steps']],
  [{ mentalLowStressDuration: 60, restCalorieOut: 20 }, ['steps']],
])('of a measured day with %j only what is 0 as a whole has no value', (measured, names) => {
  const summary = { activityKind: ActivityKind.WELLNESS, ...nothing, ...measured }
  // Fields that the summary lacks become null as well, such as estimateDistance, and are left out
  // here.
  expect(
    cleared(summary)
      .filter((name) => name in nothing)
      .toSorted(),
  ).toEqual(names)
})

test('0 steps of a watch that only counts are 0 steps', () => {
  expect(cleared({ activityKind: ActivityKind.SIMPLE, ...nothing })).toEqual([])
})
