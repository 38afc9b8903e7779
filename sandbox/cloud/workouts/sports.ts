import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

export interface Sport {
  readonly event: WorkoutEvent
  /** In paths. */
  readonly word: string
  /** Which values describe it. */
  readonly kind: 'land' | 'pool' | 'openWater' | 'session'
  /** Indoors and in a pool there is none to show, even where one was recorded. */
  readonly hasTrack: boolean
  /** Part of a session: comes, goes and counts with it. */
  readonly isLeg: boolean
}

const rows: readonly [WorkoutEvent, string, Sport['kind']?, ('indoors' | 'leg')?][] = [
  [WorkoutEvent.RUN, 'run'],
  [WorkoutEvent.WALK, 'walk'],
  [WorkoutEvent.BIKE, 'bike'],
  [WorkoutEvent.SKI, 'ski'],
  [WorkoutEvent.TREKKING, 'trekking'],
  [WorkoutEvent.TRAILRUN, 'trailrun'],
  [WorkoutEvent.OTHER1, 'other1'],
  [WorkoutEvent.OTHER2, 'other2'],
  [WorkoutEvent.TREADMILL, 'treadmill', 'land', 'indoors'],
  [WorkoutEvent.POOL_SWIM, 'pool_swim', 'pool', 'indoors'],
  [WorkoutEvent.OPEN_WATER_SWIM, 'open_water_swim', 'openWater'],
  [WorkoutEvent.INDOOR_RUN, 'indoor_run', 'land', 'indoors'],
  [WorkoutEvent.INDOOR_BIKE, 'indoor_bike', 'land', 'indoors'],
  [WorkoutEvent.MULTI_SPORTS, 'multisports', 'session'],
  [WorkoutEvent.MULTI_TRANSITION, 'multisports_transition', 'land', 'leg'],
  [WorkoutEvent.MULTI_RUN, 'multisports_run', 'land', 'leg'],
  [WorkoutEvent.MULTI_BIKE, 'multisports_bike', 'land', 'leg'],
  [WorkoutEvent.MULTI_OPEN_WATER_SWIM, 'multisports_open_water_swim', 'openWater', 'leg'],
]

/** Everything that has a list of its own. */
export const sports: readonly Sport[] = rows.map(([event, word, kind = 'land', trait]) => ({
  event,
  word,
  kind,
  hasTrack: trait !== 'indoors',
  isLeg: trait === 'leg',
}))

/** The thirteen that somebody does for themselves. */
export const singleSports = sports.filter(({ kind, isLeg }) => kind !== 'session' && !isLeg)

export const sportOf = (event: unknown): Sport | undefined => sports.find((sport) => sport.event === event)
