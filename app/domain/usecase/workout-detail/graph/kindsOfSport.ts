import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/** What the lower axis can measure. `multiTime` is that of a leg, `splitTime` counts from the start of its session. */
export type XKind = 'distance' | 'time' | 'multiTime' | 'splitTime' | 'lap'
/** What can be drawn. In a pool `time` is that of a length. */
export type YKind = 'pace' | 'speed' | 'time' | 'cadence' | 'stride' | 'altitude' | 'strokes' | 'swolf' | 'hr'
/** The totals above the graph. All but the length of the pool choose the lower axis. */
export type TabKind = XKind | 'poolSize'

const {
  RUN,
  WALK,
  BIKE,
  SKI,
  TREKKING,
  TRAILRUN,
  OTHER1,
  OTHER2,
  TREADMILL,
  POOL_SWIM,
  OPEN_WATER_SWIM,
  MULTI_SPORTS,
  MULTI_TRANSITION,
  INDOOR_RUN,
  INDOOR_BIKE,
  MULTI_RUN,
  MULTI_BIKE,
  MULTI_OPEN_WATER_SWIM,
} = WorkoutEvent

const alone: readonly TabKind[] = ['distance', 'time', 'lap']
const leg: readonly TabKind[] = ['distance', 'multiTime', 'splitTime', 'lap']
const onFoot: readonly YKind[] = ['pace', 'cadence', 'stride', 'hr', 'altitude']
const onWheels: readonly YKind[] = ['speed', 'hr', 'altitude']

/** Totals and tiles in the order in which they stand. Other sports, which only sessions know, have none. */
const rows: readonly (readonly [tabs: readonly TabKind[], panels: readonly YKind[], ...events: WorkoutEvent[]])[] = [
  [alone, onFoot, RUN, WALK, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2],
  [leg, onFoot, MULTI_RUN],
  [alone, onWheels, BIKE],
  [leg, onWheels, MULTI_BIKE],
  [alone, ['pace', 'cadence', 'stride', 'hr'], TREADMILL, INDOOR_RUN],
  [alone, ['hr'], INDOOR_BIKE],
  [['poolSize', 'lap', 'distance'], ['pace', 'time', 'strokes', 'swolf', 'hr'], POOL_SWIM],
  [alone, ['pace'], OPEN_WATER_SWIM],
  [leg, ['pace'], MULTI_OPEN_WATER_SWIM],
  [leg, ['pace', 'hr'], MULTI_TRANSITION],
  [['distance', 'time'], [], MULTI_SPORTS],
]

type Event = WorkoutEvent | null | undefined
const rowOf = (event: Event) => rows.find(([, , ...events]) => events.includes(event!))

export const tabsOf = (event: Event): readonly TabKind[] => rowOf(event)?.[0] ?? []
export const panelsOf = (event: Event): readonly YKind[] => rowOf(event)?.[1] ?? []
