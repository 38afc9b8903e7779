/*
 * Turns the comma-separated series of a workout record into points, one per sample, and then into
 * the user's units. `getGraphData` reads the series, sets values that mean none to null by way of
 * `isAbnormality`, and settles which pace and distance a swim shows. `getConvertGraphData` takes
 * such points afterwards, fills rests in the pool and applies the functions of `conversionsFor`.
 * `KEY_LIST` ties the names used in points to the fields of samples and laps.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'

/** Under which names tabs, tiles, tables and graphs know what the records hold. */
export const KEY_LIST = {
  graph: {
    distance: 'distances',
    swimDistance: 'swimDistances',
    time: 'times',
    multiTime: 'times',
    pace: 'pace',
    swimPace: 'swimPace',
    speed: 'speeds',
    cadence: 'pitches',
    stride: 'strides',
    strokes: 'strokeCount',
    altitude: 'altitudes',
    swolf: 'swolf',
    hr: 'heartRates',
    maxHr: 'maxHR',
    swimLap: 'swimLapNumber',
    swimKind: 'swimKind',
    hrStatus: 'heartRateAccuracies',
  },
  lap: {
    lap: 'lapNumber',
    swimKind: 'swimKind',
    time: 'time',
    distance: 'distance',
    splitDistance: 'splitDistance',
    calorie: 'calorie',
    pace: 'pace',
    speed: 'speed',
    cadence: 'pitch',
    stride: 'stride',
    hr: 'aveHR',
    strokes: 'strokeCount',
    strokeRate: 'strokeRate',
    swolf: 'swolf',
  },
} as const satisfies { graph: Record<string, keyof WorkoutGraphData>; lap: Record<string, keyof WorkoutLapData> }

type GraphKey = keyof typeof KEY_LIST.graph
/** `splitTime` counts from the start of the session, `style` is a `SwimStyle`. */
type PointKey = GraphKey | keyof typeof KEY_LIST.lap | 'splitTime' | 'style'

/** One sample of a workout, or one lap. Null is no value, and none that a watch writes for it is left. */
export type GraphPoint = { [Key in PointKey]?: number | null }

type Event = WorkoutEvent | null | undefined
const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM } = WorkoutEvent

const isZero = (value: number): boolean => value === 0
const isNegative = (value: number): boolean => value < 0
const isNoPulse = (value: number): boolean => value === 0 || value === 255
/**
 * Zero is none for a pace or a cadence but a real value for a distance, which is dropped only
 * below zero. Keys without a rule here keep their numbers.
 */
const abnormal: { readonly [Key in PointKey]?: (value: number) => boolean } = {
  distance: isNegative,
  swimDistance: isNegative,
  pace: isZero,
  swimPace: isZero,
  cadence: isZero,
  stride: isZero,
  strokes: isZero,
  swolf: isZero,
  hr: isNoPulse,
  maxHr: isNoPulse,
  speed: (value) => value === 0 || value === -1000,
  altitude: (value) => value <= -1000,
}

/** Whether a value is none. In a pool, rests take no time of their own. */
export function isAbnormality(key: PointKey, event: Event, value: number | null | undefined, swimKind?: unknown) {
  // `read` gives NaN for text that isn't a number, and it is dropped here together with missing
  // values.
  if (value === null || value === undefined || Number.isNaN(value)) return true
  if (key === 'time' && event === POOL_SWIM) return swimKind === SwimKind.REST || value === 0
  return abnormal[key]?.(value) ?? false
}

