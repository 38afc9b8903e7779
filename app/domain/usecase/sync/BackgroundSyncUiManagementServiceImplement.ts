import { DateTime } from '@/base/dates'
import { rootScope } from '@/base/Scope'
import { after } from '@/base/timers'
import { translate } from '@/base/translation'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import {
  BackgroundSyncEventType as Event,
  BackgroundSyncFwUpdateEventType as FirmwareEvent,
  BackgroundSyncFwUpdatePhaseType as Phase,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import { FWUPDATETYPE } from '@/domain/entity/backgroundSync/FWUPDATETYPE'
import type { ProgressReport } from '@/domain/entity/backgroundSync/messages'
import { namesOfStatus } from '@/domain/entity/backgroundSync/namesOfStatus'
import { ProcessingStatus as Status } from '@/domain/entity/backgroundSync/ProcessingStatus'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { isStorageFull, isWebMaintenance } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { SyncFailure } from '@/domain/entity/error/SyncUsecaseError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { NotificationSubject } from '@/domain/manager/notification/NotificationSubject'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import { ErrorParam } from '@/domain/usecase/analytics/ErrorParam'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import { asPromise } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'
import { SyncDisplay } from './SyncDisplay'

declare module '@/base/registry' {
  interface Services {
    BackgroundSyncUiManagementService: BackgroundSyncUiManagementServiceImplement
  }
}

type FirmwareCallback = (type: FWUPDATETYPE, progress: number) => void

/** The web's data follows when the watch is done. */
const WATCH_SHARE = 0.8

/** What the firmware screen shows in each phase. The end is told by the watch itself, when it comes back. */
const firmwareTypes: Readonly<Partial<Record<Phase, FWUPDATETYPE>>> = {
  [Phase.FW_UPDATE_PHASE_IDLE]: FWUPDATETYPE.FW_UPDATE_NEW_IDLE,
  [Phase.FW_UPDATE_PHASE_DOWNLOADING]: FWUPDATETYPE.FW_UPDATE_NEW_DOWNROADING,
  [Phase.FW_UPDATE_PHASE_WRITING]: FWUPDATETYPE.FW_UPDATE_NEW_WRITING,
  [Phase.FW_UPDATE_PHASE_SEND_UPDATE_START]: FWUPDATETYPE.FW_UPDATE_NEW_REBOOT,
}
const measuredPhases = new Set([Phase.FW_UPDATE_PHASE_DOWNLOADING, Phase.FW_UPDATE_PHASE_WRITING])

/** What follows from the reports of the background page: on the screens, and in the data that the web has in addition. */
export class BackgroundSyncUiManagementServiceImplement extends SyncDisplay {
  static readonly inject = [
    'backgroundSyncUseCaseService',
    'deviceManager',
    'datastoreComponentService',
    'ApplicationSettingCallService',
    'googleAnalyticsUseCaseService',
    'dataSyncUseCaseService',
    'appNotificationService',
    'firmwareUpdateService',
  ] as const

  /** Of the background and the activity synchronisation alike; -1 after a failure. */
  private lastSyncEvent = 0
  private syncStatus = Status.OTHER
  /** The last phase of a firmware update. */
  private type = Phase.FW_UPDATE_PHASE_IDLE
  private callback: FirmwareCallback | null = null

  constructor(
    backgroundSync: BackgroundSyncUseCaseServiceImplement,
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    settings: ApplicationSettingCallServiceImplement,
    analytics: Analytics,
    webData: DataSyncUseCaseServiceImplement,
    private readonly notifications: AppNotificationServiceImplement,
    private readonly firmware: Pick<FirmwareUpdateServiceImplement, 'updateFirmwareInfo' | 'updatePairingInfo'>,
  ) {
    super(backgroundSync, deviceManager, datastore, settings, analytics, webData)
    backgroundSync.setEventCallback({
      backgroundSyncProgressCallback: (report) => this.hearBackgroundProgress(report),
      backgroundSyncEventTypeCallback: (event) => this.hearBackgroundEvent(event),
      activityProgressCallback: (progress) => this.showWatchProgress(progress),
      activityEventTypeCallback: (event) => this.hearActivityEvent(event),
      fwUpdateProgressCallback: (...report) => this.hearFirmwareProgress(...report),
      errorCallback: (...errors) => this.hearError(...errors),
    })
    deviceManager.setFWUpdateNotifyCallback((version) => this.updateNotify(version))
  }

  /** For the firmware screen while it is open. */
  setFWUpdateEvent(callback: FirmwareCallback | null): void {
    this.callback = callback
  }

  /** The user has just asked for an update. */
  startFWUpdate(): void {
    this.disposeRebootFlag()
  }

  /** The watch was told to start anew with its new firmware and hasn't come back. */
  isSendRebootCheck(): boolean {
    return this.type === Phase.FW_UPDATE_PHASE_SEND_UPDATE_START
  }

  disposeRebootFlag(): void {
    this.type = Phase.FW_UPDATE_PHASE_IDLE
  }

  clearFirmwareUpdateTime(): Promise<void> {
    return asPromise((heard) => this.datastore.clearFirmUpdateStartDatetime(() => heard()))
  }

  /** The watch is back. Null when nobody knows with which firmware. */
  updateNotify(version: string | null): void {
    this.disposeRebootFlag()
    // Else no return to the app would synchronise any more: the background page stores that time too.
    void this.clearFirmwareUpdateTime()
    rootScope.broadcast('fwUpdateConnect', version)
    this.firmware.updatePairingInfo(version)
    this.notifications.deleteNotification(NotificationSubject.FirmwareUpdate)
  }

  private hearBackgroundProgress({ progress, status = this.syncStatus }: ProgressReport): void {
    this.showWatchProgress(progress)
    this.syncStatusKey = namesOfStatus[status]?.text ?? this.syncStatusKey
    if (status === this.syncStatus) return
    this.syncStatus = status
    this.tellScreen(null)
    // The workouts are on the web now, and it may have others.
    if (status === Status.STATUS_GET_ACTIVITY) void this.syncWorkouts()
  }

  private async syncWorkouts(): Promise<void> {
    const hasChanged = await this.workoutWebSync()
    // They may have won medals.
    if (hasChanged) this.webData.setNeedDataSync()
    this.tellScreen(hasChanged)
  }

  private hearBackgroundEvent(event: Event): void {
    // It comes in the middle of a run, which goes on.
    if (event === Event.SYNC_FIRMWARE_UPDATE_EXISTS) return void this.tellOfFirmware()
    const wasStarted = this.lastSyncEvent === Event.SYNC_START
    this.lastSyncEvent = event
    if (event === Event.SYNC_START) {
      this.progress = null
      rootScope.broadcast('dashboard-sync-event')
    } else {
      if (event === Event.SYNC_FINISH && wasStarted) {
        this.analytics.sendGoogleAnalyticsOfBLEInternalError()
        void this.endRun()
      } else this.endProgress()
      this.setLastUpdate()
    }
  }

  private hearActivityEvent(event: Event): void {
    const wasStarted = this.lastSyncEvent === Event.SYNC_START
    this.lastSyncEvent = event
    if (event === Event.SYNC_START) this.progress = null
    else if (event === Event.SYNC_FINISH && wasStarted) void this.endRun()
    else this.endProgress()
  }

  /** The web may know more of the days that the watch has told of, and have more that the phone lacks. */
  private async endRun(): Promise<void> {
    await (this.webData.getNeedDataSync() ? this.startWebSync() : this.activityWebSync())
    this.tellScreen(true)
    this.endProgress()
  }

  /** The page's own notice on iOS; Android shows one also while there is no page. */
  private async tellOfFirmware(): Promise<void> {
    rootScope.broadcast('fwUpdateNotify')
    const isRefused = await this.firmware.updateFirmwareInfo()
    if (nativeShell.platform !== 'iOS') return
    const notice = this.notifications.makeNotificationContent(NotificationSubject.FirmwareUpdate)
    notice.message = translate(isRefused ? 'EMSG_FIRM_UPDATE_FAILED' : 'STR_FIRM_UPDATE_NOTIFY-001')
    this.notifications.pushNotification(notice)
  }

  private hearError(...[da, de, we, ba]: Parameters<SyncFailure>): void {
    this.noteBreak(this.settings.getUserId())
    const code = we?.errorCode
    if (!isWebMaintenance(code) && !isStorageFull(code)) {
      this.failure()
      after(300, () => void (this.webData.getNeedDataSync() && this.startWebSync()))
    }
    this.lastSyncEvent = -1
    this.tellScreen(false)
    void this.reportError()
    rootScope.broadcast('backgroundSyncError', { da, de, we, ba })
  }

  private async reportError(): Promise<void> {
    try {
      const newest = await this.getNewestResult()
      const { errorCode, errorPhaseCode } = newest ?? {}
      if (errorCode && Number(errorCode) !== 0) {
        this.analytics.sendException(new ErrorParam(errorCode, DisplayCode.BACKGROUND_SYNC, null, errorPhaseCode))
      }
      this.analytics.sendGoogleAnalyticsOfBLEInternalError()
    } catch (error) {
      console.error('The failed synchronisation was not reported', error)
    }
  }

  private showWatchProgress(progress: number): void {
    if (progress < 100) this.isBackgroundSync = true
    this.progress = (progress * WATCH_SHARE) / 100
  }

  private hearFirmwareProgress(progress: number, phase: Phase, event?: FirmwareEvent): void {
    // The firmware screen has a progress of its own.
    if (phase !== Phase.FW_UPDATE_PHASE_IDLE) after(1000, () => this.endProgress())
    // The run is complete long before the watch is back.
    if (!this.isSendRebootCheck() || event !== FirmwareEvent.FW_UPDATE_EVENT_COMPLETE) this.type = phase
    if (!this.callback) return
    if (event === FirmwareEvent.FW_UPDATE_EVENT_NOT_CONNECTED_CRADLE) {
      return this.callback(FWUPDATETYPE.FW_UPDATE_NEW_NOT_CONNECT, 0)
    }
    if (event === FirmwareEvent.FW_UPDATE_EVENT_NOT_NEED_UPDATE) return this.tellOfCurrentFirmware()
    if (phase === Phase.FW_UPDATE_PHASE_SEND_UPDATE_START) this.datastore.setFirmUpdateStartDatetime(DateTime.now())
    const shown = firmwareTypes[phase]
    if (shown !== undefined) this.callback(shown, measuredPhases.has(phase) ? progress : 0)
  }

  /** The watch has the newest firmware, as after an update. */
  private tellOfCurrentFirmware(): void {
    const found = (watch: DeviceInformationData | null) => this.updateNotify(watch?.firmwareInfo?.version ?? null)
    this.deviceManager.getPairingInformation(found, () => this.updateNotify(null))
  }
}
