import { DateTime, formatDate, parseDate } from '@/base/dates'
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { ActivityGoalSyncUtil } from './ActivityGoalSyncUtil'

/** No watch knows an earlier day. */
const firstDay = DateTime.utc(2017)
const daysToAchieve = 180

/** The one of the two that was changed last and counts for both; null when they aim at the same. */
export function findNewerGoal(
  target: DeviceTargetData,
  goal: ActivityGoalInformationData | null,
): DeviceTargetData | ActivityGoalInformationData | null {
  if (!goal?.updateDatetime) return target
  if (!ActivityGoalSyncUtil.isChangeTargetValue(target, goal)) return null
  const changedAt = target.getTargetUpdateAt()
  // A watch that runs ahead hasn't changed it later than now.
  const isNewer = changedAt !== null && DateTime.min(changedAt, DateTime.now()) > goal.updateDatetime
  return isNewer ? target : goal
}

/** Writes into the goal what the watch aims at, as far as it does. */
export function takeTarget(goal: ActivityGoalInformationData, target: DeviceTargetData): void {
  goal.date = formatDate(DateTime.min(startOf(target), DateTime.now()), 'YYYY-MM-DD')
  if (target.isTargetAccumulateBurnCalorie) goal.goalCalorieOut = target.targetAccumulateBurnCalorie
  if (target.isTargetStep) goal.goalSteps = target.targetStep
}

/** Writes into the watch's target what the goal says. */
export function takeGoal(target: DeviceTargetData, goal: ActivityGoalInformationData): void {
  const start = DateTime.max(parseDate(goal.date) ?? firstDay, firstDay)
  const end = start.plus({ days: daysToAchieve })
  Object.assign(target, {
    targetSettingYear: start.year,
    targetSettingMonth: start.month,
    targetSettingDay: start.day,
    targetAchievePlanYear: end.year,
    targetAchievePlanMonth: end.month,
    targetAchievePlanDay: end.day,
    targetAccumulateBurnCalorie: goal.goalCalorieOut ?? target.targetAccumulateBurnCalorie,
  })
  if (goal.goalSteps) target.targetStep = goal.goalSteps
}

function startOf(target: DeviceTargetData): DateTime {
  const { targetSettingYear: year, targetSettingMonth: month, targetSettingDay: day } = target
  const hasStart = target.isTargetSettingYear && target.isTargetSettingMonth && target.isTargetSettingDay
  return hasStart ? DateTime.local(year, month, day) : (target.getTargetUpdateAt() ?? DateTime.now())
}
