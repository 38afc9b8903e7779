/*
 * Tables that say which families of sport keep which fields of a workout's records: its
 * information, details, laps, graph and product. Each row begins with the list of families that
 * keep it, and the names after that are the fields. Nothing here reads or changes a record; the
 * tables are plain data to be looked up by family and field. The names are checked against the
 * record types when compiled, so a misspelt field is an error, but a field left out of a table
 * goes unnoticed.
 */
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'

/** The web keeps other fields of a swim than of any other sport. */
export enum SportFamily {
  /**
   * Numbered 0, 1 and 2 by position. This one is 0 and therefore falsy, so a family has to be
   * compared with a member, not tested for truth.
   */
  OPEN_WATER_SWIM,
  POOL_SWIM,
  OTHERS,
}

const { OPEN_WATER_SWIM, POOL_SWIM, OTHERS } = SportFamily
/**
 * These lists are shared between rows, not copied: changing one in place would change every row
 * that begins with it.
 */
const all = [OPEN_WATER_SWIM, POOL_SWIM, OTHERS]
const swims = [OPEN_WATER_SWIM, POOL_SWIM]
const openWaterAndOthers = [OPEN_WATER_SWIM, OTHERS]
const poolAndOthers = [POOL_SWIM, OTHERS]
const pool = [POOL_SWIM]
const others = [OTHERS]
/**
 * An empty literal gives the compiler no element type, hence the annotation. A row behind this
 * list names fields that no family keeps.
 */
const none: SportFamily[] = []

/** Fields, behind the sports that keep them. */
export type SportFields<Type> = readonly (readonly [keptBy: readonly SportFamily[], ...fields: (keyof Type)[]])[]

/** Only for other sports: the record of a swim stays whole but for its distance. */
export const informationFields: SportFields<WorkoutInformationData> = [
  [others, 'workoutId', 'id', 'event', 'name', 'type', 'startDateTime', 'measurementTime'],
  [others, 'measurementTimeCentisecond', 'distance', 'weather', 'weatherText', 'temperature', 'temperatureText'],
  [others, 'rank', 'note', 'timeZoneOffset', 'dayLightSavingsTime', 'endDateTime', 'registStatus', 'shareId'],
  [others, 'isShared', 'isMapShared', 'isCustomWorkout', 'editType', 'updateStatus', 'workoutIndex'],
  [others, 'totalBinarySize', 'isChildWorkout', 'etag'],
  [swims, 'swimTime', 'swimTimeCentisecond', 'swimDistance', 'poolSize', 'poolSizeUnit'],
]

/**
 * A pool swim, for example, keeps `avePulse`, `restNumber` and `swimPace` but not `steps`; an open
 * water swim keeps the same without `restNumber`.
 */
export const detailFields: SportFields<WorkoutDetailInformationData> = [
  [all, 'lapCount', 'calorie', 'avePulse', 'maxHR', 'lastLogInterval'],
  [pool, 'restNumber'],
  [swims, 'mode', 'swimPace', 'averagesStroke', 'averagesStrokeTime', 'averagesStrokeRate', 'totalStroke'],
  [swims, 'swimStyle', 'swimStyleDecision', 'averagesSwolf', 'intervalCount', 'intervalTime'],
  [others, 'avePace', 'aveSpeed', 'avePitch', 'aveStride', 'steps', 'minHR'],
  [others, 'startElevation', 'goalElevation', 'totalAscentAltitude', 'totalDescentAltitude'],
  [others, 'stayTimeHRZone1', 'stayTimeHRZone2', 'stayTimeHRZone3', 'stayTimeHRZone4', 'stayTimeHRZone5'],
  [others, 'vo2Max', 'vo2MaxErrorCode', 'reliability', 'fiveKm', 'tenKm', 'half', 'full'],
  // The web computes it anew.
  [none, 'trainingEffect', 'trainingEffectId'],
]

export const lapFields: SportFields<WorkoutLapData> = [
  [all, 'lapNumber', 'endPoint', 'time', 'timeCentisecond', 'splitTime', 'calorie', 'pace', 'aveHR', 'maxHR'],
  [swims, 'swimLapNumber', 'intervalNumber', 'swimDistance', 'swimSplitDistance', 'swimKind'],
  [swims, 'strokeTime', 'strokeRate', 'strokeCount', 'swolf', 'swimStyle', 'swimStyleDecision'],
  [others, 'kind', 'distance', 'splitDistance', 'speed', 'pitch', 'stride', 'steps'],
  [others, 'ascentAltitude', 'descentAltitude', 'minHR'],
  [others, 'hrZoneStayTime', 'hrZoneArrivalTime', 'hrZoneUpperLimit', 'hrZoneLowerLimit'],
]

/**
 * The two swims differ most here. A pool swim keeps both `swimDistances` and `distances` but no
 * `heartRateAccuracies`; an open water swim keeps `swimDistances` and `heartRateAccuracies` but no
 * `distances`.
 */
export const graphFields: SportFields<WorkoutGraphData> = [
  [all, 'times', 'heartRates', 'lapIndex'],
  [swims, 'swimDistances', 'swimPace', 'totalSwimDistance'],
  [openWaterAndOthers, 'heartRateAccuracies'],
  [poolAndOthers, 'distances', 'totalDistance'],
  [pool, 'timesCentisecond', 'strokeCount', 'swolf', 'maxHR', 'swimLapNumber', 'swimKind'],
  [others, 'pace', 'speeds', 'pitches', 'strides', 'altitudes', 'slopes'],
]

/**
 * Every row is kept by all families, so the sport makes no difference to this record.
 */
export const productFields: SportFields<WorkoutProductInformationData> = [
  [all, 'modelType', 'productCode', 'fwVersion'],
  [all, 'targetHRZone1Upper', 'targetHRZone2Upper', 'targetHRZone3Upper', 'targetHRZone4Upper', 'targetHRZone5Upper'],
  [all, 'targetHRZone1Lower', 'targetHRZone2Lower', 'targetHRZone3Lower', 'targetHRZone4Lower', 'targetHRZone5Lower'],
]
