/*
 * Describes a single workout and answers what kind it is: which category its sport is added up in,
 * whether the sport is that of a leg, and whether the type is a race. The three answers are
 * lookups in constant tables, so a new sport or type has to be entered there by hand. Reading from
 * JSON and swapping null for the database's numbers work on the same fields.
 */
import { parseDate } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import { AnyWorkoutData, commonNullValues } from './AnyWorkoutData'
import { nullToNumber, numberToNull, usualNullValues, type NumberNullValueList } from './numberNullValues'
import { WorkoutCategory, WorkoutEvent, WorkoutType, type PoolSizeUnit } from './workoutDefine'

/**
 * `workoutId` and `updateStatus` have no number and keep their null through a write. For `event`
 * the number equals `WorkoutEvent.UN_DEFINE`, so an undefined sport comes back from the database
 * as null.
 */
export const WorkoutNumberNullValueList: NumberNullValueList<WorkoutInformationData> = {
  ...commonNullValues,
  ...usualNullValues<WorkoutInformationData>(
    'event',
    'swimTime',
    'swimTimeCentisecond',
    'swimDistance',
    'poolSize',
    'poolSizeUnit',
  ),
}

/**
 * Sports not named here, such as `SKI`, fall to `OTHER`. The key type is unknown so that null can
 * be looked up without a check.
 */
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

/**
 * `MULTI_SPORTS` is left out because it is the session itself, not a leg of it.
 */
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

/** A workout of one sport, or one leg of a multisport session. */
export class WorkoutInformationData extends AnyWorkoutData {
  /** In the local database; 0 or null until it is there. */
  workoutId?: number | null
  event?: WorkoutEvent | null
  swimTime?: number | null
  swimTimeCentisecond?: number | null
  swimDistance?: number | null
  poolSize?: number | null
  poolSizeUnit?: PoolSizeUnit | null
  isChildWorkout?: boolean | null

  /**
   * Without a `this` it can be handed on as a bare function.
   */
  static fromJSON(this: void, json: Json): WorkoutInformationData | null {
    return readRecord(new WorkoutInformationData(), json, { startDateTime: parseDate, endDateTime: parseDate })
  }

  static readonly nullValueToNumberDefaultValue = nullToNumber(WorkoutNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutNumberNullValueList)

  /** Legs count among the others: their session is added up as a whole. */
  static workoutEventToCategory(event: WorkoutEvent | null | undefined): WorkoutCategory {
    // `MULTI_RUN` (70) is not in the map and gives `OTHER` (99), whereas `RUN` (0) gives
    // `CATEGORY_1`. Null gives `OTHER` too.
    return categories.get(event) ?? WorkoutCategory.OTHER
  }

  /** Whether the sport is that of a leg. */
  static isChildWorkout(event: WorkoutEvent | null | undefined): boolean {
    // Goes by the sport alone; the field of the same name on a record is not consulted.
    return legs.has(event)
  }

  static isRace(type: WorkoutType | null | undefined): boolean {
    return races.has(type)
  }
}
