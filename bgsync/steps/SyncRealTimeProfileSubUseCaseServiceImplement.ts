import { StoppableStep } from '@/domain/data/watch/StoppableStep'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import type { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'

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
    await this.database.setRealTimeProfileData(userId, profile)
    if (this.isCancel) throw null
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
