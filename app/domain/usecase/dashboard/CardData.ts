import type { DateTime } from '@/base/dates'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { PoolSizeUnit } from '@/domain/entity/workout/workoutDefine'
import type { CalendarWorkoutData } from '@/domain/usecase/calendar/CalendarWorkoutData'
import type { WorkoutPlanListItem } from '@/domain/usecase/workout-plan/WorkoutPlanListUseCaseServiceImplement'
import type { DashboardCard } from './dashboardCards'

type Value = number | null | undefined
/** Seconds or kilocalories that are drawn as one bar, from the left. Null where nothing was measured. */
type Parts = readonly number[] | null

/** What a card shows. Only its own kind of contents is there, and none until it is read; null says that there is none. */
export interface CardData {
  readonly card: DashboardCard
  /** Differs as soon as the card has something else to show. */
  readonly key?: string
  readonly day?: DayContents | null
  /** What is said in place of a day: the keys of its sentences. */
  readonly greeting?: readonly string[]
  readonly sport?: SportContents
  readonly plan?: WorkoutPlanListItem | null
  readonly medal?: PersonalRecordInformationData | null
}

export interface DayContents {
  /** When the phone last heard of the day. */
  readonly updatedAt: DateTime | null
  readonly steps: Parts
  readonly stepGoal: number | null
  /** Warming up, burning fat, training. */
  readonly exercise: Parts
  /** At rest and in motion, or only the sum. */
  readonly calories: Parts
  readonly calorieGoal: number | null
  /** Light and deep. */
  readonly sleep: Parts
  /** Under stress and relaxed. */
  readonly mind: Parts
}

export interface SportContents {
  /** Metres of the week; or of the month, if that has a goal and the week has none. */
  readonly total: { readonly distance: number; readonly goal: number | null } | null
  readonly latest: ShownWorkout | null
}

export interface ShownWorkout extends CalendarWorkoutData {
  readonly heartRate: { readonly average: Value; readonly min: Value; readonly max: Value }
  readonly pool?: Pool
}

export interface Pool {
  /** Metres, whatever the unit in which the pool is known. */
  readonly size: Value
  readonly unit: PoolSizeUnit
  readonly turns: number | null
}
