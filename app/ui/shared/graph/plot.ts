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

/** The room around the values of an image so wide. */
export const margins = {
  /** "12,000" needs its room also on a narrow phone. */
  activity: (width: number): Margin => ({
    left: Math.max(width * 0.145, 52),
    right: width * 0.045,
    top: 32,
    bottom: 32,
  }),
  trends: (width: number): Margin => ({ left: width * 0.175, right: width * 0.025, top: 25, bottom: 25 }),
}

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

/** What of a list is drawn: a sample without one of the two values interrupts it. */
export interface Curve<Sample> {
  readonly samples: readonly Sample[]
  readonly x: (sample: Sample, index: number) => Value
  readonly y: (sample: Sample, index: number) => Value
}

/**
 * The lines of a curve, in pixels. Nobody sees more of a pixel column than where a line comes in, how far it reaches and
 * where it leaves; only that much is kept of tens of thousands of samples.
 */
export function runsOf<Sample>({ samples, x, y }: Curve<Sample>, scales: Pick<Plot, 'x' | 'y'>): Point[][] {
  const perPixel = Math.abs(scales.x.invert(1) - scales.x.invert(0))
  const columnOf = (index: number, height: Value): number | null => {
    const place = x(samples[index], index)
    return typeof place === 'number' && typeof height === 'number' ? Math.floor(place / perPixel) : null
  }
  const pointAt = (index: number): Point => [scales.x(x(samples[index], index)!), scales.y(y(samples[index], index)!)]

  const runs: Point[][] = []
  let run: Point[] | undefined
  for (let from = 0, to = 0; from < samples.length; from = to) {
    const column = columnOf(from, y(samples[from], from))
    let [low, high, lowest, highest] = [from, from, Infinity, -Infinity]
    for (; to < samples.length; to++) {
      const height = y(samples[to], to)
      if (columnOf(to, height) !== column) break
      if (height! < lowest) [low, lowest] = [to, height!]
      if (height! > highest) [high, highest] = [to, height!]
    }
    if (column === null) run = undefined
    else {
      if (!run) runs.push((run = []))
      const seen = [from, Math.min(low, high), Math.max(low, high), to - 1]
      run.push(...[...new Set(seen)].map(pointAt))
    }
  }
  return runs
}

/** Finds samples by their places on the x axis. Those without one are never found. */
export function finder<Sample>({ samples, x }: Pick<Curve<Sample>, 'samples' | 'x'>) {
  const known: number[] = []
  const reached: number[] = []
  let most = -Infinity
  samples.forEach((sample, index) => {
    const place = x(sample, index)
    if (typeof place !== 'number') return
    // A clock that was set back doesn't lead the search astray.
    if (place > most) most = place
    known.push(index)
    reached.push(most)
  })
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
