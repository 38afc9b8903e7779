/*
 * Reads and writes a user's dated body measurements and goals as operations on the phone's
 * database. A field here is a function that a helper makes from the operation's name and, for
 * reads, from the way the answer is turned into a record. Writes hand over a whole record, while
 * reads and deletes name a day or a range of days. The class adds no state of its own. As these
 * are fields and not methods, a subclass cannot reach them through `super`.
 */
import { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import { BodyConditionVo2MaxData } from '@/domain/entity/body/BodyConditionVo2MaxData'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import { listOf, plain } from '@/domain/entity/readRecord'
import { AppStateDatastore } from './AppStateDatastore'
import { deleteDay, deleteDays, getDay, getDays } from './dayOperations'
import { operation } from './operation'
import { getDateOfUser, setDateOfUser, setOfUser } from './userOperations'

/**
 * Readers shared by the single read and the list read of a kind, so a day has the same form
 * whichever way it is fetched.
 */
const readWeight = plain(BodyConditionWeightData)
const readFat = plain(BodyConditionFatData)
const readVo2Max = plain(BodyConditionVo2MaxData)

/**
 * What is measured or aimed at from a day on. There is one for each day; a read answers the last one until then, which
 * may be of an earlier day. Lists begin with the newest.
 */
export class BodyAndGoalDatastore extends AppStateDatastore {
  readonly setBodyConditionWeight = setOfUser<BodyConditionWeightData>('setBodyConditionWeight')
  /**
   * With a weight of 60 set for 20 July and one of 90 for 3 August, the answer for 1 August is 60
   * and for 3 August 90.
   */
  readonly getBodyConditionWeight = getDay('getBodyConditionWeight', readWeight)
  readonly getBodyConditionWeightList = getDays('getBodyConditionWeightList', listOf(readWeight))
  readonly deleteBodyConditionWeight = deleteDay('deleteBodyConditionWeight')
  readonly deleteBodyConditionWeightWithUserId = deleteDays('deleteBodyConditionWeightWithUserId')

  readonly setBodyConditionFat = setOfUser<BodyConditionFatData>('setBodyConditionFat')
  readonly getBodyConditionFat = getDay('getBodyConditionFat', readFat)
  readonly getBodyConditionFatList = getDays('getBodyConditionFatList', listOf(readFat))
  readonly deleteBodyConditionFat = deleteDay('deleteBodyConditionFat')
  readonly deleteBodyConditionFatWithUserId = deleteDays('deleteBodyConditionFatWithUserId')

  readonly setBodyConditionVo2Max = setOfUser<BodyConditionVo2MaxData>('setBodyConditionVo2Max')
  readonly getBodyConditionVo2Max = getDay('getBodyConditionVo2Max', readVo2Max)
  readonly getBodyConditionVo2MaxList = getDays('getBodyConditionVo2MaxList', listOf(readVo2Max))
  /**
   * For this kind the class has no delete of a single day, just this one for days.
   */
  readonly deleteBodyConditionVo2MaxWithUserId = deleteDays('deleteBodyConditionVo2MaxWithUserId')

  /** When each was last fetched from the web. */
  readonly setBodyWeightDifferenceAcquireInfo = setDateOfUser('setBodyWeightDifferenceAcquireInfo')
  /**
   * Weight, fat and Vo2Max have a date each, so fetching one kind leaves the dates of the others
   * alone.
   */
  readonly getBodyWeightDifferenceAcquireInfo = getDateOfUser('getBodyWeightDifferenceAcquireInfo')
  readonly setBodyFatDifferenceAcquireInfo = setDateOfUser('setBodyFatDifferenceAcquireInfo')
  readonly getBodyFatDifferenceAcquireInfo = getDateOfUser('getBodyFatDifferenceAcquireInfo')
  readonly setBodyVo2MaxDifferenceAcquireInfo = setDateOfUser('setBodyVo2MaxDifferenceAcquireInfo')
  readonly getBodyVo2MaxDifferenceAcquireInfo = getDateOfUser('getBodyVo2MaxDifferenceAcquireInfo')

  readonly setActivityGoalInfo = setOfUser<ActivityGoalInformationData>('setActivityGoalInfo')
  /**
   * `fromJSON` is handed over without its class, so it must not depend on being called on it.
   */
  readonly getActivityGoalInfo = getDay('getActivityGoalInfo', ActivityGoalInformationData.fromJSON)
  readonly getActivityGoalInfoList = getDays('getActivityGoalInfoList', listOf(ActivityGoalInformationData.fromJSON))

  /** Each sport has its own. */
  readonly setWorkoutGoalInfo = setOfUser<WorkoutGoalInformationData>('setWorkoutGoalInfo')
  /**
   * Written out with `operation` because the event stands between user and day: 'a', 3 and
   * '2016-08-05' go over as ['a', 3, '2016-08-05'].
   */
  readonly getWorkoutGoalInfo = operation(
    'getWorkoutGoalInfo',
    (userId: string, event: number, date: string) => [userId, event, date],
    plain(WorkoutGoalInformationData),
  )
}
