import type { DateTime } from '@/base/dates'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDifferenceSummary } from './WorkoutDifferenceSummary'

/** Only the sports of which there are some; sessions and their legs count as sports. */
export type WorkoutsBySport = Partial<Record<WorkoutEvent, WorkoutDifferenceSummary[]>>

/** How the workouts of the phone differ from those on the server. */
export class WorkoutDifference {
  addedWorkoutList!: WorkoutsBySport
  modifiedWorkoutList!: WorkoutsBySport
  deletedWorkoutIdList!: string[]
  /** What to ask with the next time. */
  acceptDatetime!: DateTime | null
}
