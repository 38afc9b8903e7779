import { localDate } from '@/base/dates'
import {
  GraphPattern,
  type ButterflyChartData,
  type HorizontalGraphData,
} from '@/domain/usecase/shared/graph/HorizontalGraphData'
import type { ActivityDetailData, ActivityGoals, ActivityTotals } from './ActivityDetailData'

const { SINGLE, LEFT_RIGHT, LEFT_CENTER_RIGHT } = GraphPattern

/** What the whole width stands for on each day, where no goal says more. */
const FULL_CALORIES = 4000
const FULL_SECONDS = 6 * 3600
/** Leaves room behind the goal, so that more than it can be seen. */
export const ROOM = 1.25

export const daysOf = ({ mode, startDate }: Pick<ActivityDetailData, 'mode' | 'startDate'>): number =>
  ({ day: 1, week: 7 })[mode as string] ?? localDate(startDate)!.daysInMonth!

export const bar = (
  graphPattern: GraphPattern,
  parts: readonly number[],
  full: number,
  goal?: number,
): HorizontalGraphData => ({
  graphPattern,
  subjectValue: parts.map((part) => (part / full) * 100),
  targetValue: goal ? (goal / full) * 100 : null,
})

/** Cuts the first part until all of them fit; where that isn't enough, the next. */
export function fit(parts: readonly number[], full: number): number[] {
  let excess = parts.reduce((sum, part) => sum + part) - full
  return parts.map((part) => {
    const cut = Math.min(Math.max(excess, 0), part)
    excess -= cut
    return part - cut
  })
}

/** None without a goal. */
export function createStepBar(
  { totalSteps }: ActivityTotals,
  { goalSteps }: ActivityGoals,
  days: number,
): HorizontalGraphData | null {
  const goal = goalSteps * days
  return goal ? bar(SINGLE, [totalSteps], goal * ROOM, goal) : null
}

/** Burnt and eaten have one scale. */
export function createCalorieBars(
  totals: ActivityTotals,
  { goalCalorie, goalCalorieIn }: ActivityGoals,
  days: number,
): { readonly burnt: HorizontalGraphData; readonly eaten: HorizontalGraphData } {
  const parts = [totals.totalInactiveCalorie ?? 0, totals.totalActiveCalorie ?? 0, totals.totalMixCalorie]
  const [goalOut, goalIn] = [goalCalorie * days, goalCalorieIn * days]
  // All months are as wide as the longest.
  const usual = FULL_CALORIES * (days > 7 ? 31 : days)
  const limitOf = (goal: number, isAny: boolean): number => goal || (isAny ? usual : 0)
  const limit = Math.max(limitOf(goalOut, parts.some(Boolean)), limitOf(goalIn, totals.totalCalorieIn > 0)) || usual
  const full = goalOut || goalIn ? limit * ROOM : limit
  return {
    burnt: bar(LEFT_CENTER_RIGHT, fit(parts, full), full, goalOut),
    eaten: bar(SINGLE, [totals.totalCalorieIn], full, goalIn),
  }
}

export function createSleepBar(
  { shallowSleep, deepSleep }: ActivityTotals,
  { goalSleep }: ActivityGoals,
  days: number,
): HorizontalGraphData {
  const full = goalSleep * days
  return bar(LEFT_RIGHT, fit([shallowSleep, deepSleep], full), full)
}

export const trainingOf = ({ aerobicZone, anaerobicZone, maximumZone }: ActivityTotals): number =>
  aerobicZone + anaerobicZone + maximumZone

/** With its goal it leaves out the time of warming up. */
export function createExerciseBar(
  totals: ActivityTotals,
  { goalActivityTime }: ActivityGoals,
  days: number,
  isGoalShown: boolean,
): HorizontalGraphData {
  const goal = goalActivityTime * days
  const parts = [totals.fatBurnZone, trainingOf(totals)]
  if (isGoalShown && goal) return bar(LEFT_RIGHT, parts, goal * ROOM, goal)
  const full = FULL_SECONDS * days
  const fitting = fit([totals.belowZone, ...parts], full)
  return isGoalShown ? bar(LEFT_RIGHT, fitting.slice(1), full) : bar(LEFT_CENTER_RIGHT, fitting, full)
}

export const createMindBars = (
  { highStressZone, lowStressZone }: ActivityTotals,
  days: number,
): ButterflyChartData => ({
  leftValue: (highStressZone / (FULL_SECONDS * days)) * 100,
  rightValue: (lowStressZone / (FULL_SECONDS * days)) * 100,
})
