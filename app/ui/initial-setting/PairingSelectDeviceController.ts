import type { Scope } from '@/base/Scope'
import { isPhone } from '@/base/shell'
import { after } from '@/base/timers'
import type { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import type { PairingConnectUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingConnectUseCaseServiceImplement'
import type { PairingSelectDeviceUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingSelectDeviceUseCaseServiceImplement'
import type { PairingSupportUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingSupportUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Until the screen has come in. */
const ENTRY_WAIT = 500

/** Looks for watches, and pairs the one that is tapped. */
export class PairingSelectDeviceController {
  static readonly feature = pairing
  static readonly inject = [
    'PairingSelectDeviceUseCaseService',
    'PairingConnectUseCaseService',
    'PairingSupportUseCaseService',
    'modalDialogService',
    'backKeyService',
    'viewHistoryUseCaseService',
  ] as const

  /** In the order in which they were found. */
  readonly deviceList: DeviceScannedInformationData[] = []
  /** The user can choose a watch. */
  pairingExecFlg = false
  private backFlg = false
  private isScanning = false
  private pairInfo?: DeviceScannedInformationData
  private readonly stopWaiting: () => void

  constructor(
    private readonly useCase: PairingSelectDeviceUseCaseServiceImplement,
    private readonly connection: PairingConnectUseCaseServiceImplement,
    private readonly support: PairingSupportUseCaseServiceImplement,
    dialogs: ModalDialogServiceImplement,
    backKey: BackKeyService,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly scope: Scope,
  ) {
    backKey.updateBackKeyDownAction(this.back)
    this.stopWaiting = after(ENTRY_WAIT, () => {
      if (isPhone('Android', 6))
        dialogs.messageDialogOpen(null, 'EMSG_PAIRING_ANDROID_AUTHORITY', this.pairingScanStart)
      else this.pairingScanStart()
    })
  }

  ended(): void {
    this.stopWaiting()
  }

  readonly back = () => {
    if (!this.backFlg) return
    this.connection.bluetoothSearchDeviceCancel()
    this.useCase.back()
  }

  readonly onClickItem = (watch: DeviceScannedInformationData) => {
    if (!this.pairingExecFlg) return
    this.pairInfo = watch
    this.pairingExecFlg = false
    this.backFlg = false
    // A phone can't do both at once: the end of the scan starts the connection.
    if (this.isScanning) this.connection.bluetoothSearchDeviceCancel()
    else void this.connect(watch)
  }

  readonly onClickSupportLink = () => {
    this.support.openSupportLink()
    this.connection.bluetoothSearchDeviceCancel()
  }

  private readonly pairingScanStart = () => {
    this.pairingExecFlg = true
    this.connection.requestGetGpsPermission(this.whileShown(this.checkBluetooth), this.whileShown(this.giveUp))
  }

  private readonly checkBluetooth = () =>
    this.connection.bluetoothSettingCheck(this.whileShown(this.scan), this.whileShown(this.giveUp))

  private readonly scan = () => {
    this.backFlg = true
    this.isScanning = true
    this.scope.on('pairingConnectDialog', () => (this.backFlg = false))
    this.connection.startScan((watch) => this.deviceList.push(watch), this.giveUp, this.scanEnded)
  }

  /** The phone may end a scan by itself; then the watches that it found can still be paired. */
  private readonly scanEnded = () => {
    this.isScanning = false
    if (this.pairInfo) void this.connect(this.pairInfo)
  }

  private async connect(watch: DeviceScannedInformationData): Promise<void> {
    await this.support.announceIosUserInputPinCode(watch.deviceName)
    this.connection.bluetoothConnect(
      watch,
      () => this.useCase.locate(),
      () => {
        this.connection.cancel()
        this.useCase.back()
      },
    )
  }

  /** The user knows why. */
  private readonly giveUp = () => {
    this.pairingExecFlg = false
    this.useCase.back()
  }

  /** The link to the help leads away at any moment, and what was asked before that is of no use. */
  private readonly whileShown = (act: () => void) => () => {
    if (this.history.isHere()) act()
  }
}
