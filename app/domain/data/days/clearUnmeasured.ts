import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'

/** What is measured together. */
const groups = [
  ['steps'],
  ['estimateDistance'],
  ['belowZoneDuration', 'fatBurnZoneDuration', 'aerobicZoneDuration', 'anaerobicZoneDuration', 'maximumZoneDuration'],
  ['exerciseCalorieOut', 'restCalorieOut'],
  ['totalCalorieOut'],
  ['deepSleepDuration', 'shallowSleepDuration'],
  ['mentalHighStressDuration', 'mentalLowStressDuration'],
] as const

/** A watch that takes the pulse gives 0 for what it hasn't measured: where all of a group is 0 there is no value. */
export function clearUnmeasured(summary: ActivityDailySummaryInformationData): void {
  if (summary.activityKind !== ActivityKind.WELLNESS) return
  for (const group of groups) {
    if (group.every((name) => !summary[name])) group.forEach((name) => (summary[name] = null))
  }
}
