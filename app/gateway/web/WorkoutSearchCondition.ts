import { MultiSportsSearchCondition } from './MultiSportsSearchCondition'

/** Which workouts of one sport are wanted; beside what a session has, they have laps and a graph. */
export class WorkoutSearchCondition extends MultiSportsSearchCondition {
  containsLaps?: boolean | null
  containsGraph?: boolean | null
  /** The most points that each series may have, up to 99999. */
  graphInfoLevel?: number | null
}
