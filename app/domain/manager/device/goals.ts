import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'

/** Hundredths of a kilogram and tenths of a kilocalorie become whole ones. */
export const goalsFromWatch = {
  targetWeight: (weight: number) => weight / 100,
  targetAccumulateBurnCalorie: (calorie: number) => Math.round(calorie / 10),
}

export const goalsToWatch = (fewestSteps: number) => ({
  targetStep: (steps: number) => Math.min(Math.max(steps, fewestSteps), 30_000),
  targetWeight: (weight: number) => Math.round(weight * 100),
  targetAccumulateBurnCalorie: (calorie: number) => calorie * 10,
})

/** Some models have a goal for the steps and no other. */
export const onlySteps: Partial<DeviceTargetData> = {
  isTargetWeight: false,
  isTargetSettingYear: false,
  isTargetSettingMonth: false,
  isTargetSettingDay: false,
  isTargetAchievePlanYear: false,
  isTargetAchievePlanMonth: false,
  isTargetAchievePlanDay: false,
  isTargetAccumulateBurnCalorie: false,
  isTargetAccumulateFatBurnHour: false,
  isTargetAccumulateFatBurnMinute: false,
  isTargetAccumulateFatBurnSecond: false,
  isTargetFloorCount: false,
}
