/*
 * Tells which axes and series of a sport a workout has data for, and which axis its graph opens
 * with. `recordedKinds` narrows the sport's tabs and panels to those with a filled series, and
 * `firstAxis` picks from that set. Apart from these, `heartRateStatusOf` sums up the accuracy bits
 * of the points in one status.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { KEY_LIST, type GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import { partsOf, type XKind, type YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import { HEART_RATE_STATUS_ALL } from '@/domain/usecase/workout-detail/workoutDetailDefine'

export type RecordedKinds = ReadonlySet<XKind | YKind>
type Field = keyof WorkoutGraphData

const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM, INDOOR_BIKE } = WorkoutEvent
const isSwum = new Set([POOL_SWIM, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM])

/** Any of these series is enough. */
function fieldsOf(kind: Exclude<XKind, 'lap'> | YKind, event: WorkoutEvent): readonly Field[] {
  // `KEY_LIST.graph` has no entry for it, as it is worked out from `times`.
  if (kind === 'splitTime') return ['times']
  if (kind === 'hr' && event === POOL_SWIM) return ['heartRates', 'maxHR']
  if (kind === 'distance' && isSwum.has(event)) return ['swimDistances', 'distances']
  // The general pace doesn't count, since `getGraphData` puts `swimPace` in its stead for these
  // sports.
  if (kind === 'pace' && isSwum.has(event)) return ['swimPace']
  return [KEY_LIST.graph[kind]]
}

/** Which of the sport's axes and series this workout has. */
export function recordedKinds(
  data: WorkoutGraphData,
  laps: readonly Pick<GraphPoint, 'lap'>[],
  event: WorkoutEvent,
): RecordedKinds {
  const isRecorded = (kind: XKind | YKind): boolean => {
    if (kind !== 'lap') return fieldsOf(kind, event).some((field) => data[field])
    return Boolean(event === POOL_SWIM ? data.swimLapNumber : laps[0]?.lap)
  }
  const { tabs = [], panels = [] } = partsOf(event) ?? {}
  return new Set([...tabs.filter((kind) => kind !== 'poolSize'), ...panels].filter(isRecorded))
}

/** Many laps say more than a distance; in a pool they are all there is. */
const MANY_LAPS = 10

export function firstAxis(recorded: RecordedKinds, event: WorkoutEvent, lapCount: number): XKind | undefined {
  const axes: readonly XKind[] = ['lap', 'distance', 'time', 'multiTime']
  const first = event === POOL_SWIM || lapCount >= MANY_LAPS ? 'lap' : event === INDOOR_BIKE ? 'time' : 'distance'
  // Axes before the first one are cut off, so an indoor ride without times gets none, even with
  // distances.
  return axes.slice(axes.indexOf(first)).find((kind) => recorded.has(kind))
}

type Accuracy = Pick<GraphPoint, 'hrStatus'>
/**
 * Every bit asked for must be set: 2 & 3 is 2, so 2 alone isn't cold.
 */
const hasAll =
  (bits: number) =>
  ({ hrStatus }: Accuracy): boolean =>
    ((hrStatus ?? 0) & bits) === bits
/** Too cold for the sensor. */
export const isMeasuredCold = hasAll(3)
const sitsBadly = hasAll(0x80)

export function heartRateStatusOf(points: readonly Accuracy[]): HEART_RATE_STATUS_ALL {
  const { OK, COLD, BAD_FITTING } = HEART_RATE_STATUS_ALL
  return (points.some(isMeasuredCold) ? COLD : OK) | (points.some(sitsBadly) ? BAD_FITTING : OK)
}
