/*
 * Defines the datastore operations for body measurements and goals, mostly through the shared
 * makers for days and users. Setters take the user and a record that carries its own date, while
 * reads and deletions take the user and a day or a range of days. The readers turn what the
 * database answers into entities.
 */
import { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import { BodyConditionVo2MaxData } from '@/domain/entity/body/BodyConditionVo2MaxData'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import { listOf, plain } from '@/domain/entity/readRecord'
import { deleteDay, deleteDays, getDay, getDays } from './dayOperations'
import { operation } from './operation'
import { getDateOfUser, setDateOfUser, setOfUser } from './userOperations'

/**
 * Shared by the single read and the list of each measure, so that both read a record in the same
 * way.
 */
const readWeight = plain(BodyConditionWeightData)
const readFat = plain(BodyConditionFatData)
const readVo2Max = plain(BodyConditionVo2MaxData)

/**
 * What is measured or aimed at from a day on. There is one for each day; a read answers the last one until then, which
 * may be of an earlier day. Lists begin with the newest.
 */

export const setBodyConditionWeight = setOfUser<BodyConditionWeightData>('setBodyConditionWeight')
export const getBodyConditionWeight = getDay('getBodyConditionWeight', readWeight)
export const getBodyConditionWeightList = getDays('getBodyConditionWeightList', listOf(readWeight))
/**
 * Removes the record of exactly this day. Unlike the read above it doesn't fall back to an earlier
 * day, so a day without a record leaves its neighbours alone.
 */
export const deleteBodyConditionWeight = deleteDay('deleteBodyConditionWeight')
/**
 * Takes a range: '2016-08-05' with null deletes that day and the later ones, and null on both
 * sides deletes all that the user has of this measure.
 */
export const deleteBodyConditionWeightWithUserId = deleteDays('deleteBodyConditionWeightWithUserId')

export const setBodyConditionFat = setOfUser<BodyConditionFatData>('setBodyConditionFat')
export const getBodyConditionFat = getDay('getBodyConditionFat', readFat)
export const getBodyConditionFatList = getDays('getBodyConditionFatList', listOf(readFat))
export const deleteBodyConditionFat = deleteDay('deleteBodyConditionFat')
export const deleteBodyConditionFatWithUserId = deleteDays('deleteBodyConditionFatWithUserId')

export const setBodyConditionVo2Max = setOfUser<BodyConditionVo2MaxData>('setBodyConditionVo2Max')
export const getBodyConditionVo2Max = getDay('getBodyConditionVo2Max', readVo2Max)
export const getBodyConditionVo2MaxList = getDays('getBodyConditionVo2MaxList', listOf(readVo2Max))
/**
 * VO2 max has no deletion by single day here; a range that starts and ends on the same day does
 * it, as both ends are included.
 */
export const deleteBodyConditionVo2MaxWithUserId = deleteDays('deleteBodyConditionVo2MaxWithUserId')

/** When each was last fetched from the web. */
export const setBodyWeightDifferenceAcquireInfo = setDateOfUser('setBodyWeightDifferenceAcquireInfo')
export const getBodyWeightDifferenceAcquireInfo = getDateOfUser('getBodyWeightDifferenceAcquireInfo')
export const setBodyFatDifferenceAcquireInfo = setDateOfUser('setBodyFatDifferenceAcquireInfo')
export const getBodyFatDifferenceAcquireInfo = getDateOfUser('getBodyFatDifferenceAcquireInfo')
export const setBodyVo2MaxDifferenceAcquireInfo = setDateOfUser('setBodyVo2MaxDifferenceAcquireInfo')
export const getBodyVo2MaxDifferenceAcquireInfo = getDateOfUser('getBodyVo2MaxDifferenceAcquireInfo')

export const setActivityGoalInfo = setOfUser<ActivityGoalInformationData>('setActivityGoalInfo')
export const getActivityGoalInfo = getDay('getActivityGoalInfo', ActivityGoalInformationData.fromJSON)
export const getActivityGoalInfoList = getDays('getActivityGoalInfoList', listOf(ActivityGoalInformationData.fromJSON))

/** Each sport has its own. */
export const setWorkoutGoalInfo = setOfUser<WorkoutGoalInformationData>('setWorkoutGoalInfo')
/**
 * The sport goes between the user and the day, so getDay, which sends only those two, doesn't fit.
 * The answer is null when this sport has no goal up to that day, even if another sport has one.
 */
export const getWorkoutGoalInfo = operation(
  'getWorkoutGoalInfo',
  (userId: string, event: number, date: string) => [userId, event, date],
  plain(WorkoutGoalInformationData),
)
