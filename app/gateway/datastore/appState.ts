import { formatDate, parseDate, type DateTime } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { UploaderInformationData } from '@/domain/entity/account/UploaderInformationData'
import { ActivityGoalAchievementInfo } from '@/domain/entity/goal/ActivityGoalAchievementInfo'
import { SupportActivitySetting } from '@/domain/entity/goal/SupportActivitySetting'
import { listOf, plain } from '@/domain/entity/readRecord'
import type { CachedMapType } from '@/domain/entity/workout/CachedMapType'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutIndexDisplayCondition } from '@/domain/entity/workout/WorkoutIndexDisplayCondition'
import { asIs, nothing } from './answers'
import { operation, silent, type Operation, type Read, type Success } from './operation'
import { deleteById } from './recordOperations'
import { deleteOfUser, getDateOfUser, getOfUser, setDateOfUser, setOfUser, setPlainOfUser } from './userOperations'

const isIos = (): boolean => nativeShell.platform === 'iOS'

/** iOS decides by itself when it asks for a review; the answer comes at once there. */
function ofReview<Given extends unknown[], Answer, Result>(
  action: string,
  send: (...given: Given) => unknown[],
  read: Read<Answer, Result, Given>,
  onIos: Result,
): Operation<Given, Result> {
  const onOthers = operation(action, send, read, silent)
  return (...all) => (isIos() ? (all[send.length] as Success<Result> | undefined)?.(onIos) : onOthers(...all))
}

/** The day comes before the user. */
const setDayNotified = (action: string) => operation(action, (date: string, userId: string) => [date, userId], nothing)

const setMap = (action: string) =>
  operation(action, (id: number, type: CachedMapType, image: string) => [id, type, image], nothing)
const getMap = (action: string) =>
  operation(action, (id: number, type: CachedMapType) => [id, type], asIs<string | null>, silent)

/** What the app has already done, shown or drawn. */

/** When the newest notice of the web's portal was published, as far as the user has been told. */
export const setLastPortalCheckDatetime = setDateOfUser('setLastPortalCheckDatetime')
export const getLastPortalCheckDatetime = getDateOfUser('getLastPortalCheckDatetime')
export const setPortalNotificationChecked = setPlainOfUser<boolean>('setPortalNotificationChecked')
export const getPortalNotificationChecked = getOfUser('getPortalNotificationChecked', asIs<boolean | null>)
export const setCalendarDispStatus = setPlainOfUser<number>('setCalendarDispStatus')
export const getCalendarDispStatus = getOfUser('getCalendarDispStatus', asIs<number | null>)

export const setCanReviewPrompt = ofReview('setCanReviewPrompt', (allowed: boolean) => [allowed], nothing, null)
export const getCanReviewPrompt = ofReview('getCanReviewPrompt', () => [], asIs<boolean>, true)
export const setReviewDialogDisplayedDateTime = ofReview(
  'setReviewDialogDisplayedDateTime',
  (displayed: DateTime) => [displayed],
  nothing,
  null,
)
export const getReviewDialogDisplayedDateTime = ofReview('getReviewDialogDisplayedDateTime', () => [], parseDate, null)

/** Everything that is kept under the user's id. Null, where nobody was signed in before, deletes nothing. */
export const deleteUserAllInfo = operation('deleteUserAllInfo', (userId: string | null) => [userId], nothing)
/** Which app on which phone sends an upload. */
export const getUploaderInfo = operation('getUploaderInfo', () => [], plain(UploaderInformationData))

/** What was given up of a watch's records since the user last heard of it. */
export const setWorkoutDataBrokenErrorInfo = operation(
  'setWorkoutDataBrokenErrorInfo',
  (userId: string, errorCode: number, datetime: DateTime) => [
    userId,
    String(errorCode),
    formatDate(datetime, 'YYYY-MM-DDTHH:mm:ss.SSS'),
  ],
  nothing,
)
export const getWorkoutDataBrokenErrorInfoCount = operation(
  'getWorkoutDataBrokenErrorInfoCount',
  (userId: string) => [userId],
  asIs<number>,
  silent,
)
export const deleteWorkoutDataBrokenErrorInfo = deleteOfUser('deleteWorkoutDataBrokenErrorInfo')

/** Without one, both kinds of notices are wanted. */
export const setSupportActivitySetting = setOfUser<SupportActivitySetting>('setSupportActivitySetting')
export const getSupportActivitySetting = getOfUser('getSupportActivitySetting', SupportActivitySetting.fromJSON)
export const setDateNotifiedActivityProgress = setDayNotified('setDateNotifiedActivityProgress')
export const getDateNotifiedActivityProgress = getOfUser('getDateNotifiedActivityProgress', asIs<string | null>)
export const setDateNotifiedActivityAchievement = setDayNotified('setDateNotifiedActivityAchievement')
export const getDateNotifiedActivityAchievement = getOfUser('getDateNotifiedActivityAchievement', asIs<string | null>)
/** Goals that it doesn't name stay as they were. The record comes before the user. */
export const setActivityGoalAchievementInfo = operation(
  'setActivityGoalAchievementInfo',
  (info: ActivityGoalAchievementInfo, userId: string) => [JSONConverter.toJSON(info), userId],
  nothing,
)
export const getActivityGoalAchievementInfo = getOfUser(
  'getActivityGoalAchievementInfo',
  ActivityGoalAchievementInfo.fromJSON,
)

/** The drawn map of a single workout (1) or a multisport session (2): its language, then its picture. */
export const setCachedMap = operation(
  'setCachedMap',
  (workoutType: number, id: number, type: CachedMapType, map: string) => [workoutType, id, type, map],
  nothing,
)
export const getCachedMap = operation(
  'getCachedMap',
  (workoutType: number, id: number, type: CachedMapType) => [workoutType, id, type],
  asIs<string | null>,
)
export const setWorkoutCachedMap = setMap('setWorkoutCachedMap')
export const getWorkoutCachedMap = getMap('getWorkoutCachedMap')
export const deleteWorkoutCachedMap = deleteById('deleteWorkoutCachedMap')
export const setMultiSportsCachedMap = setMap('setMultiSportsCachedMap')
export const getMultiSportsCachedMap = getMap('getMultiSportsCachedMap')
export const deleteMultiSportsCachedMap = deleteById('deleteMultiSportsCachedMap')

/** The columns of the workout list while it shows one sport. */
export const setWorkoutListDisplayConfig = operation(
  'setWorkoutListDisplayConfig',
  (userId: string, event: WorkoutEvent, columns: readonly WorkoutIndexDisplayCondition[]) => [
    userId,
    event,
    columns.map((column) => JSONConverter.toJSON(column)),
  ],
  nothing,
)
export const getWorkoutListDisplayConfig = operation(
  'getWorkoutListDisplayConfig',
  (userId: string, event: WorkoutEvent) => [userId, event],
  listOf(plain(WorkoutIndexDisplayCondition)),
)
