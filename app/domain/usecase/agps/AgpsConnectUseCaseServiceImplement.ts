/*
 * Connects to the watch through the base class and then asks the device manager whether satellite
 * data can be used with it. The caller gets the device's information only when both steps succeed,
 * so null stands for a failed connection as well as for an unsuited watch.
 */
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { WatchConnection } from '@/domain/usecase/shared/connection/WatchConnection'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

declare module '@/base/registry' {
  interface Services {
    AgpsConnectUseCaseService: AgpsConnectUseCaseServiceImplement
  }
}

/** Not every watch takes satellite data, and some only with newer firmware. */
export class AgpsConnectUseCaseServiceImplement extends WatchConnection {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const

  constructor(deviceManager: DeviceManagerImplement, dialogs: ModalDialogServiceImplement) {
    super(deviceManager, dialogs, DisplayCode.AGPS)
  }

  override async connectWatch(): Promise<DeviceInformationData | null> {
    const watch = await super.connectWatch()
    // A null from the base class goes straight back, without the dialog below.
    if (!watch || this.deviceManager.isAvailableAGPSData()) return watch
    // The promise resolves only when the dialog service calls back, so the caller doesn't go on
    // while the message is open.
    await new Promise<void>((resolve) => this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_WATCH_FEATURE, resolve))
    return null
  }
}
