/** How a stored workout stands to the web. */
export enum UpdateStatus {
  SYNCED = 0,
  ADD = 1,
  UPDATE = 2,
  NOT_UPLOAD = 3,
}

export enum WorkoutType {
  TRAINING = 1,
  RACE = 2,
  RACE_TEN_KM = 3,
  RACE_HARF = 4,
  RACE_FULL = 5,
  OTHER = 6,
  DEFAULT = TRAINING,
  OLYMPIC = 7,
}

/** The sport as the watch numbers it. Nothing is stored or sent in these numbers. */
export enum SmoothWorkoutEvent {
  RUN = 0,
  WALK = 1,
  BIKE = 2,
  TREKKING = 3,
  TREADMILL = 4,
  POOL_SWIM = 5,
  OPEN_WATER_SWIM = 6,
  TRAILRUN = 7,
  OTHER1 = 30,
  TRANSITION = 31,
  MULTI_SPORTS = 40,
  INDOOR_RUN = 64,
  INDOOR_BIKE = 66,
  OTHER2 = 94,
}

/** The sport in the numbers of the web and of the local database. `MULTI_…` are the legs of a session. */
export enum WorkoutEvent {
  UN_DEFINE = -1,
  RUN = 0,
  WALK = 1,
  BIKE = 2,
  SKI = 3,
  TREKKING = 4,
  TRAILRUN = 5,
  OTHER1 = 6,
  OTHER2 = 7,
  TREADMILL = 8,
  POOL_SWIM = 10,
  OPEN_WATER_SWIM = 11,
  TRANSITION = 31,
  MULTI_SPORTS = 40,
  MULTI_TRANSITION = 41,
  INDOOR_RUN = 64,
  INDOOR_BIKE = 66,
  MULTI_RUN = 70,
  MULTI_WALK = 71,
  MULTI_BIKE = 72,
  MULTI_SKI = 73,
  MULTI_TREKKING = 74,
  MULTI_TRAILRUN = 75,
  MULTI_OTHER1 = 76,
  MULTI_OTHER2 = 77,
  MULTI_TREAMILL = 78,
  MULTI_POOL_SWIM = 80,
  MULTI_OPEN_WATER_SWIM = 81,
  MULTI_INDOOR_RUN = 94,
  MULTI_INDOOR_BIKE = 96,
}

/** The sports whose distances and times are added up together: on foot, in the water, on a vehicle. */
export enum WorkoutCategory {
  CATEGORY_1 = 1,
  CATEGORY_2 = 2,
  CATEGORY_3 = 3,
  OTHER = 99,
}

export enum SwimStyle {
  REST = 0,
  CRAWL = 1,
  BREAST = 2,
  BACK = 3,
  BUTTERFLY = 4,
  MIXTURE = 9,
}

/** Which of start, time and distance the user may change. */
export enum EditType {
  ALL_EDIT = 0,
  NORMAL_EDIT = 1,
  INDOOR_BIKE_EDIT = 2,
}

export enum PoolSizeUnit {
  METRE = 0,
  /** Yards. */
  POUND = 1,
}

/** How a swim was measured. */
export enum Mode {
  /** Free swim. */
  METER = 1,
  /** Interval swim. */
  POUND = 2,
}

export enum SwimStyleDecision {
  OFF = 0,
  AUTO = 1,
  MANUAL = 2,
  MIXTURE = 9,
}

export enum SwimKind {
  SWIM = 1,
  REST = 2,
}

/** How far back a summary reaches. */
export enum WorkoutAggregateTerm {
  /** By day. */
  ONE_MONTH = 0,
  /** Fourteen weeks. */
  THREE_MONTH = 1,
  /** By month. */
  ONE_YEAR = 2,
}

export enum WorkoutAggregateUnit {
  DAY = 1,
  MONTH = 2,
}

export const WorkoutAggregateTagetCategoryList: readonly WorkoutCategory[] = [
  WorkoutCategory.CATEGORY_1,
  WorkoutCategory.CATEGORY_2,
  WorkoutCategory.CATEGORY_3,
  WorkoutCategory.OTHER,
]

