/*
 * Simulates a swim in a 25 m pool as a flat list of lengths and rests, from which everything else
 * is derived. swim draws the list, lapsOf turns it into laps with running totals, and makePoolSwim
 * sums it up and reads the graph off the laps column by column. Laps, graph points and heart rates
 * therefore share one index, and the order of the list must be kept throughout.
 */
import type { DateTime } from '@/base/dates'
import { Mode, PoolSizeUnit, SmoothWorkoutEvent, SwimKind, SwimStyle } from '@/domain/entity/workout/workoutDefine'
import type { Workout } from '@sandbox/watch/codec/records'
import { crawl, strokeTimeOf } from './asSwim'
import type { Chance } from './Chance'
import { average } from './laps'
import { caloriesOf, trainingEffectOf, zones, zoneTimesOf } from './person'
import { spanOf } from './span'

const poolSize = 25

interface Length {
  readonly kind: SwimKind
  /**
   * The number of the set, from 1. A rest belongs to the set before it.
   */
  readonly interval: number
  readonly seconds: number
  readonly strokes: number
  readonly heartRate: number
}

/** Sets of a few lengths with a rest behind each. Every length and every rest is a lap and a point of the graph. */
export function makePoolSwim(start: DateTime, chance: Chance): Workout {
  const lengths = swim(chance)
  // Rests count towards the duration, the calories and the heart rate, but not towards the
  // distance, the pace or the strokes, which rest on this list.
  const swum = lengths.filter(({ kind }) => kind === SwimKind.SWIM)
  const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0)
  const seconds = sum(lengths.map((length) => length.seconds))
  const swimTime = sum(swum.map((length) => length.seconds))
  const strokes = sum(swum.map((length) => length.strokes))
  // One rate per lap, rests included. zoneTimesOf gives each entry the same share of the time,
  // however long the lap took.
  const heartRates = lengths.map(({ heartRate }) => heartRate)
  const distance = swum.length * poolSize
  const laps = lapsOf(lengths)
  const strokeRate = Math.round((strokes * 60) / swimTime)
  // One member of the laps as a column of the graph.
  const series = <Name extends keyof (typeof laps)[number]>(name: Name) => laps.map((lap) => lap[name])
  return {
    information: {
      ...spanOf(start, seconds, 0, distance),
      event: SmoothWorkoutEvent.POOL_SWIM,
      isChildWorkout: false,
      swimTime: Math.floor(swimTime),
      swimTimeCentisecond: Math.round((swimTime % 1) * 100),
      swimDistance: distance,
      poolSize,
      poolSizeUnit: PoolSizeUnit.METRE,
    },
    detail: {
      ...crawl,
      mode: Mode.POUND,
      lapCount: laps.length,
      restNumber: laps.length - swum.length,
      intervalCount: laps.at(-1)!.intervalNumber,
      calorie: caloriesOf(seconds, average(heartRates)),
      avePulse: average(heartRates),
      maxHR: Math.max(...heartRates),
      swimPace: Math.round((swimTime * 100) / distance),
      totalStroke: strokes,
      averagesStroke: Math.round(strokes / swum.length),
      averagesStrokeRate: strokeRate,
      averagesStrokeTime: strokeTimeOf(strokeRate),
      averagesSwolf: Math.round((swimTime + strokes) / swum.length),
      ...zoneTimesOf(heartRates, seconds),
      ...trainingEffectOf(seconds, average(heartRates)),
    },
    zones,
    laps,
    graph: {
      times: series('time'),
      timesCentisecond: series('timeCentisecond'),
      distances: series('swimSplitDistance'),
      swimDistances: series('swimSplitDistance'),
      swimPace: series('pace'),
      strokeCount: series('strokeCount'),
      swolf: series('swolf'),
      heartRates,
      maxHR: series('maxHR'),
      swimLapNumber: series('swimLapNumber'),
      swimKind: series('swimKind'),
      totalDistance: distance,
      totalSwimDistance: distance,
      lapIndex: laps.map(({ lapNumber }, graphIndex) => ({ lapNumber, graphIndex })),
    },
    track: null,
  }
}

function swim(chance: Chance): Length[] {
  const pace = chance.between(27, 33)
  // Eight lengths first, four last, and sets of one common size between, since fill gets a single
  // draw. Five sets of 4 between make 32 lengths, 800 m, and with 6 rests 38 laps.
  const sets = [8, ...Array<number>(chance.whole(5, 12)).fill(chance.happens(0.5) ? 4 : 8), 4]
  return sets.flatMap((count, set) => {
    // The first and the last set are easier: a rate of 128 becomes 115 there.
    const strain = set === 0 || set === sets.length - 1 ? 0.9 : 1
    // Rounding to hundredths here lets lapsOf add up whole centiseconds.
    const length = (kind: SwimKind, seconds: number, strokes: number, heartRate: number): Length => ({
      kind,
      interval: set + 1,
      seconds: Math.round(seconds * 100) / 100,
      strokes,
      heartRate: Math.round(heartRate * strain),
    })
    // The heart rate climbs by 4 with each length of a set and stays at 152 from the seventh on,
    // before strain is applied.
    const lengths = Array.from({ length: count }, (_, index) =>
      length(SwimKind.SWIM, pace * chance.between(0.96, 1.05), chance.whole(17, 21), 128 + 4 * Math.min(index, 6)),
    )
    // The last set has no rest behind it, so the recording ends with a swum length.
    if (set < sets.length - 1) lengths.push(length(SwimKind.REST, chance.between(15, 40), 0, 122))
    return lengths
  })
}

function lapsOf(lengths: readonly Length[]) {
  // Running totals over the laps in their order. A rest adds its time, but repeats the distance
  // and the swim lap number of the length before.
  let [splitTime, splitDistance, swimLapNumber] = [0, 0, 0]
  return lengths.map(({ kind, interval, seconds, strokes, heartRate }, index) => {
    const isSwim = kind === SwimKind.SWIM
    splitTime += Math.round(seconds * 100)
    if (isSwim) splitDistance += poolSize
    if (isSwim) swimLapNumber++
    const strokeRate = Math.round((strokes * 60) / seconds)
    // A length of 30 s with 19 strokes has a pace of 120 seconds per 100 m and a swolf of 49. The
    // style of a rest must follow the spread of crawl, or crawl could override it.
    return {
      lapNumber: index + 1,
      swimLapNumber,
      intervalNumber: interval,
      endPoint: index + 1,
      swimKind: kind,
      time: Math.floor(seconds),
      timeCentisecond: Math.round((seconds % 1) * 100),
      splitTime,
      distance: isSwim ? poolSize : 0,
      splitDistance,
      swimDistance: isSwim ? poolSize : 0,
      swimSplitDistance: splitDistance,
      calorie: caloriesOf(seconds, heartRate),
      pace: isSwim ? Math.round((seconds * 100) / poolSize) : 0,
      aveHR: heartRate,
      maxHR: heartRate + 3,
      strokeCount: strokes,
      strokeRate: strokeRate * 10,
      strokeTime: isSwim ? strokeTimeOf(strokeRate) : 0,
      swolf: isSwim ? Math.round(seconds) + strokes : 0,
      ...crawl,
      ...(!isSwim && { swimStyle: SwimStyle.REST }),
    }
  })
}
