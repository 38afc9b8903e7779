/*
 * Compares the target of a watch with the goal of the app by start date, steps and calories.
 */
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'

export class ActivityGoalSyncUtil {
  /** Whether the watch and the app aim at different things. */
  static isChangeTargetValue(this: void, target: DeviceTargetData, goal: ActivityGoalInformationData): boolean {
    // Strict comparison: a null against a number, or '8000' against 8000, already counts as a
    // change.
    return (
      target.getTargetSettingDateString() !== goal.date ||
      target.targetStep !== goal.goalSteps ||
      target.targetAccumulateBurnCalorie !== goal.goalCalorieOut
    )
  }
}
