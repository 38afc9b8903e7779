import { DateTime } from '@/base/dates'
import { BackgroundSyncFwUpdatePhaseType as Phase } from '@/domain/entity/backgroundSync/BackgroundDefine'
import { FWUPDATETYPE as Type } from '@/domain/entity/backgroundSync/FWUPDATETYPE'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import type { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { BackgroundSyncManagerServiceImplement } from '@/domain/manager/backgroundSync/BackgroundSyncManagerServiceImplement'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { asPromise, type Promised, promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { isBelow } from '@/gateway/device/answers'

declare module '@/base/registry' {
  interface Services {
    FirmwareInformationUseCaseService: FirmwareInformationUseCaseServiceImplement
  }
}

type Offer = DeviceFirmwareDownloadInformationData

/** What the firmware screen shows, and how far that is in percent. */
export type Pattern = readonly [type: Type, progress: number]

/** Seconds that a watch may need to come back with new firmware. */
const RESTART_TIME = 180
/** How far the bar gets in that time, so that something is left until the watch reports back. */
const RESTART_SHARE = 90

/** Whether there is newer firmware for the watch, and what becomes of its update. */
export class FirmwareInformationUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'ApplicationSettingCallService',
    'backgroundSyncManagerService',
    'modalDialogService',
  ] as const

  private readonly database: Promised<DatastoreComponentServiceImplement>

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly settings: { getUserId(): string },
    private readonly runner: BackgroundSyncManagerServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {
    this.database = promised(datastore)
  }

  /** Fails with a `SyncUsecaseError`. */
  async getPattern({ firmwareInfo }: DeviceInformationData): Promise<Pattern> {
    const version = firmwareInfo?.version
    const isOutdated = Boolean(version) && isBelow(version, (await this.getFirmwareInfo())?.version)
    if (!this.deviceManager.isSupportedPermanentConnection()) {
      return [isOutdated ? Type.FW_UPDATE_OLD_UPDATE : Type.FW_UPDATE_OLD_NONE, 0]
    }
    return isOutdated ? this.findUpdate() : [Type.FW_UPDATE_NEW_NONE, 0]
  }

  /** What the download site has said last, to whichever page. */
  getFirmwareInfo(): Promise<Offer | null> {
    return this.database.getFirmDownloadInfo(this.settings.getUserId(), FirmwareDownloadInfoKind.DASHBORAD)
  }

  /** Whether the background page may update the watch without being asked. */
  getIsAutoUpdate(): Promise<boolean> {
    return this.database.getBackgroundFirmUpdateEnabled(this.settings.getUserId()).catch(() => false)
  }

  /** Answers what is stored in the end. */
  changeFirmUpdateEnabled(enabled: boolean): Promise<boolean> {
    return this.database.setBackgroundFirmUpdateEnabled(this.settings.getUserId(), enabled).then(
      () => enabled,
      () => this.getIsAutoUpdate(),
    )
  }

  /** The watch is back with this version, or nobody knows with which. Answers whether it was updated, once the user knows. */
  async reconnectCheck(version: string | null): Promise<boolean> {
    void this.database.clearFirmUpdateStartDatetime()
    let offer: Offer | null
    try {
      offer = await this.getFirmwareInfo()
    } catch {
      // What fails on the phone doesn't undo what was done on the watch.
      return true
    }
    const isUpdated = version !== null && !isBelow(version, offer?.version)
    await new Promise<void>((resolve) => {
      if (isUpdated) this.dialogs.messageDialogOpen('', 'MSG_FIRM_UPDATE_SUCCESS', resolve, { value: version })
      else this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_FIRM_UPDATE_FAILED, resolve)
    })
    return isUpdated
  }

  /** Tells the user of a failure of the phone or the web. The watch and the runner are nothing that they could mend here. */
  async backgroundSyncError(reason: unknown): Promise<void> {
    if (reason instanceof SyncUsecaseError && !reason.datastoreError && !reason.webError) return
    await tellOfFailure(this.dialogs, reason, DisplayCode.FIRMWARE_UPDATE, { otherwise: dialogOfReading })
  }

  /** Newer firmware may be on its way to the watch already. */
  private async findUpdate(): Promise<Pattern> {
    const [progress, phase] = await asPromise<[number, Phase]>((success, failure) =>
      this.runner.getFWUpdateProgress((...report) => success([report[0], report[1]]), failure),
    )
    if (phase === Phase.FW_UPDATE_PHASE_DOWNLOADING) return [Type.FW_UPDATE_NEW_DOWNROADING, progress]
    if (phase === Phase.FW_UPDATE_PHASE_WRITING) return [Type.FW_UPDATE_NEW_WRITING, progress]
    const start = await this.database.getFirmUpdateStartDatetime()
    const seconds = start ? Math.floor(DateTime.now().diff(start).as('seconds')) : RESTART_TIME
    const isRestarting = seconds >= 0 && seconds < RESTART_TIME
    return isRestarting
      ? [Type.FW_UPDATE_NEW_REBOOT, (seconds / RESTART_TIME) * RESTART_SHARE]
      : [Type.FW_UPDATE_NEW_IDLE, 0]
  }
}
