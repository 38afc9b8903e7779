import { bisectLeft, ticks } from 'd3-array'

export type Range = readonly [low: number, high: number]
export type Point = readonly [x: number, y: number]
export type Value = number | null | undefined

/** Turns values into pixels. */
export interface Scale {
  (value: number): number
  readonly invert: (pixel: number) => number
  /** About so many round values between the ends. */
  readonly ticks: (count?: number) => number[]
}

export function linear([low, high]: Range, [from, to]: Range): Scale {
  const step = (to - from) / (high - low || 1)
  return Object.assign((value: number) => from + (value - low) * step, {
    invert: (pixel: number) => low + (pixel - from) / step,
    ticks: (count = 10) => ticks(low, high, count),
  })
}

/** Equal places for so many bars: each stands in the middle of its own, at its number from 0. */
export const slots = (count: number): Range => [-0.5, count - 0.5]

export interface Size {
  readonly width: number
  readonly height: number
}

export interface Margin {
  readonly left: number
  readonly right: number
  readonly top: number
  readonly bottom: number
}

/** An image with the field in which its values stand. */
export interface Plot extends Size {
  readonly left: number
  readonly right: number
  readonly top: number
  readonly base: number
  readonly x: Scale
  readonly y: Scale
}

export function plotOf({ width, height }: Size, margin: Margin, x: Range, y: Range): Plot {
  const { left, top } = margin
  const [right, base] = [width - margin.right, height - margin.bottom]
  return { width, height, left, right, top, base, x: linear(x, [left, right]), y: linear(y, [base, top]) }
}

/** The room that graphs leave at their sides for what stands there. */
export const sides = {
  /** "12,000" needs its room also on a narrow phone. */
  activity: (width: number) => ({ left: Math.max(width * 0.145, 52), right: width * 0.045 }),
  trends: (width: number) => ({ left: width * 0.175, right: width * 0.025 }),
} as const

interface Part {
  readonly from: number
  readonly to: number
  readonly isOutermost: boolean
}

/** Each value stands upon those of the series before it; negative ones hang down in the same way. */
export function stack(series: readonly (readonly Value[])[]): Part[][] {
  const ends = series[0]?.map(() => [0, 0]) ?? []
  const sideOf = (value: number) => (value < 0 ? 1 : 0)
  const ranges = series.map((values) =>
    values.map((value, index) => {
      const size = value ?? 0
      const from = ends[index][sideOf(size)]
      return { from, to: (ends[index][sideOf(size)] += size) }
    }),
  )
  return ranges.map((row) =>
    row.map(({ from, to }, index) => ({ from, to, isOutermost: ends[index][sideOf(to - from)] === to })),
  )
}

const short = (pixels: number): number => Math.round(pixels * 10) / 10

/** A bar that is round at its end alone. */
export function barPath(middle: number, width: number, foot: number, end: number, radius: number): string {
  const [left, right] = [short(middle - width / 2), short(middle + width / 2)]
  const round = short(Math.min(radius, width / 2, Math.abs(end - foot)))
  const [top, neck] = [short(end), short(end + round * Math.sign(foot - end))]
  return `M${left} ${short(foot)}V${neck}Q${left} ${top} ${left + round} ${top}H${right - round}Q${right} ${top} ${right} ${neck}V${short(foot)}Z`
}

/** A single point is seen where the line has round ends. */
export const linePath = (points: readonly Point[]): string =>
  `M${points.map(([x, y]) => `${short(x)} ${short(y)}`).join('L')}${points.length > 1 ? '' : 'h0'}`

export const areaPath = (points: readonly Point[], base: number): string =>
  `${linePath(points)}V${short(base)}H${short(points[0][0])}Z`

/** Splits a list where the neighbours don't belong together. */
function split<Item>(items: readonly Item[], belong: (item: Item, next: Item) => boolean): Item[][] {
  const groups: Item[][] = []
  items.forEach((item, index) => {
    if (index && belong(items[index - 1], item)) groups.at(-1)!.push(item)
    else groups.push([item])
  })
  return groups
}

/** Nobody sees more of a pixel column than where the line comes in, how far it reaches, and where it leaves. */
const thin = (points: readonly Point[]): Point[] =>
  split(points, ([x], [next]) => Math.floor(x) === Math.floor(next)).flatMap((column) => {
    if (column.length < 5) return column
    const byHeight = (one: Point, other: Point): Point => (one[1] < other[1] ? one : other)
    const byDepth = (one: Point, other: Point): Point => (one[1] > other[1] ? one : other)
    return [column[0], column.reduce(byHeight), column.reduce(byDepth), column.at(-1)!]
  })

/** What of a list is drawn: a sample without one of the two values interrupts it. */
export interface Curve<Sample> {
  readonly samples: readonly Sample[]
  readonly x: (sample: Sample, index: number) => Value
  readonly y: (sample: Sample, index: number) => Value
}

export function runsOf<Sample>({ samples, x, y }: Curve<Sample>, scales: Pick<Plot, 'x' | 'y'>): Point[][] {
  const runs: Point[][] = [[]]
  samples.forEach((sample, index) => {
    const [across, up] = [x(sample, index), y(sample, index)]
    if (typeof across === 'number' && typeof up === 'number') runs.at(-1)!.push([scales.x(across), scales.y(up)])
    else if (runs.at(-1)!.length) runs.push([])
  })
  return runs.filter((run) => run.length).map(thin)
}

/** Finds samples by their values on the x axis. Those without one are never found. */
export function finder(values: readonly Value[]) {
  const known = values.flatMap((value, index) => (typeof value === 'number' ? [index] : []))
  let most = -Infinity
  // A clock that was set back doesn't lead the search astray.
  const reached = known.map((index) => (most = Math.max(most, values[index]!)))
  const indexBefore = (value: number): number => bisectLeft(reached, value, 1) - 1
  return {
    /** The last one before the value, else the first one of all. */
    before: (value: number): number | undefined => known[indexBefore(value)],
    /** The one before where both are as near. */
    nearest(value: number): number | undefined {
      const index = indexBefore(value)
      const isNextNearer = reached[index + 1] - value < value - reached[index]
      return known[isNextNearer ? index + 1 : index]
    },
  }
}
