import { delay } from '@/base/timers'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { dialogOfInitializeError } from '@/domain/usecase/initial-setting/pairing/dialogOfInitializeError'
import type { PairingInitializeUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingInitializeUseCaseServiceImplement'
import { ENTRY_TIME, WatchConnection } from '@/domain/usecase/shared/connection/WatchConnection'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'

declare module '@/base/registry' {
  interface Services {
    UploadConnectUseCaseService: UploadConnectUseCaseServiceImplement
  }
}

/** Before anything is taken from a watch by hand, it has to know its user. */
export class UploadConnectUseCaseServiceImplement extends WatchConnection {
  static readonly inject = ['deviceManager', 'modalDialogService', 'pairingInitializeUseCaseService'] as const

  constructor(
    deviceManager: DeviceManagerImplement,
    dialogs: ModalDialogServiceImplement,
    private readonly initialization: PairingInitializeUseCaseServiceImplement,
  ) {
    super(deviceManager, dialogs, DisplayCode.WORKOUT_UPLOAD)
  }

  /** For a screen that has just opened. */
  async dialogDownloadStart(displayCode: DisplayCode): Promise<DeviceInformationData | null> {
    this.displayCode = displayCode
    await delay(ENTRY_TIME)
    return this.connectWatch()
  }

  /** The watch may have gone away while the user was choosing. Answers whether it is there. */
  async connectAgain(): Promise<boolean> {
    return (await this.watch.isConnected().catch(() => false)) || (await this.connectWatch()) !== null
  }

  override async connectWatch(): Promise<DeviceInformationData | null> {
    const watch = await super.connectWatch()
    return watch && (await this.initializeWatch()) ? watch : null
  }

  override bluetoothConnectCancel(): Promise<void> {
    this.initialization.cancelInitialize()
    return super.bluetoothConnectCancel()
  }

  protected override showErrorDialog(reason: unknown, otherwise?: DialogPattern): Promise<void> {
    return tellOfFailure(this.dialogs, reason, this.displayCode, { web: dialogOfInitializeError, otherwise })
  }

  /** False also when the watch is somebody else's and the user leaves it at that. */
  private async initializeWatch(): Promise<boolean> {
    const { initialization } = this
    const work = this.deviceManager.isAvailableUserIdSetting()
      ? initialization.initializeConnectedDevice('upload')
      : initialization.initializeConnectedDeviceOld('upload')
    try {
      // Its dialog would stay for a moment, over what the screen has to show now.
      return await work.finally(() => this.dialogs.transmittingDialogClose())
    } catch (error) {
      if (this.isTransmitting) await this.showErrorDialog(error)
      return false
    }
  }
}
