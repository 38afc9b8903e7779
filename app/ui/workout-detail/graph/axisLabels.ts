/*
 * Makes the functions that write the labels of the axes. Each takes the value of a tick and
 * returns its text, or an empty one where the tick stays without a label. For the lower axis the
 * sport and the kind decide which function it is, and the points decide which ticks are left out,
 * so it belongs to those points only.
 */
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import type { XKind, YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import { separate } from '@/filter/measure'
import { GraphLabelFormatUtil } from '@/ui/shared/graph/GraphLabelFormatUtil'
import { countOf, stepOf, type Points } from './axisRanges'

type Label = (value: number) => string

/** So many lengths of a pool, or laps, fit on a phone. With more the graph moves sideways. */
export const NO_SCROLL_LIMIT = { poolSwim: 20, general: 60 }

/**
 * One fixed locale writes the digits; the user's language comes in only through `separate`.
 */
const numbers = new Intl.NumberFormat('en-US', { maximumFractionDigits: 3 })
const numberLabel =
  (language: string): Label =>
  (value) =>
    separate(numbers.format(value), language)

export function labelOfY(kind: YKind, language: string): Label {
  if (kind !== 'pace' && kind !== 'time') return numberLabel(language)
  return (value) => GraphLabelFormatUtil.setTimeFormat(value, kind === 'time', false, kind === 'time', language)
}

export interface LowerAxis {
  readonly event: WorkoutEvent
  readonly kind: XKind
  readonly points: Points
  readonly isScrolling: boolean
}

export function labelOfX(axis: LowerAxis, language: string): Label {
  const write = numberLabel(language)
  if (axis.event === WorkoutEvent.POOL_SWIM) return axis.kind === 'lap' ? lengthLabel(axis) : poolLabel(axis, write)
  if (axis.kind === 'distance') return write
  if (axis.kind !== 'lap') return (value) => GraphLabelFormatUtil.setTimeFormat(value, true, true, true, language)
  const { length } = axis.points
  // With 45 laps the labels are 1, 5, 10 and so on to 45, with 30 laps they are 1, 2, 4 and on to
  // 30.
  const every = length > 40 ? 5 : length > 20 ? 2 : 1
  return (lap) => (lap % every && lap !== axis.points[0].lap ? '' : write(lap))
}

/** Without the places where no length ends. */
function poolLabel({ event, points, isScrolling }: LowerAxis, write: Label): Label {
  const [first, last] = [points[0], points.at(-1)].map((point) => point?.distance ?? 0)
  // Lengths at 25, 50 and on to 500 have a step of 25, which leaves 0 and 525 without a label. A
  // single length is its own step.
  const step = countOf(points, 'distance', event) > 1 ? stepOf(points, 'distance', event) : first
  const unmarked = new Set([first - step, last + step, ...(isScrolling ? [0] : [])])
  return (value) => (unmarked.has(value) ? '' : write(value))
}

const isRest = (point: GraphPoint | undefined): boolean => point?.swimKind === SwimKind.REST

/** Every length counts as a lap, and so does every rest. The numbers are those of the lengths. */
function lengthLabel({ points, isScrolling }: LowerAxis): Label {
  const indexOf = new Map(points.map(({ lap }, index) => [lap, index]))
  const numberOf = (point: GraphPoint): string => (isRest(point) ? 'R' : String(point.swimLap ?? ''))
  // Of 43 places each eighth has a label, up to the fortieth, besides the very first.
  const span = Math.floor(points.length / 5)
  const isFifth = (index: number): boolean => (index + 1) % span === 0 && index < span * 5
  const isLabelled = (index: number): boolean => {
    // Behind length 100 the numbers are wider, so only even laps keep theirs.
    if (isScrolling) return (points[index].swimLap ?? 0) <= 100 || points[index].lap! % 2 === 0
    if (!index || points.length <= NO_SCROLL_LIMIT.poolSwim) return true
    // The number of a rest moves on to the length behind it.
    return !isRest(points[index]) && (isFifth(index) || (isRest(points[index - 1]) && isFifth(index - 1)))
  }
  return (lap) => {
    const index = indexOf.get(lap)
    return index !== undefined && isLabelled(index) ? numberOf(points[index]) : ''
  }
}
