/** A watch that a scan came across. */
export class DeviceScannedInformationData {
  /** By which the phone knows the watch. */
  pairingId!: string
  /** What the watch calls itself while it waits for a phone: series and number. */
  deviceName!: string
}
