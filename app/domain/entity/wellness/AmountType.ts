/** How much somebody ate. */
export enum AmountType {
  /** The calories are given instead. */
  SET_CALORIE = -1,
  NONE = 1,
  LIGHT = 2,
  NORMAL = 3,
  HEAVY = 4,
}
