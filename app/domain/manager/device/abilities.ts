import type { DeviceManagerFrame } from './DeviceManagerFrame'

/** What the paired watch can do with the firmware that it runs. Without a watch it is nothing. */
export const abilities = (manager: DeviceManagerFrame) => ({
  isSupportedPermanentConnection: () => manager.deviceComponentService.isSupportedPermanentConnection(),
  /** Whether the watch knows its user. */
  isAvailableUserIdSetting: () => manager.deviceComponentService.isAvailableUserIdSetting(),
  isAvailableProfileInfo: () => manager.deviceComponentService.isAvailableProfileInfo(),
  isAvailableTarget: () => manager.deviceComponentService.isAvailableTarget(),
  isAvailableTimeInformation: () => manager.deviceComponentService.isAvailableTimeInformation(),
  isAvailableDeviceStatus: () => manager.deviceComponentService.isAvailableDeviceStatus(),
  isAvailableUpdateFirmware: () => manager.deviceComponentService.isAvailableUpdateFirmware(),

  /** Steps and calories of whole days. */
  isAvailableSimpleActivityData: () => manager.deviceComponentService.isAvailableSimpleActivityData(),
  /** Pulses, hour by hour. */
  isAvailableMeasurementData: () => manager.deviceComponentService.isAvailableMeasurementSummaryData(),
  isAvailableSleepData: () => manager.deviceComponentService.isAvailableSleepSummary(),

  isAvailableAGPSData: () => manager.deviceComponentService.isAvailableAGPSData(manager.firmwareVersion),
  isAvailableAGPSLocations: () => manager.deviceComponentService.isAvailableAGPSLocations(manager.firmwareVersion),
  isAvailableAutoAGPS: () => manager.deviceComponentService.isAvailableAutoAGPS(),

  /** Which settings the app can edit. */
  isAvailableWorkoutSetting: () => manager.deviceComponentService.isAvailableWorkoutSetting(manager.firmwareVersion),
  isAvailableWatchFaceSetting: () =>
    manager.deviceComponentService.isAvailableWatchFaceSetting(manager.firmwareVersion),
  isAvailableActivitySetting: () => manager.deviceComponentService.isAvailableActivitySetting(manager.firmwareVersion),
  isAvailableGeneralSetting: () => manager.deviceComponentService.isAvailableGeneralSetting(manager.firmwareVersion),
})

export type Abilities = ReturnType<typeof abilities>

export const measuresActivity = (watch: Abilities): boolean =>
  watch.isAvailableSimpleActivityData() || watch.isAvailableMeasurementData()
