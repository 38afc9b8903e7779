/*
 * Carries what a workout list shows of each entry, flat and without laps or graphs. Rows come from
 * JSON with the start parsed into a date, and numbers that stand for null are turned back in
 * place. There is no converter in the other direction here, unlike in the full records.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import type { Weather } from '@/domain/entity/constant/workoutEntry'
import { readRecord } from '@/domain/entity/readRecord'
import { numberToNull, usualNullValues } from './numberNullValues'
import type { EditType, UpdateStatus, WorkoutEvent, WorkoutType } from './workoutDefine'

/**
 * `workoutId` and `updateStatus` are not listed, so their values pass through as they are.
 */
export const WorkoutSummaryInfoNumberNullValueList = usualNullValues<WorkoutSummaryInformationData>(
  'event',
  'measurementTime',
  'measurementTimeCentisecond',
  'swimTime',
  'swimTimeCentisecond',
  'distance',
  'swimDistance',
  'editType',
  'calorie',
  'avePace',
  'aveSpeed',
  'swimPace',
  'avePulse',
  'maxHR',
  'minHR',
  'type',
  'pitch',
  'stride',
  'steps',
  'weather',
  'trainingEffect',
)

/** One row of a workout list. A multisport session is one too, with the event `MULTI_SPORTS`. */
export class WorkoutSummaryInformationData {
  workoutId?: number | null
  id?: string | null
  event?: WorkoutEvent | null
  name?: string | null
  startDateTime?: DateTime | null
  measurementTime?: number | null
  measurementTimeCentisecond?: number | null
  swimTime?: number | null
  swimTimeCentisecond?: number | null
  distance?: number | null
  swimDistance?: number | null
  note?: string | null
  isCustomWorkout?: boolean | null
  editType?: EditType | null
  updateStatus?: UpdateStatus | null
  calorie?: number | null
  avePace?: number | null
  aveSpeed?: number | null
  swimPace?: number | null
  avePulse?: number | null
  maxHR?: number | null
  minHR?: number | null
  type?: WorkoutType | null
  pitch?: number | null
  stride?: number | null
  steps?: number | null
  weather?: Weather | null
  weatherText?: string | null
  trainingEffect?: number | null

  /**
   * JSON null gives null, not an empty row; a start that is absent, null or "" gives a row whose
   * start is null.
   */
  static fromJSON(this: void, json: Json): WorkoutSummaryInformationData | null {
    return readRecord(new WorkoutSummaryInformationData(), json, { startDateTime: parseDate })
  }

  /**
   * A sport of -1 (`UN_DEFINE`) becomes null, but a distance of 0 stays 0.
   */
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutSummaryInfoNumberNullValueList)
}
