import { StoppableStep, type Database } from '@/domain/data/watch/StoppableStep'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'

declare module '@/base/registry' {
  interface Services {
    syncRealTimeProfileSubUseCaseService: SyncRealTimeProfileSubUseCaseServiceImplement
  }
}

/** Takes over what the watch has counted today. Where that is stopped the whole run ends, so it rejects with null. */
export class SyncRealTimeProfileSubUseCaseServiceImplement extends StoppableStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService'] as const

  async syncRealTimeProfile(userId: string): Promise<void> {
    this.isCancel = false
    const profile = await this.getRealTimeProfileFromDevice()
    if (!profile) return
    await this.unit((own) => this.keep(own, userId, profile))
    if (this.isCancel) throw null
  }

  /** The watch goes on counting a night as it has measured it, whatever somebody has made of that meanwhile. */
  private async keep(own: Database, userId: string, profile: RealTimeProfileData): Promise<void> {
    const day = profile.createDate!
    const [last] = await own.getRealTimeProfileDataList(userId, day, day, 1)
    if (last?.deepSleepDuration === null) RealTimeProfileData.forgetSleep(profile)
    await own.setRealTimeProfileData(userId, profile)
  }

  /** Null for a watch that doesn't count. */
  private async getRealTimeProfileFromDevice(): Promise<RealTimeProfileData | null> {
    try {
      const profile = await this.stoppable(this.watch.getRealTimeProfile())
      if (this.isCancel) throw null
      return profile.convertToDatastoreRealTimeProfileData()
    } catch (error) {
      if (hasCode(error, DeviceComponentErrorCode.SERVICE_NOT_FOUND)) return null
      throw hasCode(error, DeviceComponentErrorCode.CANCEL) ? null : error
    }
  }
}
