import type { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'

/** Selects workouts for something that is done to many at once. Metres and seconds. */
export class BaseOfWorkoutSearchData {
  event?: WorkoutEvent | null
  /** "2017-05-01T00:00:00Z" to "2017-05-31T23:59:59Z". */
  from?: string | null
  to?: string | null
  /** Stands in the name. */
  searchWord?: string | null
  minDistance?: number | null
  maxDistance?: number | null
  minTime?: number | null
  maxTime?: number | null
  tagArray?: readonly WorkoutType[] | null
}
