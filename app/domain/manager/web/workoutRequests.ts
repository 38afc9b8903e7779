import type { DateTime } from '@/base/dates'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { WebComponentServiceError } from '@/domain/entity/error/WebComponentServiceError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { ask, request } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import type { WorkoutDifference } from '@/gateway/web/WorkoutDifference'
import type { WorkoutDifferenceSeachCondition } from '@/gateway/web/WorkoutDifferenceSeachCondition'
import type { WorkoutSearchCondition } from '@/gateway/web/WorkoutSearchCondition'
import { operation } from './operation'
import type { WebManagerAccess } from './WebManagerAccess'
import { componentOf, isValidSearch } from './workoutSearch'

type Ids = readonly string[] | null
/** In lists of the phone's database: any sport, and no limit. */
const ANY = -1
const ALL = -1

/** What the app itself refuses to ask. Only such a failure has no status. */
const refusal = (component: Name): WebManagerError =>
  new WebManagerError(component, Object.assign(new WebComponentServiceError(), { reason: 'validation_error' }))

/** A workout that came to the phone while the web was asked would be stored twice. */
async function resettingWorkoutDifference(
  datastore: DatastoreComponentServiceImplement,
  userId: string,
  { addedWorkoutList: added, modifiedWorkoutList: modified }: WorkoutDifference,
): Promise<void> {
  if (!Object.values(added).flat().length) return
  // There may be ten thousand: each would cost two questions.
  const { getWorkoutIdList, getMultiSportsIdList } = datastore
  const workouts = await ask(getWorkoutIdList, userId, null, ANY, ALL, null)
  const known = new Set([...workouts, ...(await ask(getMultiSportsIdList, userId, null, ALL, null))])
  for (const event of Object.keys(added).map(Number) as WorkoutEvent[]) {
    const stored = added[event]!.filter(({ id }) => known.has(id))
    if (!stored.length) continue
    added[event] = added[event]!.filter(({ id }) => !known.has(id))
    ;(modified[event] ??= []).push(...stored)
  }
}

