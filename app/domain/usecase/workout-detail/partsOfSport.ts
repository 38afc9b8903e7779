import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { LapRow } from './lapRows'

/** What the lower axis can measure. `multiTime` is that of a leg, `splitTime` counts from the start of its session. */
export type XKind = 'distance' | 'time' | 'multiTime' | 'splitTime' | 'lap'
/** What can be drawn. In a pool `time` is that of a length. */
export type YKind = 'pace' | 'speed' | 'time' | 'cadence' | 'stride' | 'altitude' | 'strokes' | 'swolf' | 'hr'
/** The totals above the graph. All but the length of the pool choose the lower axis. */
export type TabKind = XKind | 'poolSize'
export type LapColumn = Exclude<keyof LapRow, 'lap' | 'interval'>
/** What was counted over the whole workout. */
export type Figure = 'calorie' | 'steps' | 'strokeRate' | 'ascent' | 'descent'

/** What the screen of a workout shows, in the order in which it stands there. */
interface SportParts {
  readonly tabs: readonly TabKind[]
  readonly panels: readonly YKind[]
  readonly laps: readonly LapColumn[]
  readonly figures: readonly Figure[]
}

const alone: readonly TabKind[] = ['distance', 'time', 'lap']
const leg: readonly TabKind[] = ['distance', 'multiTime', 'splitTime', 'lap']

const run: SportParts = {
  tabs: alone,
  panels: ['pace', 'cadence', 'stride', 'hr', 'altitude'],
  laps: ['distance', 'time', 'pace', 'hr'],
  figures: ['calorie', 'steps', 'ascent', 'descent'],
}
const treadmill: SportParts = { ...run, panels: ['pace', 'cadence', 'stride', 'hr'], figures: ['calorie', 'steps'] }
const withSteps: Pick<SportParts, 'laps'> = { laps: ['distance', 'time', 'pace', 'cadence', 'stride', 'hr'] }
const bike: SportParts = {
  tabs: alone,
  panels: ['speed', 'hr', 'altitude'],
  laps: ['distance', 'time', 'speed', 'hr'],
  figures: ['calorie', 'ascent', 'descent'],
}
const openWater: SportParts = {
  tabs: alone,
  panels: ['pace'],
  laps: ['distance', 'time', 'pace', 'strokes', 'strokeRate', 'calorie'],
  figures: ['calorie', 'strokeRate'],
}

const parts: { readonly [Event in WorkoutEvent]?: SportParts } = {
  [WorkoutEvent.RUN]: run,
  [WorkoutEvent.WALK]: run,
  [WorkoutEvent.SKI]: run,
  [WorkoutEvent.TREKKING]: run,
  [WorkoutEvent.TRAILRUN]: run,
  [WorkoutEvent.OTHER1]: { ...run, ...withSteps },
  [WorkoutEvent.OTHER2]: { ...run, ...withSteps },
  [WorkoutEvent.TREADMILL]: treadmill,
  [WorkoutEvent.INDOOR_RUN]: { ...treadmill, ...withSteps },
  [WorkoutEvent.BIKE]: bike,
  [WorkoutEvent.INDOOR_BIKE]: { tabs: alone, panels: ['hr'], laps: ['time', 'hr'], figures: ['calorie'] },
  [WorkoutEvent.POOL_SWIM]: {
    tabs: ['poolSize', 'lap', 'distance'],
    panels: ['pace', 'time', 'strokes', 'swolf', 'hr'],
    laps: ['distance', 'time', 'pace', 'strokes', 'swolf', 'style', 'hr', 'restTime'],
    figures: ['calorie', 'strokeRate'],
  },
  [WorkoutEvent.OPEN_WATER_SWIM]: openWater,
  [WorkoutEvent.MULTI_SPORTS]: { tabs: ['distance', 'time'], panels: [], laps: [], figures: [] },
  [WorkoutEvent.MULTI_RUN]: { ...run, tabs: leg },
  [WorkoutEvent.MULTI_BIKE]: { ...bike, tabs: leg },
  [WorkoutEvent.MULTI_OPEN_WATER_SWIM]: { ...openWater, tabs: leg },
  [WorkoutEvent.MULTI_TRANSITION]: { ...run, tabs: leg, panels: ['pace', 'hr'], figures: ['calorie'] },
}

/** Nothing for the legs of other sports. */
export const partsOf = (event: WorkoutEvent): SportParts | undefined => parts[event]
