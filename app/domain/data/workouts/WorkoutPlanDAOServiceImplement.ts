/*
 * Plans come from the web in one call, and are listed, read one by one, written and deleted in the
 * phone's database. Each request goes through `web`, `read` or `write` with the name of its step,
 * and that name shows up in the error if it fails. Nothing here copies from web to phone by
 * itself: a caller fetches, then adds, and deletes what is left over.
 */
import { formatDate, type DateTime } from '@/base/dates'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WorkoutPlanOrderType } from '@/domain/entity/constant/medalsAndPlans'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import { DashboardDAOConstants } from './DashboardDAOConstants'
import { WebDataAccess } from './WebDataAccess'

declare module '@/base/registry' {
  interface Services {
    workoutPlanDAOService: WorkoutPlanDAOServiceImplement
  }
}

const { DATASTORE_DATE_FORMAT, DATASTORE_DEFAULT } = DashboardDAOConstants

export class WorkoutPlanDAOServiceImplement extends WebDataAccess {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'datastoreComponentService'] as const
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.GET_WORKOUT_PLAN_VALIDATION_ERROR, WebErrorCode.GET_WORKOUT_PLAN_WORKOUT_PLAN_UNKNOWN_ORDER_TYPE],
    [WebErrorCode.GET_WORKOUT_PLAN_SERVICE_USER_NOT_FOUND],
  )

  /** All that the web has. */
  fetchWorkoutPlans(): Promise<WorkoutPlanInformationData[]> {
    const { getWorkoutPlans } = this.webManager
    return this.web('fetchWorkoutPlansFromWebManager', getWorkoutPlans, this.userId, { needResultDistance: true })
  }

  /** The one most likely under way on that day comes first. None has its result. */
  getWorkoutPlans(
    from: DateTime | null = null,
    limit: number = DATASTORE_DEFAULT.LIMIT_NONE,
    offset: number | null = null,
  ): Promise<WorkoutPlanInformationData[]> {
    // Without a day, null goes down in its place and plans of any time come back. The order is
    // asked for with a limit of 1 as well, so that the single plan returned is the best match and
    // not just the oldest.
    return this.read(
      'getWorkoutPlansFromDataStore',
      this.datastore.getWorkoutPlanInfoList,
      this.userId,
      from && formatDate(from, DATASTORE_DATE_FORMAT),
      WorkoutPlanOrderType.TARGET_PLAN_FIRST,
      limit,
      offset,
    )
  }

  /** With how far the user has come until now. */
  getWorkoutPlanDetail({ id }: WorkoutPlanInformationData): Promise<WorkoutPlanInformationData | null> {
    return this.read('getWorkoutPlanDetailFromDataStore', this.datastore.getWorkoutPlanInfoWithId, id!)
  }

  async addWorkoutPlans(plans: readonly WorkoutPlanInformationData[]): Promise<void> {
    const set = (plan: WorkoutPlanInformationData) =>
      this.write('setWorkoutPlanToDataStore', this.datastore.setWorkoutPlanInfo, this.userId, plan)
    // The writes start together and the first to fail rejects the whole call. The others are not
    // called back, so some plans may already be kept by then.
    await this.passing('addWorkoutPlansToDataStore', Promise.all(plans.map(set)))
  }

  async deleteAllWorkoutPlans(but: readonly WorkoutPlanInformationData[] = []): Promise<void> {
    const { deleteWorkoutPlanInfo } = this.datastore
    // The list is read to its end before the first delete, with no day and no limit.
    await this.deleteEach('deleteAllWorkoutPlanFromDataStore', deleteWorkoutPlanInfo, await this.getWorkoutPlans(), but)
  }
}
