/*
 * Brings the user's profile and newest weight into line between watch and web. One call first
 * takes over body data from the health store, then reads the watch's profile and the web's data
 * one after another. It keeps the web's wellness basics in the local store and hands everything to
 * matchProfile. A read that fails rejects the run, so matching never starts from half the data.
 */
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { matchProfile } from '@/domain/data/watch/matchProfile'
import { StoppableStep } from '@/domain/data/watch/StoppableStep'
import { layersOf } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'

declare module '@/base/registry' {
  interface Services {
    syncBodyConditionSubUseCaseService: SyncBodyConditionSubUseCaseServiceImplement
  }
}

/** Tells the watch who its user is. Of the two weights the newer one counts for watch and web. */
export class SyncBodyConditionSubUseCaseServiceImplement extends StoppableStep {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'webManagerService',
    'healthPlatformUseCase',
  ] as const
  private readonly web = promised(this.webManager)

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly webManager: WebManagerServiceImplement,
    private readonly health: HealthPlatformUseCaseImplement,
  ) {
    super(deviceManager, datastore)
  }

  async syncBodyCondition(userId: string): Promise<number> {
    const { watch, web, database } = this
    // Awaited before the weights are read below, so the import is over when the newest one is
    // picked.
    await this.importBodyConditionFromHealthPlatform()
    const profile = await this.stoppable(watch.getProfileInfo())
    const userInfo = await web.getUserInfo(userId)
    // Sorted newest first and cut to one entry. An empty list leaves bodyConditionWeight
    // undefined, and it is passed on like that.
    const [bodyConditionWeight] = await web.getBodyWeights(userId, { limit: 1, order: SearchOrderDefine.DESC })
    const wellness = await web.getWellnessBasicInfo(userId)
    await database.setWellnessBasicInfo(userId, wellness)
    await matchProfile({ watch, web, datastore: this.datastore }, profile, { userInfo, bodyConditionWeight }, wellness)
    return 100
  }

  /** What the phone's health store itself doesn't give is left for the next time. */
  private async importBodyConditionFromHealthPlatform(): Promise<void> {
    try {
      await this.health.importExternalBodyConditionsWithLastSyncDatetime()
    } catch (error) {
      const failure = layersOf(error)
      // An error of the local store or the web ends the run before the watch is asked. Other
      // errors are only logged, and the run goes on.
      if (failure?.datastoreError || failure?.webError) throw failure
      console.warn('Nothing was taken over from the health store', error)
    }
  }
}
