/*
 * Fetches from the watch what it records by day and by night, and marks there what has been
 * uploaded. A caller first reads an index table and then passes a place from it as `index` to get
 * a record or to set its upload flag. The requests go through the inherited `askIf`, which takes
 * the model's answer, the action, its arguments, a reader for the reply and the callbacks. The
 * running totals of the day need neither a place nor such an answer.
 */
import type { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceMeasurementData } from '@/domain/entity/device/DeviceMeasurementData'
import { DeviceMeasurementSummaryData } from '@/domain/entity/device/DeviceMeasurementSummaryData'
import { DeviceRealTimeProfileData } from '@/domain/entity/device/DeviceRealTimeProfileData'
import type { DeviceSleepSummaryData } from '@/domain/entity/device/DeviceSleepSummaryData'
import type { Id } from './AbsDeviceComponentServiceImplement'
import { changed } from './changeRecord'
import type { Callbacks, RecordCallbacks } from './DeviceFrame'
import { DeviceWorkoutOperations } from './DeviceWorkoutOperations'
import { nothing, readNumbers, recordOf } from './replies'

/** The watch counts in tenths. */
const toKilocalories = (tenths: unknown) => (typeof tenths === 'number' ? Math.round(tenths / 10) : tenths)
/**
 * 1235 tenths become 124 kilocalories. What isn't a number, such as null for a missing value,
 * passes unchanged instead of turning into 0.
 */
const readSummary = recordOf(DeviceMeasurementSummaryData, {
  exerciseCalorieOut: toKilocalories,
  restCalorieOut: toKilocalories,
})

/** No watch counts them, whatever it says. */
const noFloors = { isTotalUpFloorCount: false, isTotalDownFloorCount: false }

/** What the watch measures all day and all night. */
export class DeviceMeasurementOperations extends DeviceWorkoutOperations {
  /** The places of the measurements on the watch. */
  getMeasurementDataIndexTable(id: Id, ...callbacks: Callbacks<number[]>): void {
    const isAvailable = this.isAvailableMeasurementSummaryData()
    this.askIf(isAvailable, 'getMeasurementLightDataIndexTable', [id], readNumbers, callbacks)
  }

  getMeasurementSummaryData(
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceMeasurementSummaryData>
  ): void {
    const isAvailable = this.isAvailableMeasurementSummaryData()
    // Works on the record that `readSummary` has made, so a true from the watch is overwritten
    // before the caller's success callback sees it.
    const withoutFloors = changed(callbacks, (summary) => Object.assign(summary, noFloors))
    this.askIf(isAvailable, 'getMeasurementSummaryLightData', [id, serial, index], readSummary, withoutFloors)
  }

  getMeasurementData(
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceMeasurementData>
  ): void {
    const isAvailable = this.isAvailableMeasurementSummaryData()
    // Without readers for single members, the values keep the units of the watch, unlike the
    // calories of the summary.
    const read = recordOf(DeviceMeasurementData)
    this.askIf(isAvailable, 'getMeasurementLightData', [id, serial, index], read, callbacks)
  }

  updateMeasurementSummaryDataUploadFlag(
    id: Id,
    serial: string | null,
    index: number,
    flag: UploadFlagDefine,
    ...callbacks: Callbacks
  ): void {
    const isAvailable = this.isAvailableMeasurementSummaryData()
    // The link takes the arguments by position, with the serial ahead of the index; the flag for
    // sleep below has no serial.
    const args = [id, serial, index, flag]
    this.askIf(isAvailable, 'updateMeasurementSummaryLightDataUploadFlag', args, nothing, callbacks)
  }

  /** The places of the nights on the watch. */
  getSleepSummaryIndexTable(id: Id, ...callbacks: Callbacks<number[]>): void {
    this.askIf(this.isAvailableSleepSummary(), 'getSleepSummaryIndexTable', [id], readNumbers, callbacks)
  }

  getSleepSummaryData(
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceSleepSummaryData>
  ): void {
    // The method is handed over without its class, so it must not use `this`.
    const read = DeviceMeasurementOperations.parseJsonDataToDeviceSleepSummaryData
    this.askIf(this.isAvailableSleepSummary(), 'getSleepSummaryData', [id, serial, index], read, callbacks)
  }

  updateSleepSummaryDataUploadFlag(id: Id, index: number, flag: UploadFlagDefine, ...callbacks: Callbacks): void {
    const isAvailable = this.isAvailableSleepSummary()
    this.askIf(isAvailable, 'updateSleepSummaryDataUploadFlag', [id, index, flag], nothing, callbacks)
  }

  /** The totals of the day so far. */
  getRealTimeProfile(id: Id, ...callbacks: RecordCallbacks<DeviceRealTimeProfileData>): void {
    // Asked of any model, as no availability answer is consulted.
    this.ask('getRealTimeProfile', [id], recordOf(DeviceRealTimeProfileData), callbacks)
  }
}
