/*
 * Checks the ranges, ticks and labels of the two axes of a workout graph as pure functions,
 * without drawing anything. Two helpers build the points: `pointsWith` fills one kind of value,
 * `poolOf` lays out lengths and rests in a pool. The points go to `rangeOfX` or `rangeOfY`, which
 * answer with a range and whether it is empty, or to `labelOfX`, which needs the points to tell a
 * length from a rest. The last tests pass plain numbers to the labels and plain ranges to the
 * ticks.
 */
import { describe, expect, test } from 'vitest'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import type { XKind, YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import { labelOfX, labelOfY } from './axisLabels'
import { rangeOfX, rangeOfY } from './axisRanges'
import { ticksBelow, ticksBeside } from './axisTicks'

const { RUN, POOL_SWIM } = WorkoutEvent
/**
 * Laps count from 1. The computed key stands last, so that for the kind 'lap' the given value
 * replaces the counted one.
 */
const pointsWith = (kind: keyof GraphPoint, values: readonly (number | null)[]): GraphPoint[] =>
  values.map((value, index) => ({ lap: index + 1, [kind]: value }))
const countTo = (last: number): number[] => Array.from({ length: last }, (_, index) => index + 1)

/** Lengths of 25 metres, with a rest at each of the given places. */
function poolOf(count: number, ...rests: number[]): GraphPoint[] {
  // Both run on through the whole map: a length raises them, a rest leaves them as they are. With
  // a rest at 2, four laps have the distances 25, 25, 50, 75 and the length numbers 1, null, 2, 3.
  let [swimLap, distance] = [0, 0]
  return countTo(count).map((lap) => {
    if (rests.includes(lap)) return { lap, distance, swimLap: null, swimKind: SwimKind.REST }
    return { lap, distance: (distance += 25), swimLap: ++swimLap, swimKind: SwimKind.SWIM }
  })
}

describe('the axis beside the graph', () => {
  // The expected ends are a padded low times 0.95 and a padded high times 1.05. For the paces 240
  // and 480 that is 180 * 0.95 = 171 and 540 * 1.05 = 567; for the altitudes 700 and 900 it is 80
  // * 0.95 = 76 and 920 * 1.05 = 966.
  test.each<[YKind, (number | null)[], number, number]>([
    ['hr', [120, 121, null, 122], 111.15, 131.25],
    ['pace', [300, 310, 330], 228, 377.12],
    // A full minute below and nothing above: they are all alike.
    ['pace', [300, 300, 300], 228, 315],
    ['pace', [240, 480], 171, 567],
    ['speed', [20], 18.62, 21.42],
    ['altitude', [10, 50], 0, 840],
    ['altitude', [0, 0], -19, 861],
    ['altitude', [-5, 100], -23.75, 855.75],
    ['altitude', [700, 900], 76, 966],
    ['altitude', [0, 2000], -47.5, 2152.5],
    ['strokes', [1, 2], 0, 9.45],
  ])('%s of %j', (kind, values, low, high) => {
    const { range, isEmpty } = rangeOfY(pointsWith(kind, values), kind, RUN)
    expect(isEmpty).toBe(false)
    // Two decimals are enough, because some expected ends are rounded, such as 377.12.
    expect(range[0]).toBeCloseTo(low, 2)
    expect(range[1]).toBeCloseTo(high, 2)
  })

  // Without a usable value the range still has a width, which depends on the kind. A pace of 0
  // counts as no value here, while an altitude of 0 in the table above is a real one.
  test.each<[YKind, (number | null)[], number]>([
    ['altitude', [null, null], 100],
    ['hr', [null], 100],
    ['pace', [0, null], 60],
    ['swolf', [], 1],
  ])('%s without a value in %j is empty', (kind, values, high) => {
    expect(rangeOfY(pointsWith(kind, values), kind, RUN)).toEqual({ range: [0, high], isEmpty: true })
  })

  // The top comes from the highest `maxHr`, 160 + 1, and the bottom from the lowest `hr`, 120 - 1.
  // Where no length has an average, the lowest `maxHr` takes over the bottom: 140 - 1.
  test('has room for the highest pulse of every length, and does without averages', () => {
    const lengths = [{ hr: 120, maxHr: 150 }, { hr: 130, maxHr: 160 }, { maxHr: 140 }]
    expect(rangeOfY(lengths, 'hr', POOL_SWIM).range).toEqual([119 * 0.95, 161 * 1.05])
    expect(rangeOfY([{ maxHr: 140 }, { maxHr: 150 }], 'hr', POOL_SWIM).range).toEqual([139 * 0.95, 151 * 1.05])
  })

  // The other values lie between 180 and 182, so a low end above 150 shows that the single 12 did
  // not pull the axis down.
  test('stands forty thousand values, one of them a slip of the sensor', () => {
    const run = pointsWith(
      'cadence',
      countTo(40_000).map((at) => (at === 777 ? 12 : 180 + (at % 3))),
    )
    expect(rangeOfY(run, 'cadence', RUN).range[0]).toBeGreaterThan(150)
  })
})

describe('the axis below the graph', () => {
  // Laps run from 0 to two past the last one: 12 gives 14, and 1 gives 3. Kilometres of a run keep
  // their own lowest and highest value and skip the null. A pool adds one length to the distance
  // swum: 16 * 25 + 25 = 425, and with two rests among six laps 4 * 25 + 25 = 125.
  test.each<[string, GraphPoint[], XKind, WorkoutEvent, number, number]>([
    ['twelve laps', pointsWith('lap', countTo(12)), 'lap', RUN, 0, 14],
    ['a single lap', pointsWith('lap', [1]), 'lap', RUN, 0, 3],
    ['kilometres', pointsWith('distance', [0.01, null, 8.4]), 'distance', RUN, 0.01, 8.4],
    ['lengths', poolOf(16), 'distance', POOL_SWIM, 0, 425],
    ['lengths after rests', poolOf(6, 2, 3), 'distance', POOL_SWIM, 0, 125],
  ])('%s', (_, points, kind, event, low, high) => {
    expect(rangeOfX(points, kind, event)).toEqual({ range: [low, high], isEmpty: false })
  })

  // With rests alone the distance stays 0, which counts as empty and gives the substitute range.
  test('nobody has swum who only rested', () => {
    expect(rangeOfX(poolOf(3, 1, 2, 3), 'distance', POOL_SWIM)).toEqual({ range: [0, 1], isEmpty: true })
  })

  // Maps each lap to its text and drops laps whose text is empty, so a lap without a label is
  // missing from the result instead of being ''.
  const labelsOf = (points: GraphPoint[], event: WorkoutEvent, isScrolling = false) => {
    const label = labelOfX({ event, kind: 'lap', points, isScrolling }, 'en')
    return Object.fromEntries(points.map(({ lap }) => [lap, label(lap!)] as const).filter(([, text]) => text))
  }

  test('leaves out numbers of laps that have no room', () => {
    // Object keys are strings, and whole-number keys come in rising order, so the lists can be
    // compared without sorting.
    const numbersOf = (count: number) => Object.keys(labelsOf(pointsWith('lap', countTo(count)), RUN)).map(Number)
    expect(numbersOf(20)).toEqual(countTo(20))
    // Thirty laps keep the first and each second one, fifty the first and each fifth. Lap 1 keeps
    // its number though it is no multiple of the step.
    expect(numbersOf(30)).toEqual([1, ...countTo(15).map((half) => half * 2)])
    expect(numbersOf(50)).toEqual([1, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50])
  })

  test('numbers lengths, and passes a number on from a rest', () => {
    expect(labelsOf(poolOf(4, 2), POOL_SWIM)).toEqual({ 1: '1', 2: 'R', 3: '2', 4: '3' })
    // The places step by six. Place 12 is a rest, so its number moves on to place 13, which holds
    // length 12. From there the numbers are one behind the places: 18 shows 17.
    expect(labelsOf(poolOf(33, 12), POOL_SWIM)).toEqual({ 1: '1', 6: '6', 13: '12', 18: '17', 24: '23', 30: '29' })
    // A scrolling graph has room for closer numbers: 99 and 102 have one, 101 has none.
    const long = labelsOf(poolOf(110), POOL_SWIM, true)
    expect([long[99], long[101], long[102]]).toEqual(['99', undefined, '102'])
  })

  // Both pools end their lengths at 25, 50 and 75. The rest repeats the distance 25 and must not
  // change the labels. Nothing ends at 0, and 100 lies past the last length, so both stay blank.
  test.each([
    ['without a rest', poolOf(3)],
    ['with a rest after the first length', poolOf(4, 2)],
  ])('only names distances at which a length ends, %s', (_, points) => {
    const label = labelOfX({ event: POOL_SWIM, kind: 'distance', points, isScrolling: false }, 'en')
    expect([0, 25, 50, 75, 100].map(label)).toEqual(['', '25', '50', '75', ''])
  })
})

test('values are written as the language has them', () => {
  const minutes = { event: RUN, kind: 'time', points: [], isScrolling: false } as const
  expect([labelOfY('altitude', 'en')(1234.5), labelOfY('altitude', 'fr-CA')(1234.5)]).toEqual(['1,234.5', '1 234,5'])
  expect([labelOfY('pace', 'en')(305), labelOfY('pace', 'ja')(305)]).toEqual(['5:05', '5\'05"'])
  // Hours have two digits below the graph and one beside it: 3725 seconds are 1 hour, 2 minutes
  // and 5 seconds.
  expect([labelOfX(minutes, 'en')(3600), labelOfY('time', 'en')(3725)]).toEqual(['01:00:00', '1:02:05'])
})

// Steps are 30 seconds for a pace and 20 minutes for a run of 2597 seconds, not round decimal
// numbers. The ticks stay inside the range: 240 is the first multiple of 30 above 228.
test('times have the ticks of a clock', () => {
  expect(ticksBeside('pace', [228, 377])).toEqual([240, 270, 300, 330, 360])
  expect([...ticksBelow('time', [0, 2597]).labelled]).toEqual([0, 1200, 2400])
  const { ticks, labelled } = ticksBelow('distance', [0, 8.42])
  expect([...labelled]).toEqual([0, 2, 4, 6, 8])
  // A label needs a tick to stand at, so the labelled values have to be among the ticks.
  expect([...labelled].every((value) => ticks.includes(value))).toBe(true)
})
