import type { DateTime } from '@/base/dates'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { WebComponentServiceError } from '@/domain/entity/error/WebComponentServiceError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { ask } from '@/gateway/ask'
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import type { WorkoutDifference } from '@/gateway/web/WorkoutDifference'
import type { WorkoutDifferenceSeachCondition } from '@/gateway/web/WorkoutDifferenceSeachCondition'
import type { WorkoutSearchCondition } from '@/gateway/web/WorkoutSearchCondition'
import { operation, request } from './operation'
import { WebManagerWellness } from './WebManagerWellness'
import { componentOf, isValidSearch } from './workoutSearch'

type Ids = readonly string[] | null
/** In lists of the phone's database: any sport, and no limit. */
const ANY = -1
const ALL = -1

/** What the app itself refuses to ask. Only such a failure has no status. */
const refusal = (component: Name): WebManagerError =>
  new WebManagerError(component, Object.assign(new WebComponentServiceError(), { reason: 'validation_error' }))

/** Workouts, what they have won, what they are meant to add up to, and their way to other services. */
export class WebManagerWorkouts extends WebManagerWellness {
  readonly getWorkouts = operation((userId: string, event: WorkoutEvent, condition: WorkoutSearchCondition | null) =>
    this.askForUser(componentOf('GET', event), this.webComponentService.getWorkouts, userId, event, condition),
  )
  readonly registerWorkout = operation((userId: string, event: WorkoutEvent, workout: WorkoutInformationData) =>
    this.askForUser(componentOf('POST', event), this.webComponentService.registerWorkout, userId, event, workout),
  )
  /** Whatever the workout has become on the web in the meantime. */
  readonly updateWorkout = operation((userId: string, event: WorkoutEvent, workout: WorkoutInformationData) =>
    this.askForUser(
      componentOf('PUT', event),
      this.webComponentService.updateWorkout,
      userId,
      workout.id!,
      event,
      null,
      workout,
    ),
  )
  readonly deleteWorkout = operation((userId: string, id: string, event: WorkoutEvent) =>
    this.askForUser(componentOf('DELETE', event), this.webComponentService.deleteWorkout, userId, id, event, null),
  )

  readonly getMultiSportsWorkouts = this.plain(
    Name.GET_MULTISPORTS_WORKOUT,
    this.webComponentService.getMultiSportsWorkouts,
  )
  readonly registerMultiSportsWorkout = this.plain(
    Name.POST_MULTISPORTS_WORKOUT,
    this.webComponentService.registerMultiSportsWorkout,
  )
  readonly updateMultiSportsWorkout = this.plain(
    Name.PUT_MULTISPORTS_WORKOUT,
    this.webComponentService.updateMultiSportsWorkout,
  )
  readonly deleteMultiSportsWorkout = this.plain(
    Name.DELETE_MULTISPORTS_WORKOUT,
    this.webComponentService.deleteMultiSportsWorkout,
  )

  readonly getWorkoutCount = this.plain(Name.GET_WORKOUT_COUNT, this.webComponentService.getWorkoutCount)
  /** By their ids, or by a search from which some are left out. Answers how many have gone. */
  readonly deleteWorkouts = operation(
    async (userId: string, includeIds: Ids, excludeIds: Ids, search: BaseOfWorkoutSearchData | null) => {
      const user = await this.authorize(userId)
      if (!isValidSearch(search, 999_999.9999)) throw refusal(Name.DELETE_WORKOUTS)
      const { deleteWorkouts } = this.webComponentService
      return request(Name.DELETE_WORKOUTS, deleteWorkouts, ...user, includeIds, excludeIds, search)
    },
  )

  /** What the web has and the phone hasn't, or not like this. Takes the ids of everything that the phone has. */
  readonly getWorkoutDifference = operation(
    async (
      userId: string,
      idList: readonly string[],
      lastSyncDatetime: DateTime | null,
      condition: WorkoutDifferenceSeachCondition | null,
    ) => {
      const difference = await this.askForUser(
        Name.POST_CALC_WORKOUT,
        this.webComponentService.getWorkoutDifference,
        userId,
        idList,
        lastSyncDatetime,
        condition,
      )
      await this.resettingWorkoutDifference(userId, difference)
      return difference
    },
  )

