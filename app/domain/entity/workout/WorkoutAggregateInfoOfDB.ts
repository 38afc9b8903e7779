import type { WorkoutEvent } from './workoutDefine'

/** One sport's totals of a day or month, as the phone's database adds them up. */
export class WorkoutAggregateInfoOfDB {
  /** "YYYY-MM-DD", or "YYYY-MM" by month. */
  date!: string
  event!: WorkoutEvent
  distance!: number
  swimDistance!: number
  measurementTime!: number
  measurementTimeCentisecond!: number
}
