/** What the phone has switched on. */
export class DeviceBluetoothSystemStatus {
  bluetoothEnable!: boolean
  locationEnable!: boolean
}
