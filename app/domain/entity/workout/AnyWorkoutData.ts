import type { DateTime } from '@/base/dates'
import type { Weather } from '@/domain/entity/constant/workoutEntry'
import {
  usualNullValues,
  WORKOUT_DAY_LIGHT_SAVINGS_TIME_NULL_VALUE,
  WORKOUT_RANK_NULL_VALUE,
  WORKOUT_TEMPERATURE_NULL_VALUE,
  WORKOUT_TIME_ZONE_OFFSET_NULL_VALUE,
  type NumberNullValueList,
} from './numberNullValues'
import type { EditType, UpdateStatus, WorkoutType } from './workoutDefine'

/** What workouts of one sport and multisport sessions both have. Metres, seconds, minutes for the time zone. */
export abstract class AnyWorkoutData {
  /** On the web; null until it is there. */
  id?: string | null
  name?: string | null
  type?: WorkoutType | null
  startDateTime?: DateTime | null
  measurementTime?: number | null
  measurementTimeCentisecond?: number | null
  /** Null on a swim that came from the watch, which has a `swimDistance`. */
  distance?: number | null
  weather?: Weather | null
  weatherText?: string | null
  /** Degrees Celsius. */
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
  /** Entered by hand. */
  isCustomWorkout?: boolean | null
  editType?: EditType | null
  updateStatus?: UpdateStatus | null
  /** The place among the watch's workouts. */
  workoutIndex?: number | null
  /** Of what the watch recorded, in bytes. */
  totalBinarySize?: number | null
  etag?: string | null
}

export const commonNullValues: NumberNullValueList<AnyWorkoutData> = {
  ...usualNullValues<AnyWorkoutData>(
    'type',
    'measurementTime',
    'measurementTimeCentisecond',
    'distance',
    'weather',
    'registStatus',
    'editType',
    'workoutIndex',
    'totalBinarySize',
  ),
  temperature: WORKOUT_TEMPERATURE_NULL_VALUE,
  rank: WORKOUT_RANK_NULL_VALUE,
  timeZoneOffset: WORKOUT_TIME_ZONE_OFFSET_NULL_VALUE,
  dayLightSavingsTime: WORKOUT_DAY_LIGHT_SAVINGS_TIME_NULL_VALUE,
}
