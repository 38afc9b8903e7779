/*
 * Makes rows of text and graph points from the laps of a workout. `getLapData` writes a row for
 * each lap and `getIntervalData` one for each interval, both through the filters, while
 * `getLapGraphData` keeps numbers and nulls. They share the rules below for missing values and for
 * the choice between swum and general distances.
 */
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { Filters } from '@/filter/Filters'
import { isAbnormality, KEY_LIST, type GraphPoint } from './graphPoints'
import { getStyle, convertSwimStyleData } from './swimStyle'

const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM } = WorkoutEvent

/** The texts of a lap or an interval, without units. */
export type LapRow = Readonly<
  Record<'distance' | 'time' | 'restTime' | 'pace' | 'strokes' | 'strokeRate' | 'hr', string> &
    Partial<Record<'lap' | 'interval', string | number | null>> &
    Partial<
      Record<'splitDistance' | 'splitTime' | 'speed' | 'cadence' | 'stride' | 'swolf' | 'calorie' | 'style', string>
    >
>

/**
 * Names of the lap fields that hold numbers, so that `lap[measure]` can be added up without a
 * cast.
 */
type Measure = {
  [Key in keyof WorkoutLapData]-?: NonNullable<WorkoutLapData[Key]> extends number ? Key : never
}[keyof WorkoutLapData]

const isRest = ({ swimKind }: WorkoutLapData): boolean => swimKind === SwimKind.REST
const isKnown = (value: number | null | undefined): value is number => value !== null && value !== undefined
const valuesOf = (laps: readonly WorkoutLapData[], measure: Measure): number[] =>
  laps.map((lap) => lap[measure]).filter(isKnown)
/** Nothing where no lap has a value. */
const sum = (values: readonly number[]): number | undefined =>
  values.length ? values.reduce((all, value) => all + value, 0) : undefined
/**
 * Without values it is undefined, as `sum` is, so nothing gets divided by zero.
 */
const mean = (values: readonly number[]): number | undefined => sum(values.map((value) => value / values.length))
/**
 * Negative values are left out, but 0 counts: -1 alone gives undefined, 0 alone gives 0.
 */
const lengthOf = (laps: readonly WorkoutLapData[], measure: Measure): number | undefined =>
  sum(valuesOf(laps, measure).filter((value) => value >= 0))

/** A watch for swims fills these instead of the general distances, but not always. */
const wasSwum = (laps: readonly WorkoutLapData[], measure: 'swimDistance' | 'swimSplitDistance'): boolean =>
  (lengthOf(laps, measure) ?? 0) > 0
/**
 * Laps keep hundredths here, so 6150 is 61 seconds, and 0 means that there is none.
 */
const splitSeconds = ({ splitTime }: WorkoutLapData): number | null => (splitTime ? Math.floor(splitTime / 100) : null)
/** Laps keep tenths of a stroke per minute. */
const inStrokes = (rate: number | null | undefined): number | null => (isKnown(rate) ? rate / 10 : null)

export function getLapData(filters: Filters, laps: readonly WorkoutLapData[], event: WorkoutEvent): LapRow[] {
  const isPool = event === POOL_SWIM
  const isSwim = isPool || event === OPEN_WATER_SWIM || event === MULTI_OPEN_WATER_SWIM
  // Chosen once for all laps, so the column never mixes both kinds. A lap without a swum distance
  // then shows none.
  const distance = isSwim && wasSwum(laps, 'swimDistance') ? 'swimDistance' : 'distance'
  const splitDistance = isSwim && wasSwum(laps, 'swimSplitDistance') ? 'swimSplitDistance' : 'splitDistance'
  const writeDistance = (meters: number | null | undefined) =>
    isPool ? filters.pooldistance(meters, 'day', true) : filters.distance(meters, 'day', 1, true)
  // Called later apart from `filters`, so neither of the two may depend on `this`.
  const pace = isSwimBasedEvent(event) ? filters.averagepoolpace : filters.averagepace

  return laps.map((lap) => {
    const isPause = isPool && isRest(lap)
    // In a rest every value read from `swum` is missing, so its filter writes the sign for none.
    // Heart rate, split time and style are still read from `lap`.
    const swum: WorkoutLapData = isPause ? {} : lap
    return {
      lap: isPause ? 'R' : isPool ? lap.swimLapNumber : lap.lapNumber,
      distance: writeDistance(swum[distance]),
      splitDistance: writeDistance(swum[splitDistance]),
      time: filters.laptime(swum.time, 'hms'),
      restTime: filters.laptime(isPause ? lap.time : null, 'hms'),
      splitTime: filters.laptime(splitSeconds(lap), 'hms'),
      pace: pace(swum.pace, true),
      speed: filters.speed(swum.speed, true),
      cadence: filters.pitch(swum.pitch, true),
      stride: filters.stride(swum.stride, true),
      calorie: filters.calorie(swum.calorie, 'day', true),
      hr: filters.heartrate(lap.aveHR, true),
      strokes: filters.strokecount(swum.strokeCount, true),
      strokeRate: filters.strokerate(inStrokes(swum.strokeRate), true),
      swolf: filters.swolf(swum.swolf, true),
      style: convertSwimStyleData(getStyle(lap)),
    }
  })
}

