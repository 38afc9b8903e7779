import { exec } from '@/base/shell'
import { DeviceBluetoothSystemStatus } from '@/domain/entity/device/DeviceBluetoothSystemStatus'
import {
  DeviceModel,
  MeasurementSleepMode,
  memberByName,
  ModelTypeDefine,
} from '@/domain/entity/device/DeviceDataDefine'
import { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import { DeviceSleepSummaryData } from '@/domain/entity/device/DeviceSleepSummaryData'
import { no, type Answer } from './answers'
import {
  ask,
  component,
  listen,
  parseJsonDataToDeviceComponentServiceError,
  type Callbacks,
  type Heard,
  type RecordCallbacks,
} from './calls'
import { OpenCall } from './OpenCall'
import { asItIs, nothing, recordOf } from './replies'

const scan = 'scanDevice'
const readScanned = recordOf(DeviceScannedInformationData)
const ignore = (): void => {}

/** By which the phone knows a watch; null while none is paired. */
export type Id = string | null

/**
 * What can be done with any watch, and with none: find it, connect it, ask what it is. While the app doesn't know the
 * model it uses this class itself, and the watch can do nothing more.
 */
export class AbsDeviceComponentServiceImplement {
  isAvailableSimpleActivityData: Answer = no
  isAvailableAGPSData: Answer = no
  /** Whether the watch keeps a list of places where it may be, which the phone can correct. */
  isAvailableAGPSLocations: Answer = no
  isAvailableUpdateFirmware: Answer = no
  isAvailableProfileInfo: Answer = no
  isAvailableTarget: Answer = no
  isAvailableMeasurementSummaryData: Answer = no
  isAvailableSleepSummary: Answer = no
  isAvailableTimeInformation: Answer = no
  isAvailableAutoAGPS: Answer = no
  isAvailableDeviceStatus: Answer = no
  isAvailableUserIdSetting: Answer = no
  isAvailableSecurityLevel: Answer = no
  isAvailableMutex: Answer = no
  isAvailableDataEvent: Answer = no
  isSupportedPermanentConnection: Answer = no
  isLzwEncodeOfGPSMeasurementAllData: Answer = no
  isAvailableWorkoutSetting: Answer = no
  isAvailableWatchFaceSetting: Answer = no
  isAvailableActivitySetting: Answer = no
  isAvailableGeneralSetting: Answer = no

  static readonly parseJsonDataToDeviceHardwareInformationData = recordOf(DeviceHardwareInformationData, {
    model: (name) => memberByName(DeviceModel, name),
    modelType: (name) => memberByName(ModelTypeDefine, name),
  })
  static readonly parseJsonDataToDeviceSleepSummaryData = recordOf(DeviceSleepSummaryData, {
    measurementMode: (name) => memberByName(MeasurementSleepMode, name),
  })

  readonly parseJsonDataToDeviceComponentServiceError = parseJsonDataToDeviceComponentServiceError

  /** Tells of each watch in range whose name begins with one of these, until `stopScan`. */
  scanDevice(
    searchedDeviceNames: readonly string[],
    ...[success, failure]: RecordCallbacks<DeviceScannedInformationData>
  ): void {
    const hear = (reply: unknown): Heard => {
      const watch = readScanned(reply)
      return { tell: () => success(watch), isLast: false }
    }
    listen(scan, [searchedDeviceNames], hear, failure, Infinity)
  }

  /** The scan then ends with `CANCEL`. */
  stopScan(): void {
    OpenCall.cancel((action) => action === scan)
    this.send('stopScan')
  }

  /** Whatever else this page has running ends with `CANCEL`. */
  cancel(): void {
    OpenCall.cancel((action) => action !== scan)
    this.send('cancel')
  }

  connect(modelName: string, id: Id, ...callbacks: Callbacks): void {
    ask('connect', [id, modelName], nothing, callbacks)
  }

  /** Comes before every question to a watch that was just connected. */
  connectAfterProcess(id: Id, modelName: string, ...callbacks: Callbacks): void {
    ask('connectAfterProcess', [id, modelName], nothing, callbacks)
  }

  disconnect(id: Id, ...callbacks: Callbacks): void {
    ask('disconnect', [id], nothing, callbacks)
  }

  isConnected(id: Id, ...callbacks: Callbacks<boolean>): void {
    ask('isConnected', [id], asItIs<boolean>, callbacks)
  }

  /** The phone forgets the watch. */
  removePeripheral(id: Id): void {
    this.send('removePeripheral', [id])
  }

  /** The phone calls this each time it has found the watch again, for as long as the page lives. */
  setReconnectNotifyCallback(callback: (firmwareVersion?: string | null) => void): void {
    exec((version) => callback(version as string | null), ignore, component, 'setReconnectNotifyCallback')
  }

  /** From now on the phone seeks the watch whenever it has lost it. It does so even when its answer is lost. */
  startReconnectIfDisconnected(callback: () => void): void {
    ask('startReconnectIfDisconnected', [], nothing, [callback, () => callback()], 10_000)
  }

  getDeviceProductInformationData(id: Id, ...callbacks: RecordCallbacks<DeviceProductInformationData>): void {
    ask('getProductInformation', [id], recordOf(DeviceProductInformationData), callbacks)
  }

  getDeviceFirmwareInformationData(id: Id, ...callbacks: RecordCallbacks<DeviceFirmwareInformationData>): void {
    ask('getFirmwareInformation', [id], recordOf(DeviceFirmwareInformationData), callbacks)
  }

  getDeviceHardwareInformationData(id: Id, ...callbacks: RecordCallbacks<DeviceHardwareInformationData>): void {
    const read = AbsDeviceComponentServiceImplement.parseJsonDataToDeviceHardwareInformationData
    ask('getHardwareInformation', [id], read, callbacks)
  }

  /** The phone may ask the user to switch Bluetooth on. */
  getBluetoothSystemStatus(...callbacks: RecordCallbacks<DeviceBluetoothSystemStatus>): void {
    ask('getBluetoothSystemStatus', [], recordOf(DeviceBluetoothSystemStatus), callbacks, Infinity)
  }

  getBluetoothSystemStatusWithoutDialog(...callbacks: RecordCallbacks<DeviceBluetoothSystemStatus>): void {
    ask('getBluetoothSystemStatusWithoutDialog', [], recordOf(DeviceBluetoothSystemStatus), callbacks)
  }

  setBluetoothEnabled(...callbacks: Callbacks): void {
    this.askUser('setBluetoothEnabled', callbacks)
  }

  setLocationPermissionEnabled(...callbacks: Callbacks): void {
    this.askUser('setLocationPermissionEnabled', callbacks)
  }

  setReadPhoneStatePermissionEnabled(...callbacks: Callbacks): void {
    this.askUser('setReadPhoneStatePermissionEnabled', callbacks)
  }

  setReadContactsPermissionEnabled(...callbacks: Callbacks): void {
    this.askUser('setReadContactsPermissionEnabled', callbacks)
  }

  setReadCallLogPermissionEnabled(...callbacks: Callbacks): void {
    this.askUser('setReadCallLogPermissionEnabled', callbacks)
  }

  /** Whether the phone can pass its own notices on to the watch. When it doesn't know, nobody is to be bothered. */
  isGattServerOpen(callback: (isOpen: boolean) => void): void {
    ask('isGattServerOpen', [], asItIs<boolean>, [callback, () => callback(true)])
  }

  private askUser(action: string, callbacks: Callbacks): void {
    ask(action, [], nothing, callbacks, Infinity)
  }

  private send(action: string, args: unknown[] = []): void {
    exec(ignore, ignore, component, action, args)
  }
}
