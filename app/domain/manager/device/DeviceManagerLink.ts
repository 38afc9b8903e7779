/*
 * Carries calls about the phone and the connection to `deviceComponentService`, some directly and
 * the others through `askLink`, whose callback reads `pairingId` only when it runs. Both fields
 * are shared with the pairing code, which replaces the service when a model is found or a watch is
 * forgotten. The information getters at the end serve a watch that has just been connected: they
 * are asked before its model has settled which service is used.
 */
import type { DeviceBluetoothSystemStatus } from '@/domain/entity/device/DeviceBluetoothSystemStatus'
import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import type { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import type { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import type { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import { DeviceManagerAbilities } from './DeviceManagerAbilities'
import { once, type Callbacks } from './DeviceManagerFrame'

/** What concerns the phone, the connection, and what any watch says of itself. */
export class DeviceManagerLink extends DeviceManagerAbilities {
  /** Tells of each watch in range whose name begins with one of these, until `stopScan` ends it with `CANCEL`. */
  scanDevice(names: readonly string[], ...[success, failure]: Callbacks<DeviceScannedInformationData>): void {
    // A null from the scan is dropped, so `success` needs no check of its own. The service gives a
    // bare error, which goes to `failure` in second place, behind a null.
    const found = (watch: DeviceScannedInformationData | null) => watch && success?.(watch)
    this.deviceComponentService.scanDevice(names, found, (error) => failure?.(null, error))
  }

  stopScan(): void {
    this.deviceComponentService.stopScan()
  }

  /** Whatever the watch is doing for this page ends with `CANCEL`. */
  cancel(): void {
    // The count is for work that has nothing running on the phone yet. `readWorkout` notes it
    // before it asks the database and compares it afterwards: 3 before and 4 after means that the
    // read was cancelled. It goes up before the service is told, so callbacks that run during the
    // service's `cancel` already see the new number.
    this.cancels++
    this.deviceComponentService.cancel()
  }

  /**
   * After `forgetWatch` the pairing id is null, and the question goes out with that null.
   */
  isConnected(...callbacks: Callbacks<boolean>): void {
    this.askLink((link, ...heard) => link.isConnected(this.pairingId, ...heard), callbacks, once)
  }

  /**
   * `releaseWatch` waits for this before it deletes anything, so a failure here leaves the stored
   * pairing as it was.
   */
  disconnect(...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.disconnect(this.pairingId, ...heard), callbacks, once)
  }

  /** The phone itself forgets the watch. */
  removePeripheral(): void {
    // Needs the pairing id, so `removeWatch` calls it before `forgetWatch` sets that to null.
    this.deviceComponentService.removePeripheral(this.pairingId)
  }

  /** From now on the phone seeks the watch whenever it has lost it. */
  startReconnectIfDisconnected(success: () => void): void {
    this.deviceComponentService.startReconnectIfDisconnected(success)
  }

  /** Whether the watch can show the phone's notices. */
  isGattServerOpen(completion: (isOpen: boolean) => void): void {
    this.deviceComponentService.isGattServerOpen(completion)
  }

  /**
   * Takes no pairing id, so it can be asked before there is a watch.
   */
  getBluetoothSystemStatus(...callbacks: Callbacks<DeviceBluetoothSystemStatus>): void {
    this.askLink((link, ...heard) => link.getBluetoothSystemStatus(...heard), callbacks, once)
  }

  getBluetoothSystemStatusWithoutDialog(...callbacks: Callbacks<DeviceBluetoothSystemStatus>): void {
    this.askLink((link, ...heard) => link.getBluetoothSystemStatusWithoutDialog(...heard), callbacks, once)
  }

  setBluetoothEnabled(...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.setBluetoothEnabled(...heard), callbacks, once)
  }

  setLocationPermissionEnabled(...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.setLocationPermissionEnabled(...heard), callbacks, once)
  }

  setReadPhoneStatePermissionEnabled(...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.setReadPhoneStatePermissionEnabled(...heard), callbacks, once)
  }

  setReadContactsPermissionEnabled(...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.setReadContactsPermissionEnabled(...heard), callbacks, once)
  }

  setReadCallLogPermissionEnabled(...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.setReadCallLogPermissionEnabled(...heard), callbacks, once)
  }

  /**
   * `makeConnection` sets `pairingId` before it gets here, since the question is put to that
   * watch. Unlike the questions above, it is asked without `once`.
   */
  getDeviceProductInformationData(...callbacks: Callbacks<DeviceProductInformationData>): void {
    this.askLink((link, ...heard) => link.getDeviceProductInformationData(this.pairingId, ...heard), callbacks)
  }

  /**
   * When this fails while a watch is being connected, `identifyWatch` tells `updateFWCallback`
   * null and the connection fails with the same error.
   */
  getDeviceFirmwareInformationData(...callbacks: Callbacks<DeviceFirmwareInformationData>): void {
    this.askLink((link, ...heard) => link.getDeviceFirmwareInformationData(this.pairingId, ...heard), callbacks)
  }

  /**
   * The answer decides more than it shows: `identifyWatch` takes the serial number from it, and
   * `useModelOf` chooses the service by it.
   */
  getDeviceHardInformationData(...callbacks: Callbacks<DeviceHardwareInformationData>): void {
    this.askLink((link, ...heard) => link.getDeviceHardwareInformationData(this.pairingId, ...heard), callbacks)
  }
}
