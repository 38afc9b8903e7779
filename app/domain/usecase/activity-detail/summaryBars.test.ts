/*
 * Pins the widths of the summary bars for steps, calories, exercise and sleep, in per cent of the
 * full bar. Each case builds just the totals and goals that its bar needs, and `read` flattens the
 * result into rounded parts followed by the goal's mark, or keeps null where there is no bar.
 */
import { expect, test } from 'vitest'
import type { HorizontalGraphData } from '@/domain/usecase/shared/graph/HorizontalGraphData'
import type { ActivityGoals, ActivityTotals } from './ActivityDetailData'
import { createCalorieBars, createExerciseBar, createSleepBar, createStepBar } from './summaryBars'

const HOUR = 3600
/**
 * The cast hides that fields left out are undefined. A test has to give each one that its bar
 * reads without a fallback, or the widths become NaN.
 */
const totalsOf = (totals: Partial<ActivityTotals>): ActivityTotals =>
  ({ totalMixCalorie: 0, ...totals }) as ActivityTotals
const goalsOf = (goals: Partial<ActivityGoals>): ActivityGoals => ({
  goalSteps: 0,
  goalCalorie: 0,
  goalCalorieIn: 0,
  goalSleep: 12 * HOUR,
  goalActivityTime: 0,
  ...goals,
})
/** The parts in per cent, then the mark. */
const read = (bar: HorizontalGraphData | null) =>
  bar && [...[bar.subjectValue].flat(), bar.targetValue].map((value) => value && Math.round(value * 10) / 10)

test('steps go on behind their goal', () => {
  // Seven days make a goal of 70,000, and with the room behind it the full width is 87,500. So
  // 77,000 steps fill 88 per cent, and the mark stands at 80, as it does for any goal that sets
  // the width itself.
  expect(read(createStepBar(totalsOf({ totalSteps: 77_000 }), goalsOf({ goalSteps: 10_000 }), 7))).toEqual([88, 80])
  expect(createStepBar(totalsOf({ totalSteps: 5000 }), goalsOf({}), 7)).toBeNull()
})

// In the second case burning has no goal and takes the usual 4000, which beats the 1500 for
// eating; with room that makes 5000, so 1500 is 30 per cent on both bars. In the third the width
// is 2500 for 3000 burnt, and the 500 too many come off rest: 1300 is 52 per cent.
test.each([
  ['no goals', [900, 900, 0], 2200, [0, 0], 1, [22.5, 22.5, 0, null], [55, null]],
  ['one goal, for both bars', [1500, 500, 0], 1000, [0, 1500], 1, [30, 10, 0, null], [20, 30]],
  ['more than fits: rest is cut first', [1800, 1000, 200], 0, [2000, 0], 1, [52, 40, 8, 80], [0, null]],
  ['and then exercise', [100, 2300, 300], 0, [2000, 0], 1, [0, 88, 12, 80], [0, null]],
  ['a short month is as wide as a long one', [62_000, 0, 0], 0, [0, 0], 28, [50, 0, 0, null], [0, null]],
] as const)('calories: %s', (_, [rest, active, mix], eaten, [goalCalorie, goalCalorieIn], days, burntBar, eatenBar) => {
  const totals = { totalInactiveCalorie: rest, totalActiveCalorie: active, totalMixCalorie: mix, totalCalorieIn: eaten }
  const bars = createCalorieBars(totalsOf(totals), goalsOf({ goalCalorie, goalCalorieIn }), days)
  expect([read(bars.burnt), read(bars.eaten)]).toEqual([burntBar, eatenBar])
})

// Without a goal in use the width is six hours. The first case has eight, so the hour of warming
// up goes, and then one of the two hours of fat burning.
test.each([
  ['warming up is cut first', [1, 2, 5], 0, false, [0, 16.7, 83.3, null]],
  ['the goal leaves it out', [1, 0.5, 0.5], 1, true, [40, 40, 80]],
  ['where there is no goal too', [1, 2, 1], 0, true, [33.3, 16.7, null]],
  ['a goal that nobody wants to see', [1, 2, 1], 1, false, [16.7, 33.3, 16.7, null]],
] as const)('exercise: %s', (_, [below, fatBurn, training], goal, isGoalShown, bar) => {
  const totals = totalsOf({
    belowZone: below * HOUR,
    fatBurnZone: fatBurn * HOUR,
    aerobicZone: 0,
    anaerobicZone: 0,
    maximumZone: training * HOUR,
  })
  expect(read(createExerciseBar(totals, goalsOf({ goalActivityTime: goal * HOUR }), 1, isGoalShown))).toEqual(bar)
})

test('deep sleep stays whole', () => {
  // Fourteen hours have to fit into twelve, so light sleep drops from 11 to 9 hours.
  const totals = totalsOf({ shallowSleep: 11 * HOUR, deepSleep: 3 * HOUR })
  expect(read(createSleepBar(totals, goalsOf({}), 1))).toEqual([75, 25, null])
})
