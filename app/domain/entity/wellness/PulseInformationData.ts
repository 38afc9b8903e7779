import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { PulseMeasureMode } from './PulseMeasureMode'
import type { PulseUpdateStatus } from './PulseUpdateStatus'

/** What a watch measured without a break. Its lists are numbers with commas between; durations are in seconds. */
export class PulseInformationData {
  /** In the local database; 0 until it is there. */
  pulseId?: number | null
  id?: string | null
  startDatetime?: DateTime | null
  endDatetime?: DateTime | null
  measureMode?: PulseMeasureMode | null
  measureDuration?: number | null
  /** The limits of the zone in which fat is burnt, in beats per minute. */
  upperZoneLimit?: number | null
  lowerZoneLimit?: number | null
  baseHeartRate?: number | null
  /** All beats of the measurement. */
  totalHeartRate?: number | null
  exerciseCalorieOut?: number | null
  restCalorieOut?: number | null
  totalCalorieOut?: number | null
  belowZoneDuration?: number | null
  fatBurnZoneDuration?: number | null
  aerobicZoneDuration?: number | null
  anaerobicZoneDuration?: number | null
  maximumZoneDuration?: number | null
  steps?: number | null
  /** As the watch gives it. */
  estimateDistance?: number | null
  physicalHighStressDuration?: number | null
  physicalLowStressDuration?: number | null
  mentalHighStressDuration?: number | null
  mentalLowStressDuration?: number | null
  /** Seconds from one pulse to the next, and from one estimate of the activity to the next. */
  measureCycle?: number | null
  trendMeasureCycle?: number | null
  pulseList?: string | null
  /** Values of `ActivityEstimate`. */
  activityEstimateList?: string | null
  /** Values of `ActivityTrend`. */
  activityTrendList?: string | null
  pitchList?: string | null
  updateStatus?: PulseUpdateStatus | null
  /** The place among the watch's measurements. */
  pulseIndex?: number | null
  totalBinarySize?: number | null
  etag?: string | null

  static fromJSON(this: void, json: Json): PulseInformationData | null {
    return readRecord(new PulseInformationData(), json, { startDatetime: parseDate, endDatetime: parseDate })
  }
}
