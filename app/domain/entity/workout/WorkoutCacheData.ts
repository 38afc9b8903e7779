import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { bytes, readRecord } from '@/domain/entity/readRecord'

/** What has been read so far of a workout on the watch, so that a broken transfer goes on where it stopped. */
export class WorkoutCacheData {
  workoutIndex?: number | null
  startDateTime?: DateTime | null
  endDateTime?: DateTime | null
  measurementTime?: number | null
  /** Of the whole workout. */
  totalBinarySize?: number | null
  binaryData?: ArrayBuffer | null

  static fromJSON(this: void, json: Json): WorkoutCacheData | null {
    return readRecord(new WorkoutCacheData(), json, {
      startDateTime: parseDate,
      endDateTime: parseDate,
      binaryData: bytes,
    })
  }
}
