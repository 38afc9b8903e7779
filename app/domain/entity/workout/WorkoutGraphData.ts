import type { Json } from '@/base/JSONConverter'
import { inner, listOf, plain, readRecord } from '@/domain/entity/readRecord'
import { nullToNumber, numberToNull, usualNullValues } from './numberNullValues'
import { WorkoutGraphLapIndexData } from './WorkoutGraphLapIndexData'

export const WorkoutGraphNumberNullValueList = usualNullValues<WorkoutGraphData>('totalDistance', 'totalSwimDistance')

/** Series are decimal numbers joined by ","; the same place in each belongs to the same instant. */
export class WorkoutGraphData {
  distances?: string | null
  swimDistances?: string | null
  /** Whole seconds since the start; in a pool those of each length. */
  times?: string | null
  timesCentisecond?: string | null
  altitudes?: string | null
  speeds?: string | null
  pitches?: string | null
  strides?: string | null
  swimPace?: string | null
  strokeCount?: string | null
  swolf?: string | null
  heartRates?: string | null
  /** Both lowest bits: too cold to measure; bit 7: the watch sits badly. */
  heartRateAccuracies?: string | null
  maxHR?: string | null
  slopes?: string | null
  pace?: string | null
  lapIndex?: WorkoutGraphLapIndexData[] | null
  swimLapNumber?: string | null
  swimKind?: string | null
  totalDistance?: number | null
  totalSwimDistance?: number | null

  static fromJSON(this: void, json: Json): WorkoutGraphData | null {
    return readRecord(new WorkoutGraphData(), json, { lapIndex: inner(listOf(plain(WorkoutGraphLapIndexData))) })
  }

  static readonly nullValueToNumberDefaultValue = nullToNumber(WorkoutGraphNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutGraphNumberNullValueList)
}
