import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WorkoutDetailDeleteUseCaseService: WorkoutDetailDeleteUseCaseServiceImplement
  }
}

/** Deletes the workout that it is given, and so the one that the user has seen. */
export class WorkoutDetailDeleteUseCaseServiceImplement {
  static readonly inject = ['datastoreComponentService', 'webManagerService', 'ApplicationSettingCallService'] as const

  constructor(
    private readonly datastore: Pick<DatastoreComponentServiceImplement, 'deleteWorkoutInfo' | 'deleteMultiSportsInfo'>,
    private readonly webManager: Pick<WebManagerServiceImplement, 'deleteWorkout' | 'deleteMultiSportsWorkout'>,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {}

  /** On the web, and only then on the phone. A session takes its legs along. */
  async delete({ id, workoutId, event }: WorkoutInformationData): Promise<void> {
    const userId = this.settings.getUserId()
    if (event === WorkoutEvent.MULTI_SPORTS) {
      await ask(this.webManager.deleteMultiSportsWorkout, userId, id!)
      await ask(this.datastore.deleteMultiSportsInfo, workoutId!)
    } else {
      await ask(this.webManager.deleteWorkout, userId, id!, event!)
      await ask(this.datastore.deleteWorkoutInfo, workoutId!)
    }
  }
}
