/*
 * Asks the watch whether its clock follows the phone and, if so, has it set. A watch that answers
 * the question with COMMAND_INVALID_DCLSID is treated as one that follows.
 */
import { StoppableStep } from '@/domain/data/watch/StoppableStep'
import { SyncSmartPhoneType } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceTimeInformationData } from '@/domain/entity/device/DeviceTimeInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'

declare module '@/base/registry' {
  interface Services {
    syncTimeInformationSubUseCaseService: SyncTimeInformationSubUseCaseServiceImplement
  }
}

/** Sets the watch's clock, unless its user does that by hand. */
export class SyncTimeInformationSubUseCaseServiceImplement extends StoppableStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService'] as const

  async syncTimeInformation(): Promise<void> {
    const { syncSmartPhone } = await this.getTimeInformation()
    // A value other than ON leaves the clock untouched.
    if (syncSmartPhone === SyncSmartPhoneType.ON) await this.stoppable(this.watch.syncTimeInformation(true))
  }

  private async getTimeInformation(): Promise<DeviceTimeInformationData> {
    try {
      return await this.stoppable(this.watch.getTimeInformation())
    } catch (error) {
      // Only this code is turned into an answer. Other errors, a stop among them, go to the
      // caller, and the clock isn't set.
      if (!hasCode(error, DeviceComponentErrorCode.COMMAND_INVALID_DCLSID)) throw error
      // The first T-20s have no such settings, and follow the phone.
      return { syncSmartPhone: SyncSmartPhoneType.ON }
    }
  }
}
