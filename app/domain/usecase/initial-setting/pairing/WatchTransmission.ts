import { delay } from '@/base/timers'
import type { DeviceBluetoothSystemStatus } from '@/domain/entity/device/DeviceBluetoothSystemStatus'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { type Promised, promised } from '@/gateway/ask'

/** Bluetooth needs two or three seconds to come on; after ten it won't. */
const [LOOK_PAUSE, LOOKS] = [1000, 10]

/** For use cases that connect the watch. An answer that comes when nobody waits any more counts for nothing. */
export class WatchTransmission {
  protected isTransmitting = false
  protected readonly watch: Promised<DeviceManagerImplement>

  constructor(protected readonly deviceManager: DeviceManagerImplement) {
    this.watch = promised(deviceManager)
  }

  bluetoothCheckToComponent(): Promise<DeviceBluetoothSystemStatus> {
    return this.whileAwaited(this.watch.getBluetoothSystemStatusWithoutDialog())
  }

  getPairingInfo(): Promise<DeviceInformationData | null> {
    return this.whileAwaited(this.watch.getPairingInformation())
  }

  /** Some phones say that it is on and leave it off. That is as good as a refusal. */
  protected async switchBluetoothOn(): Promise<DeviceBluetoothSystemStatus> {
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
