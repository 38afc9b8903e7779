import { isPhone } from '@/base/shell'
import { delay } from '@/base/timers'
import type { DeviceBluetoothSystemStatus } from '@/domain/entity/device/DeviceBluetoothSystemStatus'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { type Promised, promised } from '@/gateway/ask'

/** Bluetooth needs two or three seconds to come on; after ten it won't. */
const [LOOK_PAUSE, LOOKS] = [1000, 10]

/** For use cases that connect the watch. An answer that comes when nobody waits any more counts for nothing. */
export class WatchTransmission {
  protected isTransmitting = false
  protected readonly watch: Promised<DeviceManagerImplement>

  constructor(
    protected readonly deviceManager: DeviceManagerImplement,
    protected readonly dialogs: ModalDialogServiceImplement,
  ) {
    this.watch = promised(deviceManager)
  }

  /** What the phone has switched on, Bluetooth too; null when that stays off, which the user has wanted or been told. */
  protected async askForBluetooth(): Promise<DeviceBluetoothSystemStatus | null> {
    this.isTransmitting = true
    const status = await this.bluetoothCheckToComponent()
    if (status.bluetoothEnable !== false) return status
    if (isPhone('Android')) return this.switchBluetoothOn().catch(() => null)
    // An iPhone lets no app switch it on.
    await new Promise<void>((resolve) => this.dialogs.messageDialogOpen(null, 'MSG_BLUETOOTH_OFF', resolve))
    return null
  }

  bluetoothCheckToComponent(): Promise<DeviceBluetoothSystemStatus> {
    return this.whileAwaited(this.watch.getBluetoothSystemStatusWithoutDialog())
  }

  getPairingInfo(): Promise<DeviceInformationData | null> {
    return this.whileAwaited(this.watch.getPairingInformation())
  }

  /** Some phones say that it is on and leave it off. That is as good as a refusal. */
  private async switchBluetoothOn(): Promise<DeviceBluetoothSystemStatus> {
    await this.whileAwaited(this.watch.setBluetoothEnabled())
    for (let looks = 0; looks < LOOKS; looks++) {
      const status = await this.bluetoothCheckToComponent()
      if (status.bluetoothEnable) return status
      await delay(LOOK_PAUSE)
    }
    return Promise.reject()
  }

  /** Rejects without a reason when the user has gone on meanwhile. */
  protected async whileAwaited<Result>(answer: Promise<Result>): Promise<Result> {
    const result = await answer
    return this.isTransmitting ? result : Promise.reject()
  }
}
