/*
 * Puts single questions and orders to the watch through `askWatch` and hands the answer to the
 * caller's callbacks. The callbacks given to `askWatch` read `pairingId`, and where needed
 * `serialNumber` and `firmwareVersion`, from the manager when they run, so an attempt uses what is
 * held at that moment. Nothing is kept here between calls. Answers pass through unchanged, except
 * that a real-time profile is stamped with the phone's time.
 */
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
import type { Callbacks } from './DeviceManagerFrame'
import { DeviceManagerLink } from './DeviceManagerLink'

/** What a watch whose model is known tells and takes in one go. */
export class DeviceManagerRecords extends DeviceManagerLink {
  /**
   * Leaves the manager's own `firmwareVersion` as it is; `useModelOf` is what sets that.
   */
  setDeviceFirmwareInformationData(information: DeviceFirmwareInformationData, ...callbacks: Callbacks): void {
    this.askWatch(
      (watch, ...heard) => watch.setDeviceFirmwareInformationData(this.pairingId, information, ...heard),
      callbacks,
    )
  }

  getProfileInfo(...callbacks: Callbacks<DeviceProfileInformationData>): void {
    this.askWatch((watch, ...heard) => watch.getProfileInfo(this.pairingId, ...heard), callbacks)
  }

  /** Every attempt takes a copy, which the watch's own units then go into. */
  setProfileInfo(profile: DeviceProfileInformationData, ...callbacks: Callbacks): void {
    // The copy has to be made inside the callback. Made outside, a second attempt would start from
    // an object that the first had already changed, and without any copy the caller's own profile
    // would change too.
    this.askWatch(
      (watch, ...heard) => watch.setProfileInfo(this.pairingId, this.serialNumber, profile.clone(), ...heard),
      callbacks,
    )
  }

  /**
   * The serial number goes along here, but not with `getProfileInfo`. It is null when the stored
   * watch has none.
   */
  getTarget(...callbacks: Callbacks<DeviceTargetData>): void {
    this.askWatch((watch, ...heard) => watch.getTarget(this.pairingId, this.serialNumber, ...heard), callbacks)
  }

  /** With copies as well. */
  setTarget(target: DeviceTargetData, ...callbacks: Callbacks): void {
    // Since the copy is taken when the attempt runs, a change that the caller makes to `target`
    // between two attempts goes into the later one.
    this.askWatch(
      (watch, ...heard) => watch.setTarget(this.pairingId, this.serialNumber, target.clone(), ...heard),
      callbacks,
    )
  }

  getUserIdSetting(...callbacks: Callbacks<DeviceUserIdSettingData>): void {
    this.askWatch((watch, ...heard) => watch.getUserIdSetting(this.pairingId, ...heard), callbacks)
  }

  /**
   * Unlike a profile or a target, `setting` is passed on as it is. Each attempt gets the same
   * object, so the caller should leave it alone until a callback has come.
   */
  setUserIdSetting(setting: DeviceUserIdSettingData, ...callbacks: Callbacks): void {
    this.askWatch((watch, ...heard) => watch.setUserIdSetting(this.pairingId, setting, ...heard), callbacks)
  }

  getDeviceStatus(...callbacks: Callbacks<DeviceStatusData>): void {
    this.askWatch((watch, ...heard) => watch.getDeviceStatus(this.pairingId, ...heard), callbacks)
  }

  /**
   * Answers with plain numbers, which is the form in which the measurement methods below take
   * their `index`.
   */
  getMeasurementDataIndexTable(...callbacks: Callbacks<number[]>): void {
    this.askWatch((watch, ...heard) => watch.getMeasurementDataIndexTable(this.pairingId, ...heard), callbacks)
  }

  getMeasurementSummaryData(index: number, ...callbacks: Callbacks<DeviceMeasurementSummaryData>): void {
    this.askWatch(
      (watch, ...heard) => watch.getMeasurementSummaryData(this.pairingId, this.serialNumber, index, ...heard),
      callbacks,
    )
  }

  /**
   * Goes by another name on the watch's side, `getMeasurementData`. It takes the same `index` as
   * the summary, but is a separate question with an answer of its own.
   */
  getMeasurementLogData(index: number, ...callbacks: Callbacks<DeviceMeasurementData>): void {
    this.askWatch(
      (watch, ...heard) => watch.getMeasurementData(this.pairingId, this.serialNumber, index, ...heard),
      callbacks,
    )
  }

