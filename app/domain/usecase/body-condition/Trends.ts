import type { WorkoutAggregateInformationData } from '@/domain/entity/workout/WorkoutAggregateInformationData'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { Measured, TrendSlots } from './trendSlots'
import type { Vo2maxRating } from './vo2maxNorms'

/** What is measured on some days. */
export interface BodyTrend {
  /** The newest value until today, as it is stored; 0 for none. */
  readonly latest: number
  /** What it shall become, or 0. */
  readonly goal: number
  /** Those of the period in the user's unit, the newest first. */
  readonly values: readonly Measured[]
  readonly shownGoal: number
}

/** All that the cards show of one period. */
export interface Trends {
  /** Where the points of lines stand, and bars. */
  readonly lineSlots: TrendSlots
  readonly barSlots: TrendSlots
  readonly weight: BodyTrend
  readonly fat: BodyTrend
  readonly vo2max: BodyTrend
  readonly rating: Vo2maxRating
  /** One for each slot. */
  readonly workouts: readonly WorkoutAggregateInformationData[]
  /** Day by day; null where there is nothing to show. */
  readonly activity: ActivityDetailData | null
  /** What couldn't be read looks as if there were nothing. */
  readonly failure?: unknown
}
