import type { DateTime } from '@/base/dates'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { WorkoutCacheData } from '@/domain/entity/workout/WorkoutCacheData'

const { COMMAND_INSUFFICT_DATA, COMMAND_MISMATCHING_DATA, COMMAND_WORKOUT_PARSE_ERROR } = DeviceComponentErrorCode

/** A workout on its way from the watch, over as many attempts as it takes. */
export class WorkoutTransfer {
  /** Of the whole workout in bytes; 0 until the watch has told it. */
  size = 0
  /** Where the next attempt goes on. */
  held: ArrayBuffer | null = null
  /** What the attempts of this transfer have brought. */
  received: ArrayBuffer | null = null
  /** What was there before is of no use. */
  isAnew = false

  constructor(
    private readonly entry: DeviceGPSMeasurementSplitLapData,
    /** What an earlier transfer has left, of this or of another workout. */
    left: WorkoutCacheData | null,
  ) {
    if (!left || !this.isLeftOf(left)) return
    this.size = left.totalBinarySize ?? 0
    this.held = left.binaryData ?? null
  }

  isShort(bytes: ArrayBuffer | null | undefined): boolean {
    return !!bytes && bytes.byteLength < this.size
  }

  /** The phone has taken a part for the whole. What is missing may be missing in the middle. */
  cameShort(): DeviceComponentServiceError {
    return this.beginAnew(COMMAND_INSUFFICT_DATA)
  }

  /** Answers what the attempt has failed of. */
  broke(error: DeviceComponentServiceError, received: ArrayBuffer | null): DeviceComponentServiceError {
    if (error.errorCode === COMMAND_MISMATCHING_DATA) return this.beginAnew(error.errorCode)
    if (error.errorCode === COMMAND_WORKOUT_PARSE_ERROR) {
      if (this.isShort(received)) return this.cameShort()
      // Bytes are damaged on their way too. Nobody can read a workout only if that is so when it is read anew.
      return this.beginAnew(this.isAnew && !this.held ? error.errorCode : COMMAND_MISMATCHING_DATA)
    }
    // What an earlier transfer has left is tried once, in case the watch can't go on with it.
    if (received?.byteLength) this.received = received
    this.held = this.received
    return error
  }

  restToKeep(): WorkoutCacheData {
    return this.toKeep(this.entry.getEndDateTime(), this.received)
  }

  wholeToKeep(bytes: ArrayBuffer | null | undefined): WorkoutCacheData {
    const { entry } = this
    return this.toKeep(entry.getStartDateTime().plus({ seconds: entry.getMeasurementTime() }), bytes)
  }

  private beginAnew(errorCode: DeviceComponentErrorCode): DeviceComponentServiceError {
    this.isAnew = true
    this.size = 0
    this.held = this.received = null
    return new DeviceComponentServiceError(errorCode)
  }

  private toKeep(endDateTime: DateTime, binaryData: ArrayBuffer | null | undefined): WorkoutCacheData {
    return Object.assign(new WorkoutCacheData(), {
      workoutIndex: this.entry.index,
      startDateTime: this.entry.getStartDateTime(),
      endDateTime,
      measurementTime: this.entry.getMeasurementTime(),
      totalBinarySize: this.size,
      binaryData,
    })
  }

  /** A watch that was reset gives the same places to other workouts. */
  private isLeftOf({ workoutIndex, measurementTime, startDateTime, endDateTime }: WorkoutCacheData): boolean {
    const { entry } = this
    return (
      workoutIndex === entry.index &&
      measurementTime === entry.getMeasurementTime() &&
      isSameSecond(startDateTime, entry.getStartDateTime()) &&
      isSameSecond(endDateTime, entry.getEndDateTime())
    )
  }
}

const isSameSecond = (one: DateTime | null | undefined, other: DateTime): boolean =>
  !!one && Math.floor(one.toSeconds()) === Math.floor(other.toSeconds())
