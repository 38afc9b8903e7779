import type { WorkoutDisplayIndex } from './workoutDefine'

/** Whether and where a column is shown. */
export class WorkoutIndexDisplayCondition {
  index!: WorkoutDisplayIndex
  isDisplay!: boolean
  /** Counted from 0. */
  order!: number
}
