export class WorkoutPlanSearchCondition {
  /** Plans that end on this day or later; doesn't count when there are ids. */
  targetDate?: string | null
  ids?: readonly string[] | null
  /** 1 to 20. */
  limit?: number | null
  offset?: number | null
  needResultDistance?: boolean | null
  /** 1 the one most likely under way first, 2 the latest first; absent as they were made. */
  orderType?: number | null
}
