import { DeviceActivitySimpleData } from '@/domain/entity/device/DeviceActivitySimpleData'
import { DeviceActivitySimpleHourData } from '@/domain/entity/device/DeviceActivitySimpleHourData'
import {
  DeviceDistanceUnit,
  DeviceSummerTime,
  type GetDataFilterDefine,
  type UploadFlagDefine,
} from '@/domain/entity/device/DeviceDataDefine'
import { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import type { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { DeviceWorkoutValidationUtil } from '@/domain/entity/validation/DeviceWorkoutValidationUtil'
import type { AbsDeviceComponentServiceImplement, Id } from './AbsDeviceComponentServiceImplement'
import {
  ask,
  askIf,
  listen,
  readOr,
  refuse,
  type Callbacks,
  type Failure,
  type Heard,
  type RecordCallbacks,
} from './calls'
import { asItIs, memberOf, nothing, readBytes, recordOf } from './replies'
import { hearEntry, hearProgress, type Amount, type EntryHeard } from './transfers'

const toSummerTimeEnum = memberOf(DeviceSummerTime, DeviceSummerTime.UNKNOWN)

const readEntry = recordOf(DeviceGPSMeasurementSplitLapData, {
  distanceUnit: memberOf(DeviceDistanceUnit, DeviceDistanceUnit.UNKNOWN),
  summerTime: toSummerTimeEnum,
})

const readDay = recordOf(DeviceActivitySimpleData, {
  summerTime: toSummerTimeEnum,
  lapIndex: (hours) =>
    ((hours ?? []) as (object | null)[])
      .filter((hour) => hour !== null)
      .map((hour) => Object.assign(new DeviceActivitySimpleHourData(), hour)),
})

function readWorkout(reply: unknown, isParsed: boolean): DeviceGPSMeasurementAllData | null {
  const read = DeviceGPSMeasurementAllData.fromJSON(reply as string)
  // The bytes are what goes to the web: without them the workout would be lost.
  if (read && !read.byteData?.byteLength) throw new TypeError('Expected the bytes of a workout')
  const workout = read && DeviceWorkoutValidationUtil.validateDeviceGPSMeasurementAllData(read)
  if (isParsed && workout && !workout.deviceGPSMeasurementData && !workout.deviceMultiSportsData) {
    throw new TypeError('Expected the records of a workout')
  }
  return workout
}

/** A transfer that fails answers with all bytes that are there by then, those included with which it began. */
const bytesSoFar = ({ byteData }: DeviceComponentServiceError & { byteData?: unknown }): ArrayBuffer | null =>
  readOr(null, () => ((byteData ?? null) === null ? null : readBytes(byteData)))

/** The workouts on the watch, and the days of the models that only count steps. */
export const workoutOperations = (watch: AbsDeviceComponentServiceImplement) => ({
  /** The bytes of the workouts at these places on the watch. */
  getGPSMeasurementAllDataSize: (
    id: Id,
    serial: string | null,
    indexes: readonly number[],
    ...callbacks: Callbacks<number>
  ) => ask('getGPSMeasurementAllDataSize', [id, serial, indexes], asItIs<number>, callbacks),

  /** A part of the watch's list of workouts. Where it is empty, the only entry is null. */
  getDeviceGPSMeasurementSplitLapData: (
    id: Id,
    serial: string | null,
    offset: number,
    filter: GetDataFilterDefine,
    limit: number,
    countHeard: Amount,
    dataSize: Amount,
    readSize: Amount,
    success: EntryHeard<DeviceGPSMeasurementSplitLapData | null>,
    failure: Failure,
  ) => {
    const dataCount = (count: number) => {
      countHeard(count)
      if (count === 0) success(null, true)
    }
    const hear = (reply: unknown) =>
      hearProgress(reply, { dataCount, dataSize, readSize }) ?? hearEntry(reply, readEntry, success)
    listen('getGPSMeasurementSplitLap', [id, serial, offset, filter, limit], hear, failure)
  },

  getDeviceGPSMeasurementSplitLapDataByIndex: (
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceGPSMeasurementSplitLapData>
  ) => ask('getDeviceGPSMeasurementSplitLapDataByIndex', [id, serial, index], readEntry, callbacks),

  /**
   * A whole workout. With `data`, the bytes that are there already, and the size that the whole then had, the transfer
   * goes on behind them.
   */
  getDeviceGPSMeasurementData: (
    id: Id,
    serial: string | null,
    index: number,
    data: ArrayBuffer | null,
    size: number,
    parseFlag: boolean,
    graphInfoLevel: number,
    dataSize: Amount,
    readSize: Amount,
    success: (workout: DeviceGPSMeasurementAllData | null) => void,
    failure: (error: DeviceComponentServiceError, data: ArrayBuffer | null) => void,
  ) => {
    const hear = (reply: unknown): Heard => {
      const progress = hearProgress(reply, { dataSize, readSize })
      if (progress) return progress
      const workout = readWorkout(reply, parseFlag)
      return { tell: () => success(workout), isLast: true }
    }
    const args = [id, serial, index, data, size, parseFlag, graphInfoLevel]
    listen('getGPSMeasurementAll', args, hear, (error) => failure(error, bytesSoFar(error)))
  },

  updateDeviceGPSMeasurementDataUploadFlag: (
    id: Id,
    serial: string | null,
    index: number,
    flag: UploadFlagDefine,
    ...callbacks: Callbacks
  ) => ask('updateGPSMeasurementAllUploadFlag', [id, serial, index, flag], nothing, callbacks),

  /** A part of the watch's list of days. Where it is empty, only the count comes. */
  getDeviceActivitySimpleData: (
    id: Id,
    offset: number,
    filter: GetDataFilterDefine,
    limit: number,
    dataCount: Amount,
    success: EntryHeard<DeviceActivitySimpleData>,
    failure: Failure,
  ) => {
    if (!watch.isAvailableSimpleActivityData()) return refuse(failure)
    const hear = (reply: unknown) => hearProgress(reply, { dataCount }) ?? hearEntry(reply, readDay, success)
    listen('getActivityData', [id, offset, filter, limit], hear, failure)
  },

  updateDeviceActivitySimpleDataUploadFlag: (
    id: Id,
    index: number,
    flag: UploadFlagDefine,
    ...callbacks: Callbacks
  ) => {
    const isAvailable = watch.isAvailableSimpleActivityData()
    askIf(isAvailable, 'updateActivityDataUploadFlag', [id, index, flag], nothing, callbacks)
  },
})
