import { UnitSystem as AppUnitSystem } from '@/domain/entity/constant/settings'

/**
 * The vocabulary of the activity graphs and their helpers, for this folder alone. Some names also stand in
 * `entity/constant/` and mean something else there: a sex, for one, has other values.
 */

export { WeekdayId } from '@/domain/entity/constant/settings'

export enum SexId {
  MALE = 1,
  FEMALE = 2,
}

/** By which two dates match, and in which a graph's axis is divided. */
export enum DateType {
  YEAR,
  MONTH,
  DAY,
  HOUR,
  MINUTE,
  WEEK_SUNDAY,
  WEEK_MONDAY,
}

/** The workout search compares the user's own setting with it. */
export const UnitSystem = { METRIC: AppUnitSystem.METRIC } as const

export const DateOfBirthRelated = { MIN_DATE: '1900-01-01' } as const

export enum RouterState {
  TOP = 'top',
}

export const ErrorCode = {
  DateHelper: { UnsupportedFormat: 'DateHelper.UnsupportedFormat' },
  HalcyxDate: { UnsupportedOperation: 'HalcyxDate.UnsupportedOperation' },
} as const

export enum HttpStatus {
  OK = 200,
  CREATED = 201,
  BAD_REQUEST = 400,
  UNAUTHORIZED = 401,
  NOT_FOUND = 404,
  /** Somebody else has changed it since it was read. */
  PRECONDITION_FAILED = 412,
  INTERNAL_SERVER_ERROR = 500,
  BAD_GATEWAY = 502,
  SERVICE_UNAVAILABLE = 503,
  GATEWAY_TIMEOUT = 504,
  UNKNOWN = -1,
}

export enum Event {
  RUN,
  WALK,
  BIKE,
  SKI,
  TREKKING,
  TRAIL_RUN,
  OTHER_ONE,
  OTHER_TWO,
  TREADMILL,
  SWIM,
  POOL_SWIM,
  TRIATHLON,
}

export enum CardId {
  RUN = 100,
  WALK = 103,
  BIKE = 400,
  SKI = 600,
  TREKKING = 102,
  TRAIL_RUN = 101,
  OTHER_ONE = 601,
  OTHER_TWO = 602,
  TRIATHLON = 603,
  TREADMILL = 104,
  POOL_SWIM = 106,
  DAILY_ACTIVITY = 700,
  STEP_DAY = 720,
  STEP_WEEK = 721,
  STEP_MONTH = 722,
  CALORIE_DAY = 730,
  CALORIE_WEEK = 731,
  CALORIE_MONTH = 732,
  SLEEP_DAY = 740,
  SLEEP_DAY_INPUT = 741,
  SLEEP_WEEK = 742,
  WORKOUT_PLAN = 850,
  MEDAL = 800,
  EXERCISE_DAY = 750,
  MIND_DAY = 760,
}

export enum Weather {
  NONE,
  FINE,
  CLOUD,
  RAIN,
  SNOW,
  /** Entered by hand. */
  MANUAL,
}

export enum RegistStatus {
  SUMMARY,
  FULL,
}

/** Metres. */
export const InputDistanceMeterMax = { weekly: 9_999_000, monthly: 99_999_000 } as const

/** A mile more in the last place would be more than the kilometres allow. */
export const InputDistanceWorkoutMax = { km: 999.999, mile: 621.37 } as const
export const InputDistanceWorkoutPlanMax = { km: 999_999, mile: 621_370 } as const

/** Metres, by the kind of race. */
export const InputMarathonDistanceMin = { full: 42_000, half: 21_000, other: 0 } as const

export enum MedalListEditMode {
  DISPLAY = 1,
  DELETE = 2,
}

export enum SwimRest {
  REST = 'rest',
}

export enum WorkoutPlanState {
  TODO,
  DOING,
  DONE,
}