  /**
   * The serial number goes along, whereas `updateSleepDataUploadFlag` below does without it. The
   * two calls can't be swapped by changing the name alone.
   */
  updateMeasurementDataUploadFlag(index: number, flag: UploadFlagDefine, ...callbacks: Callbacks): void {
    this.askWatch(
      (watch, ...heard) =>
        watch.updateMeasurementSummaryDataUploadFlag(this.pairingId, this.serialNumber, index, flag, ...heard),
      callbacks,
    )
  }

  getSleepDataIndexTable(...callbacks: Callbacks<number[]>): void {
    this.askWatch((watch, ...heard) => watch.getSleepSummaryIndexTable(this.pairingId, ...heard), callbacks)
  }

  /**
   * Needs the serial number in addition to the index, unlike the index table and the upload flag
   * for sleep.
   */
  getSleepData(index: number, ...callbacks: Callbacks<DeviceSleepSummaryData>): void {
    this.askWatch(
      (watch, ...heard) => watch.getSleepSummaryData(this.pairingId, this.serialNumber, index, ...heard),
      callbacks,
    )
  }

  updateSleepDataUploadFlag(index: number, flag: UploadFlagDefine, ...callbacks: Callbacks): void {
    this.askWatch(
      (watch, ...heard) => watch.updateSleepSummaryDataUploadFlag(this.pairingId, index, flag, ...heard),
      callbacks,
    )
  }

  /**
   * The pair is taken apart because only `success` is wrapped; `failure` goes to `askWatch`
   * untouched.
   */
  getRealTimeProfile(...[success, failure]: Callbacks<DeviceRealTimeProfileData>): void {
    const stamped = (profile: DeviceRealTimeProfileData) => {
      // All six fields come from one reading of the clock. With separate readings around 10:59:59
      // the hour could still be 10 and the minute already 0, which would put the profile almost an
      // hour too early.
      const { year, month, day, hour, minute, second } = DateTime.local()
      // `Object.assign` writes into the profile that the watch answered with and returns that same
      // object, so creation times already in it are overwritten. Without a `success` the arguments
      // aren't evaluated, and nothing is stamped.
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
    this.askWatch((watch, ...heard) => watch.getRealTimeProfile(this.pairingId, ...heard), [stamped, failure])
  }

  getTimeInformation(...callbacks: Callbacks<DeviceTimeInformationData>): void {
    this.askWatch((watch, ...heard) => watch.getTimeInformation(this.pairingId, ...heard), callbacks)
  }

  /**
   * Sends the caller's own values, whereas `syncTimeInformation` is given none and gets only a
   * flag and the firmware version.
   */
  setTimeInformation(information: DeviceTimeInformationData, ...callbacks: Callbacks): void {
    this.askWatch((watch, ...heard) => watch.setTimeInformation(this.pairingId, information, ...heard), callbacks)
  }

  /** The watch takes the phone's time zone and daylight saving, and with `syncTime` its time. */
  syncTimeInformation(syncTime: boolean, ...callbacks: Callbacks): void {
    // The firmware version goes along as the manager holds it, which is null when the stored watch
    // has none.
    this.askWatch(
      (watch, ...heard) => watch.syncTimeInformation(this.pairingId, this.firmwareVersion, syncTime, ...heard),
      callbacks,
    )
  }

  /**
   * `dataClass` and `index` are both plain numbers, so the compiler won't notice when a caller
   * swaps them.
   */
  getBinaryData(dataClass: number, index: number, ...callbacks: Callbacks<ArrayBuffer>): void {
    this.askWatch((watch, ...heard) => watch.getBinaryData(this.pairingId, dataClass, index, ...heard), callbacks)
  }

  /**
   * The data comes first here, before class and index. The buffer isn't copied by this method, so
   * it has to stay unchanged while attempts may still run.
   */
  setBinaryData(data: ArrayBuffer, dataClass: number, index: number, ...callbacks: Callbacks): void {
    this.askWatch((watch, ...heard) => watch.setBinaryData(this.pairingId, data, dataClass, index, ...heard), callbacks)
  }

  setDeviceAGPSData(data: ArrayBuffer, ...callbacks: Callbacks): void {
    this.askWatch(
      (watch, ...heard) => watch.setDeviceAGPSData(this.pairingId, this.firmwareVersion, data, ...heard),
      callbacks,
    )
  }

  /** Tells the watch how far the phone is from each place where it may be. */
  calibrateAGPSLocation(...callbacks: Callbacks): void {
    // No position is passed in; the watch's service gets only the pairing id and the firmware
    // version.
    this.askWatch(
      (watch, ...heard) => watch.calibrateAGPSLocation(this.pairingId, this.firmwareVersion, ...heard),
      callbacks,
    )
  }
}
