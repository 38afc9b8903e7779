import { DeviceManagerFrame } from './DeviceManagerFrame'

/** What the paired watch can do with the firmware that it runs. Without a watch it is nothing. */
export class DeviceManagerAbilities extends DeviceManagerFrame {
  readonly isSupportedPermanentConnection = () => this.deviceComponentService.isSupportedPermanentConnection()
  /** Whether the watch knows its user. */
  readonly isAvailableUserIdSetting = () => this.deviceComponentService.isAvailableUserIdSetting()
  readonly isAvailableProfileInfo = () => this.deviceComponentService.isAvailableProfileInfo()
  readonly isAvailableTarget = () => this.deviceComponentService.isAvailableTarget()
  readonly isAvailableTimeInformation = () => this.deviceComponentService.isAvailableTimeInformation()
  readonly isAvailableDeviceStatus = () => this.deviceComponentService.isAvailableDeviceStatus()
  readonly isAvailableUpdateFirmware = () => this.deviceComponentService.isAvailableUpdateFirmware()

  /** Steps and calories of whole days. */
  readonly isAvailableSimpleActivityData = () => this.deviceComponentService.isAvailableSimpleActivityData()
  /** Pulses, hour by hour. */
  readonly isAvailableMeasurementData = () => this.deviceComponentService.isAvailableMeasurementSummaryData()
  readonly isAvailableSleepData = () => this.deviceComponentService.isAvailableSleepSummary()

  readonly isAvailableAGPSData = () => this.deviceComponentService.isAvailableAGPSData(this.firmwareVersion)
  readonly isAvailableAGPSLocations = () => this.deviceComponentService.isAvailableAGPSLocations(this.firmwareVersion)
  readonly isAvailableAutoAGPS = () => this.deviceComponentService.isAvailableAutoAGPS()

  /** Which settings the app can edit. */
  readonly isAvailableWorkoutSetting = () => this.deviceComponentService.isAvailableWorkoutSetting(this.firmwareVersion)
  readonly isAvailableWatchFaceSetting = () =>
    this.deviceComponentService.isAvailableWatchFaceSetting(this.firmwareVersion)
  readonly isAvailableActivitySetting = () =>
    this.deviceComponentService.isAvailableActivitySetting(this.firmwareVersion)
  readonly isAvailableGeneralSetting = () => this.deviceComponentService.isAvailableGeneralSetting(this.firmwareVersion)
}
