import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'

/** One goal for each day on which goals began. */
export type GoalList = ActivityGoalInformationData[] & {
  /** How many goals the page of the answer held: when fewer than were asked for, it is the last one. */
  readonly received?: number
}
