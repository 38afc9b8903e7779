/** What a medal is won for, as the web names it. */
export enum PersonalRecordKind {
  RUN_WORKOUT_MAX_DISTANCE = 'RUN0010',
  RUN_WEEKLY_MAX_DISTANCE = 'RUN0020',
  RUN_MONTHLY_MAX_DISTANCE = 'RUN0030',
  RUN_WORKOUT_MAX_MEASURE_TIME = 'RUN0040',
  RUN_WORKOUT_HARF_FASTEST_TIME = 'RUN0070',
  RUN_WORKOUT_FULL_FASTEST_TIME = 'RUN0080',
  BIKE_WORKOUT_MAX_DISTANCE = 'BIKE0010',
  BIKE_WEEKLY_MAX_DISTANCE = 'BIKE0020',
  BIKE_MONTHLY_MAX_DISTANCE = 'BIKE0030',
  BIKE_WORKOUT_MAX_MEASURE_TIME = 'BIKE0040',
  WALK_WORKOUT_MAX_DISTANCE = 'WALK0010',
  WALK_WEEKLY_MAX_DISTANCE = 'WALK0020',
  WALK_MONTHLY_MAX_DISTANCE = 'WALK0030',
  WALK_WORKOUT_MAX_MEASURE_TIME = 'WALK0040',
  POOLSWIM_WORKOUT_MAX_DISTANCE = 'POOLSWIM0010',
  POOLSWIM_WEEKLY_MAX_DISTANCE = 'POOLSWIM0020',
  POOLSWIM_MONTHLY_MAX_DISTANCE = 'POOLSWIM0030',
  POOLSWIM_WORKOUT_MAX_MEASURE_TIME = 'POOLSWIM0040',
  OWS_WORKOUT_MAX_DISTANCE = 'OWS0010',
  OWS_WEEKLY_MAX_DISTANCE = 'OWS0020',
  OWS_MONTHLY_MAX_DISTANCE = 'OWS0030',
  OWS_WORKOUT_MAX_MEASURE_TIME = 'OWS0040',
  TRIATHLON_WORKOUT_MAX_MEASURE_TIME = 'TRIATHLON0010',
}

/** The rank of a medal among those of its sport when it is announced. */
export const PersonalRecordKindPriority: Readonly<Record<PersonalRecordKind, number>> = {
  [PersonalRecordKind.RUN_WORKOUT_MAX_DISTANCE]: 3,
  [PersonalRecordKind.RUN_WEEKLY_MAX_DISTANCE]: 5,
  [PersonalRecordKind.RUN_MONTHLY_MAX_DISTANCE]: 6,
  [PersonalRecordKind.RUN_WORKOUT_MAX_MEASURE_TIME]: 4,
  [PersonalRecordKind.RUN_WORKOUT_HARF_FASTEST_TIME]: 2,
  [PersonalRecordKind.RUN_WORKOUT_FULL_FASTEST_TIME]: 1,
  [PersonalRecordKind.BIKE_WORKOUT_MAX_DISTANCE]: 1,
  [PersonalRecordKind.BIKE_WEEKLY_MAX_DISTANCE]: 3,
  [PersonalRecordKind.BIKE_MONTHLY_MAX_DISTANCE]: 4,
  [PersonalRecordKind.BIKE_WORKOUT_MAX_MEASURE_TIME]: 2,
  [PersonalRecordKind.WALK_WORKOUT_MAX_DISTANCE]: 1,
  [PersonalRecordKind.WALK_WEEKLY_MAX_DISTANCE]: 3,
  [PersonalRecordKind.WALK_MONTHLY_MAX_DISTANCE]: 4,
  [PersonalRecordKind.WALK_WORKOUT_MAX_MEASURE_TIME]: 2,
  [PersonalRecordKind.POOLSWIM_WORKOUT_MAX_DISTANCE]: 1,
  [PersonalRecordKind.POOLSWIM_WEEKLY_MAX_DISTANCE]: 3,
  [PersonalRecordKind.POOLSWIM_MONTHLY_MAX_DISTANCE]: 4,
  [PersonalRecordKind.POOLSWIM_WORKOUT_MAX_MEASURE_TIME]: 2,
  [PersonalRecordKind.OWS_WORKOUT_MAX_DISTANCE]: 1,
  [PersonalRecordKind.OWS_WEEKLY_MAX_DISTANCE]: 3,
  [PersonalRecordKind.OWS_MONTHLY_MAX_DISTANCE]: 4,
  [PersonalRecordKind.OWS_WORKOUT_MAX_MEASURE_TIME]: 2,
  [PersonalRecordKind.TRIATHLON_WORKOUT_MAX_MEASURE_TIME]: 1,
}

/** Their ranks on the medal list, where only running has an order of its own. */
export const PersonalRecordDisplayOrder: Readonly<Record<PersonalRecordKind, number>> = {
  ...PersonalRecordKindPriority,
  [PersonalRecordKind.RUN_WORKOUT_MAX_DISTANCE]: 1,
  [PersonalRecordKind.RUN_WORKOUT_MAX_MEASURE_TIME]: 2,
  [PersonalRecordKind.RUN_WORKOUT_HARF_FASTEST_TIME]: 3,
  [PersonalRecordKind.RUN_WORKOUT_FULL_FASTEST_TIME]: 4,
}

/** The sports of medals, in the numbers of `WorkoutEvent` and in the order in which they are announced. */
export enum PersonalRecordEvent {
  RUN = 0,
  WALK = 1,
  BIKE = 2,
  POOL_SWIM = 10,
  OPEN_WATER_SWIM = 11,
  MULTI_SPORTS = 40,
}

export enum PersonalRecordOrderType {
  ASC_WON_MEDAL_DATETIME = 1,
  DESC_WON_MEDAL_DATETIME = 2,
  /** By sport, then by display order. */
  MEDAL_ORDER = 3,
}

export enum WorkoutPlanOrderType {
  /** The plan most likely under way first. */
  TARGET_PLAN_FIRST = 1,
  LATEST_PLAN_FIRST = 2,
}

/** The place in the list of the plan that the dashboard shows. */
export const DASHBOARD_PLAN_OFFSET = 0
/** Remaining days of a plan that begins later. */
export const PLAN_REMAIN_UNEXCECUTED = -1
export const PLAN_REMAIN_PERIOD_HAS_ENDED = 0
