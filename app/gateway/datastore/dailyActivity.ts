import { listOf, plain } from '@/domain/entity/readRecord'
import { ActivityDailyBaseInformationData } from '@/domain/entity/wellness/ActivityDailyBaseInformationData'
import { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { ask } from '@/gateway/ask'
import { asIs, rowsOf } from './answers'
import { dayBefore, daysBetween, fillDays, getActivityDailySummaryDateCount } from './filledDays'
import { composed, operation, type Read } from './operation'
import { getResultCompareRealTimeProfileToDailySummaryInfo, mergeProfiles } from './realTimeProfile'
import { getOfUser, setOfUser } from './userOperations'

/** The newest days until `to`; -1 for no limit. */
const getNewestDays = <Answer, Result>(
  action: string,
  read: Read<Answer, Result, [userId: string, from: string | null, to: string, limit: number]>,
) =>
  operation(action, (userId: string, from: string | null, to: string, limit: number) => [userId, from, to, limit], read)

const createBaseDay = (date: string): ActivityDailyBaseInformationData =>
  Object.assign(new ActivityDailyBaseInformationData(), {
    date,
    activityKind: ActivityKind.NONE,
    isSimpleActivityFlag: false,
  })
const createSummary = (date: string): ActivityDailySummaryInformationData =>
  Object.assign(new ActivityDailySummaryInformationData(), createBaseDay(date), {
    isSleepFlag: false,
    isMealFlag: false,
  })

/**
 * A user's days, the newest first. For somebody whose watch measures the pulse the lists leave no day out, and no value
 * is below the watch's own running total of the day.
 */

/** The running totals that the watch had when it was last asked, one record for each day. */
export const setRealTimeProfileData = setOfUser<RealTimeProfileData>('setRealTimeProfileData')
export const getRealTimeProfileDataList = operation(
  'getRealTimeProfileDataList',
  (userId: string, from: string | null, to: string | null, limit: number) => [userId, from, to, limit],
  rowsOf(RealTimeProfileData.fromJSON),
)

/** 0 only for somebody without any wellness data; running totals count as 1. */
export const getWellnessActivityInfoCount = getOfUser(
  'getWellnessActivityInfoCount',
  async (count: number, userId) => count || (await ask(getRealTimeProfileDataList, userId, null, null, 1)).length,
)

export const getActivityDailyBaseInfoList = getNewestDays(
  'getActivityDailyBaseInfoList',
  async (json: string, userId, from, to, limit) => {
    const known = listOf(plain(ActivityDailyBaseInformationData))(json)
    const [isMeasured, profiles] = await Promise.all([
      ask(getWellnessActivityInfoCount, userId),
      ask(getRealTimeProfileDataList, userId, from, to, limit),
    ])
    if (!isMeasured) return known
    const days = fillDays(known, to, getActivityDailySummaryDateCount(from, to, limit), createBaseDay)
    return mergeProfiles(profiles, days, (_, day) => {
      if (day.activityKind === ActivityKind.NONE) day.activityKind = ActivityKind.WELLNESS
      return day
    })
  },
)

/** As the database holds them: only days with activity, and no running totals. */
export const getActivityDailySummaryInfoListOfDB = getNewestDays(
  'getActivityDailySummaryInfoList',
  listOf(plain(ActivityDailySummaryInformationData)),
)
/** Without the running totals. */
export const getFilledActivityDailySummaryInfoList = composed(
  async (userId: string, from: string | null, to: string, limit: number) => {
    const [known, isMeasured] = await Promise.all([
      ask(getActivityDailySummaryInfoListOfDB, userId, from, to, limit),
      ask(getWellnessActivityInfoCount, userId),
    ])
    const count = getActivityDailySummaryDateCount(from, to, limit)
    const days = isMeasured ? fillDays(known, to, count, createSummary) : known
    days.forEach(ActivityDailySummaryInformationData.setNumberNullValue)
    return days
  },
)
export const getActivityDailySummaryInfoList = composed(
  async (userId: string, from: string | null, to: string, limit: number) => {
    const [days, profiles] = await Promise.all([
      ask(getFilledActivityDailySummaryInfoList, userId, from, to, limit),
      ask(getRealTimeProfileDataList, userId, from, to, limit),
    ])
    return mergeProfiles(profiles, days, getResultCompareRealTimeProfileToDailySummaryInfo)
  },
)

/** The place of a day in the list that ends with `to`; -1 when it isn't there. */
export const getActivityLatestNumberOfDate = composed(async (userId: string, to: string, date: string) => {
  if (await ask(getWellnessActivityInfoCount, userId)) return daysBetween(date, to)
  const [day] = await ask(getActivityDailySummaryInfoListOfDB, userId, date, date, 1)
  return day ? (await ask(getNonWellnessActivityRecCount, userId, date, to)) - 1 : -1
})
/** The other way round. */
export const getActivityDateWithLatestNumber = composed(async (userId: string, to: string, latestNumber: number) =>
  (await ask(getWellnessActivityInfoCount, userId))
    ? dayBefore(to, latestNumber)
    : ask(getNonWellnessActivityDateWithOffset, userId, to, latestNumber),
)
export const getNonWellnessActivityRecCount = operation(
  'getNonWellnessActivityRecCount',
  (userId: string, from: string, to: string) => [userId, from, to],
  asIs<number>,
)
export const getNonWellnessActivityDateWithOffset = operation(
  'getNonWellnessActivityDateWithOffset',
  (userId: string, to: string, offset: number) => [userId, to, offset],
  asIs<string | null>,
)
