import './graph.css'
import {
  areaPath,
  barPath,
  linePath,
  plotOf,
  runsOf,
  stack,
  type Curve,
  type Margin,
  type Plot,
  type Range,
  type Value,
} from './plot'

/** An image and its measures. Whatever is drawn later lies over what stands there. */
export interface Graph extends Plot {
  readonly image: SVGElement
}

/** Gives the pixel of a value. */
interface Places {
  readonly x: (value: number) => number
}

type Attributes = Readonly<Record<string, string | number | null | undefined>>

export function add<Tag extends keyof SVGElementTagNameMap>(
  parent: Element,
  tag: Tag,
  attributes: Attributes = {},
  text = '',
): SVGElementTagNameMap[Tag] {
  const element = document.createElementNS('http://www.w3.org/2000/svg', tag)
  for (const [name, value] of Object.entries(attributes)) {
    // The page takes styles that a script sets, but none that come as an attribute.
    if (name === 'style') element.style.cssText = String(value ?? '')
    else if (value !== null && value !== undefined) element.setAttribute(name, String(value))
  }
  element.textContent = text
  parent.append(element)
  return element
}

export const addImage = (host: Element, attributes: Attributes): SVGSVGElement =>
  add(host, 'svg', { class: 'graph-image', 'aria-hidden': 'true', ...attributes })

interface Frame {
  readonly margin: Margin
  /** The values at the edges of the field. */
  readonly x: Range
  readonly y: Range
}

/** As large as its host. */
export function startGraph(host: Element, { margin, x, y }: Frame): Graph {
  const size = { width: host.clientWidth, height: host.clientHeight }
  return { image: addImage(host, size), ...plotOf(size, margin, x, y) }
}

interface Axis {
  readonly ticks: readonly number[]
  /** Two texts stand in two lines. */
  readonly text: (value: number, index: number) => string | readonly string[]
  /** Between the line of a tick and its text. */
  readonly gap?: number
  readonly class?: string
}

/** Below the field. */
interface AxisOfTimes extends Axis {
  /** The tick that stands out. */
  readonly now?: number
}

/** Beside the field. */
interface AxisOfValues extends Axis {
  /** Stands over the topmost value. */
  readonly unit?: string
}

/** How high a digit of the labels is, and how long a tick below the field with and without one. */
const [DIGIT, LABELLED, PLAIN] = [8, 5, 3]

/**
 * Its ticks are those of a ruler. Below each stands one line, or two, or none. Each element costs a slow phone as much as
 * the next, so all ticks are one.
 */
export function drawAxisBelow(
  { image, x, base, left, right }: Pick<Graph, 'image' | 'base' | 'left' | 'right'> & Places,
  { ticks, text, gap = 5, class: name = '', now }: AxisOfTimes,
): void {
  const axis = add(image, 'g', { class: `x-axis ${name}`, transform: `translate(0,${base})` })
  add(axis, 'path', { class: 'domain', d: `M${left} 0H${right}` })
  const ruler = ticks.map((value, index) => {
    // The dot of a day without a number is the tick itself.
    const lines = [text(value, index)].flat().map((line) => (line === '·' ? '' : line))
    if (!lines.some(Boolean)) return `M${x(value)} 0v${PLAIN}`
    const place = { x: x(value), y: LABELLED + gap + DIGIT }
    const isAlone = lines.length === 1
    const label = add(axis, 'text', { ...place, class: value === now ? 'now' : null }, isAlone ? lines[0] : '')
    if (!isAlone) lines.forEach((line, row) => add(label, 'tspan', { x: place.x, y: place.y + row * 10 }, line))
    return `M${x(value)} 0v${LABELLED}`
  })
  add(axis, 'path', { class: 'ruler', d: ruler.join('') })
}

type Field = Pick<Graph, 'image' | 'y' | 'left' | 'right'>

/** On the left its ticks are lines through the whole field. */
export function drawAxisBeside(
  { image, y, left, right }: Field,
  { ticks, text, gap = 13, class: name = '', unit }: AxisOfValues,
  side: 'left' | 'right' = 'left',
): void {
  const [edge, x] = side === 'left' ? [left, -gap] : [right, gap]
  const axis = add(image, 'g', { class: `y-axis ${side} ${name}`, transform: `translate(${edge},0)` })
  if (side === 'left')
    add(axis, 'path', { class: 'levels', d: ticks.map((value) => `M0 ${y(value)}H${right - left}`).join('') })
  let written = Infinity
  ticks.forEach((value, index) => {
    // Two values may stand so close that nobody could read them.
    if (Math.abs(written - y(value)) <= DIGIT) return
    written = y(value)
    add(axis, 'text', { x, y: written + DIGIT / 2 }, String(text(value, index)))
  })
  if (unit && ticks.length) add(axis, 'text', { class: 'unit', x, y: y(ticks.at(-1)!) - 15 }, unit)
}

interface Pill {
  readonly width: number
  readonly top?: number
  readonly height?: number
  /** "over-today" lies over the values instead of behind them. */
  readonly class?: string
}

/** Marks the present hour, day or month, down to the ruler. */
export function drawPill(
  { image, x, base }: Pick<Graph, 'image' | 'base'> & Places,
  at: number,
  { width, top = 10, height = base + 6 - top, class: name = 'rect-today-bar' }: Pill,
): void {
  const round = width / 2
  add(image, 'rect', { class: name, x: x(at) - round, y: top, width, height, rx: round, ry: round })
}

