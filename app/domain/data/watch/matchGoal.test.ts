/*
 * Checks how a goal of the app gets into the target of a watch, how a target gets back into a
 * goal, and when the two count as different. `takeGoal` and `takeTarget` change the object they
 * are given first, so the tests look at that object after the call. The small builders set only
 * the fields a case needs and leave the rest as the class has it.
 */
import { expect, test } from 'vitest'
import { DateTime, formatDate } from '@/base/dates'
import { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { ActivityGoalSyncUtil } from './ActivityGoalSyncUtil'
import { takeGoal, takeTarget } from './matchGoal'

const goalOf = (goal: Partial<ActivityGoalInformationData>) => Object.assign(new ActivityGoalInformationData(), goal)
const targetOf = (target: Partial<DeviceTargetData>) => Object.assign(new DeviceTargetData(), target)
/**
 * Marks date, calories and steps as present in a target. A test for a watch that offers less sets
 * single flags instead.
 */
const wholeTarget = {
  isTargetSettingYear: true,
  isTargetSettingMonth: true,
  isTargetSettingDay: true,
  isTargetAccumulateBurnCalorie: true,
  isTargetStep: true,
}
const startOn = (year: number, month: number, day: number) =>
  targetOf({ targetSettingYear: year, targetSettingMonth: month, targetSettingDay: day })

// A start in 2016 is moved to 2017-01-01. The plan ends 180 days after the start: 2024-03-10 leads
// to 2024-09-06. Zero steps and null calories leave the 7000 and 2000 that the target had.
test.each([
  ['2016-06-01', 9000, 2400, [2017, 1, 1], [2017, 6, 30], [9000, 2400]],
  ['2024-03-10', 0, null, [2024, 3, 10], [2024, 9, 6], [7000, 2000]],
])(
  'a goal from %s on of %s steps and %s kcal goes to the watch',
  (date, goalSteps, goalCalorieOut, start, end, goals) => {
    const target = targetOf({ targetStep: 7000, targetAccumulateBurnCalorie: 2000 })
    takeGoal(target, goalOf({ date, goalSteps, goalCalorieOut }))
    expect([target.targetSettingYear, target.targetSettingMonth, target.targetSettingDay]).toEqual(start)
    expect([target.targetAchievePlanYear, target.targetAchievePlanMonth, target.targetAchievePlanDay]).toEqual(end)
    expect([target.targetStep, target.targetAccumulateBurnCalorie]).toEqual(goals)
  },
)

test('the goal of a watch begins when the watch says, but never later than today', () => {
  const goal = goalOf({ goalWeight: 55 })
  // A target brings no weight, so the 55 has to survive.
  takeTarget(goal, Object.assign(startOn(2024, 3, 10), wholeTarget, { targetStep: 1, targetAccumulateBurnCalorie: 2 }))
  expect(goal).toEqual({ date: '2024-03-10', goalSteps: 1, goalCalorieOut: 2, goalWeight: 55 })
  takeTarget(goal, Object.assign(startOn(2999, 1, 1), wholeTarget))
  expect(goal.date).toBe(formatDate(DateTime.now(), 'YYYY-MM-DD'))
})

test('a watch that only counts steps changes nothing else', () => {
  const goal = goalOf({ date: '2020-01-01', goalCalorieOut: 2400 })
  // Late in the evening at offset zero, the next day in Tokyo.
  const targetUpdateAt = DateTime.utc(2024, 3, 10, 20).diff(DateTime.utc(2000)).as('seconds')
  // The update time counts seconds from the start of 2000 at offset zero. Here it is 20:00 on 10
  // March, which is 05:00 on the 11th in Tokyo, and the goal must still get the 10th. The calories
  // of 1 have no flag, so 2400 stays.
  takeTarget(goal, targetOf({ isTargetStep: true, targetStep: 8000, targetAccumulateBurnCalorie: 1, targetUpdateAt }))
  expect(goal).toEqual({ date: '2024-03-10', goalSteps: 8000, goalCalorieOut: 2400 })
})

test('watch and app aim at the same thing only with the same values from the same day on', () => {
  const target = Object.assign(startOn(2024, 3, 10), { targetStep: 8000, targetAccumulateBurnCalorie: 2400 })
  const differs = (goal: object) =>
    ActivityGoalSyncUtil.isChangeTargetValue(
      target,
      goalOf({ date: '2024-03-10', goalSteps: 8000, goalCalorieOut: 2400, ...goal }),
    )
  expect(differs({})).toBe(false)
  // Each case changes a single field, which must be enough; the '8000' differs by its type alone.
  for (const goal of [{ date: '2024-03-11' }, { goalSteps: '8000' }, { goalCalorieOut: null }]) {
    expect(differs(goal)).toBe(true)
  }
  // A fresh target and an empty goal don't count as equal either.
  expect(ActivityGoalSyncUtil.isChangeTargetValue(new DeviceTargetData(), goalOf({}))).toBe(true)
})
