import { after, delay } from '@/base/timers'
import { AppConf } from '@/domain/entity/constant/AppConf'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { showBackgroundStatus } from '@/domain/manager/notification/showBackgroundStatus'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import type { CacheDataStroeServiceImplement } from '@/domain/usecase/shared/connection/CacheDataStroeServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import { pairingDevice } from '@/filter/textFilters'
import type { GattServerCheckerServiceImplement } from './GattServerCheckerServiceImplement'
import type { PairingInitializeUseCaseServiceImplement } from './PairingInitializeUseCaseServiceImplement'
import type { PairingSupportUseCaseServiceImplement } from './PairingSupportUseCaseServiceImplement'
import { isCancel, WatchSearch, type Action } from './WatchSearch'

declare module '@/base/registry' {
  interface Services {
    PairingConnectUseCaseService: PairingConnectUseCaseServiceImplement
  }
}

type Scanned = DeviceScannedInformationData
type Connected = DeviceInformationData

/** After this long something is wrong that a person can do something about. */
const SUPPORT_WAIT = 45_000
const disconnections = [
  DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED,
  DeviceComponentErrorCode.DID_DISCONNECT_PERIPHERAL,
]
/** Until one dialog has gone and the next one may come. */
const DIALOG_WAIT = 500

/** Connects the watch that the user picked, and makes it theirs. */
export class PairingConnectUseCaseServiceImplement extends WatchSearch {
  static readonly inject = [
    'deviceManager',
    'modalDialogService',
    'appNotificationService',
    'googleAnalyticsUseCaseService',
    'pairingInitializeUseCaseService',
    'PairingSupportUseCaseService',
    'gattServerCheckerService',
    'BackgroundSyncUiManagementService',
    'firmwareUpdateService',
    'CacheDataStroeService',
  ] as const

  private cancelFlg = false

  constructor(
    deviceManager: DeviceManagerImplement,
    dialogs: ModalDialogServiceImplement,
    private readonly notifications: AppNotificationServiceImplement,
    private readonly analytics: Analytics,
    private readonly initializer: PairingInitializeUseCaseServiceImplement,
    private readonly support: PairingSupportUseCaseServiceImplement,
    private readonly gattServer: GattServerCheckerServiceImplement,
    private readonly runningUpdate: BackgroundSyncUiManagementServiceImplement,
    private readonly firmware: FirmwareUpdateServiceImplement,
    private readonly settingsCache: CacheDataStroeServiceImplement,
  ) {
    super(deviceManager, dialogs)
  }

  /**
   * A failure calls nobody: the user is told, and led on from there. A watch that the app doesn't support counts as a
   * success, with a message of its own.
   */
  bluetoothConnect(
    scanned: Scanned | null,
    successCallback: (watch: Connected | null) => void,
    cancelCallback: Action,
  ): void {
    this.isTransmitting = true
    this.cancelFlg = false
    if (typeof scanned?.deviceName !== 'string') {
      return this.dialogs.messageDialogOpen('', 'MSG_WATCH_INVALID', () => successCallback(null))
    }
    void this.connect(scanned, cancelCallback).then(async (watch) => {
      if (!watch) return
      if (await this.checkTarget(watch)) {
        const isTheirs = await this.initialize(watch).catch((error) => this.handleError(error, scanned))
        if (isTheirs === false) cancelCallback()
        if (!isTheirs) return
      }
      this.showConnectCompletedDialog(watch, scanned, successCallback)
    })
  }

  /** Gives up whatever `bluetoothConnect` is doing. */
  cancel(): void {
    this.cancelFlg = true
    this.initializer.cancelInitialize()
    this.deviceManager.cancel()
    void this.disconnect()
  }

  /** Only one that the app supports may stay. Another is gone before the user can pick the next. */
  async checkTarget(watch: Connected): Promise<boolean> {
    if (isSupported(watch)) return true
    await this.releasePairing()
    return false
  }

  /** An update of its firmware that was under way isn't awaited any more either. */
  async releasePairing(): Promise<void> {
    // Some watches can't be released while they are connected.
    await this.disconnect()
    await this.watch.releasePairing().catch((error) => console.error('DeviceManager#releasePairing<-', error))
    this.firmware.releasePairingInfo()
    this.runningUpdate.disposeRebootFlag()
    await this.runningUpdate.clearFirmwareUpdateTime()
  }