  /** A workout that came to the phone while the web was asked would be stored twice. */
  private async resettingWorkoutDifference(
    userId: string,
    { addedWorkoutList: added, modifiedWorkoutList: modified }: WorkoutDifference,
  ): Promise<void> {
    if (!Object.values(added).flat().length) return
    // There may be ten thousand: each would cost two questions.
    const { getWorkoutIdList, getMultiSportsIdList } = this.datastoreComponent
    const workouts = await ask(getWorkoutIdList, userId, null, ANY, ALL, null)
    const known = new Set([...workouts, ...(await ask(getMultiSportsIdList, userId, null, ALL, null))])
    for (const event of Object.keys(added).map(Number) as WorkoutEvent[]) {
      const stored = added[event]!.filter(({ id }) => known.has(id))
      if (!stored.length) continue
      added[event] = added[event]!.filter(({ id }) => !known.has(id))
      ;(modified[event] ??= []).push(...stored)
    }
  }

  readonly getWorkoutGoals = operation((userId: string, event: WorkoutEvent, condition: SearchCondition | null) =>
    this.askForUser(
      componentOf('GET', event, 'GOALS'),
      this.webComponentService.getWorkoutGoals,
      userId,
      event,
      condition,
    ),
  )
  readonly setWorkoutGoal = operation((userId: string, event: WorkoutEvent, goal: WorkoutGoalInformationData) =>
    this.askForUser(componentOf('POST', event, 'GOALS'), this.webComponentService.setWorkoutGoal, userId, event, goal),
  )

  readonly getPersonalRecords = this.plain(Name.GET_PERSONAL_RECORD, this.webComponentService.getPersonalRecords)
  readonly updatePersonalRecord = this.plain(Name.PUT_PERSONAL_RECORD, this.webComponentService.updatePersonalRecord)
  readonly deletePersonalRecord = this.plain(Name.DELETE_PERSONAL_RECORD, this.webComponentService.deletePersonalRecord)
  readonly calcPersonalRecordsAchievement = this.plain(
    Name.POST_CALC_PERSONAL_RECORDS_ACHIEVEMENT,
    this.webComponentService.calcPersonalRecordsAchievement,
  )
  readonly calcPersonalRecordsType = this.plain(
    Name.POST_CALC_PERSONAL_RECORDS_TYPE,
    this.webComponentService.calcPersonalRecordsType,
  )

  readonly getWorkoutPlans = this.plain(Name.GET_WORKOUT_PLAN, this.webComponentService.getWorkoutPlans)
  readonly registerWorkoutPlan = this.plain(Name.POST_WORKOUT_PLAN, this.webComponentService.registerWorkoutPlan)
  readonly updateWorkoutPlan = this.plain(Name.PUT_WORKOUT_PLAN, this.webComponentService.updateWorkoutPlan)
  readonly deleteWorkoutPlan = this.plain(Name.DELETE_WORKOUT_PLAN, this.webComponentService.deleteWorkoutPlan)

  /** Only the newest copy is of interest, whatever part of the list is asked for. */
  readonly getWorkoutCooperation = operation(
    (userId: string, _limit: number | null, _offset: number | null, status: number | null) =>
      this.askForUser(
        Name.GET_WORKOUT_COOPERTATION,
        this.webComponentService.getWorkoutCooperation,
        userId,
        1,
        0,
        status,
      ),
  )
  /** Begins to copy workouts to another service; the web goes on by itself. */
  readonly setWorkoutCooperation = operation(
    async (
      userId: string,
      serviceId: CooperationServiceId,
      includeIds: Ids,
      excludeIds: Ids,
      search: BaseOfWorkoutSearchData | null,
    ) => {
      const user = await this.authorize(userId)
      const takesCopies = serviceId === CooperationServiceId.RUN_KEEPER || serviceId === CooperationServiceId.STRAVA
      if (!takesCopies || !isValidSearch(search, 999_999)) throw refusal(Name.POST_WORKOUT_COOPERTATION)
      const { setWorkoutCooperation } = this.webComponentService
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
  )
  readonly cancelWorkoutCooperation = this.plain(
    Name.PUT_WORKOUT_COOPERTATION,
    this.webComponentService.cancelWorkoutCooperation,
  )
}
