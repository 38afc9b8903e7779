import { WatchTransmission } from '@/domain/usecase/shared/connection/WatchTransmission'

declare module '@/base/registry' {
  interface Services {
    dashboardBluetoothUseCaseService: DashboardBluetoothUseCaseServiceImplement
  }
}

/** Without Bluetooth nothing comes from the watch. */
export class DashboardBluetoothUseCaseServiceImplement extends WatchTransmission {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const
  /** There is a watch, and the phone doesn't hear it. */
  isShowBtMessage = false

  /** What can't be told stays as it was. */
  async bluetoothSettingCheck(): Promise<void> {
    try {
      const isPaired = (await this.watch.getPairingInformation()) !== null
      this.isShowBtMessage = isPaired && !(await this.watch.getBluetoothSystemStatusWithoutDialog()).bluetoothEnable
    } catch (error) {
      console.warn('Nobody knows whether Bluetooth is on', error)
    }
  }

  async requestBluetooth(): Promise<void> {
    await this.askForBluetooth().catch(() => {})
    await this.bluetoothSettingCheck()
  }
}
