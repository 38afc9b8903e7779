import { deviation, extent, max, mean, min } from 'd3-array'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import type { XKind, YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import type { Range } from '@/ui/shared/graph/plot'

export type Points = readonly GraphPoint[]

export interface AxisRange {
  readonly range: Range
  /** An axis without any value has no labels. */
  readonly isEmpty: boolean
}

const { POOL_SWIM } = WorkoutEvent
const MINUTE = 60

const emptyEnds: { readonly [Kind in XKind | YKind]?: number } = {
  distance: 1,
  lap: 1,
  strokes: 1,
  swolf: 1,
  time: MINUTE,
  splitTime: MINUTE,
  multiTime: MINUTE,
  pace: MINUTE,
}
const emptyAxis = (kind: XKind | YKind): AxisRange => ({ range: [0, emptyEnds[kind] ?? 100], isEmpty: true })

/** Lengths of a pool follow each other by their distance; a rest stands at that of the length before it. */
export const isSkipped = ({ swimKind }: GraphPoint, kind: XKind, event: WorkoutEvent): boolean =>
  event === POOL_SWIM && kind === 'distance' && swimKind === SwimKind.REST

/** From one value of the lower axis to the next. */
export function stepOf(points: Points, kind: XKind, event: WorkoutEvent): number {
  const next = points.findIndex((point, index) => index && !isSkipped(point, kind, event))
  const [from, to] = next < 1 ? [0, 1] : [next - 1, next]
  return (points[to]?.[kind] ?? 0) - (points[from]?.[kind] ?? 0)
}

export const countOf = (points: Points, kind: XKind, event: WorkoutEvent): number =>
  points.reduce((count, point) => count + (isSkipped(point, kind, event) ? 0 : 1), 0)

/** Laps and lengths begin at 0 and have room behind the last one. */
export function rangeOfX(points: Points, kind: XKind, event: WorkoutEvent): AxisRange {
  const [low = 0, high = 0] = extent(points, (point) => point[kind])
  const { range, isEmpty } = low || high ? { range: [low, high] as const, isEmpty: false } : emptyAxis(kind)
  if (event !== POOL_SWIM && kind !== 'lap') return { range, isEmpty }
  const count = countOf(points, kind, event)
  if (!count) return emptyAxis(kind)
  const step = count > 1 ? stepOf(points, kind, event) : range[1]
  return { range: [0, range[1] + step * (kind === 'lap' ? 2 : 1)], isEmpty }
}

/** Some series have single values far from all others, and would be a flat line with them. */
const BAND = 3
const cutAbove: ReadonlySet<YKind> = new Set(['pace'])
const cutBelow: ReadonlySet<YKind> = new Set(['speed', 'cadence', 'stride'])

export function rangeOfY(points: Points, kind: YKind, event: WorkoutEvent): AxisRange {
  // A length has an average and a maximum.
  const highest = kind === 'hr' && event === POOL_SWIM ? 'maxHr' : kind
  const most = max(points, (point) => point[highest]) || max(points, (point) => point[kind])
  const least = min(points, (point) => point[kind]) || min(points, (point) => point[highest])
  const isKnown = kind === 'altitude' ? most !== undefined : most || least
  if (!isKnown) return emptyAxis(kind)

  let [low, high] = roomFor(kind, least ?? 0, most ?? 0)
  if (low < 0 && kind !== 'altitude') [low, high] = [0, high - low]
  const average = mean(points, (point) => point[kind])!
  const reach = BAND * (deviation(points, (point) => point[kind]) ?? Infinity)
  if (cutAbove.has(kind)) high = Math.min(high, average + reach)
  if (cutBelow.has(kind)) low = Math.max(low, average - reach)
  return { range: [low * 0.95, high * 1.05], isEmpty: false }
}

function roomFor(kind: YKind, low: number, high: number): Range {
  if (kind === 'pace') return roomForPace(low, high)
  if (kind !== 'altitude' || high - low > HILL) return widened(low, high, kind === 'speed' ? 10 : 1)
  if (low > 0 && high < HILL) return [0, HILL]
  return high < HILL ? widened(low, low + HILL, 1) : widened(high - HILL, high, 1)
}

/** Metres or feet that a graph of altitudes shows at least, or every street would be a mountain. */
const HILL = 800

/** Between 3 and 20 minutes, to the full minute. */
function roomForPace(low: number, high: number): Range {
  const room = Math.min(Math.max(high - low, 3 * MINUTE), 20 * MINUTE)
  const isFull = room === high - low && high % MINUTE === 0
  const top = Math.ceil((low + room) / MINUTE) + (isFull ? 1 : 0)
  return [(Math.ceil(low / MINUTE) - 1) * MINUTE, top * MINUTE]
}

/** By whole values, or by tenths. Six of them have room at least. */
function widened(low: number, high: number, parts: number): Range {
  const up = (value: number): number => Math.ceil(value * parts) / parts
  const lacking = Math.max(up((6 / parts - (high - low)) / 2), 0)
  const [from, to] = [low - lacking, high + lacking]
  const margin = up((to - from) * 0.025)
  return [from - margin, to + margin]
}
