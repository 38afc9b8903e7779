import type { DeviceActivitySimpleData } from '@/domain/entity/device/DeviceActivitySimpleData'
import type { GetDataFilterDefine, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { failureOf } from '@/domain/entity/error/failureOf'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { asPromise } from '@/gateway/ask'
import type { Amount, EntryHeard } from '@/gateway/device/transfers'
import { completeWorkout } from './completeWorkout'
import { deviceFailure, once, type Callbacks, type DeviceManagerFrame, type Failure } from './DeviceManagerFrame'
import { readFirmwareFile } from './readFirmwareFile'
import { ResumedList } from './ResumedList'
import { WorkoutTransfer } from './WorkoutTransfer'

type Entry = DeviceGPSMeasurementSplitLapData

const askForEntry = (manager: DeviceManagerFrame, index: number, callbacks: Callbacks<Entry>) =>
  manager.askWatch(
    (watch, ...heard) =>
      watch.getDeviceGPSMeasurementSplitLapDataByIndex(manager.pairingId, manager.serialNumber, index, ...heard),
    callbacks,
  )

/** What takes the watch a while: lists that arrive entry by entry, and whole workouts that may take several connections, and firmware. */
export const transferRequests = (manager: DeviceManagerFrame) => ({
  getGPSMeasurementAllDataSize: (indexes: readonly number[], ...callbacks: Callbacks<number>) =>
    manager.askWatch(
      (watch, ...heard) =>
        watch.getGPSMeasurementAllDataSize(manager.pairingId, manager.serialNumber, indexes, ...heard),
      callbacks,
      once,
    ),

  /** A part of the watch's list of workouts. Where it is empty, the only entry is null. */
  getDeviceGPSMeasurementSplitLapData: (
    offset: number,
    filter: GetDataFilterDefine,
    limit: number,
    dataCountCallback: Amount,
    dataSizeCallback: Amount,
    readSizeCallback: Amount,
    success: EntryHeard<Entry | null>,
    failure?: Failure,
  ) => {
    const list = new ResumedList(dataCountCallback, success)
    manager.askWatch<void>(
      (watch, _, failed) =>
        watch.getDeviceGPSMeasurementSplitLapData(
          manager.pairingId,
          manager.serialNumber,
          offset + list.delivered,
          filter,
          limit,
          list.counted,
          dataSizeCallback,
          readSizeCallback,
          list.heard,
          failed,
        ),
      [null, failure],
    )
  },

  getDeviceGPSMeasurementSplitLapDataByIndex: (index: number, ...callbacks: Callbacks<Entry>) =>
    askForEntry(manager, index, callbacks),

  /** A part of the watch's list of days. Where it is empty, only the count comes. */
  getDeviceActivitySimpleData: (
    offset: number,
    filter: GetDataFilterDefine,
    limit: number,
    dataCountCallback: Amount,
    success: EntryHeard<DeviceActivitySimpleData>,
    failure?: Failure,
  ) => {
    const list = new ResumedList(dataCountCallback, success)
    manager.askWatch<void>(
      (watch, _, failed) =>
        watch.getDeviceActivitySimpleData(
          manager.pairingId,
          offset + list.delivered,
          filter,
          limit,
          list.counted,
          list.heard,
          failed,
        ),
      [null, failure],
    )
  },

  updateDeviceActivitySimpleDataUploadFlag: (index: number, flag: UploadFlagDefine, ...callbacks: Callbacks) =>
    manager.askWatch(
      (watch, ...heard) => watch.updateDeviceActivitySimpleDataUploadFlag(manager.pairingId, index, flag, ...heard),
      callbacks,
    ),

  /** A whole workout, behind what an earlier read has left of it. With `parseFlag` also as records, ready to be stored. */
  getDeviceGPSMeasurementData: (
    splitLapData: Entry,
    parseFlag: boolean,
    graphInfoLevel: number | null | undefined,
    dataSizeCallback: Amount,
    readSizeCallback: Amount,
    ...callbacks: Callbacks<DeviceGPSMeasurementAllData>
  ) => {
    const steps = readWorkout(
      manager,
      splitLapData,
      parseFlag,
      graphInfoLevel ?? -1,
      dataSizeCallback,
      readSizeCallback,
    )
    manager.finish(steps, callbacks)
  },

  /** The watch then offers the workout no more, so nothing is left to go on with. */
  updateDeviceGPSMeasurementDataUploadFlag: (index: number, flag: UploadFlagDefine, ...callbacks: Callbacks) =>
    manager.finish(flagWorkout(manager, index, flag), callbacks),

  /** Writes a firmware file as it was downloaded. The progress is in percent, and begins anew with each attempt. */
  updateFirmware: (
    updateFirmwareVersion: string | null,
    updateFirmwareByteData: ArrayBuffer,
    writeSizeCallback: Amount,
    ...[success, failure]: Callbacks
  ) => {
    const parts = readFirmwareFile(updateFirmwareByteData)
    if (!parts || !updateFirmwareVersion) {
      return failure?.(null, new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_FIRMWARE_PARSE_ERROR))
    }
    const { image, checksum, resourceVersion, resource, resourceChecksum } = parts
    const total = image.byteLength + resource.byteLength
    manager.askWatch<void>(
      (watch, heard, failed) =>
        watch.updateFirmware(
          manager.pairingId,
          updateFirmwareVersion,
          image,
          checksum,
          resourceVersion,
          resource,
          resourceChecksum,
          (written) => writeSizeCallback(Math.floor((written * 100) / total)),
          heard,
          failed,
        ),
      [success, failure],
    )
  },
})

