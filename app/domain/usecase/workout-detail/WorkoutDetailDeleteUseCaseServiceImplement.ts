import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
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
  static readonly inject = [
    'datastoreComponentService',
    'webManagerService',
    'ApplicationSettingCallService',
    'dataSyncUseCaseService',
  ] as const

  constructor(
    private readonly datastore: Pick<DatastoreComponentServiceImplement, 'deleteWorkoutInfo' | 'deleteMultiSportsInfo'>,
    private readonly webManager: Pick<WebManagerServiceImplement, 'deleteWorkouts'>,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly dataSync: Pick<DataSyncUseCaseServiceImplement, 'setNeedDataSync'>,
  ) {}

  /** On the web, whatever its sport is there by now, and only then on the phone. A session takes its legs along. */
  async delete({ id, workoutId, event }: WorkoutInformationData): Promise<void> {
    const { deleteMultiSportsInfo, deleteWorkoutInfo } = this.datastore
    try {
      await ask(this.webManager.deleteWorkouts, this.settings.getUserId(), [id!], null, null)
      await ask(event === WorkoutEvent.MULTI_SPORTS ? deleteMultiSportsInfo : deleteWorkoutInfo, workoutId!)
    } catch (reason) {
      // It may be gone from the web all the same.
      this.dataSync.setNeedDataSync()
      throw reason
    }
  }
}