/** The columns that the workout list can show. */
export enum WorkoutDisplayIndex {
  DATE_AND_TIME = 0,
  MAP = 1,
  DISTANCE = 2,
  TIME = 3,
  PACE = 4,
  SPEED = 5,
  PITCH = 6,
  STRIDE = 7,
  CALORIE = 8,
  HEARTRATE = 9,
  TAG = 10,
  STEPS = 11,
  WEATHER = 12,
  NOTE = 13,
  TRAINING_EFFECT = 14,
}

/** A watch's sport as the app stores it, for a workout of its own. */
export const WorkoutEventConvTableOfSmoothAndWeb: Readonly<Partial<Record<number, WorkoutEvent>>> = {
  [SmoothWorkoutEvent.RUN]: WorkoutEvent.RUN,
  [SmoothWorkoutEvent.WALK]: WorkoutEvent.WALK,
  [SmoothWorkoutEvent.BIKE]: WorkoutEvent.BIKE,
  [SmoothWorkoutEvent.TREKKING]: WorkoutEvent.TREKKING,
  [SmoothWorkoutEvent.TREADMILL]: WorkoutEvent.TREADMILL,
  [SmoothWorkoutEvent.POOL_SWIM]: WorkoutEvent.POOL_SWIM,
  [SmoothWorkoutEvent.OPEN_WATER_SWIM]: WorkoutEvent.OPEN_WATER_SWIM,
  [SmoothWorkoutEvent.TRAILRUN]: WorkoutEvent.TRAILRUN,
  [SmoothWorkoutEvent.OTHER1]: WorkoutEvent.OTHER1,
  [SmoothWorkoutEvent.TRANSITION]: WorkoutEvent.TRANSITION,
  [SmoothWorkoutEvent.MULTI_SPORTS]: WorkoutEvent.MULTI_SPORTS,
  [SmoothWorkoutEvent.INDOOR_RUN]: WorkoutEvent.INDOOR_RUN,
  [SmoothWorkoutEvent.INDOOR_BIKE]: WorkoutEvent.INDOOR_BIKE,
  [SmoothWorkoutEvent.OTHER2]: WorkoutEvent.OTHER2,
}

/** The same for the leg of a multisport session. */
export const MultiWorkoutEventConvTableOfSmoothAndWeb: Readonly<Partial<Record<number, WorkoutEvent>>> = {
  [SmoothWorkoutEvent.RUN]: WorkoutEvent.MULTI_RUN,
  [SmoothWorkoutEvent.WALK]: WorkoutEvent.MULTI_WALK,
  [SmoothWorkoutEvent.BIKE]: WorkoutEvent.MULTI_BIKE,
  [SmoothWorkoutEvent.TREKKING]: WorkoutEvent.MULTI_TREKKING,
  [SmoothWorkoutEvent.TREADMILL]: WorkoutEvent.MULTI_TREAMILL,
  [SmoothWorkoutEvent.POOL_SWIM]: WorkoutEvent.MULTI_POOL_SWIM,
  [SmoothWorkoutEvent.OPEN_WATER_SWIM]: WorkoutEvent.MULTI_OPEN_WATER_SWIM,
  [SmoothWorkoutEvent.TRAILRUN]: WorkoutEvent.MULTI_TRAILRUN,
  [SmoothWorkoutEvent.OTHER1]: WorkoutEvent.MULTI_OTHER1,
  [SmoothWorkoutEvent.TRANSITION]: WorkoutEvent.MULTI_TRANSITION,
  [SmoothWorkoutEvent.MULTI_SPORTS]: WorkoutEvent.MULTI_SPORTS,
  [SmoothWorkoutEvent.INDOOR_RUN]: WorkoutEvent.MULTI_INDOOR_RUN,
  [SmoothWorkoutEvent.INDOOR_BIKE]: WorkoutEvent.MULTI_INDOOR_BIKE,
  [SmoothWorkoutEvent.OTHER2]: WorkoutEvent.MULTI_OTHER2,
}
