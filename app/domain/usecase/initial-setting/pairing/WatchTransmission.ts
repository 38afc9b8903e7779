import type { DeviceBluetoothSystemStatus } from '@/domain/entity/device/DeviceBluetoothSystemStatus'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { type Promised, promised } from '@/gateway/ask'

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

  /** Rejects without a reason when the user has gone on meanwhile. */
  protected async whileAwaited<Result>(answer: Promise<Result>): Promise<Result> {
    const result = await answer
    return this.isTransmitting ? result : Promise.reject()
  }
}
