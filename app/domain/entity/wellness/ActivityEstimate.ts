/** What the user seems to have done. */
export enum ActivityEstimate {
  REST = 0,
  WITH_MOTION = 1,
  WALK = 2,
  BIKE = 3,
  GYMNASTICS = 4,
  OTHER = 5,
}