/** The laps of a pool swim by their intervals, in the order in which those first appear. */
export function getIntervalData(filters: Filters, laps: readonly WorkoutLapData[]): LapRow[] {
  // A Set keeps the order of insertion. Laps whose number is undefined form a group of their own.
  const numbers = [...new Set(laps.map(({ intervalNumber }) => intervalNumber))]
  return numbers.map((interval) => {
    // The whole list is searched, since the lengths of an interval needn't be adjacent.
    const all = laps.filter(({ intervalNumber }) => intervalNumber === interval)
    const swum = all.filter((lap) => !isRest(lap))
    // Decided for each interval by itself, unlike in `getLapData`: one may count swum distances
    // and the next general ones.
    const distance = wasSwum(all, 'swimDistance') ? 'swimDistance' : 'distance'
    // The mean heart rate covers rests too, but leaves out 0 and 255, which would distort it.
    // Strokes and their rate come from the lengths alone.
    return {
      interval,
      distance: filters.pooldistance(lengthOf(all, distance), 'day', true),
      time: filters.laptime(timeOf(swum), 'hms'),
      restTime: filters.laptime(timeOf(all.filter(isRest)), 'hms'),
      pace: filters.averagepoolpace(mean(valuesOf(swum, 'pace')), true),
      strokes: filters.strokecount(sum(valuesOf(swum, 'strokeCount')), true),
      strokeRate: filters.strokerate(inStrokes(mean(valuesOf(swum, 'strokeRate'))), true),
      hr: filters.heartrate(mean(valuesOf(all, 'aveHR').filter((rate) => !isAbnormality('hr', POOL_SWIM, rate))), true),
    }
  })
}

/** In whole seconds, once the hundredths are added up. */
function timeOf(laps: readonly WorkoutLapData[]): number | undefined {
  const timed = laps.filter(({ time }) => isKnown(time) && time >= 0)
  // Cutting each lap to seconds would lose time: 30.60 and 31.60 make 62 seconds here, but 61 if
  // each were cut first.
  const hundredths = sum(timed.map(({ time, timeCentisecond }) => time! * 100 + (timeCentisecond ?? 0)))
  // Passes undefined on, so that a missing time doesn't become NaN.
  return hundredths && Math.floor(hundredths / 100)
}

/** Laps as points of a graph. */
export function getLapGraphData(laps: readonly WorkoutLapData[], event: WorkoutEvent): GraphPoint[] {
  const isOpenWater = event === OPEN_WATER_SWIM || event === MULTI_OPEN_WATER_SWIM
  const isSwum = isOpenWater && wasSwum(laps, 'swimDistance')
  const isSplitSwum = isOpenWater && wasSwum(laps, 'swimSplitDistance')
  const fields = Object.entries(KEY_LIST.lap) as [keyof typeof KEY_LIST.lap, Measure][]
  return laps.map((lap) => {
    // Neither key is in `KEY_LIST.lap`, so the loop below doesn't overwrite them.
    const point: GraphPoint = { splitTime: splitSeconds(lap), style: getStyle(lap) }
    for (const [key, field] of fields) {
      const value = lap[field]
      point[key] = isAbnormality(key, event, value, lap.swimKind) ? null : value
    }
    // Has to follow the loop, which has just written the general distance.
    if (isSwum) point.distance = lap.swimDistance ?? null
    if (isSplitSwum) point.splitDistance = lap.swimSplitDistance ?? null
    return point
  })
}
