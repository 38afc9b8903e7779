import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { askForSetting } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    workoutDataCopyOtherUseCaseService: WorkoutDataCopyOtherUseCaseServiceImplement
  }
}

/** How far the web is with copying workouts to another service. */
export enum Status {
  BEFORE = 0,
  RUNNING = 1,
  COMPLETE = 2,
  CANCEL = 5,
  ERROR = 9,
}

/** The web copies workouts to a linked service, one request at a time. */
export class WorkoutDataCopyOtherUseCaseServiceImplement {
  static readonly inject = ['webManagerService', 'ApplicationSettingCallService'] as const

  constructor(
    private readonly web: Pick<WebManagerServiceImplement, 'getWorkoutCooperation'>,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {}

  /** Whether the newest request waits or goes on. */
  async getCopyRequestStatus(): Promise<boolean> {
    const { items } = await askForSetting(this.web.getWorkoutCooperation, this.settings.getUserId(), null, null, null)
    return items.length > 0 && [Status.BEFORE, Status.RUNNING].includes(items[0].status)
  }
}
