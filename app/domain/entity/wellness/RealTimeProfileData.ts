import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'

/** The watch's totals of a day so far. Durations are in seconds. */
export class RealTimeProfileData {
  createDate?: string | null
  updateDate?: DateTime | null
  exerciseCalorieOut?: number | null
  restCalorieOut?: number | null
  steps?: number | null
  /** Metres. */
  distance?: number | null
  belowZoneDuration?: number | null
  fatBurnZoneDuration?: number | null
  aerobicZoneDuration?: number | null
  anaerobicZoneDuration?: number | null
  maximumZoneDuration?: number | null
  mentalHighStressDuration?: number | null
  mentalLowStressDuration?: number | null
  deepSleepDuration?: number | null
  shallowSleepDuration?: number | null

  /** Somebody has changed that day's sleep: it counts as its periods stand, and what the watch has counted doesn't. */
  static forgetSleep(this: void, profile: RealTimeProfileData): void {
    profile.deepSleepDuration = profile.shallowSleepDuration = null
  }

  static fromJSON(this: void, json: Json): RealTimeProfileData | null {
    return readRecord(new RealTimeProfileData(), json, { updateDate: parseDate })
  }
}
