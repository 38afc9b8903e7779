import type { DateTime } from '@/base/dates'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { WorkoutCacheData } from '@/domain/entity/workout/WorkoutCacheData'

/** A workout on its way from the watch, over as many attempts as it takes. */
export class WorkoutTransfer {
  /** Of the whole workout in bytes; 0 until the watch has told it. */
  size = 0
  /** Where the next attempt goes on. */
  held: ArrayBuffer | null = null
  /** What the attempts of this transfer have brought. */
  received: ArrayBuffer | null = null

  constructor(
    private readonly entry: DeviceGPSMeasurementSplitLapData,
    /** What an earlier transfer has left, of this or of another workout. */
    left: WorkoutCacheData | null,
  ) {
    if (!left || !this.isLeftOf(left)) return
    this.size = left.totalBinarySize ?? 0
    this.held = left.binaryData ?? null
  }

  /** What an earlier transfer has left is tried once, in case the watch can't go on with it. */
  broke(received: ArrayBuffer | null): void {
    if (received?.byteLength) this.received = received
    this.held = this.received
  }

  restToKeep(): WorkoutCacheData {
    return this.toKeep(this.entry.getEndDateTime(), this.received)
  }

  wholeToKeep(bytes: ArrayBuffer | null | undefined): WorkoutCacheData {
    const { entry } = this
    return this.toKeep(entry.getStartDateTime().plus({ seconds: entry.getMeasurementTime() }), bytes)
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