  showConnectCompletedDialog(
    watch: Connected,
    { deviceName }: Scanned,
    successCallback: (watch: Connected) => void,
  ): void {
    this.analytics.sendPairingSuccess()
    const finish = () => void this.gattServer.checkNotifyAvailable().then(() => successCallback(watch))
    after(DIALOG_WAIT, () => {
      if (!isSupported(watch)) this.dialogs.messageDialogOpen('', 'MSG_WATCH_INVALID', finish)
      else this.dialogs.messageDialogOpen('', 'MSG_DONE_PAIR', finish, { deviceName: pairingDevice(deviceName) })
    })
  }

  handleError(error: unknown, { deviceName }: Scanned): void {
    this.cancel()
    this.support.notifyError(error, deviceName)
  }

  /** Null when the user has cancelled, or was told what went wrong. */
  private async connect(scanned: Scanned, cancelCallback: Action): Promise<Connected | null> {
    const { pairingId, deviceName } = scanned
    const stopClock = after(SUPPORT_WAIT, () => this.support.openSupportWindow(deviceName))
    const cancel = () => {
      cancelCallback()
      stopClock()
    }
    const leave = () => {
      this.dialogs.waitDialogClose()
      this.support.closeSupportWindow()
      stopClock()
    }
    const shownName = { deviceName: pairingDevice(deviceName) }
    this.dialogs.waitDialogOpen('MSG_PAIRING_WAIT_CONNECT', 'GMSG_PAIRING_WAIT_CONNECT', cancel, shownName)
    try {
      const watch = await this.watch.connect(pairingId, deviceName)
      leave()
      if (this.isTransmitting && !this.cancelFlg) return watch
      // It came in spite of the cancel, and the next watch that is asked for would be taken for this one.
      await this.letGo()
    } catch (error) {
      const isAwaited = this.isTransmitting && !this.isOwnDoing(error)
      if (isAwaited) await delay(DIALOG_WAIT)
      leave()
      if (isAwaited) this.handleError(error, scanned)
    }
    return null
  }

  /** A cancel also disconnects, which what is under way reports in its own way. */
  private isOwnDoing(error: unknown): boolean {
    return isCancel(error) || (this.cancelFlg && hasCode(error, ...disconnections))
  }

  /** False when the user has changed their mind. */
  private async initialize(watch: Connected): Promise<boolean> {
    let isTheirs = false
    try {
      const isCompanion = this.deviceManager.isAvailableUserIdSetting()
      return (isTheirs = await (isCompanion ? this.initializeCompanion() : this.initializeOther(watch)))
    } finally {
      if (!isTheirs) await this.letGo()
    }
  }

  /** A watch that stays connected from now on. */
  private async initializeCompanion(): Promise<boolean> {
    if (!(await this.initializer.initializeConnectedDevice('pairing'))) return false
    await this.savePairing()
    showBackgroundStatus(this.notifications, true)
    return true
  }

  /** A watch that is connected for each task anew. */
  private async initializeOther(watch: Connected): Promise<boolean> {
    const isInitialized = await this.initializer
      .initializeConnectedDeviceOld('pairing', watch)
      .finally(() => void this.bluetoothConnectCancel())
      .catch(async (error) => {
        await delay(DIALOG_WAIT)
        throw error
      })
    if (isInitialized) await this.savePairing()
    return isInitialized
  }

  /** From now on it is the user's. What the app has copied are the settings of another one. */
  private async savePairing(): Promise<void> {
    await this.watch.savePairing()
    this.settingsCache.allRemove()
  }

  private async bluetoothConnectCancel(): Promise<void> {
    this.isTransmitting = false
    if (!this.deviceManager.isSupportedPermanentConnection()) await this.disconnect()
  }

  /** Else the app would go on as if the user had such a watch. */
  private async letGo(): Promise<void> {
    await this.disconnect()
    this.deviceManager.forgetUnsavedWatch()
  }

  /** Ends also when there was nothing to disconnect. */
  private disconnect(): Promise<void> {
    return this.watch.disconnect().catch(() => {})
  }
}

const isSupported = (watch: Connected): boolean =>
  watch.hardwareInfo !== null && AppConf.COMPATIBLE_DEVICE.includes(watch.getDeviceName())
