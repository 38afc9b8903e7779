/*
 * Holds the figures computed over a whole workout, together with the number that the local
 * database keeps for each one that is missing. Both converters at the end of the class are made
 * from that one list and change a record in place. A write to the database fills the numbers in
 * first and takes them out again afterwards, so that other code meets only null.
 */
import {
  nullToNumber,
  numberToNull,
  usualNullValues,
  WORKOUT_GOAL_ELEVATION_NULL_VALUE,
  WORKOUT_START_ELEVATION_NULL_VALUE,
  type NumberNullValueList,
} from './numberNullValues'
import type { Mode, SwimStyle, SwimStyleDecision } from './workoutDefine'

/**
 * A numeric field left out of this list would reach the database as null. `vo2MaxErrorCode` is
 * text and has no number, so its null stays. The list has to stand above the class, whose static
 * members read it as soon as the class is defined.
 */
export const WorkoutDetailNumberNullValueList: NumberNullValueList<WorkoutDetailInformationData> = {
  ...usualNullValues<WorkoutDetailInformationData>(
    'lapCount',
    'restNumber',
    'mode',
    'calorie',
    'avePace',
    'aveSpeed',
    'avePitch',
    'aveStride',
    'steps',
    'avePulse',
    'swimPace',
    'averagesStroke',
    'averagesStrokeTime',
    'averagesStrokeRate',
    'totalStroke',
    'swimStyle',
    'swimStyleDecision',
    'averagesSwolf',
    'maxHR',
    'minHR',
  ),
  startElevation: WORKOUT_START_ELEVATION_NULL_VALUE,
  goalElevation: WORKOUT_GOAL_ELEVATION_NULL_VALUE,
  ...usualNullValues<WorkoutDetailInformationData>(
    'totalAscentAltitude',
    'totalDescentAltitude',
    'stayTimeHRZone1',
    'stayTimeHRZone2',
    'stayTimeHRZone3',
    'stayTimeHRZone4',
    'stayTimeHRZone5',
    'trainingEffect',
    'trainingEffectId',
    'lastLogInterval',
    'intervalCount',
    'intervalTime',
    'vo2Max',
    'reliability',
    'fiveKm',
    'tenKm',
    'half',
    'full',
  ),
}

/** What was computed over a whole workout: seconds per kilometre (swims: per 100 metres), metres per hour, centimetres. */
export class WorkoutDetailInformationData {
  lapCount?: number | null
  restNumber?: number | null
  mode?: Mode | null
  calorie?: number | null
  avePace?: number | null
  aveSpeed?: number | null
  avePitch?: number | null
  aveStride?: number | null
  steps?: number | null
  avePulse?: number | null
  swimPace?: number | null
  averagesStroke?: number | null
  averagesStrokeTime?: number | null
  averagesStrokeRate?: number | null
  totalStroke?: number | null
  swimStyle?: SwimStyle | null
  swimStyleDecision?: SwimStyleDecision | null
  averagesSwolf?: number | null
  maxHR?: number | null
  minHR?: number | null
  /**
   * Can be below zero, so -1 may be measured here and is kept; only -99999 turns into null.
   */
  startElevation?: number | null
  goalElevation?: number | null
  totalAscentAltitude?: number | null
  totalDescentAltitude?: number | null
  /** Seconds between the bounds of the zone in the workout's `WorkoutProductInformationData`. */
  stayTimeHRZone1?: number | null
  stayTimeHRZone2?: number | null
  stayTimeHRZone3?: number | null
  stayTimeHRZone4?: number | null
  stayTimeHRZone5?: number | null
  /** 0.0 to 5.0. */
  trainingEffect?: number | null
  /** Which message explains it. */
  trainingEffectId?: number | null
  lastLogInterval?: number | null
  intervalCount?: number | null
  intervalTime?: number | null
  /** Tenths; 0 or less is none, and `vo2MaxErrorCode` says why. */
  vo2Max?: number | null
  /** "CODE-00" to "CODE-09". */
  vo2MaxErrorCode?: string | null
  reliability?: number | null
  /** Seconds that a race would take. */
  fiveKm?: number | null
  tenKm?: number | null
  half?: number | null
  full?: number | null

  /**
   * A field that the record never had is added as well: an empty record comes out with `lapCount`
   * -1 and `startElevation` -99999.
   */
  static readonly nullValueToNumberDefaultValue = nullToNumber(WorkoutDetailNumberNullValueList)
  /**
   * Compares by exact value, so 0 stays 0. After a round trip a field that was absent is present
   * and null.
   */
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutDetailNumberNullValueList)
}
