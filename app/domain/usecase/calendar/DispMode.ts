import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/** What the calendar tells of each day. These numbers are stored. */
export enum DispMode {
  DIST = 0,
  /** Which sports, without distances. */
  EVENT = 1,
  RUN = 2,
  WALK = 3,
  TREADMILL = 4,
  INDOOR_RUN = 5,
  TRAILRUN = 6,
  TREKKING = 7,
  BIKE = 8,
  INDOOR_BIKE = 9,
  POOL_SWIM = 10,
  OPEN_WATER_SWIM = 11,
  MULTI_SPORTS = 12,
  SKI = 13,
  OTHER1 = 14,
  OTHER2 = 15,
}

export const allModes = Object.values(DispMode).filter((mode) => typeof mode === 'number')

/** A sport has the same name in both lists. */
export const eventOf = (mode: DispMode): WorkoutEvent =>
  WorkoutEvent[DispMode[mode] as keyof typeof WorkoutEvent] ?? WorkoutEvent.UN_DEFINE

/** By the number of the sport's card on the dashboard. */
export const modesOfCards: ReadonlyMap<unknown, DispMode> = new Map([
  [1, DispMode.RUN],
  [2, DispMode.TRAILRUN],
  [3, DispMode.TREKKING],
  [4, DispMode.WALK],
  [5, DispMode.BIKE],
  [6, DispMode.SKI],
  [7, DispMode.TREADMILL],
  [8, DispMode.OTHER1],
  [9, DispMode.OTHER2],
  [12, DispMode.MULTI_SPORTS],
  [13, DispMode.POOL_SWIM],
  [14, DispMode.OPEN_WATER_SWIM],
  [15, DispMode.INDOOR_RUN],
  [16, DispMode.INDOOR_BIKE],
])