async function readWorkout(
  manager: DeviceManagerFrame,
  entry: Entry,
  parseFlag: boolean,
  graphInfoLevel: number,
  dataSizeCallback: Amount,
  readSizeCallback: Amount,
): Promise<DeviceGPSMeasurementAllData> {
  const datastore = manager.datastoreComponentService
  const cancels = manager.cancels
  const transfer = new WorkoutTransfer(entry, await manager.askOfUser(datastore.getWorkoutCache))
  // Until now the phone had nothing to cancel.
  if (manager.cancels !== cancels) throw deviceFailure(DeviceComponentErrorCode.CANCEL)
  const sizeHeard = (size: number) => {
    transfer.size = size
    dataSizeCallback(size)
  }
  const workout = await asPromise<DeviceGPSMeasurementAllData>((...callbacks) =>
    manager.askWatch(
      (watch, heard, failed) =>
        watch.getDeviceGPSMeasurementData(
          manager.pairingId,
          manager.serialNumber,
          entry.index,
          transfer.held,
          transfer.size,
          parseFlag,
          graphInfoLevel,
          sizeHeard,
          readSizeCallback,
          (workout) => (transfer.isShort(workout?.byteData) ? failed(transfer.cameShort()) : heard(workout)),
          (...failure) => failed(transfer.broke(...failure)),
        ),
      callbacks,
    ),
  ).catch((reason) => keepRest(manager, transfer, reason))
  const watch = parseFlag && (await manager.findHeldPairing())
  // The user has parted with the watch in the meantime.
  if (watch === null) throw deviceFailure(DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED)
  await manager.askOfUser(datastore.setWorkoutCache, transfer.wholeToKeep(workout.byteData))
  if (watch) completeWorkout(workout, watch, entry.index, transfer.size)
  return workout
}

async function keepRest(manager: DeviceManagerFrame, transfer: WorkoutTransfer, reason: unknown): Promise<never> {
  const { deleteWorkoutCache, setWorkoutCache } = manager.datastoreComponentService
  try {
    if (transfer.received) await manager.askOfUser(setWorkoutCache, transfer.restToKeep())
    else if (transfer.isAnew) await manager.askOfUser(deleteWorkoutCache)
  } catch (error) {
    throw SyncUsecaseError.of([error, reason].map((one) => failureOf(one)?.error))
  }
  throw reason
}

async function flagWorkout(manager: DeviceManagerFrame, index: number, flag: UploadFlagDefine): Promise<void> {
  await asPromise<Entry>((...callbacks) => askForEntry(manager, index, callbacks))
  await asPromise((...callbacks) =>
    manager.askWatch(
      (watch, ...heard) =>
        watch.updateDeviceGPSMeasurementDataUploadFlag(manager.pairingId, manager.serialNumber, index, flag, ...heard),
      callbacks,
    ),
  )
  await manager.askOfUser(manager.datastoreComponentService.deleteWorkoutCache)
}
