import { WorkoutCategory } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { CalendarWorkoutData } from './CalendarWorkoutData'

/** In the order in which their marks stand on a day. */
export const sportGroups = ['swim', 'other', 'run', 'bike'] as const
export type SportGroup = (typeof sportGroups)[number]

const groups: Readonly<Record<WorkoutCategory, SportGroup>> = {
  [WorkoutCategory.CATEGORY_1]: 'run',
  [WorkoutCategory.CATEGORY_2]: 'swim',
  [WorkoutCategory.CATEGORY_3]: 'bike',
  [WorkoutCategory.OTHER]: 'other',
}

/** What a month shows of a day, in one sport or in all. */
export interface WorkoutDailyInfo {
  /** How many workouts of each group. */
  readonly times: Readonly<Record<SportGroup, number>>
  /** Metres; null without workouts. */
  readonly totalDist: number | null
  readonly isRace: boolean
}

export function categorizeAndAggregateWorkoutData(rows: readonly CalendarWorkoutData[]): WorkoutDailyInfo {
  const times = { run: 0, bike: 0, swim: 0, other: 0 }
  for (const { workoutKind } of rows) times[groups[WorkoutInformationData.workoutEventToCategory(workoutKind)]]++
  return {
    times,
    totalDist: rows.length ? rows.reduce((sum, { distance }) => sum + (distance ?? 0), 0) : null,
    isRace: rows.some((row) => row.isRace),
  }
}
