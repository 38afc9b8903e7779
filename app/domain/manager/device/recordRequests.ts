import { DateTime } from '@/base/dates'
import type { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import type { DeviceMeasurementData } from '@/domain/entity/device/DeviceMeasurementData'
import type { DeviceMeasurementSummaryData } from '@/domain/entity/device/DeviceMeasurementSummaryData'
import type { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import type { DeviceRealTimeProfileData } from '@/domain/entity/device/DeviceRealTimeProfileData'
import type { DeviceSleepSummaryData } from '@/domain/entity/device/DeviceSleepSummaryData'
import type { DeviceStatusData } from '@/domain/entity/device/DeviceStatusData'
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import type { DeviceTimeInformationData } from '@/domain/entity/device/DeviceTimeInformationData'
import type { DeviceUserIdSettingData } from '@/domain/entity/device/DeviceUserIdSettingData'
import type { Callbacks, DeviceManagerFrame } from './DeviceManagerFrame'

/** What a watch whose model is known tells and takes in one go. */
export const recordRequests = (manager: DeviceManagerFrame) => ({
  setDeviceFirmwareInformationData: (information: DeviceFirmwareInformationData, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.setDeviceFirmwareInformationData(manager.pairingId, information, ...heard),
      callbacks,
    ),

  getProfileInfo: (...callbacks: Callbacks<DeviceProfileInformationData>) =>
    manager.askWatch((watch, ...heard) => watch.getProfileInfo(manager.pairingId, ...heard), callbacks),

  /** Every attempt takes a copy, which the watch's own units then go into. */
  setProfileInfo: (profile: DeviceProfileInformationData, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.setProfileInfo(manager.pairingId, manager.serialNumber, profile.clone(), ...heard),
      callbacks,
    ),

  getTarget: (...callbacks: Callbacks<DeviceTargetData>) =>
    manager.askWatch(
      (watch, ...heard) => watch.getTarget(manager.pairingId, manager.serialNumber, ...heard),
      callbacks,
    ),

  /** With copies as well. */
  setTarget: (target: DeviceTargetData, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.setTarget(manager.pairingId, manager.serialNumber, target.clone(), ...heard),
      callbacks,
    ),

  getUserIdSetting: (...callbacks: Callbacks<DeviceUserIdSettingData>) =>
    manager.askWatch((watch, ...heard) => watch.getUserIdSetting(manager.pairingId, ...heard), callbacks),

  setUserIdSetting: (setting: DeviceUserIdSettingData, ...callbacks: Callbacks) =>
    manager.askWatch((watch, ...heard) => watch.setUserIdSetting(manager.pairingId, setting, ...heard), callbacks),

  getDeviceStatus: (...callbacks: Callbacks<DeviceStatusData>) =>
    manager.askWatch((watch, ...heard) => watch.getDeviceStatus(manager.pairingId, ...heard), callbacks),

  getMeasurementDataIndexTable: (...callbacks: Callbacks<number[]>) =>
    manager.askWatch((watch, ...heard) => watch.getMeasurementDataIndexTable(manager.pairingId, ...heard), callbacks),

  getMeasurementSummaryData: (index: number, ...callbacks: Callbacks<DeviceMeasurementSummaryData>) =>
    manager.askWatch(
      (watch, ...heard) => watch.getMeasurementSummaryData(manager.pairingId, manager.serialNumber, index, ...heard),
      callbacks,
    ),

  getMeasurementLogData: (index: number, ...callbacks: Callbacks<DeviceMeasurementData>) =>
    manager.askWatch(
      (watch, ...heard) => watch.getMeasurementData(manager.pairingId, manager.serialNumber, index, ...heard),
      callbacks,
    ),

  updateMeasurementDataUploadFlag: (index: number, flag: UploadFlagDefine, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) =>
        watch.updateMeasurementSummaryDataUploadFlag(manager.pairingId, manager.serialNumber, index, flag, ...heard),
      callbacks,
    ),

  getSleepDataIndexTable: (...callbacks: Callbacks<number[]>) =>
    manager.askWatch((watch, ...heard) => watch.getSleepSummaryIndexTable(manager.pairingId, ...heard), callbacks),

  getSleepData: (index: number, ...callbacks: Callbacks<DeviceSleepSummaryData>) =>
    manager.askWatch(
      (watch, ...heard) => watch.getSleepSummaryData(manager.pairingId, manager.serialNumber, index, ...heard),
      callbacks,
    ),

  updateSleepDataUploadFlag: (index: number, flag: UploadFlagDefine, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.updateSleepSummaryDataUploadFlag(manager.pairingId, index, flag, ...heard),
      callbacks,
    ),

  getRealTimeProfile: (...[success, failure]: Callbacks<DeviceRealTimeProfileData>): void => {
    const stamped = (profile: DeviceRealTimeProfileData) => {
      const { year, month, day, hour, minute, second } = DateTime.local()
      success?.(
        Object.assign(profile, {
          createTimeYear: year,
          createTimeMonth: month,
          createTimeDay: day,
          createTimeHour: hour,
          createTimeMinute: minute,
          createTimeSecond: second,
        }),
      )
    }
    manager.askWatch((watch, ...heard) => watch.getRealTimeProfile(manager.pairingId, ...heard), [stamped, failure])
  },

  getTimeInformation: (...callbacks: Callbacks<DeviceTimeInformationData>) =>
    manager.askWatch((watch, ...heard) => watch.getTimeInformation(manager.pairingId, ...heard), callbacks),

  setTimeInformation: (information: DeviceTimeInformationData, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.setTimeInformation(manager.pairingId, information, ...heard),
      callbacks,
    ),

  /** The watch takes the phone's time zone and daylight saving, and with `syncTime` its time. */
  syncTimeInformation: (syncTime: boolean, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.syncTimeInformation(manager.pairingId, manager.firmwareVersion, syncTime, ...heard),
      callbacks,
    ),

  getBinaryData: (dataClass: number, index: number, ...callbacks: Callbacks<ArrayBuffer>) =>
    manager.askWatch(
      (watch, ...heard) => watch.getBinaryData(manager.pairingId, dataClass, index, ...heard),
      callbacks,
    ),

  setBinaryData: (data: ArrayBuffer, dataClass: number, index: number, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.setBinaryData(manager.pairingId, data, dataClass, index, ...heard),
      callbacks,
    ),

  setDeviceAGPSData: (data: ArrayBuffer, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.setDeviceAGPSData(manager.pairingId, manager.firmwareVersion, data, ...heard),
      callbacks,
    ),

  /** Tells the watch how far the phone is from each place where it may be. */
  calibrateAGPSLocation: (...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.calibrateAGPSLocation(manager.pairingId, manager.firmwareVersion, ...heard),
      callbacks,
    ),
})
