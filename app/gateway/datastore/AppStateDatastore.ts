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
import { MedalAndPlanDatastore } from './MedalAndPlanDatastore'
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
export class AppStateDatastore extends MedalAndPlanDatastore {
  /** When the newest notice of the web's portal was published, as far as the user has been told. */
  readonly setLastPortalCheckDatetime = setDateOfUser('setLastPortalCheckDatetime')
  readonly getLastPortalCheckDatetime = getDateOfUser('getLastPortalCheckDatetime')
  readonly setPortalNotificationChecked = setPlainOfUser<boolean>('setPortalNotificationChecked')
  readonly getPortalNotificationChecked = getOfUser('getPortalNotificationChecked', asIs<boolean | null>)
  readonly setCalendarDispStatus = setPlainOfUser<number>('setCalendarDispStatus')
  readonly getCalendarDispStatus = getOfUser('getCalendarDispStatus', asIs<number | null>)

  readonly setCanReviewPrompt = ofReview('setCanReviewPrompt', (allowed: boolean) => [allowed], nothing, null)
  readonly getCanReviewPrompt = ofReview('getCanReviewPrompt', () => [], asIs<boolean>, true)
  readonly setReviewDialogDisplayedDateTime = ofReview(
    'setReviewDialogDisplayedDateTime',
    (displayed: DateTime) => [displayed],
    nothing,
    null,
  )
  readonly getReviewDialogDisplayedDateTime = ofReview('getReviewDialogDisplayedDateTime', () => [], parseDate, null)

  /** Everything that is kept under the user's id. Null, where nobody was signed in before, deletes nothing. */
  readonly deleteUserAllInfo = operation('deleteUserAllInfo', (userId: string | null) => [userId], nothing)
  /** Which app on which phone sends an upload. */
  readonly getUploaderInfo = operation('getUploaderInfo', () => [], plain(UploaderInformationData))

  /** Workouts that the web refused as broken. */
  readonly setWorkoutDataBrokenErrorInfo = operation(
    'setWorkoutDataBrokenErrorInfo',
    (userId: string, errorCode: number, datetime: DateTime) => [
      userId,
      String(errorCode),
      formatDate(datetime, 'YYYY-MM-DDTHH:mm:ss.SSS'),
    ],
    nothing,
  )
  readonly getWorkoutDataBrokenErrorInfoCount = operation(
    'getWorkoutDataBrokenErrorInfoCount',
    (userId: string) => [userId],
    asIs<number>,
    silent,
  )
  readonly deleteWorkoutDataBrokenErrorInfo = deleteOfUser('deleteWorkoutDataBrokenErrorInfo')

  /** Without one, both kinds of notices are wanted. */
  readonly setSupportActivitySetting = setOfUser<SupportActivitySetting>('setSupportActivitySetting')
  readonly getSupportActivitySetting = getOfUser('getSupportActivitySetting', SupportActivitySetting.fromJSON)
  readonly setDateNotifiedActivityProgress = setDayNotified('setDateNotifiedActivityProgress')
  readonly getDateNotifiedActivityProgress = getOfUser('getDateNotifiedActivityProgress', asIs<string | null>)
  readonly setDateNotifiedActivityAchievement = setDayNotified('setDateNotifiedActivityAchievement')
  readonly getDateNotifiedActivityAchievement = getOfUser('getDateNotifiedActivityAchievement', asIs<string | null>)
  /** Goals that it doesn't name stay as they were. The record comes before the user. */
  readonly setActivityGoalAchievementInfo = operation(
    'setActivityGoalAchievementInfo',
    (info: ActivityGoalAchievementInfo, userId: string) => [JSONConverter.toJSON(info), userId],
    nothing,
  )
  readonly getActivityGoalAchievementInfo = getOfUser(
    'getActivityGoalAchievementInfo',
    ActivityGoalAchievementInfo.fromJSON,
  )

  /** The drawn map of a single workout (1) or a multisport session (2): its language, then its picture. */
  readonly setCachedMap = operation(
    'setCachedMap',
    (workoutType: number, id: number, type: CachedMapType, map: string) => [workoutType, id, type, map],
    nothing,
  )
  readonly getCachedMap = operation(
    'getCachedMap',
    (workoutType: number, id: number, type: CachedMapType) => [workoutType, id, type],
    asIs<string | null>,
  )
  readonly setWorkoutCachedMap = setMap('setWorkoutCachedMap')
  readonly getWorkoutCachedMap = getMap('getWorkoutCachedMap')
  readonly deleteWorkoutCachedMap = deleteById('deleteWorkoutCachedMap')
  readonly setMultiSportsCachedMap = setMap('setMultiSportsCachedMap')
  readonly getMultiSportsCachedMap = getMap('getMultiSportsCachedMap')
  readonly deleteMultiSportsCachedMap = deleteById('deleteMultiSportsCachedMap')

  /** The columns of the workout list while it shows one sport. */
  readonly setWorkoutListDisplayConfig = operation(
    'setWorkoutListDisplayConfig',
    (userId: string, event: WorkoutEvent, columns: readonly WorkoutIndexDisplayCondition[]) => [
      userId,
      event,
      columns.map((column) => JSONConverter.toJSON(column)),
    ],
    nothing,
  )
  readonly getWorkoutListDisplayConfig = operation(
    'getWorkoutListDisplayConfig',
    (userId: string, event: WorkoutEvent) => [userId, event],
    listOf(plain(WorkoutIndexDisplayCondition)),
  )
}
