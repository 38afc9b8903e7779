import type { HalcyxDate } from './HalcyxDate'

export class WeekRange {
  /** From 1, in a list of weeks. */
  weekNo?: number
  startdate!: HalcyxDate
  /** The last millisecond. */
  enddate!: HalcyxDate
}
