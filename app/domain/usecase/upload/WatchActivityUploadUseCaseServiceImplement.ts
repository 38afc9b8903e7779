/*
 * Sends the chosen days to the web and flags each on the watch as uploaded. requestUploadData
 * frames the work: uploadEach goes through the days in order, and its outcome, good or bad,
 * becomes one dialog that is awaited before the method ends.
 */
import { AppConf } from '@/domain/entity/constant/AppConf'
import type { DeviceActivitySimpleData } from '@/domain/entity/device/DeviceActivitySimpleData'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { asPromise, type Promised, promised } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    WatchActivityUploadUseCaseService: WatchActivityUploadUseCaseServiceImplement
  }
}

/** Takes days from the watch to the web, one after the other. There are few of them, so nobody needs to cancel it. */
export class WatchActivityUploadUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'webManagerService',
    'modalDialogService',
    'ApplicationSettingCallService',
  ] as const

  /**
   * True only while days are being sent; it is false again before the closing dialog opens.
   */
  isTransmitting = false
  private readonly watch: Promised<DeviceManagerImplement>

  constructor(
    deviceManager: DeviceManagerImplement,
    private readonly webManager: WebManagerServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly settings: { getUserId(): string },
  ) {
    this.watch = promised(deviceManager)
  }

  /** Ends when the user knows what came of it. */
  async requestUploadData(watch: DeviceInformationData, days: readonly DeviceActivitySimpleData[]): Promise<void> {
    this.isTransmitting = true
    // A failure is kept as a value here, so the flag below is reset either way and the reason is
    // at hand for the dialog.
    const [upload] = await Promise.allSettled([this.uploadEach(watch, days)])
    this.isTransmitting = false
    if (upload.status === 'rejected') {
      // The watch is asked for nothing but the upload flag, so its failures get the words for
      // that.
      const words = { watch: ErrorDialogPattern.EDLG_WATCH_SET_UPLOAD_FLAG, web: dialogOfWebError }
      await tellOfFailure(this.dialogs, upload.reason, DisplayCode.ACTIVITY_UPLOAD, words)
    } else {
      // An empty list of days ends here as well, since the loop then has nothing to fail on.
      await new Promise<void>((resolve) => this.dialogs.messageDialogOpen('', 'EMSG_ACTIVITY_UPLOAD', resolve))
    }
  }

  private async uploadEach(watch: DeviceInformationData, days: readonly DeviceActivitySimpleData[]): Promise<void> {
    // The first failure ends the loop. If the second of three days fails, the first stays uploaded
    // and the third is not tried.
    for (const { index, byteData } of days) {
      await asPromise<null>((success, failure) =>
        this.webManager.uploadActivity(this.settings.getUserId(), watch, byteData!, success, () => {}, failure),
      )
      if (!AppConf.UPLOAD_ACTIVITY_FLG) continue
      // Only after the web has taken the day: the download asks for days not uploaded, so one
      // flagged too early would no longer be offered.
      await this.watch.updateDeviceActivitySimpleDataUploadFlag(index, UploadFlagDefine.UPLOADED)
    }
  }
}
