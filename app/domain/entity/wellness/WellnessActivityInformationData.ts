import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { WellnessActivityUpdateStatus } from './WellnessActivityUpdateStatus'

/**
 * A day as a watch measured it with the pulse. Its lists are numbers with commas between, one for each hour, or for each
 * ten minutes where it says so. Durations are in seconds, distances in metres.
 */
export class WellnessActivityInformationData {
  /** In the local database; 0 until it is there. */
  activityId?: number | null
  date?: string | null
  /** Every ten minutes; 0 where nothing was measured. */
  pulseList?: string | null
  /** Every ten minutes; values of `ActivityTrend`. */
  activityTrendList?: string | null
  exerciseCalorieOutList?: string | null
  exerciseCalorieOut?: number | null
  restCalorieOutList?: string | null
  restCalorieOut?: number | null
  totalCalorieOut?: number | null
  measureDurationList?: string | null
  measureDuration?: number | null
  stepsList?: string | null
  steps?: number | null
  estimateDistanceList?: string | null
  estimateDistance?: number | null
  /** The limits of the zone in which fat is burnt, in beats per minute. */
  upperZoneLimit?: number | null
  lowerZoneLimit?: number | null
  belowZoneDuration?: number | null
  fatBurnZoneDuration?: number | null
  aerobicZoneDuration?: number | null
  anaerobicZoneDuration?: number | null
  maximumZoneDuration?: number | null
  physicalHighStressDuration?: number | null
  physicalLowStressDuration?: number | null
  deepSleepDuration?: number | null
  shallowSleepDuration?: number | null
  mentalHighStressDuration?: number | null
  mentalLowStressDuration?: number | null
  /** `ADD` and `UPDATE` days are to be computed again from their pulses. */
  updateStatus?: WellnessActivityUpdateStatus | null
  lastUpdateDatetime?: DateTime | null

  static fromJSON(this: void, json: Json): WellnessActivityInformationData | null {
    return readRecord(new WellnessActivityInformationData(), json, { lastUpdateDatetime: parseDate })
  }
}
