import { followFingers, type Follower } from '@/base/events'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import type { XKind, YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import {
  add,
  addImage,
  addWipe,
  drawArea,
  drawAxisBelow,
  drawAxisBeside,
  drawBars,
  drawDots,
  drawLine,
  startGraph,
  type Graph,
} from '@/ui/shared/graph/draw'
import { linear, type Curve } from '@/ui/shared/graph/plot'
import { addCursor, readingOf, type Mark } from '@/ui/shared/graph/readByFinger'
import { labelOfX, labelOfY, NO_SCROLL_LIMIT } from './axisLabels'
import { countOf, isSkipped, rangeOfX, rangeOfY, stepOf, type Points } from './axisRanges'
import { ticksBelow, ticksBeside } from './axisTicks'
import { scrollByFinger } from './scrollByFinger'
import { toneOf } from './seriesTones'

/** What a graph shows of a workout. */
export interface ShownWorkout {
  readonly event: WorkoutEvent
  readonly axis: XKind
  /** The first belongs to the left axis. */
  readonly series: readonly YKind[]
  /** In the user's units. */
  readonly points: Points
  readonly language: string
  readonly unitOf: (kind: XKind | YKind) => string
}

export interface Hand {
  /** Takes the number of a point, or nothing once none is read. */
  readonly show: (index?: number) => void
  /** A wide graph has moved below its read-out. */
  readonly moved: () => void
}

export interface DrawnWorkout {
  readonly moveCursor: (index?: number) => void
  /** Where a point stands between the edges of the host, from 0 to 1. */
  readonly placeOf: (index: number) => number
}

const { POOL_SWIM, RUN } = WorkoutEvent
const ANIMATION_TIME = 800
/** How wide a digit of a lap's number is. */
const LAP_DIGIT = 6
/** Between the field and what is written beside it. */
const GAP = 7
/** With more points their dots would be a thick line. */
const DRAW_POINT_LIMIT = 50

/** Above the field stands the read-out; in a pool it may need two lines of values. */
export const readOutHeight = (event: WorkoutEvent): number => (event === POOL_SWIM ? 76 : 54)

const isRest = ({ swimKind }: GraphPoint): boolean => swimKind === SwimKind.REST
const isBar = (kind: YKind, event: WorkoutEvent): boolean => event === POOL_SWIM && (kind === 'pace' || kind === 'time')

/** The unit of a swim's pace is long, and a Japanese letter is as wide as two others. */
const roomFor = (unit: string): number => Math.max(GAP + 6 * unit.replace(/[\u2e80-\uffff]/g, 'ww').length, 40)

export function drawWorkoutGraph(host: HTMLElement, shown: ShownWorkout, hand: Hand): DrawnWorkout {
  const { event, axis, series, points } = shown
  const [left = 40, right = 40] = series.map((kind) => roomFor(shown.unitOf(kind)))
  const margin = { left, right, top: readOutHeight(event) + 24, bottom: 26 }
  const frame = startGraph(host, { margin, x: [0, 1], y: [0, 1] })
  const layers = series.map((kind, place) => ({ kind, y: drawSideAxis(frame, shown, kind, place ? 'right' : 'left') }))

  const area = isTooLong(shown) ? openWideField(host, frame, shown) : undefined
  const graph = drawLowerAxis(area ?? frame, shown, frame.width)
  const besideAxis = { class: 'lower-unit', x: frame.right + margin.right / 2, y: frame.base + 18 }
  add(frame.image, 'text', besideAxis, shown.unitOf(axis))

  // What fills the ground lies below the lines.
  const isGround = ({ kind }: (typeof layers)[number]): boolean => kind === 'altitude' || isBar(kind, event)
  // Values beyond the end of their axis would lie over what stands below it.
  const wipe = addWipe({ ...graph, height: graph.base + 1 }, ANIMATION_TIME)
  const marks = [...layers.filter(isGround), ...layers.filter((layer) => !isGround(layer))].flatMap(({ kind, y }) =>
    drawSeries({ ...graph, y }, shown, kind, wipe, Boolean(area)),
  )

  if (series.length) followHand(frame, graph, area?.host, shown, hand)
  const place = (index: number): number => graph.x(points[index][axis] ?? 0)
  return {
    moveCursor: addCursor({ ...graph, top: readOutHeight(event) }, place, marks),
    placeOf(index) {
      const inSight = area ? place(index) + frame.left - area.host.scrollLeft : place(index)
      return Math.min(Math.max(inSight, frame.left), frame.right) / frame.width
    },
  }
}

function followHand(
  frame: Graph,
  graph: Graph,
  area: HTMLElement | undefined,
  { event, axis, points }: ShownWorkout,
  { show, moved }: Hand,
): void {
  const x = (point: GraphPoint) => (isSkipped(point, axis, event) ? null : point[axis])
  const edge = area ? 0 : frame.left / 2
  const isOutside = (at: number): boolean => at < edge || at > graph.width - edge
  const reading = readingOf(graph, { samples: points, x }, { show, isOutside })
  followFingers(graph.image, area ? both(reading, scrollByFinger(area, moved)) : reading)
  // A finger beside a wide field lets go of what was read.
  if (area) followFingers(frame.image, { start: () => show(), move: () => {} })
}

const both = (one: Follower, other: Follower): Follower => ({
  start(fingers) {
    other.start?.(fingers)
    return one.start?.(fingers)
  },
  move(fingers) {
    one.move(fingers)
    other.move(fingers)
  },
  end: (finger, isLifted) => other.end?.(finger, isLifted),
})

/** The axis of a series; returns its scale. The quickest pace is on top. */
function drawSideAxis(
  frame: Graph,
  { event, points, language, unitOf }: ShownWorkout,
  kind: YKind,
  side: 'left' | 'right',
) {
  const { range, isEmpty } = rangeOfY(points, kind, event)
  const isPace = kind === 'pace'
  const y = linear(range, isPace ? [frame.top, frame.base] : [frame.base, frame.top])
  const ticks = ticksBeside(kind, range)
  const write = labelOfY(kind, language)
  drawAxisBeside(
    { ...frame, y },
    {
      ticks: isPace ? ticks.toReversed() : ticks,
      text: (value) => (isEmpty ? '' : write(value)),
      gap: GAP,
      unit: unitOf(kind),
      class: toneOf(kind),
    },
    side,
  )
  return y
}

function drawLowerAxis(field: Graph, { event, axis, points, language }: ShownWorkout, screen: number): Graph {
  const { range, isEmpty } = rangeOfX(points, axis, event)
  const graph = { ...field, x: linear(range, [field.left, field.right]) }
  const write = labelOfX({ event, kind: axis, points, isScrolling: field.width > screen }, language)
  const laps = points.map(({ lap }) => lap!)
  // A wide field has as many labels in sight as any other.
  const count = (4 * field.width) / screen
  const { ticks, labelled } = axis === 'lap' ? { ticks: laps, labelled: new Set(laps) } : ticksBelow(axis, range, count)
  const text = (value: number): string => (isEmpty || !labelled.has(value) ? '' : write(value))
  if (axis === 'lap') drawAxisBelow(graph, { ticks, text: apart(text, graph.x), class: 'laps' })
  else drawAxisBelow(graph, { ticks, text })
  return graph
}

/** Leaves out what would touch the label before it. */
function apart(write: (value: number) => string, x: (value: number) => number): typeof write {
  let end = -Infinity
  return (value) => {
    const text = write(value)
    const half = (text.length * LAP_DIGIT) / 2
    if (!text || x(value) - half < end + 2) return ''
    end = x(value) + half
    return text
  }
}

function isTooLong({ event, axis, series, points }: ShownWorkout): boolean {
  if (event !== POOL_SWIM) return axis === 'lap' && points.length > NO_SCROLL_LIMIT.general
  return series.some((kind) => isBar(kind, event)) && countOf(points, axis, event) > NO_SCROLL_LIMIT.poolSwim
}

interface WideField extends Graph {
  readonly host: HTMLElement
}

/** Moves sideways between the axes. As many laps as fit are in sight, and the others just as far apart. */
function openWideField(host: HTMLElement, frame: Graph, { event, axis, points }: ShownWorkout): WideField {
  const limit = event === POOL_SWIM ? NO_SCROLL_LIMIT.poolSwim : NO_SCROLL_LIMIT.general
  const inSight = frame.right - frame.left
  const first = points.slice(0, limit)
  const x = linear(rangeOfX(first, axis, RUN).range, [0, inSight])
  const width = inSight + (x(stepOf(first, axis, event)) - x(0)) * (points.length - limit)

  const area = host.appendChild(document.createElement('div'))
  area.className = 'wide-graph'
  area.tabIndex = 0
  area.style.left = `${frame.left}px`
  area.style.width = `${inSight}px`
  const image = addImage(area, { width, height: frame.height })
  return { ...frame, image, width, left: 0, right: width, host: area }
}

/** Returns the marks that the cursor puts on it. */
function drawSeries(graph: Graph, shown: ShownWorkout, kind: YKind, wipe: string, isWide: boolean): Mark[] {
  const { event, axis, points } = shown
  const isPool = event === POOL_SWIM
  // Along the distance a rest takes no room. Among laps it has one, but only times and the heart go on.
  const samples = isPool && axis === 'distance' ? points.filter((point) => !isRest(point)) : points
  const isBroken = isPool && kind !== 'time' && kind !== 'hr'
  const hasDots = (isPool || axis === 'lap') && (isWide || points.length <= DRAW_POINT_LIMIT)

  // A length has an average heart rate and a highest one.
  const parts = isPool && kind === 'hr' ? (['hr', 'maxHr'] as const) : [kind]
  return parts.map((part) => {
    const y = (point: GraphPoint) => (isBroken && isRest(point) ? null : point[part])
    const curve = { samples, x: (point: GraphPoint) => point[axis], y }
    const layer = { ...graph, image: add(graph.image, 'g', { class: toneOf(part) }) }
    if (kind === 'altitude') drawGround(layer, curve)
    else if (isBar(kind, event)) drawLengths(layer, curve, shown)
    else {
      drawLine(layer, curve, { 'clip-path': wipe })
      if (hasDots) drawDots(layer, curve, 2, { fill: 'var(--fill)', 'clip-path': wipe })
    }
    const placeOf = (point: GraphPoint): number => graph.y(y(point) ?? NaN)
    const isInField = (at: number): boolean => at >= graph.top && at <= graph.base
    return {
      fill: 'var(--fill)',
      class: toneOf(part),
      y: (index) => (isInField(placeOf(points[index])) ? placeOf(points[index]) : null),
    }
  })
}

function drawGround(graph: Graph, curve: Curve<GraphPoint>): void {
  const image = add(graph.image, 'g', { class: 'stack-graph' })
  image.style.cssText = `transform-origin: 0 ${graph.base}px; --time: ${ANIMATION_TIME}ms`
  drawArea({ ...graph, image }, curve, { fill: 'var(--fill)', opacity: 0.45 })
}

function drawLengths(graph: Graph, { samples, x, y }: Curve<GraphPoint>, { event, axis, points }: ShownWorkout): void {
  const placed = samples.flatMap((point, index) => {
    const place = x(point, index)
    const value = y(point, index)
    // What is slower than all that the axis holds has no bar.
    return typeof place === 'number' && graph.y(value ?? NaN) < graph.base ? [{ place, value }] : []
  })
  if (!placed.length) return
  const step = countOf(points, axis, event) > 1 ? stepOf(points, axis, event) : placed[0].place
  drawBars(graph, [{ values: placed.map(({ value }) => value), fill: 'var(--fill)' }], {
    width: (graph.x(step) - graph.x(0)) * (axis === 'lap' ? 0.4 : 0.95),
    time: ANIMATION_TIME,
    apart: 0,
    place: (index) => placed[index].place,
    ground: graph.base,
  })
}
