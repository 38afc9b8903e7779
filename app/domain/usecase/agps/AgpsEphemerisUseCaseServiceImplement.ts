import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { type Promised, promised } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    AgpsEphemerisUseCaseService: AgpsEphemerisUseCaseServiceImplement
  }
}

/** Brings the watch the positions of the satellites. Once it has begun it can't be stopped. */
export class AgpsEphemerisUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'webManagerService',
    'modalDialogService',
    'ApplicationSettingCallService',
  ] as const

  private readonly watch: Promised<DeviceManagerImplement>
  private readonly web: Promised<WebManagerServiceImplement>

  constructor(
    deviceManager: DeviceManagerImplement,
    webManager: WebManagerServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly settings: { getUserId(): string },
  ) {
    this.watch = promised(deviceManager)
    this.web = promised(webManager)
  }

  /** Fails with a `SyncUsecaseError`. */
  async updateEphemeris(): Promise<void> {
    const data = await this.web.getAGPSData(this.settings.getUserId())
    // Without a calibration of the watch's last positions: right after one it may refuse the data.
    await this.watch.setDeviceAGPSData(data)
  }

  /** Ends when the user has read it. */
  tellOfUpdate(): Promise<void> {
    return new Promise((resolve) => this.dialogs.messageDialogOpen('', 'MSG_UPDATE', resolve))
  }

  tellOfFailure(reason: unknown): Promise<void> {
    return tellOfFailure(this.dialogs, reason, DisplayCode.AGPS, { web: dialogOfWebError })
  }
}
