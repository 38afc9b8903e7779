import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { BackgroundSyncEventType } from '@/domain/entity/backgroundSync/BackgroundDefine'
import { dialogOfWriting, type dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { showBackgroundStatus } from '@/domain/manager/notification/showBackgroundStatus'
import type { DeviceSettingsUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsUseCaseServiceImplement'
import type { CacheDataStroeServiceImplement } from '@/domain/usecase/shared/connection/CacheDataStroeServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import { type Promised, promised } from '@/gateway/ask'

/**
 * Only one page at a time may talk to a watch that stays connected. Here the main page takes it over from the background
 * page and gives it back.
 */
export class WatchHandover {
  protected bPairing = false
  private bTransmitting = false
  protected bUploadingActivity = false
  protected readonly watch: Promised<DeviceManagerImplement>

  constructor(
    protected readonly deviceManager: DeviceManagerImplement,
    protected readonly backgroundSync: BackgroundSyncUseCaseServiceImplement,
    protected readonly dialogs: ModalDialogServiceImplement,
    protected readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly backKey: BackKeyService,
    private readonly notifications: AppNotificationServiceImplement,
    protected readonly sync: BackgroundSyncUiManagementServiceImplement,
    private readonly firmwareNews: FirmwareUpdateServiceImplement,
    private readonly settingsCache: CacheDataStroeServiceImplement,
    protected readonly deviceSettings: DeviceSettingsUseCaseServiceImplement,
    private readonly webData: Pick<DataSyncUseCaseServiceImplement, 'setNeedDataSync'>,
  ) {
    this.watch = promised(deviceManager)
  }

  /** The screen can do nothing meanwhile. */
  isTransmitting(): boolean {
    return this.bTransmitting
  }

  /** The background page is busy with it, and the user can go on. */
  isUploadingActivity(): boolean {
    return this.bUploadingActivity
  }

  isSupportedPermanentConnection(): boolean {
    return this.deviceManager.isSupportedPermanentConnection()
  }

  /** Ends when the background page leaves the watch alone. */
  async abortBackgroundSync(needsRestartIfSyncStarted: boolean, needsStopFwUpdate: boolean): Promise<void> {
    if (!this.isSupportedPermanentConnection()) return
    await this.backgroundSync.endSynchronize(needsRestartIfSyncStarted, needsStopFwUpdate)
  }

  /** Some screens talk to the watch themselves. */
  async screenTransitionPush(screen: string, bNeedAbortBgSync: boolean): Promise<void> {
    const visit = this.history.visit()
    if (bNeedAbortBgSync) {
      // What gave way to activity data still waits to be taken up, and must not be forgotten for them.
      const needsRestart = !this.bUploadingActivity
      this.bUploadingActivity = false
      await this.whileTransmitting(this.abortBackgroundSync(needsRestart, false))
    }
    visit.push(screen)
  }

  /** The background page does it, before anything else. */
  async autoUploadActivityData(): Promise<void> {
    await this.whileTransmitting(this.abortBackgroundSync(true, false))
    const finish = () => this.autoUploadActivityDataFinish()
    const hear = (event: BackgroundSyncEventType) => event === BackgroundSyncEventType.SYNC_FINISH && finish()
    this.bUploadingActivity = true
    this.backgroundSync.setExtraEventCallback({ activityEventTypeCallback: hear })
    this.backgroundSync.startActivitySynchronize(() => {}, finish)
  }

  autoUploadActivityDataFinish(): void {
    if (!this.bUploadingActivity) return
    this.bUploadingActivity = false
    this.backgroundSync.setExtraEventCallback({})
    this.permitBackgroundSync()
  }

  /** The user parts with the watch. */
  async releasePairing(): Promise<void> {
    this.backKey.updateBackKeyDownAction(() => {})
    await this.whileTransmitting(this.releasePairingFromDevice())
    this.backKey.updateBackKeyDownAction(null)
    void this.sync.clearFirmwareUpdateTime()
    this.sync.disposeRebootFlag()
    this.firmwareNews.releasePairingInfo()
  }

  /** Also takes up what a stop has interrupted. */
  protected permitBackgroundSync(): void {
    void this.backgroundSync.restartSynchronizeIfNeeded(() => {})
  }

  protected showError(reason: unknown, otherwise: typeof dialogOfReading): void {
    const watch = ErrorDialogPattern.EDLG_BLE_BUSY
    void tellOfFailure(this.dialogs, reason, DisplayCode.WATCH, { watch, otherwise })
  }

  /** A watch that can't be released stays the user's. */
  private async releasePairingFromDevice(): Promise<void> {
    await this.abortBackgroundSync(false, true)
    this.notifications.deleteAllNotification()
    try {
      await this.watch.releasePairing()
    } catch (error) {
      return this.showError(error, dialogOfWriting)
    }
    this.bPairing = false
    this.settingsCache.allRemove()
    showBackgroundStatus(this.notifications, false)
    // What the phone has taken from it and not sent yet goes to the web with that.
    this.webData.setNeedDataSync()
  }

  private async whileTransmitting(work: Promise<void>): Promise<void> {
    this.bTransmitting = true
    try {
      await work
    } finally {
      this.bTransmitting = false
    }
  }
}
