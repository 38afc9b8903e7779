import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { SearchOrderDefine } from './SearchOrderDefine'

/** One goal for each day on which goals began. */
export type GoalList = ActivityGoalInformationData[] & {
  /** How many goals the page of the answer held: when fewer than were asked for, it is the last one. */
  readonly received?: number
}

/**
 * A day on which goals were changed several times comes several times; the latest change counts. Of two within a second
 * the order tells which that is.
 */
export function latestOfDays(
  goals: readonly ActivityGoalInformationData[],
  order?: SearchOrderDefine | null,
): ActivityGoalInformationData[] {
  const changes = (order === SearchOrderDefine.DESC ? goals.toReversed() : [...goals]).sort(
    (one, other) => Number(one.updateDatetime) - Number(other.updateDatetime),
  )
  const latest = new Map(changes.map((goal) => [goal.date, goal]))
  return Array.from(new Set(goals.map(({ date }) => date)), (date) => latest.get(date)!)
}
