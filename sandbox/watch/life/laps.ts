/*
 * Divides the points of a workout into laps and sums up each one. Marks from `cutLaps` are meant
 * to be taken in pairs, the first pair starting at `beginning`, and `lapOf` turns such a pair into
 * a lap record.
 */
import type { Sample } from './movement'
import { caloriesOf } from './person'

/** A moment of the workout, between two points perhaps. */
export interface Mark {
  readonly time: number
  readonly distance: number
  /** How many points lie behind it. */
  readonly points: number
}
export const beginning: Mark = { time: 0, distance: 0, points: 0 }

/** Where the laps end: full ones after exactly their length, then what is left. */
export function cutLaps(samples: readonly Sample[], length: number): Mark[] {
  const marks: Mark[] = []
  for (const [index, { time, distance }] of samples.entries()) {
    const mark = (marks.length + 1) * length
    if (distance < mark) continue
    // The first point lies at distance 0, short of any mark, so there is a point before this one.
    const before = samples[index - 1]
    // With marks every 1000 metres and points at 990 m after 300 s and 1010 m after 305 s, the
    // part is 0.5 and the lap ends at 302.5 s.
    const part = (mark - before.distance) / (distance - before.distance)
    // The point that crosses the mark counts for the lap it ends. One point ends one lap at most,
    // so a lap must be longer than the way between two points.
    marks.push({ time: before.time + part * (time - before.time), distance: mark, points: index + 1 })
  }
  const { time, distance } = samples.at(-1)!
  if (distance > marks.length * length) marks.push({ time, distance, points: samples.length })
  return marks
}

export function lapOf(samples: readonly Sample[], from: Mark, to: Mark, lapNumber: number) {
  // A short rest may have no point of its own; it then borrows the last one, as averages and
  // extremes need at least one value.
  const points = samples.slice(Math.min(from.points, to.points - 1), to.points)
  const [seconds, distance] = [to.time - from.time, to.distance - from.distance]
  const rates = points.map((point) => point.heartRate)
  const pitch = average(points.map((point) => point.pitch))
  const steps = Math.round((pitch * seconds) / 60)
  return {
    lapNumber,
    endPoint: to.points,
    time: Math.floor(seconds),
    timeCentisecond: Math.floor((seconds % 1) * 100),
    splitTime: Math.round(to.time * 100),
    distance: Math.round(distance),
    splitDistance: Math.round(to.distance),
    calorie: caloriesOf(seconds, average(rates)),
    pace: Math.round((seconds * 1000) / distance),
    speed: Math.round((distance * 3600) / seconds),
    pitch,
    stride: steps && Math.round((distance * 100) / steps),
    steps,
    aveHR: average(rates),
    maxHR: Math.max(...rates),
    minHR: Math.min(...rates),
    ...climbOf(points),
  }
}

function climbOf(points: readonly Sample[]) {
  // Points without a place are left out, so indoors both sums are 0.
  const heights = points.flatMap(({ place }) => (place ? [place.altitude] : []))
  const climbs = heights.slice(1).map((height, index) => height - heights[index])
  const sum = (sign: 1 | -1) => Math.round(climbs.reduce((total, climb) => total + Math.max(sign * climb, 0), 0))
  return { ascentAltitude: sum(1), descentAltitude: sum(-1) }
}

/**
 * Rounded to a whole number; an empty list gives NaN.
 */
export const average = (values: readonly number[]): number =>
  Math.round(values.reduce((sum, value) => sum + value, 0) / values.length)
