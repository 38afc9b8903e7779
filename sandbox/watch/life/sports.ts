/*
 * Holds the usual ranges from which makeMovingWorkout simulates a sport. The distance is drawn
 * from its range unless the plan names one, lap is the length handed to cutLaps, and the rest
 * describes the movement to move. What an entry leaves out shapes the result as well: without a
 * terrain the workout has no track and no elevations.
 */
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Terrain } from './route'

/** How somebody moves: lowest and highest that is usual. */
export interface Sport {
  /** Metres. */
  readonly distance: readonly [number, number]
  /** Metres a second on the flat. */
  readonly speed: readonly [number, number]
  /** Steps or strokes a minute; none on a bicycle. */
  readonly pitch?: readonly [number, number]
  /** Between rest (0) and the highest heart rate (1). */
  readonly effort: number
  /** Metres. */
  readonly lap: number
  /** None indoors. */
  readonly terrain?: Terrain
}

/**
 * Shared by several sports below, so a change here alters the routes of them all.
 */
const streets = { relief: 14, corners: 14 }

/**
 * Partial, because not every event is a way from start to end: the pool swim has no entry, and
 * makeMovingWorkout throws for a sport that is missing here. A relief of 0 keeps a route level, as
 * makeClimb multiplies by it. The transition is at most 320 m long, so it stays below its lap
 * length of 1000 m.
 */
export const sports: Readonly<Partial<Record<SmoothWorkoutEvent, Sport>>> = {
  [SmoothWorkoutEvent.RUN]: {
    distance: [4000, 16_000],
    speed: [2.7, 3.4],
    pitch: [172, 184],
    effort: 0.74,
    lap: 1000,
    terrain: streets,
  },
  [SmoothWorkoutEvent.WALK]: {
    distance: [2000, 7000],
    speed: [1.3, 1.6],
    pitch: [104, 118],
    effort: 0.38,
    lap: 1000,
    terrain: streets,
  },
  [SmoothWorkoutEvent.BIKE]: {
    distance: [18_000, 60_000],
    speed: [6.4, 8.2],
    effort: 0.62,
    lap: 5000,
    terrain: { relief: 130, corners: 40 },
  },
  [SmoothWorkoutEvent.TREKKING]: {
    distance: [5000, 14_000],
    speed: [0.8, 1.2],
    pitch: [84, 100],
    effort: 0.5,
    lap: 1000,
    terrain: { relief: 420, corners: 50 },
  },
  [SmoothWorkoutEvent.TREADMILL]: {
    distance: [4000, 9000],
    speed: [2.6, 3.2],
    pitch: [170, 180],
    effort: 0.7,
    lap: 1000,
  },
  [SmoothWorkoutEvent.OPEN_WATER_SWIM]: {
    distance: [600, 2400],
    speed: [0.72, 0.88],
    pitch: [50, 60],
    effort: 0.66,
    lap: 500,
    terrain: { relief: 0, corners: 4, isWater: true },
  },
  [SmoothWorkoutEvent.TRAILRUN]: {
    distance: [7000, 20_000],
    speed: [2.1, 2.6],
    pitch: [160, 172],
    effort: 0.76,
    lap: 1000,
    terrain: { relief: 240, corners: 60 },
  },
  [SmoothWorkoutEvent.OTHER1]: {
    distance: [5000, 15_000],
    speed: [3.6, 4.6],
    effort: 0.6,
    lap: 1000,
    terrain: streets,
  },
  [SmoothWorkoutEvent.OTHER2]: {
    distance: [2000, 6000],
    speed: [1.2, 1.8],
    pitch: [60, 110],
    effort: 0.5,
    lap: 1000,
    terrain: streets,
  },
  [SmoothWorkoutEvent.TRANSITION]: {
    distance: [120, 320],
    speed: [1.4, 2],
    pitch: [110, 140],
    effort: 0.6,
    lap: 1000,
    terrain: { relief: 0, corners: 6 },
  },
  [SmoothWorkoutEvent.INDOOR_RUN]: {
    distance: [2000, 8000],
    speed: [2.6, 3.3],
    pitch: [170, 182],
    effort: 0.72,
    lap: 1000,
  },
  [SmoothWorkoutEvent.INDOOR_BIKE]: { distance: [12_000, 28_000], speed: [7, 8.6], effort: 0.64, lap: 5000 },
}
