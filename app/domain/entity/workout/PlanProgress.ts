/** Metres. */
export interface PlanDistance {
  readonly target: number
  /**
   * Null is kept apart from 0, which is a distance too.
   */
  readonly actual: number | null
}

/** Days as "2024-06-09". */
export interface PlanPeriod {
  readonly startDate: string
  readonly endDate: string
  readonly nowDate: string
}
