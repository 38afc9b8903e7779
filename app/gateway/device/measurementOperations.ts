/*
 * Turns requests for all-day measurements, sleep summaries and the running totals into named calls
 * to the phone, each paired with the reader that makes a result of its reply. The returned object
 * closes over one `watch`, whose availability is asked anew at each call and handed to `askIf`;
 * the running totals go through `ask` without such a check. The index tables list places, and such
 * a place is the `index` that fetches a record or sets its upload flag.
 */
import type { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceMeasurementData } from '@/domain/entity/device/DeviceMeasurementData'
import { DeviceMeasurementSummaryData } from '@/domain/entity/device/DeviceMeasurementSummaryData'
import { DeviceRealTimeProfileData } from '@/domain/entity/device/DeviceRealTimeProfileData'
import type { DeviceSleepSummaryData } from '@/domain/entity/device/DeviceSleepSummaryData'
import { AbsDeviceComponentServiceImplement, type Id } from './AbsDeviceComponentServiceImplement'
import { ask, askIf, type Callbacks, type RecordCallbacks } from './calls'
import { changed } from './changeRecord'
import { nothing, readNumbers, recordOf } from './replies'

/** The watch counts in tenths. */
const toKilocalories = (tenths: unknown) => (typeof tenths === 'number' ? Math.round(tenths / 10) : tenths)
/**
 * The forms go by member name: 1234 tenths become 123 and 1235 become 124, while a value that is
 * no number, such as null, passes through unchanged.
 */
const readSummary = recordOf(DeviceMeasurementSummaryData, {
  exerciseCalorieOut: toKilocalories,
  restCalorieOut: toKilocalories,
})

/** No watch counts them, whatever it says. */
const noFloors = { isTotalUpFloorCount: false, isTotalDownFloorCount: false }

/** What the watch measures all day and all night. */
export const measurementOperations = (watch: AbsDeviceComponentServiceImplement) => ({
  /** The places of the measurements on the watch. */
  getMeasurementDataIndexTable: (id: Id, ...callbacks: Callbacks<number[]>) => {
    const isAvailable = watch.isAvailableMeasurementSummaryData()
    askIf(isAvailable, 'getMeasurementLightDataIndexTable', [id], readNumbers, callbacks)
  },

  getMeasurementSummaryData: (
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceMeasurementSummaryData>
  ) => {
    const isAvailable = watch.isAvailableMeasurementSummaryData()
    // The flags are overwritten on the record itself before the caller's success hears of it, so a
    // true from the watch never gets through. A null summary is passed on untouched, and so is a
    // failure.
    const withoutFloors = changed(callbacks, (summary) => Object.assign(summary, noFloors))
    askIf(isAvailable, 'getMeasurementSummaryLightData', [id, serial, index], readSummary, withoutFloors)
  },

  getMeasurementData: (
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceMeasurementData>
  ) => {
    const isAvailable = watch.isAvailableMeasurementSummaryData()
    // Without forms no member is converted here, so the rounding to kilocalories holds for the
    // summary only.
    const read = recordOf(DeviceMeasurementData)
    askIf(isAvailable, 'getMeasurementLightData', [id, serial, index], read, callbacks)
  },

  updateMeasurementSummaryDataUploadFlag: (
    id: Id,
    serial: string | null,
    index: number,
    flag: UploadFlagDefine,
    ...callbacks: Callbacks
  ) => {
    const isAvailable = watch.isAvailableMeasurementSummaryData()
    // The phone gets these by position, so their order is part of the call.
    const args = [id, serial, index, flag]
    askIf(isAvailable, 'updateMeasurementSummaryLightDataUploadFlag', args, nothing, callbacks)
  },

  /** The places of the nights on the watch. */
  getSleepSummaryIndexTable: (id: Id, ...callbacks: Callbacks<number[]>) =>
    askIf(watch.isAvailableSleepSummary(), 'getSleepSummaryIndexTable', [id], readNumbers, callbacks),

  getSleepSummaryData: (
    id: Id,
    serial: string | null,
    index: number,
    ...callbacks: RecordCallbacks<DeviceSleepSummaryData>
  ) => {
    // The reader is handed over detached from its class, so it has to work without `this`.
    const read = AbsDeviceComponentServiceImplement.parseJsonDataToDeviceSleepSummaryData
    askIf(watch.isAvailableSleepSummary(), 'getSleepSummaryData', [id, serial, index], read, callbacks)
  },

  // Takes no serial, unlike the flag of the measurements, so the index comes second here. What the
  // phone replies is ignored by `nothing`.
  updateSleepSummaryDataUploadFlag: (id: Id, index: number, flag: UploadFlagDefine, ...callbacks: Callbacks) => {
    const isAvailable = watch.isAvailableSleepSummary()
    askIf(isAvailable, 'updateSleepSummaryDataUploadFlag', [id, index, flag], nothing, callbacks)
  },

  /** The totals of the day so far. */
  getRealTimeProfile: (id: Id, ...callbacks: RecordCallbacks<DeviceRealTimeProfileData>) =>
    ask('getRealTimeProfile', [id], recordOf(DeviceRealTimeProfileData), callbacks),
})
