import { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'

/** What the workout list and all that leads to it search for. A record without members means every workout. */
export class WorkoutSearchData extends BaseOfWorkoutSearchData {
  /** -1 for all. */
  limit?: number | null
  /** How many of the newest are left out. */
  offset?: number | null
}
