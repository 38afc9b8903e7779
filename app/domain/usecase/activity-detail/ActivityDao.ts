import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import type { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import type { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import type { MealDailyInformationData } from '@/domain/entity/wellness/MealDailyInformationData'
import type { SleepDailyInformationData } from '@/domain/entity/wellness/SleepDailyInformationData'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'

/** Measured with the pulse, or only counted by steps. */
export type ActivityDetail = WellnessActivityInformationData & Pick<ActivityInformationData, 'hourItems'>

export interface ActivityDay {
  readonly date: string
  readonly kind: ActivityKind
  readonly detail?: ActivityDetail
  /** Whether another source has counted its steps too; they are hidden. */
  readonly isMerged?: boolean
}

/** What the database holds of a term. */
export interface ActivityDao {
  readonly days: readonly ActivityDay[]
  /** A night begins on it. */
  readonly previousDay?: WellnessActivityInformationData
  readonly daily: readonly ActivityDailySummaryInformationData[]
  readonly sleep: readonly SleepDailyInformationData[]
  readonly meal: readonly MealDailyInformationData[]
  readonly goal: ActivityGoalInformationData | null
}
