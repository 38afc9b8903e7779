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
import { WorkoutCategory, WorkoutEvent, WorkoutType } from './workoutDefine'
import type { EditType, PoolSizeUnit, UpdateStatus } from './workoutDefine'

export const WorkoutNumberNullValueList: NumberNullValueList<WorkoutInformationData> = {
  ...usualNullValues<WorkoutInformationData>(
    'event',
    'type',
    'measurementTime',
    'measurementTimeCentisecond',
    'swimTime',
    'swimTimeCentisecond',
    'distance',
    'swimDistance',
    'poolSize',
    'poolSizeUnit',
    'weather',
  ),
  temperature: WORKOUT_TEMPERATURE_NULL_VALUE,
  rank: WORKOUT_RANK_NULL_VALUE,
  timeZoneOffset: WORKOUT_TIME_ZONE_OFFSET_NULL_VALUE,
  dayLightSavingsTime: WORKOUT_DAY_LIGHT_SAVINGS_TIME_NULL_VALUE,
  ...usualNullValues<WorkoutInformationData>('registStatus', 'editType', 'workoutIndex', 'totalBinarySize'),
}

const categories: ReadonlyMap<unknown, WorkoutCategory> = new Map([
  [WorkoutEvent.RUN, WorkoutCategory.CATEGORY_1],
  [WorkoutEvent.TRAILRUN, WorkoutCategory.CATEGORY_1],
  [WorkoutEvent.TREKKING, WorkoutCategory.CATEGORY_1],
  [WorkoutEvent.WALK, WorkoutCategory.CATEGORY_1],
  [WorkoutEvent.TREADMILL, WorkoutCategory.CATEGORY_1],
  [WorkoutEvent.INDOOR_RUN, WorkoutCategory.CATEGORY_1],
  [WorkoutEvent.POOL_SWIM, WorkoutCategory.CATEGORY_2],
  [WorkoutEvent.OPEN_WATER_SWIM, WorkoutCategory.CATEGORY_2],
  [WorkoutEvent.BIKE, WorkoutCategory.CATEGORY_3],
  [WorkoutEvent.INDOOR_BIKE, WorkoutCategory.CATEGORY_3],
])

const legs: ReadonlySet<unknown> = new Set([
  WorkoutEvent.MULTI_TRANSITION,
  WorkoutEvent.MULTI_RUN,
  WorkoutEvent.MULTI_WALK,
  WorkoutEvent.MULTI_BIKE,
  WorkoutEvent.MULTI_SKI,
  WorkoutEvent.MULTI_TREKKING,
  WorkoutEvent.MULTI_TRAILRUN,
  WorkoutEvent.MULTI_OTHER1,
  WorkoutEvent.MULTI_OTHER2,
  WorkoutEvent.MULTI_TREAMILL,
  WorkoutEvent.MULTI_POOL_SWIM,
  WorkoutEvent.MULTI_OPEN_WATER_SWIM,
  WorkoutEvent.MULTI_INDOOR_RUN,
  WorkoutEvent.MULTI_INDOOR_BIKE,
])

const races: ReadonlySet<unknown> = new Set([
  WorkoutType.RACE,
  WorkoutType.RACE_TEN_KM,
  WorkoutType.RACE_HARF,
  WorkoutType.RACE_FULL,
])

/** A workout of one sport, or one leg of a multisport session. Metres, seconds, minutes for the time zone. */
export class WorkoutInformationData {
  /** In the local database; 0 or null until it is there. */
  workoutId?: number | null
  /** On the web; null until it is there. */
  id?: string | null
  event?: WorkoutEvent | null
  name?: string | null
  type?: WorkoutType | null
  startDateTime?: DateTime | null
  measurementTime?: number | null
  measurementTimeCentisecond?: number | null
  swimTime?: number | null
  swimTimeCentisecond?: number | null
  /** Null on a swim that came from the watch, which has a `swimDistance`. */
  distance?: number | null
  swimDistance?: number | null
  poolSize?: number | null
  poolSizeUnit?: PoolSizeUnit | null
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
  isChildWorkout?: boolean | null
  etag?: string | null

  static fromJSON(this: void, json: string | null): WorkoutInformationData | null {
    return readRecord(new WorkoutInformationData(), json, { startDateTime: parseDate, endDateTime: parseDate })
  }

  static readonly nullValueToNumberDefaultValue = nullToNumber(WorkoutNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutNumberNullValueList)

  /** Legs count among the others: their session is added up as a whole. */
  static workoutEventToCategory(event: WorkoutEvent | null | undefined): WorkoutCategory {
    return categories.get(event) ?? WorkoutCategory.OTHER
  }

  /** Whether the sport is that of a leg. */
  static isChildWorkout(event: WorkoutEvent | null | undefined): boolean {
    return legs.has(event)
  }

  static isRace(type: WorkoutType | null | undefined): boolean {
    return races.has(type)
  }
}
