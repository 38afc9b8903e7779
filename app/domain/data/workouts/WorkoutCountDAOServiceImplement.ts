import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebDataAccess } from './WebDataAccess'

declare module '@/base/registry' {
  interface Services {
    workoutCountDAOService: WorkoutCountDAOServiceImplement
  }
}

export class WorkoutCountDAOServiceImplement extends WebDataAccess {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'datastoreComponentService'] as const
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.GET_WORKOUT_COUNT_VALIDATION_ERROR],
    [WebErrorCode.GET_WORKOUT_COUNT_SERVICE_USER_NOT_FOUND],
  )

  /** How many workouts the web holds and how many it may hold; null where it knows no limit. */
  async getCount(): Promise<{ total: number; max: number } | null> {
    const count = await this.web('getCountFromWebManager', this.webManager.getWorkoutCount, this.userId)
    return count.max > 0 ? count : null
  }
}
