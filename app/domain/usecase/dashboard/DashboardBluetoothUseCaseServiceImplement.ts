import { isPhone } from '@/base/shell'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { promised, type Promised } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    dashboardBluetoothUseCaseService: DashboardBluetoothUseCaseServiceImplement
  }
}

/** Without Bluetooth nothing comes from the watch. */
export class DashboardBluetoothUseCaseServiceImplement {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const
  /** There is a watch, and the phone doesn't hear it. */
  isShowBtMessage = false
  private readonly watch: Promised<DeviceManagerImplement>

  constructor(
    deviceManager: DeviceManagerImplement,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'messageDialogOpen'>,
  ) {
    this.watch = promised(deviceManager)
  }

  /** What can't be told stays as it was. */
  async bluetoothSettingCheck(): Promise<void> {
    try {
      const isPaired = (await this.watch.getPairingInformation()) !== null
      this.isShowBtMessage = isPaired && !(await this.watch.getBluetoothSystemStatusWithoutDialog()).bluetoothEnable
    } catch (error) {
      console.warn('Nobody knows whether Bluetooth is on', error)
    }
  }

  /** An iPhone lets no app switch it on. */
  async requestBluetooth(): Promise<void> {
    if (isPhone('iOS')) return this.dialogs.messageDialogOpen(null, 'MSG_BLUETOOTH_OFF', null)
    await this.watch.setBluetoothEnabled().catch(() => {})
    await this.bluetoothSettingCheck()
  }
}
