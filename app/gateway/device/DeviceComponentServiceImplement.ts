/*
 * Turns what the app wants of a watch into named actions on the phone's watch link. Most methods
 * here ask an `isAvailable…` answer first, write a record as JSON where one is sent, and leave the
 * rest to `askIf`, which either refuses at once or opens a call whose reply goes through a reader
 * to the success callback. The firmware update uses `listen` instead, because it is answered many
 * times. Workout and measurement operations are joined into the same class and work on the same
 * watch.
 */
import { joined } from '@/base/joined'
import { JSONConverter } from '@/base/JSONConverter'
import {
  AutoSerchType,
  CommunicationSpeedSetting,
  SyncSmartPhoneType,
  TimeZoneAdjustType,
} from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import { DeviceStatusData } from '@/domain/entity/device/DeviceStatusData'
import { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import { DeviceTimeInformationData } from '@/domain/entity/device/DeviceTimeInformationData'
import { DeviceUserIdSettingData } from '@/domain/entity/device/DeviceUserIdSettingData'
import { AbsDeviceComponentServiceImplement, type Id } from './AbsDeviceComponentServiceImplement'
import { ask, askIf, listen, refuse, type Callbacks, type Failure, type Heard, type RecordCallbacks } from './calls'
import { convert } from './changeRecord'
import { measurementOperations } from './measurementOperations'
import { memberOf, nothing, readBytes, readObject, recordOf } from './replies'
import type { Amount } from './transfers'
import { workoutOperations } from './workoutOperations'

/**
 * Adds the service to the registry's type only; nothing is registered here at run time.
 */
declare module '@/base/registry' {
  interface Services {
    deviceComponentService: DeviceComponentServiceImplement
  }
}

const FIRST_YEAR_OF_BIRTH = 1910

/**
 * A value outside its enumeration becomes UNKNOWN, so 7 for `autoSerch` doesn't reach the app as
 * 7. Members without a reader here pass as they came.
 */
const readTimeInformation = recordOf(DeviceTimeInformationData, {
  timeZoneAdjust: memberOf(TimeZoneAdjustType, TimeZoneAdjustType.UNKNOWN),
  syncSmartPhone: memberOf(SyncSmartPhoneType, SyncSmartPhoneType.UNKNOWN),
  autoSerch: memberOf(AutoSerchType, AutoSerchType.UNKNOWN),
})
/**
 * An unlisted speed counts as LOW_SPEED, so there is no unknown case for callers to handle.
 */
const readStatus = recordOf(DeviceStatusData, {
  communicationSpeedSetting: memberOf(CommunicationSpeedSetting, CommunicationSpeedSetting.LOW_SPEED),
})

/**
 * On a name that both sets share, the later spread would silently win, so their names must differ.
 */
const operationsOf = (watch: AbsDeviceComponentServiceImplement) => ({
  ...workoutOperations(watch),
  ...measurementOperations(watch),
})

/**
 * Everything that the app exchanges with a watch whose model it knows. Its row in the catalogue answers what it can do,
 * and a class of its own brings records to its units.
 */
export class DeviceComponentServiceImplement extends joined(AbsDeviceComponentServiceImplement, operationsOf) {
  /**
   * Chooses the action and with it the argument list: `setProfileInfo` sends the serial only for
   * 'setUserInfo'.
   */
  protected profileAction: 'setUserInfo' | 'setBioInfo' | 'setProfileInfo' = 'setProfileInfo'
  /** In a kilogram and in a centimetre. */
  protected profileUnits = 1

  getProfileInfo(id: Id, ...callbacks: RecordCallbacks<DeviceProfileInformationData>): void {
    const read = recordOf(DeviceProfileInformationData)
    askIf(this.isAvailableProfileInfo(), 'getProfileInfo', [id], read, callbacks)
  }

  /** Brings the given record to the units of the watch. */
  setProfileInfo(id: Id, serial: string | null, profile: DeviceProfileInformationData, ...callbacks: Callbacks): void {
    // With `profileUnits` at 10, a weight of 62.5 goes out as 625; at 1 a weight of 62.4 goes out
    // as 62.
    const toWatch = (value: number) => Math.round(value * this.profileUnits)
    // 1905 becomes 1910, and 1975 stays.
    const sinceFirstYear = (year: number) => Math.max(year, FIRST_YEAR_OF_BIRTH)
    // Changes the caller's own record, and must come before the JSON is made from it. This happens
    // ahead of the availability check, so the record is changed for a refused call too. Pass a
    // fresh record each time: with units of 10, a second call with the same one would make 620
    // into 6200.
    convert(profile, { dateOfBirthYear: sinceFirstYear, weight: toWatch, height: toWatch })
    const json = JSONConverter.toJSON(profile)
    const args = this.profileAction === 'setUserInfo' ? [id, serial, json] : [id, json]
    askIf(this.isAvailableProfileInfo(), this.profileAction, args, nothing, callbacks)
  }

  getTarget(id: Id, serial: string | null, ...callbacks: RecordCallbacks<DeviceTargetData>): void {
    askIf(this.isAvailableTarget(), 'getTarget', [id, serial], recordOf(DeviceTargetData), callbacks)
  }

  /** Some models bring the given record to their units. */
  setTarget(id: Id, serial: string | null, target: DeviceTargetData, ...callbacks: Callbacks): void {
    const args = [id, serial, JSONConverter.toJSON(target)]
    askIf(this.isAvailableTarget(), 'setTarget', args, nothing, callbacks)
  }

  getUserIdSetting(id: Id, ...callbacks: RecordCallbacks<DeviceUserIdSettingData>): void {
    const read = recordOf(DeviceUserIdSettingData)
    askIf(this.isAvailableUserIdSetting(), 'getUserIdSetting', [id], read, callbacks)
  }

  setUserIdSetting(id: Id, setting: DeviceUserIdSettingData, ...callbacks: Callbacks): void {
    const args = [id, JSONConverter.toJSON(setting)]
    askIf(this.isAvailableUserIdSetting(), 'setUserIdSetting', args, nothing, callbacks)
  }

  getTimeInformation(id: Id, ...callbacks: RecordCallbacks<DeviceTimeInformationData>): void {
    askIf(this.isAvailableTimeInformation(), 'getTimeInformation', [id], readTimeInformation, callbacks)
  }

  setTimeInformation(id: Id, information: DeviceTimeInformationData, ...callbacks: Callbacks): void {
    const args = [id, JSONConverter.toJSON(information)]
    askIf(this.isAvailableTimeInformation(), 'setTimeInformation', args, nothing, callbacks)
  }

  /**
   * The phone reads its own clock when it writes that of the watch, so that no delay comes in between. Without
   * `syncTime` the watch only learns the time zone and the daylight saving.
   */
  syncTimeInformation(id: Id, _firmwareVersion: string | null, syncTime: boolean, ...callbacks: Callbacks): void {
    // The same action serves both values of `syncTime`; the phone can tell them apart only by the
    // second argument.
    const action = 'syncTimeInformationWithoutTimeAdjustmentMethod'
    askIf(this.isAvailableTimeInformation(), action, [id, syncTime], nothing, callbacks)
  }

  getDeviceStatus(id: Id, ...callbacks: RecordCallbacks<DeviceStatusData>): void {
    askIf(this.isAvailableDeviceStatus(), 'getDeviceStatus', [id], readStatus, callbacks)
  }

  /** A record of the watch's settings; one that was never set is empty. */
  getBinaryData(id: Id, dataClass: number, index: number, ...callbacks: Callbacks<ArrayBuffer>): void {
    // No availability answer stands before this call, so it goes to the link for any model, and a
    // failure comes later through the callback.
    ask('getBinaryData', [id, dataClass, index], readBytes, callbacks)
  }

  setBinaryData(id: Id, data: ArrayBuffer, dataClass: number, index: number, ...callbacks: Callbacks): void {
    ask('setBinaryData', [id, data, dataClass, index], nothing, callbacks)
  }

  setDeviceAGPSData(id: Id, firmwareVersion: string | null, data: ArrayBuffer, ...callbacks: Callbacks): void {
    // The answer may depend on the firmware. One made with `from(1.4)` refuses '1.39' and lets
    // '1.40' pass, and a null version counts as 0.
    askIf(this.isAvailableAGPSData(firmwareVersion), 'setAGPSDataSetting', [id, data], nothing, callbacks)
  }

  /** Puts the phone's position into the places where the watch may be. */
  calibrateAGPSLocation(id: Id, firmwareVersion: string | null, ...callbacks: Callbacks): void {
    askIf(this.isAvailableAGPSLocations(firmwareVersion), 'calibrateAGPSLocation', [id], nothing, callbacks)
  }

  setDeviceFirmwareInformationData(id: Id, information: DeviceFirmwareInformationData, ...callbacks: Callbacks): void {
    ask('setFirmwareInformation', [id, JSONConverter.toJSON(information)], nothing, callbacks)
  }

  /** Writes firmware and resource; the written bytes count over both. */
  updateFirmware(
    id: Id,
    version: string,
    image: ArrayBuffer,
    checksum: number,
    resourceVersion: string,
    resource: ArrayBuffer,
    resourceChecksum: number,
    writeSizeHeard: Amount,
    success: () => void,
    failure: Failure,
  ): void {
    if (!this.isAvailableUpdateFirmware()) return refuse(failure)
    // 'OK' has to be checked first, because it is plain text and no JSON record. If a reply holds
    // no record at all, taking `writeSize` out of it throws, and `listen` turns that into a parse
    // error that ends the call.
    const hear = (reply: unknown): Heard => {
      if (reply === 'OK') return { tell: success, isLast: true }
      const { writeSize } = readObject(reply)!
      // Not being the last, this reply restarts the clock of the call. A long update therefore
      // lasts as long as progress keeps coming within the patience.
      return { tell: () => writeSizeHeard(writeSize as number), isLast: false }
    }
    // The link wants another order than the parameters have: both checksums come last, after the
    // two buffers. The list is untyped for `listen`, so the compiler wouldn't notice a swap.
    const args = [id, version, image, resourceVersion, resource, checksum, resourceChecksum]
    listen('updateFirmware', args, hear, failure)
  }
}
