/*
 * Pairs the field names that the cloud answers with the property names of the data they are taken
 * from, for summaries, details, laps, graphs and heart rate zones. The outward name is the key and
 * the inward one the value. Tables that depend on the sport are split into names for all, for
 * swimming and for a single kind. The function at the end merges them: every kind but land gets
 * the swimming names too, and those of the kind itself come last and win.
 */
import type { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { Graph, HeartRateZones, Workout } from '@sandbox/watch/codec/records'
import type { Sport } from './sports'

/**
 * Each value must be a property of the source, so renaming one there breaks the build here. The
 * outward names are plain strings, and a slip in them goes unnoticed by the compiler.
 */
type Names<Source> = Readonly<Record<string, keyof Source>>
/** What is answered for every sport, and what for one kind alone. */
type NamesByKind<Source> = Readonly<Partial<Record<'all' | 'swim' | Sport['kind'], Names<Source>>>>

/**
 * Kept as literal numbers, so that names built from them, such as stayTimeHRZone1, are still
 * checked against the source.
 */
const zones = [1, 2, 3, 4, 5] as const

/**
 * One table for all kinds. The pairs for start, end, offset and daylight saving also occur where a
 * workout is entered by hand, and the two have to agree.
 */
export const summaryNames: Names<Workout['information']> = {
  start_datetime: 'startDateTime',
  end_time: 'endDateTime',
  measure_time: 'measurementTime',
  measure_time_centisecond: 'measurementTimeCentisecond',
  distance: 'distance',
  swim_time: 'swimTime',
  swim_time_centisecond: 'swimTimeCentisecond',
  swim_distance: 'swimDistance',
  pool_size: 'poolSize',
  pool_size_unit: 'poolSizeUnit',
  time_zone_offset: 'timeZoneOffset',
  daylight_savings_time: 'dayLightSavingsTime',
  edit_type: 'editType',
}

/**
 * Shared by pool, land and sessions; open water has no training effect.
 */
const trainingEffect = { training_effect: 'trainingEffect', training_effect_id: 'trainingEffectId' } as const

/**
 * A pool swim gets the names for all, for swimming and for the pool. Open water has no entry of
 * its own and so ends with the first two.
 */
export const detailNames: NamesByKind<WorkoutDetailInformationData> = {
  all: {
    number: 'lapCount',
    calorie: 'calorie',
    pulse: 'avePulse',
    max_heart_rate: 'maxHR',
    ...Object.fromEntries(zones.map((zone) => [`stay_time_hrzone${zone}`, `stayTimeHRZone${zone}` as const])),
    last_log_interval: 'lastLogInterval',
  },
  swim: {
    mode: 'mode',
    swim_pace: 'swimPace',
    average_stroke: 'averagesStroke',
    average_stroke_time: 'averagesStrokeTime',
    average_stroke_rate: 'averagesStrokeRate',
    total_stroke: 'totalStroke',
    swim_style: 'swimStyle',
    swim_style_decision: 'swimStyleDecision',
    average_swolf: 'averagesSwolf',
    interval_count: 'intervalCount',
    interval_time: 'intervalTime',
  },
  pool: { rest_number: 'restNumber', ...trainingEffect },
  land: {
    pace: 'avePace',
    speed: 'aveSpeed',
    pitch: 'avePitch',
    stride: 'aveStride',
    steps: 'steps',
    min_heart_rate: 'minHR',
    start_elevation: 'startElevation',
    goal_elevation: 'goalElevation',
    total_ascent_altitude: 'totalAscentAltitude',
    total_descent_altitude: 'totalDescentAltitude',
    ...trainingEffect,
    vo2max: 'vo2Max',
    vo2max_error_code: 'vo2MaxErrorCode',
    reliability: 'reliability',
    five_km: 'fiveKm',
    ten_km: 'tenKm',
    half: 'half',
    full: 'full',
  },
}

/**
 * The outward names match those of a single sport, but this source spells its properties
 * differently: pulse instead of avePulse, and stayTimeHrzone1 instead of stayTimeHRZone1. The
 * table above can't be reused for that reason.
 */
export const sessionDetailNames: Names<MultiSportsDetailInformationData> = {
  calorie: 'calorie',
  pulse: 'pulse',
  max_heart_rate: 'maxHeartRate',
  min_heart_rate: 'minHeartRate',
  ...Object.fromEntries(zones.map((zone) => [`stay_time_hrzone${zone}`, `stayTimeHrzone${zone}` as const])),
  ...trainingEffect,
}

/**
 * The outward name kind is fed from swimKind for a swim and from kind on land. An entry for it
 * among the names for all would fit only one of them.
 */
export const lapNames: NamesByKind<WorkoutLapData> = {
  all: {
    number: 'lapNumber',
    end_point: 'endPoint',
    time: 'time',
    time_centisecond: 'timeCentisecond',
    split_time: 'splitTime',
    distance: 'distance',
    split_distance: 'splitDistance',
    calorie: 'calorie',
    pace: 'pace',
    heart_rate: 'aveHR',
    max_heart_rate: 'maxHR',
  },
  swim: {
    kind: 'swimKind',
    swim_lap_number: 'swimLapNumber',
    interval_number: 'intervalNumber',
    swim_distance: 'swimDistance',
    swim_split_distance: 'swimSplitDistance',
    stroke_time: 'strokeTime',
    stroke_rate: 'strokeRate',
    stroke_count: 'strokeCount',
    swolf: 'swolf',
    swim_style: 'swimStyle',
    swim_style_decision: 'swimStyleDecision',
  },
  land: {
    kind: 'kind',
    speed: 'speed',
    pitch: 'pitch',
    stride: 'stride',
    steps: 'steps',
    ascent_altitude: 'ascentAltitude',
    descent_altitude: 'descentAltitude',
    min_heart_rate: 'minHR',
    hrzone_stay_time: 'hrZoneStayTime',
    hrzone_arrival_time: 'hrZoneArrivalTime',
    hrzone_upper_limit: 'hrZoneUpperLimit',
    hrzone_lower_limit: 'hrZoneLowerLimit',
  },
}

/**
 * Accuracies of the heart rate are named for open water and for land separately, because the pool
 * has none. Only the pool tells laps, strokes and maximum heart rates within the graph.
 */
export const graphNames: NamesByKind<Graph> = {
  all: { distances: 'distances', times: 'times', heart_rates: 'heartRates', total_distance: 'totalDistance' },
  swim: { swim_distances: 'swimDistances', swim_pace: 'swimPace', total_swim_distance: 'totalSwimDistance' },
  openWater: { heart_rate_accuracies: 'heartRateAccuracies' },
  pool: {
    times_centisecond: 'timesCentisecond',
    stroke_count: 'strokeCount',
    swolf: 'swolf',
    max_heart_rates: 'maxHR',
    lap_number: 'swimLapNumber',
    kind: 'swimKind',
  },
  land: {
    heart_rate_accuracies: 'heartRateAccuracies',
    altitudes: 'altitudes',
    speeds: 'speeds',
    pitches: 'pitches',
    strides: 'strides',
    slopes: 'slopes',
    pace: 'pace',
  },
}

/**
 * Two names for each zone, ten in all: zone 1 gives target_hr_zone_1_upper from
 * targetHRZone1Upper, and the same for lower.
 */
export const zoneNames: Names<HeartRateZones> = Object.fromEntries(
  zones.flatMap((zone) => [
    [`target_hr_zone_${zone}_upper`, `targetHRZone${zone}Upper` as const],
    [`target_hr_zone_${zone}_lower`, `targetHRZone${zone}Lower` as const],
  ]),
)

/** What a workout of this kind is described by. */
export const namesFor = <Source>({ all, swim, ...kinds }: NamesByKind<Source>, kind: Sport['kind']): Names<Source> => ({
  ...all,
  ...(kind !== 'land' && swim),
  ...kinds[kind],
})
