/*
 * Gets the firmware screen its watch, or null after telling the user why there is none. An
 * existing connection is used as it is; otherwise the kind of watch decides between connecting now
 * and an error dialog.
 */
import { delay } from '@/base/timers'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { ENTRY_TIME, WatchConnection } from '@/domain/usecase/shared/connection/WatchConnection'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

declare module '@/base/registry' {
  interface Services {
    FirmwareInformationConnectUseCaseService: FirmwareInformationConnectUseCaseServiceImplement
  }
}

/** The firmware screen asks only a watch that doesn't stay connected itself. */
export class FirmwareInformationConnectUseCaseServiceImplement extends WatchConnection {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const

  constructor(deviceManager: DeviceManagerImplement, dialogs: ModalDialogServiceImplement) {
    super(deviceManager, dialogs, DisplayCode.FIRMWARE_UPDATE)
  }

  override async connectWatch(): Promise<DeviceInformationData | null> {
    // A failed question counts as not connected, so it leads on to the branches below instead of
    // rejecting.
    if (await this.watch.isConnected().catch(() => false)) return this.findPairing()
    if (!this.deviceManager.isSupportedPermanentConnection()) {
      // The wait comes before the inherited connecting, and only on this path; a connected watch
      // is answered without it.
      await delay(ENTRY_TIME)
      return super.connectWatch()
    }
    const deviceError = new DeviceComponentServiceError(DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED)
    // Awaited, so that the caller gets its null only after the dialog call has ended.
    await this.showErrorDialog(deviceError)
    return null
  }
}
