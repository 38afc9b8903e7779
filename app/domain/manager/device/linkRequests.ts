import type { DeviceBluetoothSystemStatus } from '@/domain/entity/device/DeviceBluetoothSystemStatus'
import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import type { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import type { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import type { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import { once, type Callbacks, type DeviceManagerFrame } from './DeviceManagerFrame'

/** What concerns the phone, the connection, and what any watch says of itself. */
export const linkRequests = (manager: DeviceManagerFrame) => ({
  /** Tells of each watch in range whose name begins with one of these, until `stopScan` ends it with `CANCEL`. */
  scanDevice: (names: readonly string[], ...[success, failure]: Callbacks<DeviceScannedInformationData>) => {
    const found = (watch: DeviceScannedInformationData | null) => watch && success?.(watch)
    manager.deviceComponentService.scanDevice(names, found, (error) => failure?.(null, error))
  },

  stopScan: () => manager.deviceComponentService.stopScan(),

  /** Whatever the watch is doing for this page ends with `CANCEL`. */
  cancel: () => {
    manager.cancels++
    manager.deviceComponentService.cancel()
  },

  isConnected: (...callbacks: Callbacks<boolean>) =>
    manager.askLink((link, ...heard) => link.isConnected(manager.pairingId, ...heard), callbacks, once),

  disconnect: (...callbacks: Callbacks) =>
    manager.askLink((link, ...heard) => link.disconnect(manager.pairingId, ...heard), callbacks, once),

  /** The phone itself forgets the watch. */
  removePeripheral: () => manager.deviceComponentService.removePeripheral(manager.pairingId),

  /** From now on the phone seeks the watch whenever it has lost it. */
  startReconnectIfDisconnected: (success: () => void) =>
    manager.deviceComponentService.startReconnectIfDisconnected(success),

  /** Whether the watch can show the phone's notices. */
  isGattServerOpen: (completion: (isOpen: boolean) => void) =>
    manager.deviceComponentService.isGattServerOpen(completion),

  getBluetoothSystemStatus: (...callbacks: Callbacks<DeviceBluetoothSystemStatus>) =>
    manager.askLink((link, ...heard) => link.getBluetoothSystemStatus(...heard), callbacks, once),

  getBluetoothSystemStatusWithoutDialog: (...callbacks: Callbacks<DeviceBluetoothSystemStatus>) =>
    manager.askLink((link, ...heard) => link.getBluetoothSystemStatusWithoutDialog(...heard), callbacks, once),

  setBluetoothEnabled: (...callbacks: Callbacks) =>
    manager.askLink((link, ...heard) => link.setBluetoothEnabled(...heard), callbacks, once),

  setLocationPermissionEnabled: (...callbacks: Callbacks) =>
    manager.askLink((link, ...heard) => link.setLocationPermissionEnabled(...heard), callbacks, once),

  setReadPhoneStatePermissionEnabled: (...callbacks: Callbacks) =>
    manager.askLink((link, ...heard) => link.setReadPhoneStatePermissionEnabled(...heard), callbacks, once),

  setReadContactsPermissionEnabled: (...callbacks: Callbacks) =>
    manager.askLink((link, ...heard) => link.setReadContactsPermissionEnabled(...heard), callbacks, once),

  setReadCallLogPermissionEnabled: (...callbacks: Callbacks) =>
    manager.askLink((link, ...heard) => link.setReadCallLogPermissionEnabled(...heard), callbacks, once),

  getDeviceProductInformationData: (...callbacks: Callbacks<DeviceProductInformationData>) =>
    manager.askLink((link, ...heard) => link.getDeviceProductInformationData(manager.pairingId, ...heard), callbacks),

  getDeviceFirmwareInformationData: (...callbacks: Callbacks<DeviceFirmwareInformationData>) =>
    manager.askLink((link, ...heard) => link.getDeviceFirmwareInformationData(manager.pairingId, ...heard), callbacks),

  getDeviceHardInformationData: (...callbacks: Callbacks<DeviceHardwareInformationData>) =>
    manager.askLink((link, ...heard) => link.getDeviceHardwareInformationData(manager.pairingId, ...heard), callbacks),
})
