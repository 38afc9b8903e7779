/** How the user seems to have fared. */
export enum ActivityTrend {
  NONE = -1,
  DEEP_SLEEP = 0,
  SHALLOW_SLEEP = 1,
  OTHER_SLEEP = 2,
  MENTAL_LOW_STRESS = 3,
  NON_ACTIVITY = 4,
  ACTIVITY = 5,
  MENTAL_HIGH_STRESS = 6,
  EXERCISE_HIGH_STRESS = 7,
}
