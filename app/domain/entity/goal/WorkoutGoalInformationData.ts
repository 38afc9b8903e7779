/** The distances to go in one sport, in metres; 0 for no goal. */
export class WorkoutGoalInformationData {
  date?: string | null
  /** A `WorkoutEvent`, or the number of a row in which the app notes when it last fetched goals. */
  event?: number | null
  goalDistanceWeek?: number | null
  goalDistanceMonth?: number | null
}
