import type { HalcyxDate } from '@/domain/entity/graph/forScreens'

/** What the cards and graphs of a term show. Durations are in seconds, distances in metres. */
export interface ActivityDetailData {
  /** The first day, as "YYYY-MM-DD". */
  readonly startDate: string
  readonly mode: ActivityMode
  /** The steps: 24 hours, or one entry for each day. */
  readonly graphData: readonly StepData[]
  readonly totalData: ActivityTotals
  readonly goalData: ActivityGoals
  /** The pulse of a single day. */
  readonly fillGraphData: FillGraphData
  readonly stackBarGraphData: StackBarGraphData
  /** Whether steps of another source are hidden behind those of the watch. */
  readonly isMerged: boolean
  /** Whether the pulse of the night was measured. */
  readonly isShowYTicks: boolean
  readonly exerciseLowerUpperLimit: ExerciseZoneLimits
}

export type ActivityMode = 'day' | 'week' | 'month' | 'custom'

export interface StepData {
  /** Clock time, such as "2024-06-09T18:00:00". */
  readonly time: string
  readonly step: number
  readonly cal: number
}

/** Sums of the whole term; -1 where there is nothing of which to speak. */
export interface ActivityTotals {
  readonly totalSteps: number
  readonly totalDistance: number
  readonly totalCalorie: number
  /** At rest and in exercise; null where nothing told them apart. */
  readonly totalInactiveCalorie: number | null
  readonly totalActiveCalorie: number | null
  /** Of days on which only steps were counted. */
  readonly totalMixCalorie: number
  readonly totalCalorieIn: number
  readonly totalSleep: number
  readonly shallowSleep: number
  readonly deepSleep: number
  readonly totalExercise: number
  readonly belowZone: number
  readonly fatBurnZone: number
  readonly aerobicZone: number
  readonly anaerobicZone: number
  readonly maximumZone: number
  readonly totalMind: number
  readonly highStressZone: number
  readonly lowStressZone: number
}

/** Of one day; 0 for none. */
export interface ActivityGoals {
  readonly goalSteps: number
  readonly goalCalorie: number
  readonly goalCalorieIn: number
  readonly goalSleep: number
  readonly goalActivityTime: number
}

export interface ExerciseZoneLimits {
  readonly lowerZoneLimit?: number | null
  readonly upperZoneLimit?: number | null
}

/** Five minutes after the one before. */
export interface FillGraphPoint {
  readonly date: HalcyxDate
  readonly value: number | null
  readonly type: string
}

export interface FillGraphData {
  readonly data?: readonly FillGraphPoint[]
  /** The earliest and the latest end of the sleeps. */
  readonly domain?: HalcyxDate
  readonly range?: HalcyxDate
  /** Bedtime and wake-up of the longest one. */
  readonly label?: readonly [HalcyxDate, HalcyxDate]
  readonly exercise?: readonly FillGraphPoint[]
  readonly mind?: readonly FillGraphPoint[]
}

/** One bar for each day; of a single day one for each hour. `value` is the sum of what was spent. */
export interface StackBarGraphData {
  readonly sleep?: readonly StackBarSleepData[]
  readonly calorie?: readonly StackBarCalorieData[]
  readonly exercise?: readonly StackBarExerciseData[]
  readonly mind?: readonly StackBarMindData[]
}

interface StackBar {
  readonly date: HalcyxDate
  readonly value: number
}
export interface StackBarSleepData extends StackBar {
  readonly light: number
  readonly deep: number
}
export interface StackBarCalorieData extends StackBar {
  readonly rest: number
  readonly active: number
  readonly other: number
  readonly intake: number
}
export interface StackBarExerciseData extends StackBar {
  readonly below: number
  readonly fat_burn: number
  readonly max: number
}
export interface StackBarMindData extends StackBar {
  readonly relax: number
  readonly elevate: number
}
