import type { DateTime } from '@/base/dates'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WorkoutDifference } from '@/gateway/web/WorkoutDifference'
import { WebDataAccess } from './WebDataAccess'

declare module '@/base/registry' {
  interface Services {
    workoutDifferenceDAOService: WorkoutDifferenceDAOServiceImplement
  }
}

/** What has happened to the user's workouts on the web. */
export class WorkoutDifferenceDAOServiceImplement extends WebDataAccess {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'datastoreComponentService'] as const
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.POST_CALC_WORKOUT_DIFFERENCE_VALIDATION_ERROR],
    [WebErrorCode.POST_CALC_WORKOUT_DIFFERENCE_SERVICE_USER_NOT_FOUND],
  )

  /** Takes the ids of every workout, leg and session that the phone holds. */
  getDifference(since: DateTime, IDList: readonly string[]): Promise<WorkoutDifference> {
    const { getWorkoutDifference } = this.webManager
    return this.web('getDifferenceFromWebManager', getWorkoutDifference, this.userId, IDList, since, null)
  }
}
