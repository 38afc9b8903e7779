/*
 * Reads and writes what a user did on each day, and derives from it days with recomputed calories
 * and with the watch's running totals. Plain reads only parse the stored answer. The derived reads
 * parse it first, fill in missing days where asked, recompute the calories from height and weight,
 * and merge in the real time profiles last through `raise`. Several exports send the same action
 * name and differ only in what they do with the answer, so a change to one of those actions
 * touches them together.
 */
import { DateTime, isoDay } from '@/base/dates'
import { DEFAULT_HEIGHT, DEFAULT_WEIGHT } from '@/domain/entity/constant/settings'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import { clockNow } from '@/domain/entity/graph/clockDate'
import { listOf } from '@/domain/entity/readRecord'
import { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import type { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'
import { ask } from '@/gateway/ask'
import { getUserInfo, getWellnessBasicInfo } from './account'
import { asIs } from './answers'
import { getBodyConditionWeight, getBodyConditionWeightList } from './bodyAndGoals'
import { getRealTimeProfileDataList } from './dailyActivity'
import { deleteDay, getDay, getDays } from './dayOperations'
import { daysBetween, fillDays } from './filledDays'
import { composed, operation } from './operation'
import { getResultCompareRealTimeProfileToWellnessActivityInfo, mergeProfiles } from './realTimeProfile'
import { getOfUser, setOfUser } from './userOperations'

/**
 * The places in this array are the order in which the action takes its arguments. The list with
 * reset calories below writes the same six places out by hand, so a change here has to be made
 * there too.
 */
const select = (
  userId: string,
  statuses: readonly WellnessActivityUpdateStatus[] | null,
  from: string | null,
  to: string | null,
  limit: number,
  offset: number | null,
) => [userId, statuses, from, to, limit, offset]
const readActivities = listOf(WellnessActivityInformationData.fromJSON)

/** What the watches measured on each day: some no more than steps, others the pulse all day long. */

export const setSimpleActivityInfo = setOfUser<ActivityInformationData>('setSimpleActivityInfo')
export const getSimpleActivityInfo = getDay('getSimpleActivityInfo', ActivityInformationData.fromJSON)
export const getSimpleActivityInfoList = getDays('getSimpleActivityInfoList', listOf(ActivityInformationData.fromJSON))
export const getSimpleActivityInfoWithPrimaryColumns = operation(
  'getSimpleActivityInfoWithPrimaryColumns',
  (userId: string, date: string, timeZoneOffset: number, dayLightSavingsTime: number, serialNumber: string) => [
    userId,
    date,
    timeZoneOffset,
    dayLightSavingsTime,
    serialNumber,
  ],
  ActivityInformationData.fromJSON,
)
/**
 * Turns the rows into a lookup by date: a row of 2024-05-01 with 8000 steps becomes the key
 * 2024-05-01 with the value 8000. A day without a row has no key, and of two rows for one date the
 * later one wins.
 */
export const getStepsList = getDays('getStepsList', (days: { date: string; steps: number }[]): Record<string, number> =>
  Object.fromEntries(days.map(({ date, steps }) => [date, steps])),
)

export const setWellnessActivityInfo = setOfUser<WellnessActivityInformationData>('setWellnessActivityInfo')
export const getWellnessActivityInfo = getDay('getWellnessActivityInfo', WellnessActivityInformationData.fromJSON)
export const deleteWellnessActivityInfo = deleteDay('deleteWellnessActivityInfo')
export const existWellnessActivity = getOfUser('existWellnessActivity', asIs<boolean>)
/** The newest day first. */
export const getWellnessActivityInfoList = operation('getWellnessActivityInfoList', select, readActivities)
/** The same, raised to the watch's running totals. */
export const getWellnessActivityInfoListOfDB = operation(
  'getWellnessActivityInfoList',
  select,
  (json: string, userId, _, from, to, limit) => raise(readActivities(json), userId, from, to, limit),
)
/** The later of the newest day's last change and the watch's running totals. */
export const getActivityLastUpdateDatetime = composed(async (userId: string) => {
  const today = isoDay(DateTime.local())
  // The list comes newest first, so a limit of 1 gives the newest day up to today. An empty list
  // leaves `activity` undefined, which the optional chaining below turns into null.
  const [activity] = await ask(getWellnessActivityInfoListOfDB, userId, null, null, today, 1, 0)
  const [profile] = await ask(getRealTimeProfileDataList, userId, null, today, 1)
  const [changed, measured] = [activity?.lastUpdateDatetime ?? null, profile?.updateDate ?? null]
  // Only when both times are there are they compared. Otherwise the one that exists is the answer,
  // and null when there is neither.
  return changed && measured && measured > changed ? measured : (changed ?? measured)
})

/** Never null: a day without measurements still has its rest calories, up to now. */
export const getWellnessActivityInfoOfResettingCalorie = getDay(
  'getWellnessActivityInfo',
  async (json: string | null, userId, date) => {
    // A day without a record is replaced by an empty one for the same date, so that the calorie
    // step has something to work on.
    const day = WellnessActivityInformationData.fromJSON(json) ?? ActivityTrendUtil.getActivityTrendOfNullValue(date)
    const reset = await ask(resettingWellnessActivitiesCalorie, userId, [day], date, date)
    // Merging comes after the reset, so the profiles are compared with the recomputed calories and
    // not with the stored ones. `raise` works on lists, hence the single day is taken out again.
    return (await raise(reset, userId, date, date, -1))[0]
  },
)
/** Every day between the two, the oldest first. */
export const getWellnessActivityInfoListOfResettingCalorie = operation(
  'getWellnessActivityInfoList',
  (userId: string, from: string, to: string) => [userId, null, from, to, -1, null],
  async (json: string, userId, from, to) => {
    // Both ends count: from 1 May to 7 May is a distance of 6, which makes 7 days.
    const count = daysBetween(from, to) + 1
    const days = fillDays(readActivities(json), to, count, ActivityTrendUtil.getActivityTrendOfNullValue)
    // The filled list runs back from `to`, so it is turned round here. The reset maps day by day
    // and keeps this order.
    const reset = await ask(resettingWellnessActivitiesCalorie, userId, days.toReversed(), from, to)
    return raise(reset, userId, from, to, -1)
  },
)
/** Computes the calories anew from what the user was like on each day. */
export const resettingWellnessActivitiesCalorie = composed(
  async (userId: string, days: WellnessActivityInformationData[], from: string, to: string) => {
    // Without days there is nothing to compute, and the four questions below are spared.
    if (!days.length) return days
    // None of the four needs the answer of another, so they run side by side. If one fails, the
    // whole reset fails.
    const [user, basics, before, known] = await Promise.all([
      ask(getUserInfo, userId),
      ask(getWellnessBasicInfo, userId),
      ask(getBodyConditionWeight, userId, from),
      ask(getBodyConditionWeightList, userId, from, to),
    ])
    const height = basics ? basics.height : DEFAULT_HEIGHT
    // The search below takes the first weight that isn't later than the day, which is the latest
    // one only while `known` comes newest first. With weights of 10 May and 5 May and an earlier
    // one of 28 April in `before`, 7 May gets that of 5 May and 3 May that of 28 April. So
    // `before` has to stay last.
    const weights = [...known, before]
    // Read once, so that all the days are computed against the same moment.
    const now = clockNow()
    return days.map((day) => {
      const weight = weights.find((one) => one && one.date! <= day.date!)?.bodyWeight ?? DEFAULT_WEIGHT
      return ActivityTrendUtil.calorieResetting(day, user?.dateOfBirth ?? null, user?.sex, height, weight, now)
    })
  },
)

/**
 * Fetches the profiles for the same user, range and limit as the days, then lets the comparison
 * decide for each day what the profile changes.
 */
async function raise(
  days: WellnessActivityInformationData[],
  userId: string,
  from: string | null,
  to: string | null,
  limit: number,
): Promise<WellnessActivityInformationData[]> {
  const profiles = await ask(getRealTimeProfileDataList, userId, from, to, limit)
  return mergeProfiles(profiles, days, getResultCompareRealTimeProfileToWellnessActivityInfo)
}
