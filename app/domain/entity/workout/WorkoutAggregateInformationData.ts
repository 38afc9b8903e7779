import type { WorkoutCategoryAggregateInformationData } from './WorkoutCategoryAggregateInformationData'

/** The totals of a day, a week or a month; the dates of the other two are null. */
export class WorkoutAggregateInformationData {
  date!: string | null
  startDate!: string | null
  endDate!: string | null
  month!: string | null
  /** In the order of `WorkoutAggregateTagetCategoryList`. */
  categoryAggregateList!: WorkoutCategoryAggregateInformationData[]
}