export function drawLevel({ image, y, left, right }: Field, value: number, name: string): void {
  add(image, 'path', { class: name, d: `M${left} ${y(value)}H${right}` })
}

/** The pennant at the end of a goal's line, beside the field. */
export function drawFlag({ image, y, ...edges }: Field, value: number, side: 'left' | 'right' = 'left'): void {
  const out = side === 'left' ? -1 : 1
  add(image, 'path', { class: 'goal-flag', d: `M${edges[side] + out} ${y(value)}v-15l${out * 9} 4l${out * -9} 4` })
}

export function drawGoal(graph: Field, value: number): void {
  drawLevel(graph, value, 'goalLine')
  drawFlag(graph, value)
}

export interface Series {
  readonly values: readonly Value[]
  readonly fill: string
}

interface Bars {
  readonly width: number
  /** Milliseconds in which a bar grows, and by which each begins after the one before. */
  readonly time?: number
  readonly apart?: number
  readonly class?: string
  /** Where a bar stands, if not at its number. */
  readonly place?: (index: number) => number
  /** The pixel from which bars grow, if not from zero. */
  readonly ground?: number
}

/** The first series stands at the foot. Values below zero hang down. */
export function drawBars(
  { image, x, y }: Pick<Graph, 'image' | 'x' | 'y'>,
  series: readonly Series[],
  { width, time = 250, apart = 25, class: name, place = (index) => index, ground = y(0) }: Bars,
): void {
  const graph = add(image, 'g', { class: 'stack-graph' })
  graph.style.cssText = `transform-origin: 0 ${ground}px; --time: ${time}ms`
  // What grows together grows as one: each movement of its own costs a slow phone as much as drawing it.
  const growing: Attributes[][] = []
  stack(series.map(({ values }) => values)).forEach((parts, row) => {
    parts.forEach(({ from, to, isOutermost }, index) => {
      if (from === to) return
      const begin = from ? y(from) : ground
      const out = Math.sign(y(to) - begin)
      // A little white between two parts. The smallest still shows.
      const foot = from ? begin + out * 1.5 : begin
      const end = foot + out * Math.max((y(to) - foot) * out, 0.8)
      const d = barPath(x(place(index)), width, foot, end, isOutermost ? Math.min(4, width / 2.5) : 0)
      ;(growing[index * apart] ??= []).push({ class: name, d, fill: series[row].fill })
    })
  })
  growing.forEach((bars, delay) => {
    const place = bars.length > 1 ? add(graph, 'g') : graph
    for (const attributes of bars) add(place, 'path', attributes)
    ;(graph.lastElementChild as SVGElement).style.animationDelay = `${delay}ms`
  })
}

type Scales = Pick<Graph, 'image' | 'x' | 'y'>

export function drawLine<Sample>(graph: Scales, curve: Curve<Sample>, attributes: Attributes = {}): void {
  add(graph.image, 'path', { class: 'line', d: runsOf(curve, graph).map(linePath).join(''), ...attributes })
}

/** Down to the foot of the field. */
export function drawArea<Sample>(graph: Scales & { base: number }, curve: Curve<Sample>, attributes: Attributes): void {
  const paths = runsOf(curve, graph).map((run) => areaPath(run, graph.base))
  add(graph.image, 'path', { d: paths.join(''), ...attributes })
}

export function drawDots<Sample>(graph: Scales, curve: Curve<Sample>, r: number, attributes: Attributes = {}): void {
  for (const [cx, cy] of runsOf(curve, graph).flat())
    add(graph.image, 'circle', { class: 'dot', cx, cy, r, ...attributes })
}

/** The field between two values. */
export function drawBand({ image, y, left, right }: Field, [low, high]: Range, attributes: Attributes): void {
  add(image, 'rect', { x: left, width: right - left, y: y(high), height: y(low) - y(high), ...attributes })
}

let made = 0
/** Other parts of the image refer to it, and every graph of the page has its own. */
export const newId = (): string => `graph-part-${++made}`

/** What has it as its `clip-path` appears from the left, after a delay. */
export function addWipe({ image, left, right, height }: Graph, time: number, delay = 0): string {
  const id = newId()
  const area = { class: 'wipe', x: left - 5, width: right - left + 10, height }
  add(add(image, 'clipPath', { id }), 'rect', area).style.cssText = `--time: ${time}ms; animation-delay: ${delay}ms`
  return `url(#${id})`
}

/** From one pixel of the image to the next stripe. */
export interface Stripe {
  readonly from: number
  readonly fill: string
}

/** A `fill` whose colour changes from left to right, or from top to bottom. */
export function addStripes({ image, width, height }: Graph, along: 'x' | 'y', stripes: readonly Stripe[]): string {
  const id = newId()
  const length = along === 'x' ? width : height
  const line = { x1: 0, y1: 0, x2: 0, y2: 0, [`${along}2`]: length }
  const gradient = add(image, 'linearGradient', { id, gradientUnits: 'userSpaceOnUse', ...line })
  stripes.forEach(({ from, fill }, index) => {
    for (const edge of [from, stripes[index + 1]?.from ?? length]) {
      add(gradient, 'stop', { offset: edge / length, style: `stop-color: ${fill}` })
    }
  })
  return `url(#${id})`
}
