import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { LocationDetail } from './MapView'

export type { LocationDetail }

/** What a screen shows in place of a map. */
export enum MapMessage {
  NO_DATA = 'STR_MAPCOMMON-001',
  NO_NETWORK = 'STR_MAPCOMMON-002',
  TO_COME = 'STR_MAPCOMMON-004',
}

/** The screen that a still picture is for. */
export enum StaticMapKind {
  dashboard = 0,
  workoutList = 1,
  calendar = 2,
}

/** A session's leg among the legs that are drawn with it. */
export enum MULTI_SPORTS_ONE_POSITION {
  NOT_MULTI_SPORTS_ONE = -1,
  FIRST = 0,
  MIDDLE = 1,
  LAST = 2,
  FIRST_AND_LAST = 3,
}

/** Stands in a list of laps or legs for the end of every track. */
export const END_MARK = 999_999

/** A route to draw. */
export interface MapData {
  readonly locationsList: readonly LocationDetail[]
  /** Points of it: where laps end, or where the legs after the first begin. */
  readonly lapPoint: readonly number[]
}

/** A workout, a whole session, or one of its legs. */
export interface ShownWorkout {
  readonly event: WorkoutEvent
  readonly data: MapData
  /** The session of a leg lies in grey beneath it. */
  readonly multiSportsAllData?: MapData
  readonly multiSportsOnePosition?: MULTI_SPORTS_ONE_POSITION
}