/** Workouts, what they have won, what they are meant to add up to, and their way to other services. */
export const workoutRequests = (manager: WebManagerAccess, web: WebComponentServiceImplement) => ({
  getWorkouts: operation((userId: string, event: WorkoutEvent, condition: WorkoutSearchCondition | null) =>
    manager.askForUser(componentOf('GET', event), web.getWorkouts, userId, event, condition),
  ),
  registerWorkout: operation((userId: string, event: WorkoutEvent, workout: WorkoutInformationData) =>
    manager.askForUser(componentOf('POST', event), web.registerWorkout, userId, event, workout),
  ),
  /** Whatever the workout has become on the web in the meantime. */
  updateWorkout: operation((userId: string, event: WorkoutEvent, workout: WorkoutInformationData) =>
    manager.askForUser(componentOf('PUT', event), web.updateWorkout, userId, workout.id!, event, null, workout),
  ),
  deleteWorkout: operation((userId: string, id: string, event: WorkoutEvent) =>
    manager.askForUser(componentOf('DELETE', event), web.deleteWorkout, userId, id, event, null),
  ),

  getMultiSportsWorkouts: manager.plain(Name.GET_MULTISPORTS_WORKOUT, web.getMultiSportsWorkouts),
  registerMultiSportsWorkout: manager.plain(Name.POST_MULTISPORTS_WORKOUT, web.registerMultiSportsWorkout),
  updateMultiSportsWorkout: manager.plain(Name.PUT_MULTISPORTS_WORKOUT, web.updateMultiSportsWorkout),
  deleteMultiSportsWorkout: manager.plain(Name.DELETE_MULTISPORTS_WORKOUT, web.deleteMultiSportsWorkout),

  getWorkoutCount: manager.plain(Name.GET_WORKOUT_COUNT, web.getWorkoutCount),
  /** By their ids, or by a search from which some are left out. Answers how many have gone. */
  deleteWorkouts: operation(
    async (userId: string, includeIds: Ids, excludeIds: Ids, search: BaseOfWorkoutSearchData | null) => {
      const user = await manager.authorize(userId)
      if (!isValidSearch(search, 999_999.9999)) throw refusal(Name.DELETE_WORKOUTS)
      const { deleteWorkouts } = web
      return request(Name.DELETE_WORKOUTS, deleteWorkouts, ...user, includeIds, excludeIds, search)
    },
  ),

  /** What the web has and the phone hasn't, or not like this. Takes the ids of everything that the phone has. */
  getWorkoutDifference: operation(
    async (
      userId: string,
      idList: readonly string[],
      lastSyncDatetime: DateTime | null,
      condition: WorkoutDifferenceSeachCondition | null,
    ) => {
      const difference = await manager.askForUser(
        Name.POST_CALC_WORKOUT,
        web.getWorkoutDifference,
        userId,
        idList,
        lastSyncDatetime,
        condition,
      )
      await resettingWorkoutDifference(manager.datastoreComponent, userId, difference)
      return difference
    },
  ),

  getWorkoutGoals: operation((userId: string, event: WorkoutEvent, condition: SearchCondition | null) =>
    manager.askForUser(componentOf('GET', event, 'GOALS'), web.getWorkoutGoals, userId, event, condition),
  ),
  setWorkoutGoal: operation((userId: string, event: WorkoutEvent, goal: WorkoutGoalInformationData) =>
    manager.askForUser(componentOf('POST', event, 'GOALS'), web.setWorkoutGoal, userId, event, goal),
  ),

  getPersonalRecords: manager.plain(Name.GET_PERSONAL_RECORD, web.getPersonalRecords),
  updatePersonalRecord: manager.plain(Name.PUT_PERSONAL_RECORD, web.updatePersonalRecord),
  deletePersonalRecord: manager.plain(Name.DELETE_PERSONAL_RECORD, web.deletePersonalRecord),
  calcPersonalRecordsAchievement: manager.plain(
    Name.POST_CALC_PERSONAL_RECORDS_ACHIEVEMENT,
    web.calcPersonalRecordsAchievement,
  ),
  calcPersonalRecordsType: manager.plain(Name.POST_CALC_PERSONAL_RECORDS_TYPE, web.calcPersonalRecordsType),

  getWorkoutPlans: manager.plain(Name.GET_WORKOUT_PLAN, web.getWorkoutPlans),
  registerWorkoutPlan: manager.plain(Name.POST_WORKOUT_PLAN, web.registerWorkoutPlan),
  updateWorkoutPlan: manager.plain(Name.PUT_WORKOUT_PLAN, web.updateWorkoutPlan),
  deleteWorkoutPlan: manager.plain(Name.DELETE_WORKOUT_PLAN, web.deleteWorkoutPlan),

  /** Only the newest copy is of interest, whatever part of the list is asked for. */
  getWorkoutCooperation: operation(
    (userId: string, _limit: number | null, _offset: number | null, status: number | null) =>
      manager.askForUser(Name.GET_WORKOUT_COOPERTATION, web.getWorkoutCooperation, userId, 1, 0, status),
  ),
  /** Begins to copy workouts to another service; the web goes on by itself. */
  setWorkoutCooperation: operation(
    async (
      userId: string,
      serviceId: CooperationServiceId,
      includeIds: Ids,
      excludeIds: Ids,
      search: BaseOfWorkoutSearchData | null,
    ) => {
      const user = await manager.authorize(userId)
      const takesCopies = serviceId === CooperationServiceId.RUN_KEEPER || serviceId === CooperationServiceId.STRAVA
      if (!takesCopies || !isValidSearch(search, 999_999)) throw refusal(Name.POST_WORKOUT_COOPERTATION)
      const { setWorkoutCooperation } = web
      return request(
        Name.POST_WORKOUT_COOPERTATION,
        setWorkoutCooperation,
        ...user,
        serviceId,
        includeIds,
        excludeIds,
        search,
      )
    },
  ),
  cancelWorkoutCooperation: manager.plain(Name.PUT_WORKOUT_COOPERTATION, web.cancelWorkoutCooperation),
})
