/*
 * Feeds comma-separated series to `getGraphData` and checks the points, then checks what
 * `getConvertGraphData` makes of points in metric and imperial units. The cases cover values that
 * stand for none, series of unequal length, the session time of a leg, the choice between swum and
 * general series, and rests in a pool.
 */
import { expect, test } from 'vitest'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { getConvertGraphData, getGraphData, type GraphPoint } from './graphPoints'

const { RUN, POOL_SWIM, OPEN_WATER_SWIM, MULTI_RUN, MULTI_POOL_SWIM } = WorkoutEvent
const { METRIC, YARDPOND } = UnitSystem
const { SWIM, REST } = SwimKind

test.each<[series: keyof WorkoutGraphData, key: keyof GraphPoint, text: string, values: (number | null)[]]>([
  ['heartRates', 'hr', '255,0,,256,60', [null, null, null, 256, 60]],
  ['speeds', 'speed', '-1000,0,9000', [null, null, 9000]],
  ['altitudes', 'altitude', '-1000,-32767,-999,0', [null, null, -999, 0]],
  ['distances', 'distance', '0,-1,5.5', [0, null, 5.5]],
  ['pitches', 'cadence', '0, ,170', [null, null, 170]],
  ['times', 'time', '0,,60', [0, null, 60]],
])('of %s, what a watch writes for no value is none', (series, key, text, values) => {
  expect(getGraphData({ [series]: text }, RUN, 0).map((point) => point[key])).toEqual(values)
})

test('a shorter series has no value at the end', () => {
  // The longest series sets the number of points, here three.
  const points = getGraphData({ distances: '0,1,2', heartRates: '60' }, RUN, 0)
  expect(points.map(({ lap, distance, hr }) => [lap, distance, hr])).toEqual([
    [1, 0, 60],
    [2, 1, null],
    [3, 2, null],
  ])
})

test('only a leg knows the time of its session, where it has one of its own', () => {
  const splits = (event: WorkoutEvent) =>
    getGraphData({ times: '0,,30' }, event, 2400).map(({ splitTime }) => splitTime)
  // The 2400 seconds are added to each time, 30 making 2430, but a missing time stays null instead
  // of becoming 2400.
  expect(splits(MULTI_RUN)).toEqual([2400, null, 2430])
  expect(splits(RUN)).toEqual([undefined, undefined, undefined])
})

test.each([
  ['swum distances count where there are some', OPEN_WATER_SWIM, '40,90', [40, 90]],
  ['else the general ones', OPEN_WATER_SWIM, null, [50, 100]],
  ['a leg in a pool keeps both general ones', MULTI_POOL_SWIM, '40,90', [50, 100]],
])('%s', (_, event, swimDistances, distances) => {
  // The general pace is given too, so that 110 proves it was replaced. The empty item after the
  // comma becomes null and doesn't fall back on 310.
  const points = getGraphData({ distances: '50,100', swimDistances, pace: '300,310', swimPace: '110,' }, event, 0)
  expect(points.map(({ distance }) => distance)).toEqual(distances)
  expect(points.map(({ pace }) => pace)).toEqual(event === MULTI_POOL_SWIM ? [300, 310] : [110, null])
})

test.each<[event: WorkoutEvent, key: keyof GraphPoint, stored: number, metric: number, imperial: number]>([
  [RUN, 'distance', 10_000, 10, 6.214],
  [POOL_SWIM, 'distance', 25, 25, 27.34],
  [RUN, 'pace', 300, 300, 483],
  [POOL_SWIM, 'pace', 100, 100, 91],
  [RUN, 'speed', 12_345, 12.3, 7.7],
  [RUN, 'stride', 100, 100, 39],
  [RUN, 'altitude', 100, 100, 328],
  [RUN, 'hr', 151.4, 151.4, 151.4],
])('in sport %i a %s of %d is drawn as %d or %d', (event, key, stored, metric, imperial) => {
  // Heart rates have no conversion, so 151.4 isn't even rounded, while a pool pace of 100 shrinks
  // to 91, as a yard is shorter than a metre.
  const draw = (units: UnitSystem) => getConvertGraphData([{ [key]: stored }], event, units)[0][key]
  expect([draw(METRIC), draw(YARDPOND)]).toEqual([metric, imperial])
})

test('a rest in the pool is drawn with the length before it, and takes no time of its own', () => {
  const series = {
    distances: '5,25,50,50,75',
    times: '9,30,60,90,120',
    swimKind: [REST, SWIM, SWIM, REST, SWIM].join(),
  }
  const points = getGraphData(series, POOL_SWIM, 0)
  expect(points.map(({ time }) => time)).toEqual([null, 30, 60, null, 120])
  // The last rest gets a distance of 99 to prove that it is replaced by the 50 of the length
  // before it. The rest at the start has no length before it and keeps its 5.
  const drawn = getConvertGraphData([...points.slice(0, 3), { ...points[3], distance: 99 }], POOL_SWIM, METRIC)
  expect(drawn.map(({ distance }) => distance)).toEqual([5, 25, 50, 50])
})
