import type { ReportedErrors } from '@/base/AppEvents'
import { openBrowser } from '@/base/browser'
import type { Scope } from '@/base/Scope'
import { ServerSettings } from '@/base/ServerSettings'
import { every } from '@/base/timers'
import { translate } from '@/base/translation'
import { FWUPDATETYPE as Type } from '@/domain/entity/backgroundSync/FWUPDATETYPE'
import type { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { BackgroundSyncManagerServiceImplement } from '@/domain/manager/backgroundSync/BackgroundSyncManagerServiceImplement'
import type { FirmwareInformationConnectUseCaseServiceImplement } from '@/domain/usecase/my-watch/FirmwareInformationConnectUseCaseServiceImplement'
import type { FirmwareInformationUseCaseServiceImplement } from '@/domain/usecase/my-watch/FirmwareInformationUseCaseServiceImplement'
import myWatch from '@/domain/usecase/my-watch/module'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import { deviceName } from '@/filter/textFilters'

/** The stations of an update, as far as each type has got. */
const stations: Readonly<Partial<Record<Type, number>>> = {
  [Type.FW_UPDATE_NEW_BEFORE_SYNC]: 0,
  [Type.FW_UPDATE_NEW_DOWNROADING]: 0,
  [Type.FW_UPDATE_NEW_WRITING]: 1,
  [Type.FW_UPDATE_NEW_REBOOT]: 2,
}
const ALL_STATIONS = 4
/** The watch tells nothing while it starts again, so its bar fills in the three minutes that this may take. */
const RESTART_TICK = 1800

/** The firmware of the watch. A watch that stays connected is updated here, with the background page at work. */
export class FirmwareInformationController {
  static readonly feature = myWatch
  static readonly inject = [
    'FirmwareInformationConnectUseCaseService',
    'FirmwareInformationUseCaseService',
    'backgroundSyncManagerService',
    'BackgroundSyncUiManagementService',
    'firmwareUpdateService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  mode = Type.FW_UPDATE_NOT_DETECTED
  deviceInfo: DeviceInformationData | null = null
  firmInfo: DeviceFirmwareDownloadInformationData | null = null
  isAutoUpdate = false
  /** The watch has been given the offered firmware before. */
  private wasWritten = false
  /** Of the present station. */
  percent = 0
  /** What the user must not walk away from. */
  private busy = 0
  /** The runner stops later than the user says, and what it still reports counts for nothing. */
  private canceller = false
  /** The watch is back, and the user is being told. */
  private firmUpdated = false
  private stopCounting = () => {}

  constructor(
    private readonly connection: FirmwareInformationConnectUseCaseServiceImplement,
    private readonly useCase: FirmwareInformationUseCaseServiceImplement,
    private readonly runner: BackgroundSyncManagerServiceImplement,
    private readonly relay: BackgroundSyncUiManagementServiceImplement,
    private readonly firmware: Pick<FirmwareUpdateServiceImplement, 'wasWritten'>,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    scope: Scope,
  ) {
    backKey.updateBackKeyDownAction(this.cancel)
    scope.on('fwUpdateConnect', (version) => void this.hearOfWatch(version))
    scope.on('fwUpdateNotify', () => this.hearOfOffer())
    scope.on('backgroundSyncError', (errors) => void this.hearError(errors))
    scope.on('dashboard-sync-event', () => this.checkRun())
    relay.setFWUpdateEvent((type, progress) => this.finallyCallback(type, progress))
    void this.init()
  }

  ended(): void {
    this.relay.setFWUpdateEvent(null)
    this.stopCounting()
  }

  get watchName(): string | null {
    return deviceName(this.deviceInfo?.getDeviceName() ?? null)
  }

  /** None while no update goes on. */
  get station(): number | undefined {
    return this.firmUpdated ? ALL_STATIONS : stations[this.mode]
  }

  get isUpToDate(): boolean {
    return this.mode === Type.FW_UPDATE_OLD_NONE || this.mode === Type.FW_UPDATE_NEW_NONE
  }

  get canSwitch(): boolean {
    return this.mode === Type.FW_UPDATE_NEW_NONE || this.mode === Type.FW_UPDATE_NEW_IDLE
  }

  /** What installs itself needs no tap. */
  get canUpdate(): boolean {
    return !this.isAutoUpdate || this.wasWritten
  }

  readonly cancel = () => {
    if (!this.busy) this.leave()
  }

  /** How this model is updated. */
  readonly helpButton = () => {
    const model = this.deviceInfo?.getDeviceName()?.replaceAll('-', '').toLowerCase() ?? ''
    const page = translate('URL_FIRM_UPDATE-000') + model + translate('URL_FIRM_UPDATE-001')
    openBrowser(ServerSettings.Portal.DOMAIN + page, '_system')
  }

  readonly guideButton = () => {
    openBrowser(ServerSettings.Portal.NEWS + translate('URL_NEWS_IMPORTANCE'), '_system')
  }

  async onClickUpdate(): Promise<void> {
    if (!this.canUpdate || this.busy) return
    await this.tell('', 'MSG_FIRM_UPDATE_WAIT')
    this.startUpdate()
  }

  async autoUpdateCheck(): Promise<void> {
    await this.setAutoUpdate(!this.isAutoUpdate)
    if (this.isAutoUpdate && this.mode === Type.FW_UPDATE_NEW_IDLE) this.startUpdate()
  }

  onClickCancel(): void {
    if (this.mode === Type.FW_UPDATE_NEW_REBOOT) return
    this.canceller = true
    // Else the next run would begin the same update again.
    if (!this.canUpdate) void this.setAutoUpdate(false)
    this.runner.stopFWUpdate()
    this.show(Type.FW_UPDATE_NEW_IDLE)
  }

  /** Finds out what there is to show. Without a watch there is nothing. */
  private init(): Promise<void> {
    return this.whileBusy(async () => {
      // A watch that is starting again can't be asked.
      const isRestarting = this.relay.isSendRebootCheck()
      const watch = await (isRestarting ? this.connection.findPairing() : this.connection.connectWatch())
      if (!watch) return this.leave()
      this.deviceInfo = watch
      this.isAutoUpdate = await this.useCase.getIsAutoUpdate()
      try {
        this.firmInfo = await this.useCase.getFirmwareInfo()
        this.wasWritten = await this.firmware.wasWritten(this.firmInfo)
        this.show(...(await this.useCase.getPattern(watch)))
      } catch (error) {
        await this.useCase.backgroundSyncError(error)
        this.leave()
      }
    })
  }

  private leave(): void {
    void this.connection.bluetoothConnectCancel()
    this.history.pop()
  }

  private finallyCallback(type: Type, progress: number): void {
    if (this.canceller) return
    // The word of the restart may come later than the watch itself.
    if (type === Type.FW_UPDATE_NEW_REBOOT && this.mode !== Type.FW_UPDATE_NEW_WRITING) return
    if (type !== Type.FW_UPDATE_NEW_NOT_CONNECT) return this.show(type, progress)
    if (this.mode !== Type.FW_UPDATE_NEW_BEFORE_SYNC) return
    this.show(Type.FW_UPDATE_NEW_IDLE)
    void this.tell('EMSG_FIRM_UPDATE_OFFCLIP', 'GMSG_FIRM_UPDATE_OFFCLIP')
  }

  private show(type: Type, progress = 0): void {
    // An attempt that begins anew doesn't empty the bar.
    this.percent = stations[type] === this.station ? progress || this.percent : progress
    this.mode = type
    this.stopCounting()
    if (type !== Type.FW_UPDATE_NEW_REBOOT) return
    this.wasWritten = true
    this.countRestart()
  }

  private countRestart(): void {
    this.stopCounting = every(RESTART_TICK, () => {
      if (++this.percent <= 99) return
      this.stopCounting()
      // A watch that couldn't take the firmware comes back with the old one and says nothing.
      void this.init()
    })
  }

  /** The background page goes on from here: it synchronises, and then comes `firmwareStage` of `bgsync/steps/stages.ts`. */
  private startUpdate(): void {
    this.canceller = false
    this.runner.startFWUpdate()
    this.relay.startFWUpdate()
    this.show(Type.FW_UPDATE_NEW_BEFORE_SYNC)
  }

  private async setAutoUpdate(enabled: boolean): Promise<void> {
    this.isAutoUpdate = enabled
    const stored = await this.useCase.changeFirmUpdateEnabled(enabled)
    // The user may have changed their mind while the database was busy.
    if (this.isAutoUpdate === enabled) this.isAutoUpdate = stored
  }

  private hearOfOffer(): void {
    if (this.mode === Type.FW_UPDATE_NEW_NONE) void this.init()
    // The watch is back, and is offered the same once more.
    if (this.mode === Type.FW_UPDATE_NEW_REBOOT) void this.hearOfWatch(this.deviceInfo?.firmwareInfo?.version ?? null)
  }

  /** The watch has newer firmware than before, or has come back without a word of it. */
  private async hearOfWatch(version: string | null): Promise<void> {
    if (this.mode < Type.FW_UPDATE_NEW_NONE || this.firmUpdated) return
    const isRestarting = this.mode === Type.FW_UPDATE_NEW_REBOOT
    if (version === null && !isRestarting) return
    const isAwaited = isRestarting || this.mode === Type.FW_UPDATE_NEW_WRITING
    const isUpdated = !isAwaited || (await this.tellOfOutcome(version))
    if (version !== null && this.deviceInfo?.firmwareInfo) this.deviceInfo.firmwareInfo.version = version
    this.show(isUpdated ? Type.FW_UPDATE_NEW_NONE : Type.FW_UPDATE_NEW_IDLE)
    if (!isUpdated) this.helpButton()
  }

  private async tellOfOutcome(version: string | null): Promise<boolean> {
    this.firmUpdated = true
    this.stopCounting()
    const isUpdated = await this.whileBusy(() => this.useCase.reconnectCheck(version))
    this.firmUpdated = false
    return isUpdated
  }

  private async hearError({ da, de, we, ba }: ReportedErrors): Promise<void> {
    if (this.busy || this.mode !== Type.FW_UPDATE_NEW_DOWNROADING) return
    await this.whileBusy(() => this.useCase.backgroundSyncError(new SyncUsecaseError(da, de, we, ba)))
  }

  /** A run that has ended without a word of the firmware will not update it any more. */
  private checkRun(): void {
    const isAwaited = () => this.mode >= Type.FW_UPDATE_NEW_BEFORE_SYNC && this.mode <= Type.FW_UPDATE_NEW_WRITING
    if (!isAwaited()) return
    const check = (progress: number) => {
      if (progress < 0 && isAwaited()) this.show(Type.FW_UPDATE_NEW_IDLE)
    }
    this.runner.getBackgroundSyncProgress(check, () => {})
  }

  private tell(title: string, message: string): Promise<void> {
    return this.whileBusy(() => new Promise((resolve) => this.dialogs.messageDialogOpen(title, message, resolve)))
  }

  private async whileBusy<Result>(act: () => Promise<Result>): Promise<Result> {
    this.busy++
    try {
      return await act()
    } finally {
      this.busy--
    }
  }
}
