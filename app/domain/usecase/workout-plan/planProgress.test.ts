/*
 * Checks what onePlanTypeConversion makes of a ten-day plan of 50 km before, during and after its
 * dates.
 */
import { expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { onePlanTypeConversion } from './WorkoutPlanListUseCaseServiceImplement'

const plan = { id: 'a', event: WorkoutEvent.RUN, startDate: '2024-01-01', endDate: '2024-01-10', distance: 50_000 }

// With 12,000 m done on the last day, the other 38,000 fall on that one day. After the end both
// numbers are null, reached or not.
test.each([
  ['2023-12-31', 0, -1, null, false],
  ['2024-01-01', null, 10, 5000, false],
  ['2024-01-10', 12_000, 1, 38_000, false],
  ['2024-01-10', 50_000, 1, 0, true],
  ['2024-01-11', 49_999, null, null, false],
  ['2024-01-11', 60_000, null, null, true],
] as const)('on %s after %s m', (today, resultDistance, remaining, requiredDistance, achievement) => {
  expect(onePlanTypeConversion({ ...plan, resultDistance }, today)).toMatchObject({
    remaining,
    requiredDistance,
    achievement,
  })
})
