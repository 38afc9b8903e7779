/*
 * Pins the checks of the goal form together with the conversions between stored goals, entered
 * values and the server's advice. The checks are compared by their whole message, so the cases
 * also fix which complaint comes first when several apply.
 */
import { beforeAll, expect, test } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { checkBody, checkPlan, leastHealthyWeight, type EnteredGoal } from './goalChecks'
import { goalValuesOf, kilogramsOf, planOf } from './goalValues'

// The expected messages are English, so the language has to be set before the first check runs.
beforeAll(() => changeLanguage('en'))

/**
 * Passes both checks as it stands, so each case changes only what it is about.
 */
const goal: EnteredGoal = {
  currentWeight: 70,
  currentBodyFat: null,
  goalWeight: 65,
  goalBodyFat: null,
  period: 3,
  steps: 10_000,
  exerciseTime: null,
  calories: 2400,
  intakeCalories: 2000,
}

// 200.55 is also out of range, but decimals are checked earlier. Three months at 0.95 each turn 70
// into 60.02, rounded up to 60.1: that passes and 60 doesn't. Over six months the least is 51.5,
// so 60 is fine again.
test.each<[Partial<EnteredGoal>, string | null]>([
  [{}, null],
  [{ currentWeight: null }, 'Weight today: please enter a value'],
  [{ currentWeight: undefined }, 'Weight today: please enter a number'],
  [{ currentWeight: 200.55 }, 'Weight today: too many decimals, 1 at most'],
  [{ currentWeight: 180.1 }, 'Weight today: from 30 to 180'],
  [{ currentWeight: 30, goalWeight: 30 }, null],
  [{ currentBodyFat: 0.9, goalWeight: null }, 'Body fat today: from 1 to 70'],
  [{ goalBodyFat: undefined }, 'Goal body fat: please enter a number'],
  [{ period: null }, 'Reach it in: please enter a value'],
  [{ goalWeight: 60.1 }, null],
  [{ goalWeight: 60 }, 'Goal weight: from 60.1 to 180. Losing more in that time isn’t healthy.'],
  [{ goalWeight: 60, period: 6 }, null],
  [{ goalWeight: 75 }, null],
])('of the body, %j', (entered, says) => {
  expect(checkBody({ ...goal, ...entered }, false)).toBe(says)
})

// The healthy limit is worked out in the entered unit: 154.3 pounds over three months give 132.29,
// rounded up to 132.3, just above the goal of 132.2.
test('pounds have bounds of their own', () => {
  const inPounds = { ...goal, currentWeight: 154.3, goalWeight: 132.2 }
  expect(checkBody(inPounds, true)).toContain('from 132.3 to 396.8')
  expect(checkBody({ ...inPounds, currentWeight: 66.1 }, true)).toBe('Weight today: from 66.2 to 396.8')
  expect([3, 6, 12].map((months) => leastHealthyWeight(70, months))).toEqual([60.1, 51.5, 37.9])
})

// Empty steps are neither required nor optional, so they fail the range and not the check for a
// missing value. 0.0000001 is written as 1e-7, which gets the range message instead of the one
// about whole numbers.
test.each<[Partial<EnteredGoal>, string | null]>([
  [{}, null],
  [{ steps: null }, 'Steps: from 1000 to 30000'],
  [{ steps: 0.1 }, 'Steps: whole numbers only'],
  [{ steps: 31_050 }, 'Steps: from 1000 to 30000'],
  [{ steps: 1050 }, 'Steps: only multiples of 100 steps'],
  [{ exerciseTime: 30.5 }, 'Exercise: whole numbers only'],
  [{ exerciseTime: 0.0000001 }, 'Exercise: from 0 to 120'],
  [{ exerciseTime: 120 }, null],
  [{ calories: 0 }, 'Burned: from 1 to 99999'],
  [{ intakeCalories: 4001 }, 'Eaten: from 1 to 4000'],
])('of the day, %j', (entered, says) => {
  expect(checkPlan({ ...goal, ...entered })).toBe(says)
})

// In 2024, a leap year, 31 March is 90 days after 1 January, which is the short period; one day
// more matches none. Seconds are rounded down, so 3599 make 59 minutes, and a stored 0 comes back
// as null.
test.each([
  ['2024-03-31', 3599, 3, 59],
  ['2024-04-01', 0, null, null],
  ['2024-12-31', 1800, 12, 30],
])('a goal until %s with %i seconds a day', (endDate, goalActivityTime, period, exerciseTime) => {
  const stored = { date: '2024-01-01', endDate, goalActivityTime, goalWeight: 68.04, goalSteps: 0 }
  expect(goalValuesOf(stored, {}, false)).toMatchObject({ period, exerciseTime, goalWeight: 68.04, steps: null })
})

// One decimal in pounds and two in kilograms are enough for this weight to survive the way there
// and back.
test('pounds come back as the kilograms that they were', () => {
  const { goalWeight } = goalValuesOf({ goalWeight: 68.04 }, {}, true)
  expect([goalWeight, kilogramsOf(goalWeight!, true)]).toEqual([150, 68.04])
})

// The first row hits each upper bound: 121 minutes become 120, and 99,700 kcal to eat become 4000.
// In the last, -100 kcal are raised to 1, the least that the form accepts.
test.each([
  [7260, 100_000, 300, 120, 99_999, 4000],
  [3599, 2400, 300, 59, 2400, 2100],
  [-1, 500, 600, 0, 500, 1],
])('%i s, %i and %i kcal', (zoneDuration, goalTotalCalorieOut, goalExercizeCalorieOut, ...plan) => {
  const [exerciseTime, calories, intakeCalories] = plan
  const advice = { zoneDuration, goalTotalCalorieOut, goalExercizeCalorieOut }
  expect(planOf(advice)).toEqual({ steps: 10_000, exerciseTime, calories, intakeCalories })
})
