/*
 * Turns a server's list of workouts into the app's records, with details, laps, graph, settings
 * and track nested inside. Tables pair the members of a record with server names, grouped by kind
 * of sport, and `readerByKind` makes a reader for one kind from them. `workoutsReader` joins such
 * readers into one for whole items, built once per kind when the module loads. `readWorkouts`
 * picks among these by the event and hands over the answer.
 */
import { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutGpsData } from '@/domain/entity/workout/WorkoutGpsData'
import { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { WorkoutGraphLapIndexData } from '@/domain/entity/workout/WorkoutGraphLapIndexData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import { readMembers, type Entry, type EntryList, type ServerMembers } from './members'
import { part, parts, reader, series } from './parts'
import { productMembers, summaryMembers, trackMembers } from './workoutMembers'

/** What a sport is described by. Legs of a session are like the sport itself. */
type Kind = 'land' | 'pool' | 'openWater'
/**
 * What pool and open water share stands under `swim`, so it is written down once and reaches both.
 */
type Group = 'all' | 'swim' | Kind
/**
 * From the general to the particular. The tables are merged in this order, so if two groups of one
 * kind named the same member, the later one would win.
 */
const groupsOf: Readonly<Record<Kind, readonly Group[]>> = {
  land: ['all', 'land'],
  pool: ['all', 'swim', 'pool'],
  openWater: ['all', 'swim', 'openWater'],
}

type Members<Target extends object> = Readonly<Partial<Record<Group, ServerMembers<Target>>>>

/** Members of other kinds are null, whatever an answer says of them. */
const readerByKind = <Target extends object>(Record: new () => Target, members: Members<Target>) => {
  // Names of all groups count here, also those that the wanted kind doesn't read. One that stands
  // in two groups, such as `trainingEffect`, becomes a single key of `blank`.
  const names = Object.values(members).flatMap((group) => Object.keys(group))
  const blank = Object.fromEntries(names.map((name) => [name, null]))
  return (kind: Kind) => {
    // A group without a table gives undefined, which Object.assign skips. For summaries on land
    // this leaves just the members of `all`.
    const own = Object.assign({}, ...groupsOf[kind].map((group) => members[group])) as ServerMembers<Target>
    // The nulls go in before the reading, or they would wipe out what was read. For open water,
    // `vo2Max` and `trainingEffect` stay null even if the entry has `vo2max` and
    // `training_effect`, because `own` doesn't name them. The record is new for each entry, while
    // `blank` is shared and just copied from.
    return (entry: Entry): Target => readMembers(Object.assign(new Record(), blank), entry, own)
  }
}

const summaryReader = readerByKind(WorkoutAllInformationData, {
  all: summaryMembers,
  swim: {
    swimTime: 'swim_time',
    swimTimeCentisecond: 'swim_time_centisecond',
    swimDistance: 'swim_distance',
    poolSize: 'pool_size',
    poolSizeUnit: 'pool_size_unit',
  },
})

/**
 * Spread into `pool` and `land` but not into `swim`, which would bring both members to open water
 * too.
 */
const trainingEffect = { trainingEffect: 'training_effect', trainingEffectId: 'training_effect_id' }

const detailReader = readerByKind(WorkoutDetailInformationData, {
  all: {
    lapCount: 'number',
    calorie: 'calorie',
    avePulse: 'pulse',
    maxHR: 'max_heart_rate',
    stayTimeHRZone1: 'stay_time_hrzone1',
    stayTimeHRZone2: 'stay_time_hrzone2',
    stayTimeHRZone3: 'stay_time_hrzone3',
    stayTimeHRZone4: 'stay_time_hrzone4',
    stayTimeHRZone5: 'stay_time_hrzone5',
    lastLogInterval: 'last_log_interval',
  },
  swim: {
    mode: 'mode',
    swimPace: 'swim_pace',
    averagesStroke: 'average_stroke',
    averagesStrokeTime: 'average_stroke_time',
    averagesStrokeRate: 'average_stroke_rate',
    totalStroke: 'total_stroke',
    swimStyle: 'swim_style',
    swimStyleDecision: 'swim_style_decision',
    averagesSwolf: 'average_swolf',
    intervalCount: 'interval_count',
    intervalTime: 'interval_time',
  },
  pool: { restNumber: 'rest_number', ...trainingEffect },
  land: {
    avePace: 'pace',
    aveSpeed: 'speed',
    avePitch: 'pitch',
    aveStride: 'stride',
    steps: 'steps',
    minHR: 'min_heart_rate',
    startElevation: 'start_elevation',
    goalElevation: 'goal_elevation',
    totalAscentAltitude: 'total_ascent_altitude',
    totalDescentAltitude: 'total_descent_altitude',
    ...trainingEffect,
    vo2Max: 'vo2max',
    vo2MaxErrorCode: 'vo2max_error_code',
    reliability: 'reliability',
    fiveKm: 'five_km',
    tenKm: 'ten_km',
    half: 'half',
    full: 'full',
  },
})

/**
 * One server name can feed different members: `kind` goes to `swimKind` for a swim and to `kind`
 * on land, and the other of the two stays null. `number` is the lap's own number here, but the
 * count of laps in the details.
 */
const lapReader = readerByKind(WorkoutLapData, {
  all: {
    lapNumber: 'number',
    endPoint: 'end_point',
    time: 'time',
    timeCentisecond: 'time_centisecond',
    splitTime: 'split_time',
    distance: 'distance',
    splitDistance: 'split_distance',
    calorie: 'calorie',
    pace: 'pace',
    aveHR: 'heart_rate',
    maxHR: 'max_heart_rate',
  },
  swim: {
    swimKind: 'kind',
    swimLapNumber: 'swim_lap_number',
    intervalNumber: 'interval_number',
    swimDistance: 'swim_distance',
    swimSplitDistance: 'swim_split_distance',
    strokeTime: 'stroke_time',
    strokeRate: 'stroke_rate',
    strokeCount: 'stroke_count',
    swolf: 'swolf',
    swimStyle: 'swim_style',
    swimStyleDecision: 'swim_style_decision',
  },
  land: {
    kind: 'kind',
    speed: 'speed',
    pitch: 'pitch',
    stride: 'stride',
    steps: 'steps',
    ascentAltitude: 'ascent_altitude',
    descentAltitude: 'descent_altitude',
    minHR: 'min_heart_rate',
    hrZoneStayTime: 'hrzone_stay_time',
    hrZoneArrivalTime: 'hrzone_arrival_time',
    hrZoneUpperLimit: 'hrzone_upper_limit',
    hrZoneLowerLimit: 'hrzone_lower_limit',
  },
})

const readLapIndex = reader(WorkoutGraphLapIndexData, { lapNumber: 'number', graphIndex: 'index' })

/**
 * A series is one text in which commas hold the places: [120, null, 124] becomes "120,,124", so a
 * gap doesn't shift what follows. An empty list becomes an empty text, a missing one null. `maxHR`
 * is such a text here, not a single value as in laps and details.
 */
const graphReader = readerByKind(WorkoutGraphData, {
  all: {
    distances: series('distances'),
    times: series('times'),
    heartRates: series('heart_rates'),
    totalDistance: 'total_distance',
    lapIndex: parts('lap_index', readLapIndex),
  },
  swim: {
    swimDistances: series('swim_distances'),
    swimPace: series('swim_pace'),
    totalSwimDistance: 'total_swim_distance',
  },
  openWater: { heartRateAccuracies: series('heart_rate_accuracies') },
  pool: {
    timesCentisecond: series('times_centisecond'),
    strokeCount: series('stroke_count'),
    swolf: series('swolf'),
    maxHR: series('max_heart_rates'),
    swimLapNumber: series('lap_number'),
    swimKind: series('kind'),
  },
  land: {
    heartRateAccuracies: series('heart_rate_accuracies'),
    altitudes: series('altitudes'),
    speeds: series('speeds'),
    pitches: series('pitches'),
    strides: series('strides'),
    slopes: series('slopes'),
    pace: series('pace'),
  },
})

const readProduct = reader(WorkoutProductInformationData, productMembers)
/** The web doesn't keep the rest. */
const readTrack = (entry: Entry): WorkoutGpsData =>
  Object.assign(reader(WorkoutGpsData, trackMembers)(entry), {
    gpsAltitude: null,
    gpsDirection: null,
    gpsSpeed: null,
    gpsStatus: null,
  })

function workoutsReader(kind: Kind) {
  const readSummary = summaryReader(kind)
  // These lie on the item itself, beside `workout_info`, which holds the summary. For a pool swim
  // the reader of `gps` gives null whatever the answer says.
  const members: ServerMembers<WorkoutAllInformationData> = {
    id: 'id',
    etag: 'etag',
    detailInformation: part('workout_detail', detailReader(kind)),
    lapDataList: parts('laps', lapReader(kind)),
    graphData: part('graph', graphReader(kind)),
    productInformation: part('settings', readProduct),
    gpsData: part('gps', kind === 'pool' ? () => null : readTrack),
  }
  // The summary makes the record, and the second `readMembers` is handed that same record for the
  // id, the etag and the parts. The members that don't come from the answer are put on last.
  return (event: WorkoutEvent, { items }: EntryList): WorkoutAllInformationData[] =>
    items.map((item) =>
      Object.assign(readMembers(readSummary(item.workout_info as Entry), item, members), {
        workoutId: null,
        event,
        updateStatus: UpdateStatus.SYNCED,
        workoutIndex: null,
        totalBinarySize: null,
        isChildWorkout: WorkoutInformationData.isChildWorkout(event),
      }),
    )
}

const createWorkoutExceptSwimEntity = workoutsReader('land')
const createPoolSwimWorkoutEntity = workoutsReader('pool')
const createOpenWaterSwimWorkoutEntity = workoutsReader('openWater')

/**
 * Events that aren't listed fall back to the reader for land. A further kind of swim needs an
 * entry here, or its swim members would stay null.
 */
const swims = new Map([
  [WorkoutEvent.POOL_SWIM, createPoolSwimWorkoutEntity],
  [WorkoutEvent.OPEN_WATER_SWIM, createOpenWaterSwimWorkoutEntity],
  [WorkoutEvent.MULTI_OPEN_WATER_SWIM, createOpenWaterSwimWorkoutEntity],
])

/** The workouts of a sport's list, with the parts that came with them. */
export const readWorkouts = (answer: EntryList, event: WorkoutEvent): WorkoutAllInformationData[] =>
  (swims.get(event) ?? createWorkoutExceptSwimEntity)(event, answer)
