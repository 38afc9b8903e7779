/*
 * Lists, for each kind of record, which fields are held to which limits and by which rule, and
 * applies such a list to a record. One function walks through the rows, hands each field's value
 * and limit to the rule and writes the result back. Fields without a row stay as they are. The
 * lists don't look at the sport, apart from the row for the mode, which is made on demand.
 */
import type { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import { limits, type Limit } from './limits'
import {
  getDataWithIlligalData,
  getDataWithLimit,
  getDataWithLimitInLowerLimit,
  getDataWithLimitInNull,
  getDataWithLowerLimitInNull,
  getDataWithUpperLimitINUndefined,
  getFlag,
  type Rule,
} from './rules'

/** Fields that are held to the same limits by the same rule. */
export type Check<Type> = readonly [rule: Rule, limit: Limit, ...fields: (keyof Type)[]]

/**
 * The limit is spread into the rule's arguments, so one with a third number also supplies the
 * value that means none. The record is changed and returned, and a listed field that was absent is
 * there afterwards, as null or as the lower limit. The cast treats the listed fields as numbers,
 * so text has no place in a row.
 */
export function applyChecks<Type>(record: Type, checks: readonly Check<Type>[]): Type {
  const fields = record as Record<keyof Type, number | null | undefined>
  for (const [rule, limit, ...names] of checks) for (const name of names) fields[name] = rule(fields[name], ...limit)
  return record
}

/**
 * A sport out of range falls back to the lower limit, so it still has a number when the fields are
 * chosen. A time zone offset out of range is emptied, as the nearest limit would look like a real
 * offset. For poolSizeUnit the limit isn't a range but two flags: with 0 and 1, a 2 becomes 0 and
 * null stays null.
 */
export const informationChecks: readonly Check<WorkoutInformationData>[] = [
  [getDataWithLimitInLowerLimit, limits.EVENT, 'event'],
  [getDataWithLimit, limits.SPLIT_TIME, 'measurementTime', 'swimTime'],
  [getDataWithLimit, limits.SPLIT_TIME_CENTISECOND, 'measurementTimeCentisecond'],
  [getDataWithLimit, limits.DISTANCE, 'distance'],
  [getDataWithLimit, limits.DISTANCE_SWIM, 'swimDistance'],
  [getDataWithLimitInNull, limits.TIME_ZONE_OFFSET, 'timeZoneOffset'],
  [getDataWithLimitInNull, limits.DAYLIGHT_SAVINGS_TIME, 'dayLightSavingsTime'],
  [getDataWithLimit, limits.POOL_SIZE, 'poolSize'],
  [getFlag, limits.POOL_SIZE_UNIT, 'poolSizeUnit'],
]

/**
 * The mode is left out because its limits depend on the sport. Heart rates take the lower limit as
 * no value, so with 0 to 255 a 0 becomes null and a 256 becomes 255. Times in the zones are only
 * clamped here; the caller empties those of zones without bounds.
 */
export const detailChecks: readonly Check<WorkoutDetailInformationData>[] = [
  [getDataWithLimit, limits.STEPS, 'steps'],
  [getDataWithIlligalData, limits.ELEVATION, 'startElevation', 'goalElevation'],
  [getDataWithIlligalData, limits.ACCUMULATIONALT_ASCENT, 'totalAscentAltitude'],
  [getDataWithIlligalData, limits.ACCUMULATIONALT_DESCENT, 'totalDescentAltitude'],
  [getDataWithLimit, limits.CALORIE, 'calorie'],
  [getDataWithLimit, limits.PITCH, 'avePitch'],
  [getDataWithLimit, limits.STRIDE, 'aveStride'],
  [getDataWithLowerLimitInNull, limits.PULSE, 'maxHR', 'minHR', 'avePulse'],
  [getDataWithLimit, limits.SPEED, 'aveSpeed'],
  [getDataWithLimit, limits.AVERAGEPACE, 'avePace', 'swimPace'],
  [
    getDataWithLimit,
    limits.HRZONE_TIME,
    'stayTimeHRZone1',
    'stayTimeHRZone2',
    'stayTimeHRZone3',
    'stayTimeHRZone4',
    'stayTimeHRZone5',
  ],
  [getDataWithLimitInLowerLimit, limits.LAPNUM, 'lapCount'],
  [getDataWithLimit, limits.VO2MAX, 'vo2Max'],
  [getDataWithLimit, limits.RELIABILITY, 'reliability'],
  [getDataWithLimit, limits.ESTTIME_5KM, 'fiveKm'],
  [getDataWithLimit, limits.ESTTIME_10KM, 'tenKm'],
  [getDataWithLimit, limits.ESTTIME_HALF, 'half'],
  [getDataWithLimit, limits.ESTTIME_FULL, 'full'],
  [getDataWithLimit, limits.STROKE_COUNT, 'totalStroke', 'averagesStroke'],
  [getDataWithLimit, limits.STROKE_RATE, 'averagesStrokeRate'],
  [getDataWithLimit, limits.STROKE_TIME, 'averagesStrokeTime'],
  [getDataWithLimit, limits.INTERVAL_TIME, 'intervalTime'],
  [getDataWithLimit, limits.INTERVAL_COUNT, 'intervalCount'],
]

/**
 * A mode outside the limits, or a missing one, becomes the lower limit: for a swim with limits 1
 * to 4, a 5 gives 1, not 4.
 */
export const modeCheck = (isSwim: boolean): Check<WorkoutDetailInformationData> => [
  getDataWithLimitInLowerLimit,
  isSwim ? limits.MODE_SWIM : limits.MODE,
  'mode',
]

/** Also those of a session. */
export const productChecks: readonly Check<WorkoutProductInformationData>[] = [
  [
    getDataWithUpperLimitINUndefined,
    limits.HRZONE,
    'targetHRZone1Lower',
    'targetHRZone1Upper',
    'targetHRZone2Lower',
    'targetHRZone2Upper',
    'targetHRZone3Lower',
    'targetHRZone3Upper',
    'targetHRZone4Lower',
    'targetHRZone4Upper',
    'targetHRZone5Lower',
    'targetHRZone5Upper',
  ],
]

/**
 * An unknown swimStyle drops to the lower limit: with 0 to 4, a 5 becomes 0. kind and swimKind are
 * clamped instead. HRZONE also serves the zone bounds of the product, but under another rule:
 * there the upper limit empties the field, here it stays a value.
 */
export const lapChecks: readonly Check<WorkoutLapData>[] = [
  [getDataWithLimit, limits.LAPMODE, 'kind', 'swimKind'],
  [getDataWithLowerLimitInNull, limits.ENDPOINT, 'endPoint'],
  [getDataWithLimit, limits.LAP_SPLIT_TIME, 'splitTime'],
  [getDataWithLimit, limits.LAP_TIME, 'time'],
  [getDataWithLimit, limits.DISTANCE, 'splitDistance', 'distance'],
  [getDataWithLimit, limits.LAP_STEPS, 'steps'],
  [getDataWithLimit, limits.CALORIE, 'calorie'],
  [getDataWithIlligalData, limits.LAP_ACCUMULATIONALT_ASCENT, 'ascentAltitude'],
  [getDataWithIlligalData, limits.LAP_ACCUMULATIONALT_DESCENT, 'descentAltitude'],
  [getDataWithLimit, limits.SPEED, 'speed'],
  [getDataWithLimit, limits.AVERAGEPACE, 'pace'],
  [getDataWithLimit, limits.PITCH, 'pitch'],
  [getDataWithLimit, limits.LAP_STRIDE, 'stride'],
  [getDataWithLowerLimitInNull, limits.PULSE, 'maxHR', 'minHR', 'aveHR'],
  [getDataWithLimit, limits.HRZONE_TIME, 'hrZoneArrivalTime', 'hrZoneStayTime'],
  [getDataWithLimit, limits.HRZONE, 'hrZoneLowerLimit', 'hrZoneUpperLimit'],
  [getDataWithLimit, limits.DISTANCE_SWIM, 'swimSplitDistance', 'swimDistance'],
  [getDataWithLimitInLowerLimit, limits.SWIM_LAP_NO, 'swimLapNumber'],
  [getDataWithLimitInLowerLimit, limits.INTERVAL_NO, 'intervalNumber'],
  [getDataWithLimit, limits.STROKE_COUNT, 'strokeCount'],
  [getDataWithLimit, limits.STROKE_RATE, 'strokeRate'],
  [getDataWithLimit, limits.STROKE_TIME, 'strokeTime'],
  [getDataWithLimitInLowerLimit, limits.SWIM_STYPLE_DECISION, 'swimStyleDecision'],
  [getDataWithLimitInLowerLimit, limits.SWIM_STYPLE, 'swimStyle'],
  [getDataWithLimit, limits.SWOLF, 'swolf'],
]

/**
 * Shares its limits with the information of a workout, so a session and its legs are bounded
 * alike. There is no sport to check.
 */
export const sessionInformationChecks: readonly Check<MultiSportsInformationData>[] = [
  [getDataWithLimit, limits.SPLIT_TIME, 'measurementTime'],
  [getDataWithLimit, limits.SPLIT_TIME_CENTISECOND, 'measurementTimeCentisecond'],
  [getDataWithLimit, limits.DISTANCE, 'distance'],
  [getDataWithLimitInNull, limits.TIME_ZONE_OFFSET, 'timeZoneOffset'],
  [getDataWithLimitInNull, limits.DAYLIGHT_SAVINGS_TIME, 'dayLightSavingsTime'],
]

/**
 * The limits are those of a workout's detail, under other field names, such as pulse for avePulse.
 */
export const sessionDetailChecks: readonly Check<MultiSportsDetailInformationData>[] = [
  [getDataWithLimit, limits.CALORIE, 'calorie'],
  [getDataWithLowerLimitInNull, limits.PULSE, 'maxHeartRate', 'minHeartRate', 'pulse'],
  [
    getDataWithLimit,
    limits.HRZONE_TIME,
    'stayTimeHrzone1',
    'stayTimeHrzone2',
    'stayTimeHrzone3',
    'stayTimeHrzone4',
    'stayTimeHrzone5',
  ],
]
