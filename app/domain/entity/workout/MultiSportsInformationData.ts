import { parseDate, type DateTime } from '@/base/dates'
import type { Weather } from '@/domain/entity/constant/workoutEntry'
import { readRecord } from '@/domain/entity/readRecord'
import {
  nullToNumber,
  numberToNull,
  usualNullValues,
  WORKOUT_DAY_LIGHT_SAVINGS_TIME_NULL_VALUE,
  WORKOUT_RANK_NULL_VALUE,
  WORKOUT_TEMPERATURE_NULL_VALUE,
  WORKOUT_TIME_ZONE_OFFSET_NULL_VALUE,
  type NumberNullValueList,
} from './numberNullValues'
import type { EditType, UpdateStatus, WorkoutType } from './workoutDefine'

export const MultiSportsInfoNumberNullValueList: NumberNullValueList<MultiSportsInformationData> = {
  ...usualNullValues<MultiSportsInformationData>(
    'type',
    'measurementTime',
    'measurementTimeCentisecond',
    'distance',
    'weather',
  ),
  temperature: WORKOUT_TEMPERATURE_NULL_VALUE,
  rank: WORKOUT_RANK_NULL_VALUE,
  timeZoneOffset: WORKOUT_TIME_ZONE_OFFSET_NULL_VALUE,
  dayLightSavingsTime: WORKOUT_DAY_LIGHT_SAVINGS_TIME_NULL_VALUE,
  ...usualNullValues<MultiSportsInformationData>('registStatus', 'editType', 'workoutIndex', 'totalBinarySize'),
}

/** A whole multisport session. Its legs are workouts of their own, and it has no sport itself. */
export class MultiSportsInformationData {
  /** In the local database; 0 or null until it is there. */
  multiSportsId?: number | null
  /** On the web; null until it is there. */
  id?: string | null
  name?: string | null
  type?: WorkoutType | null
  startDateTime?: DateTime | null
  measurementTime?: number | null
  measurementTimeCentisecond?: number | null
  distance?: number | null
  weather?: Weather | null
  weatherText?: string | null
  temperature?: number | null
  temperatureText?: string | null
  rank?: number | null
  note?: string | null
  timeZoneOffset?: number | null
  dayLightSavingsTime?: number | null
  endDateTime?: DateTime | null
  registStatus?: number | null
  shareId?: string | null
  isShared?: boolean | null
  isMapShared?: boolean | null
  isCustomWorkout?: boolean | null
  editType?: EditType | null
  updateStatus?: UpdateStatus | null
  workoutIndex?: number | null
  totalBinarySize?: number | null
  etag?: string | null

  static fromJSON(this: void, json: string | null): MultiSportsInformationData | null {
    return readRecord(new MultiSportsInformationData(), json, { startDateTime: parseDate, endDateTime: parseDate })
  }

  static readonly nullValueToNumberDefaultValue = nullToNumber(MultiSportsInfoNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(MultiSportsInfoNumberNullValueList)
}
