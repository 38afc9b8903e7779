import type { WorkoutCategory } from './workoutDefine'

/** What the sports of one category add up to; 0 where there is nothing. */
export class WorkoutCategoryAggregateInformationData {
  category!: WorkoutCategory
  distance!: number
  measurementTime!: number
  /** 0 to 99. */
  measurementTimeCentisecond!: number
}
