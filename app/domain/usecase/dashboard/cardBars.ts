import { bar, fit, ROOM } from '@/domain/usecase/activity-detail/summaryBars'
import {
  GraphPattern,
  type ButterflyChartData,
  type HorizontalGraphData,
} from '@/domain/usecase/shared/graph/HorizontalGraphData'

const HOUR = 3600
const FULL_MIND = 8 * HOUR

/** The whole width, where no goal gives the scale. */
export const FULL_EXERCISE = 6 * HOUR
export const FULL_SLEEP = 12 * HOUR

const patterns = [GraphPattern.SINGLE, GraphPattern.LEFT_RIGHT, GraphPattern.LEFT_CENTER_RIGHT]

/** What doesn't fit is cut from the left. */
export const barOfParts = (parts: readonly number[], full: number): HorizontalGraphData =>
  bar(patterns[parts.length - 1], fit(parts, full), full)

/** None without a goal. */
export const barToGoal = (parts: readonly number[], goal: number | null): HorizontalGraphData | null =>
  goal ? bar(patterns[parts.length - 1], fit(parts, goal * ROOM), goal * ROOM, goal) : null

export const barsOfMind = (seconds: readonly number[]): ButterflyChartData => {
  const [leftValue, rightValue] = seconds.map((side) => (Math.min(side, FULL_MIND) / FULL_MIND) * 100)
  return { leftValue, rightValue }
}