/** The series side by side. `splitTime` is how long the legs before this one took. */
export function getGraphData(graph: WorkoutGraphData | null, event: Event, splitTime: number): GraphPoint[] {
  if (!graph) return []
  // Empty series drop out, so the loop below doesn't set their keys at all.
  const series = (Object.keys(KEY_LIST.graph) as GraphKey[])
    .map((key) => [key, read(graph[KEY_LIST.graph[key]])] as const)
    .filter(([, values]) => values.length)
  // Without a single series this is -Infinity, which `Array.from` takes as a length of 0.
  const count = Math.max(...series.map(([, values]) => values.length))
  const kinds = read(graph.swimKind)
  const isLeg = WorkoutInformationData.isChildWorkout(event)
  // A pool leg of a session isn't among them and keeps its general pace and distance.
  const isSwim = event === POOL_SWIM || event === OPEN_WATER_SWIM || event === MULTI_OPEN_WATER_SWIM

  return Array.from({ length: count }, (_, at) => {
    const point: GraphPoint = { lap: at + 1 }
    for (const [key, values] of series) {
      const value = values[at]
      // Past the end of a shorter series the value is undefined, which becomes null.
      point[key] = isAbnormality(key, event, value, kinds[at]) ? null : value
    }
    // Has to follow the loop, which reads the time it adds to.
    if (isLeg) point.splitTime = typeof point.time === 'number' ? point.time + splitTime : null
    if (isSwim) {
      // These swims never fall back on the general pace, but they keep the general distance where
      // there is no swum series.
      point.pace = point.swimPace ?? null
      if (graph.swimDistances) point.distance = point.swimDistance
    }
    return point
  })
}

/** `Number('')` would be 0. */
const read = (series: string | null | undefined): (number | null)[] =>
  series ? series.split(',').map((item) => (item.trim() ? Number(item) : null)) : []

/** What a rest in the pool shows is that of the length before it. */
const ofLengthBefore = ['distance', 'pace', 'swimDistance', 'swimPace', 'strokes', 'swolf'] as const

/** The same in the user's units, for the drawing. */
export function getConvertGraphData(points: readonly GraphPoint[], event: Event, unitSystem: UnitSystem): GraphPoint[] {
  const conversions = Object.entries(conversionsFor(event, unitSystem)) as [PointKey, (value: number) => number][]
  // Stays an unconverted point, so that values copied from it go through the conversions below
  // once. Taken from a converted point, 25 m would already be 27.34 yd and be converted again.
  let before = points[0]
  return points.map((point, at) => {
    const converted = { ...point }
    if (event === POOL_SWIM) {
      if (point.swimKind === SwimKind.SWIM) before = point
      // Rests that follow each other copy the same length. A rest at the very start has none
      // before it and keeps its own values.
      if (point.swimKind === SwimKind.REST && at > 0) for (const key of ofLengthBefore) converted[key] = before[key]
    }
    for (const [key, convert] of conversions) {
      const value = converted[key]
      // Null has to stay null, as arithmetic would turn it into 0.
      if (typeof value === 'number') converted[key] = convert(value)
    }
    return converted
  })
}

function conversionsFor(event: Event, unitSystem: UnitSystem): { [Key in PointKey]?: (value: number) => number } {
  const isMetric = unitSystem !== UnitSystem.YARDPOND
  const choose = (digits: number, metric: (value: number) => number, imperial: (value: number) => number) => {
    const convert = isMetric ? metric : imperial
    return (value: number) => UnitConvertUtil.roundFractionDigits(convert(value), digits)
  }
  const same = (value: number): number => value
  const {
    ONE_METER_PER_YARD,
    convertMeterToKirometer,
    convertMeterToMile,
    convertMeterToYard,
    convertMeterToFeet,
    convertCentimeterToInch,
    convertPaceKirometerToMile,
  } = UnitConvertUtil
  // A pool is measured in metres or yards, other distances in kilometres or miles: 25 m become
  // 27.34 yd there, and 10,000 m of a run 6.214 miles.
  const distance =
    event === POOL_SWIM
      ? choose(isMetric ? 0 : 3, same, convertMeterToYard)
      : choose(3, convertMeterToKirometer, convertMeterToMile)
  // Seconds grow over a longer way and shrink over a shorter one: a run's 300 for a kilometre is
  // 483 for a mile, while a swim's 100 is 91 in yards.
  const pace = choose(
    0,
    same,
    isSwimBasedEvent(event) ? (value) => value / ONE_METER_PER_YARD : convertPaceKirometerToMile,
  )
  return {
    distance,
    swimDistance: distance,
    pace,
    swimPace: pace,
    speed: choose(1, convertMeterToKirometer, convertMeterToMile),
    altitude: choose(0, same, convertMeterToFeet),
    stride: choose(0, same, convertCentimeterToInch),
  }
}
