import type { StackBarExerciseData, StackBarGraphData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { BarRecord } from './drawStackBarGraph'
import type { BarSettings } from './GraphSettings'

export type BarGraphId = keyof StackBarGraphData
/** `value` is the sum of what a bar stands for. */
export type ActivityBar = BarRecord & { readonly value: number }

/** What the bars of each measure are made of, from their foot outwards, with those that hang down. */
export const activitySeries: Readonly<Record<BarGraphId, BarSettings['series']>> = {
  sleep: [{ name: 'deep' }, { name: 'light' }],
  exercise: [{ name: 'below' }, { name: 'fat_burn' }, { name: 'max' }],
  calorie: [{ name: 'rest' }, { name: 'active' }, { name: 'other' }, { name: 'intake', hangs: true }],
  mind: [{ name: 'relax' }, { name: 'elevate', hangs: true }],
}

const largest = (values: readonly number[]): number => values.reduce((most, value) => Math.max(most, value), 0)

/** How far the bars reach up, and down. */
export function reachOf(id: BarGraphId, bars: readonly Omit<ActivityBar, 'date'>[]): [up: number, down: number] {
  if (id === 'sleep' || id === 'exercise') return [largest(bars.map(({ value }) => value)), 0]
  const reach = [0, 0]
  for (const { name, hangs } of activitySeries[id]) {
    reach[hangs ? 1 : 0] += largest(bars.map((bar) => bar[name] ?? 0))
  }
  return reach as [number, number]
}

/** Seconds or kilocalories that a graph has room for at least. */
export const leastReach: Readonly<Record<BarGraphId, number>> = { sleep: 360, exercise: 360, calorie: 5, mind: 180 }

/** Without the time of warming up, as whoever looks at their goal sees it. */
export const getOffBelowGraph = (bars: readonly StackBarExerciseData[]): StackBarExerciseData[] =>
  bars.map(({ date, fat_burn, max, value, below }) => ({ date, fat_burn, max, below: 0, value: value - below }))
