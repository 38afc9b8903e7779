/*
 * Reads a row of the session list from JSON and can turn default numbers in it back into null.
 * These are two steps: `fromJSON` gives `readRecord` only the parser for the start time, and the
 * converter is a separate call on the finished row.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import type { Weather } from '@/domain/entity/constant/workoutEntry'
import { readRecord } from '@/domain/entity/readRecord'
import { numberToNull, usualNullValues } from './numberNullValues'
import type { EditType, UpdateStatus, WorkoutType } from './workoutDefine'

/**
 * `multiSportsId` and `updateStatus` aren't listed, so the converter is not told to touch them.
 */
export const MultiSportsSummaryInfoNumberNullValueList = usualNullValues<MultiSportsSummaryInformationData>(
  'measurementTime',
  'measurementTimeCentisecond',
  'distance',
  'editType',
  'calorie',
  'avePulse',
  'maxHR',
  'minHR',
  'type',
  'weather',
)

/** One row of a list of multisport sessions. */
export class MultiSportsSummaryInformationData {
  multiSportsId?: number | null
  id?: string | null
  name?: string | null
  startDateTime?: DateTime | null
  measurementTime?: number | null
  measurementTimeCentisecond?: number | null
  distance?: number | null
  note?: string | null
  isCustomWorkout?: boolean | null
  editType?: EditType | null
  calorie?: number | null
  avePulse?: number | null
  maxHR?: number | null
  minHR?: number | null
  updateStatus?: UpdateStatus | null
  type?: WorkoutType | null
  weather?: Weather | null
  weatherText?: string | null

  static fromJSON(this: void, json: Json): MultiSportsSummaryInformationData | null {
    return readRecord(new MultiSportsSummaryInformationData(), json, { startDateTime: parseDate })
  }

  /**
   * Only this direction is offered; a row has no converter from null to numbers.
   */
  static readonly numberDefaultValueToNullValue = numberToNull(MultiSportsSummaryInfoNumberNullValueList)
}
