import { WorkoutEvent } from './workoutDefine'

const swims: ReadonlySet<WorkoutEvent | null | undefined> = new Set([
  WorkoutEvent.POOL_SWIM,
  WorkoutEvent.OPEN_WATER_SWIM,
  WorkoutEvent.MULTI_POOL_SWIM,
  WorkoutEvent.MULTI_OPEN_WATER_SWIM,
])

/** In a pool or in open water, also as a leg of a session. */
export const isSwimBasedEvent = (event: WorkoutEvent | null | undefined): boolean => swims.has(event)
