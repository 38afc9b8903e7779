/*
 * Fetches recorded data and lets a broken transfer go on where it stopped. For lists, a
 * `ResumedList` made once per call counts the entries delivered, and each attempt starts behind
 * them. For a whole workout, `readWorkout` starts from the user's workout cache, lets a
 * `WorkoutTransfer` carry the bytes from attempt to attempt, and writes the result or the
 * remainder back. That cache is shared by reading and flagging: a flag that the watch has taken
 * clears it.
 */
import type { DeviceActivitySimpleData } from '@/domain/entity/device/DeviceActivitySimpleData'
import type { GetDataFilterDefine, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { failureOf } from '@/domain/entity/error/failureOf'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { asPromise } from '@/gateway/ask'
import type { Amount, EntryHeard } from '@/gateway/device/transfers'
import { completeWorkout } from './completeWorkout'
import { DeviceManagerConnection } from './DeviceManagerConnection'
import { deviceFailure, once, type Callbacks, type Failure } from './DeviceManagerFrame'
import { ResumedList } from './ResumedList'
import { WorkoutTransfer } from './WorkoutTransfer'

/** What the watch has recorded: lists that arrive entry by entry, and whole workouts that may take several connections. */
export class DeviceManagerTransfers extends DeviceManagerConnection {
  /**
   * The only question here that is asked with `once`.
   */
  getGPSMeasurementAllDataSize(indexes: readonly number[], ...callbacks: Callbacks<number>): void {
    this.askWatch(
      (watch, ...heard) => watch.getGPSMeasurementAllDataSize(this.pairingId, this.serialNumber, indexes, ...heard),
      callbacks,
      once,
    )
  }

  /** A part of the watch's list of workouts. Where it is empty, the only entry is null. */
  getDeviceGPSMeasurementSplitLapData(
    offset: number,
    filter: GetDataFilterDefine,
    limit: number,
    dataCountCallback: Amount,
    dataSizeCallback: Amount,
    readSizeCallback: Amount,
    success: EntryHeard<DeviceGPSMeasurementSplitLapData | null>,
    failure?: Failure,
  ): void {
    // Must be made outside the callback, because its count has to outlast an attempt. With
    // `offset` 10 and 4 entries delivered before a break, the next attempt asks from 14; if the
    // watch then counts 6, the caller hears 10.
    const list = new ResumedList(dataCountCallback, success)
    // Success is null because entries reach the caller through `list.heard`, whose `isFinish`
    // marks the last one. The two size callbacks go to the watch directly, so what they tell isn't
    // added up over attempts as the count is.
    this.askWatch<void>(
      (watch, _, failed) =>
        watch.getDeviceGPSMeasurementSplitLapData(
          this.pairingId,
          this.serialNumber,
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
  }

  getDeviceGPSMeasurementSplitLapDataByIndex(
    index: number,
    ...callbacks: Callbacks<DeviceGPSMeasurementSplitLapData>
  ): void {
    // One entry and one answer, so there is nothing to resume and a new attempt simply asks again.
    this.askWatch(
      (watch, ...heard) =>
        watch.getDeviceGPSMeasurementSplitLapDataByIndex(this.pairingId, this.serialNumber, index, ...heard),
      callbacks,
    )
  }

  /** A part of the watch's list of days. Where it is empty, only the count comes. */
  getDeviceActivitySimpleData(
    offset: number,
    filter: GetDataFilterDefine,
    limit: number,
    dataCountCallback: Amount,
    success: EntryHeard<DeviceActivitySimpleData>,
    failure?: Failure,
  ): void {
    // Continues as the list of workouts does, but needs no serial number and reports no sizes.
    const list = new ResumedList(dataCountCallback, success)
    this.askWatch<void>(
      (watch, _, failed) =>
        watch.getDeviceActivitySimpleData(
          this.pairingId,
          offset + list.delivered,
          filter,
          limit,
          list.counted,
          list.heard,
          failed,
        ),
      [null, failure],
    )
  }

  updateDeviceActivitySimpleDataUploadFlag(index: number, flag: UploadFlagDefine, ...callbacks: Callbacks): void {
    this.askWatch(
      (watch, ...heard) => watch.updateDeviceActivitySimpleDataUploadFlag(this.pairingId, index, flag, ...heard),
      callbacks,
    )
  }

  /** A whole workout, behind what an earlier read has left of it. With `parseFlag` also as records, ready to be stored. */
  getDeviceGPSMeasurementData(
    splitLapData: DeviceGPSMeasurementSplitLapData,
    parseFlag: boolean,
    graphInfoLevel: number | null | undefined,
    dataSizeCallback: Amount,
    readSizeCallback: Amount,
    ...callbacks: Callbacks<DeviceGPSMeasurementAllData>
  ): void {
    // A level of null or undefined becomes -1, while 0 stays 0.
    const steps = this.readWorkout(splitLapData, parseFlag, graphInfoLevel ?? -1, dataSizeCallback, readSizeCallback)
    this.finish(steps, callbacks)
  }

  /** The watch then offers the workout no more, so nothing is left to go on with. */
  updateDeviceGPSMeasurementDataUploadFlag(index: number, flag: UploadFlagDefine, ...callbacks: Callbacks): void {
    this.finish(this.flagWorkout(index, flag), callbacks)
  }

  private async readWorkout(
    entry: DeviceGPSMeasurementSplitLapData,
    parseFlag: boolean,
    graphInfoLevel: number,
    dataSizeCallback: Amount,
    readSizeCallback: Amount,
  ): Promise<DeviceGPSMeasurementAllData> {
    const datastore = this.datastoreComponentService
    // Noted before the first wait, so that a `cancel` during the database read shows as a
    // difference.
    const cancels = this.cancels
    // The cache may hold another workout. `WorkoutTransfer` takes it up only if index, measurement
    // time, start and end fit this entry; otherwise it begins with size 0 and no bytes.
    const transfer = new WorkoutTransfer(entry, await this.askOfUser(datastore.getWorkoutCache))
    // Until now the phone had nothing to cancel.
    if (this.cancels !== cancels) throw deviceFailure(DeviceComponentErrorCode.CANCEL)
    // The transfer has to know the size as well: later attempts pass it on, `isShort` measures
    // against it, and it is stored with the bytes.
    const sizeHeard = (size: number) => {
      transfer.size = size
      dataSizeCallback(size)
    }
    // Each attempt reads `held` and `size` afresh, and `broke` updates them before `failed` is
    // called. If an attempt breaks with 400 of 1000 bytes, the next is given those 400. An answer
    // of 900 bytes counts as a failure, and the next attempt starts with nothing held. Only when
    // `askWatch` gives up does `keepRest` run.
    const workout = await asPromise<DeviceGPSMeasurementAllData>((...callbacks) =>
      this.askWatch(
        (watch, heard, failed) =>
          watch.getDeviceGPSMeasurementData(
            this.pairingId,
            this.serialNumber,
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
    ).catch((reason) => this.keepRest(transfer, reason))
    // Three outcomes: false without `parseFlag`, null when no watch is held any more, or the
    // watch. The check below therefore has to compare with null exactly, or reads without
    // `parseFlag` would fail.
    const watch = parseFlag && (await this.findHeldPairing())
    // The user has parted with the watch in the meantime.
    if (watch === null) throw deviceFailure(DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED)
    // The end stored here is the start plus the measurement time: 10:00:00 and 1800 seconds give
    // 10:30:00. A later read takes these bytes up only if the entry's own end falls in the same
    // second. If storing fails, the whole read fails.
    await this.askOfUser(datastore.setWorkoutCache, transfer.wholeToKeep(workout.byteData))
    // Fills in the workout in place, so it has to come before the return.
    if (watch) completeWorkout(workout, watch, entry.index, transfer.size)
    return workout
  }

  /**
   * Never resolves, which is why `readWorkout` can use it as its `catch` and still have a workout
   * afterwards.
   */
  private async keepRest(transfer: WorkoutTransfer, reason: unknown): Promise<never> {
    const { deleteWorkoutCache, setWorkoutCache } = this.datastoreComponentService
    try {
      // Bytes from this transfer replace the cache. Without any, the cache is deleted only if the
      // transfer had to begin anew. Otherwise, as when the connection broke before the first byte,
      // the earlier remainder stays for the next read.
      if (transfer.received) await this.askOfUser(setWorkoutCache, transfer.restToKeep())
      else if (transfer.isAnew) await this.askOfUser(deleteWorkoutCache)
    } catch (error) {
      // Both failures are reported, the database's first, so the reason why the transfer broke
      // isn't lost.
      throw SyncUsecaseError.of([error, reason].map((one) => failureOf(one)?.error))
    }
    throw reason
  }

  private async flagWorkout(index: number, flag: UploadFlagDefine): Promise<void> {
    // The entry itself isn't used. If it can't be read, the flag isn't written and the cache
    // stays.
    await asPromise<DeviceGPSMeasurementSplitLapData>((...callbacks) =>
      this.getDeviceGPSMeasurementSplitLapDataByIndex(index, ...callbacks),
    )
    await asPromise((...callbacks) =>
      this.askWatch(
        (watch, ...heard) =>
          watch.updateDeviceGPSMeasurementDataUploadFlag(this.pairingId, this.serialNumber, index, flag, ...heard),
        callbacks,
      ),
    )
    // Comes last, so a flag that the watch refused leaves the remainder in place. No index is
    // given: the user's cache goes, whichever workout it belongs to.
    await this.askOfUser(this.datastoreComponentService.deleteWorkoutCache)
  }
}
