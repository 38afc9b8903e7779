import { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import type { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'

/** The watch's running totals of a day, which are ahead of what has been computed from its pulses. */
const runningTotals = [
  'exerciseCalorieOut',
  'restCalorieOut',
  'mentalHighStressDuration',
  'mentalLowStressDuration',
  'steps',
  'belowZoneDuration',
  'fatBurnZoneDuration',
  'aerobicZoneDuration',
  'anaerobicZoneDuration',
  'maximumZoneDuration',
] as const

type Sleep = Pick<RealTimeProfileData, 'shallowSleepDuration' | 'deepSleepDuration'>
type Totals = Sleep & {
  [Name in (typeof runningTotals)[number] | 'estimateDistance' | 'totalCalorieOut']?: number | null
}

const larger = (one: number | null | undefined, other: number | null | undefined): number =>
  Math.max(one ?? 0, other ?? 0)

/**
 * Light and deep sleep belong together, so they come from one of the two. Without any deep sleep somebody has entered the
 * day's periods, and the watch has no say.
 */
function sleepOf(day: Sleep, profile: Sleep) {
  const [periods, counted] = [day, profile].map(({ shallowSleepDuration, deepSleepDuration }) => ({
    shallowSleepDuration: shallowSleepDuration ?? 0,
    deepSleepDuration: deepSleepDuration ?? 0,
  }))
  const lengthOf = (sleep: typeof periods) => sleep.shallowSleepDuration + sleep.deepSleepDuration
  const isEntered = lengthOf(periods) > 0 && !periods.deepSleepDuration
  return !isEntered && lengthOf(counted) > lengthOf(periods) ? counted : periods
}

function raise(profile: RealTimeProfileData, day: Totals) {
  const raised = Object.fromEntries(runningTotals.map((name) => [name, larger(profile[name], day[name])])) as {
    [Name in (typeof runningTotals)[number]]: number
  }
  return {
    ...raised,
    ...sleepOf(day, profile),
    estimateDistance: larger(profile.distance, day.estimateDistance),
    totalCalorieOut: raised.exerciseCalorieOut + raised.restCalorieOut,
  }
}

export function getResultCompareRealTimeProfileToDailySummaryInfo(
  profile: RealTimeProfileData,
  summary: ActivityDailySummaryInformationData,
): ActivityDailySummaryInformationData {
  const raised = raise(profile, summary)
  return Object.assign(new ActivityDailySummaryInformationData(), summary, raised, {
    activityKind: summary.activityKind === ActivityKind.NONE ? ActivityKind.WELLNESS : summary.activityKind,
    isSleepFlag: raised.deepSleepDuration > 0 || raised.shallowSleepDuration > 0,
  })
}

/** The lists by the hour stay as they are. */
export const getResultCompareRealTimeProfileToWellnessActivityInfo = (
  profile: RealTimeProfileData,
  activity: WellnessActivityInformationData,
): WellnessActivityInformationData =>
  Object.assign(new WellnessActivityInformationData(), activity, raise(profile, activity))

/** Days without a profile stay as they are. */
export const mergeProfiles = <Day extends { date?: string | null }>(
  profiles: readonly RealTimeProfileData[],
  days: readonly Day[],
  merge: (profile: RealTimeProfileData, day: Day) => Day,
): Day[] =>
  days.map((day) => {
    const profile = profiles.find(({ createDate }) => createDate === day.date)
    return profile ? merge(profile, day) : day
  })
