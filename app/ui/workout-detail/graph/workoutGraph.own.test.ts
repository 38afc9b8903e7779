// @vitest-environment jsdom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { Registry } from '@/base/registry'
import { rootScope } from '@/base/Scope'
import { changeLanguage } from '@/base/translation'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { WorkoutDetailUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailUseCaseServiceImplement'
import { filters } from '@/filter/module'
import { WorkoutGraphController } from './WorkoutGraphController'

const { RUN, POOL_SWIM, MULTI_RUN } = WorkoutEvent
/**
 * One entry per sample, separated by commas. The third distance is blank, which gives a sample
 * that has a time and a pace but no place on the distance axis.
 */
const run = {
  distances: '0,1000,,3000',
  times: '0,300,600,900',
  pace: '300,310,320,330',
  heartRates: '90,120,130,3',
}

let registry: Registry
let host: HTMLElement
/**
 * Shared by the tests, so its calls are cleared before each one.
 */
const moved = vi.fn<(axis: string, index: number, size: number) => void>()

beforeAll(() => changeLanguage('en'))
beforeEach(() => {
  // The controller waits on timers before it offers a graph and before it opens the read-out. The
  // tests move the clock themselves, and real time is restored after each.
  vi.useFakeTimers()
  registry = new Registry(filters).put('ApplicationSettingCallService', {
    getLanguage: () => 'en',
    getUnitSystem: () => UnitSystem.METRIC,
  } as Partial<ApplicationSettingCallServiceImplement> as ApplicationSettingCallServiceImplement)
  // jsdom does no layout and reports a size of 0, so the host gets a fixed one to draw into.
  host = Object.defineProperties(document.createElement('div'), {
    clientWidth: { value: 320 },
    clientHeight: { value: 262 },
  })
  moved.mockClear()
})
afterEach(() => void vi.useRealTimers())

/**
 * Makes a controller over services that answer with the given series. A promise passed as `series`
 * is awaited by the async function, which lets a test delay the answer. The default workout 7 is
 * the last of the three legs.
 */
function open(
  event: WorkoutEvent,
  series: WorkoutGraphData | null | Promise<WorkoutGraphData>,
  session?: number,
  isCustomWorkout = false,
  workoutId = 7,
) {
  registry.put('WorkoutDetailUseCaseService', {
    getWorkoutGraphData: async () => series,
    getWorkoutLapData: async () => [],
    getMultiSportsChildren: async () => [
      { workoutId: 5, measurementTime: 600, measurementTimeCentisecond: 50 },
      { workoutId: 6, measurementTime: 1200, measurementTimeCentisecond: 70 },
      { workoutId: 7, measurementTime: 300, measurementTimeCentisecond: 0 },
    ],
  } as Partial<WorkoutDetailUseCaseServiceImplement> as WorkoutDetailUseCaseServiceImplement)
  return registry.make(WorkoutGraphController, { workoutId, event, isCustomWorkout }, session ?? null, () => {})
}

// The legs before workout 7 last 600.50 and 1200.70 seconds. Their hundredths add up to a whole
// second more: 1801.2, read out as 0:30:01 at the first sample. With the 300 seconds of workout 7
// that makes 2101.
test('a leg begins when the legs before it have ended', async () => {
  const graph = open(MULTI_RUN, run, 40)
  await vi.advanceTimersByTimeAsync(700)
  graph.chooseAxis('splitTime')
  // `draw` exists only once the series have arrived and 700 milliseconds have passed, so the clock
  // has to move first.
  graph.draw!(host)
  await vi.advanceTimersByTimeAsync(750)
  expect(graph.splitTime).toBe(2101)
  expect(graph.readOut?.axis.map(({ value }) => value)).toEqual(['0.000', '0:00:00', '0:30:01'])
})

test('series that come late are drawn when they come', async () => {
  const graph = open(RUN, new Promise((resolve) => setTimeout(resolve, 30_000, run)))
  await vi.advanceTimersByTimeAsync(20_000)
  // Undefined means that the series are still awaited; null, in a later test, means that there is
  // nothing to draw.
  expect(graph.draw).toBeUndefined()
  // Together 30,701 milliseconds, just over 700 after the series arrive at 30,000.
  await vi.advanceTimersByTimeAsync(10_701)
  expect([graph.axis, graph.choice.series]).toEqual(['distance', ['pace']])
})

// Each call makes a new controller, so the chosen axis has to outlive the one it was chosen on,
// and to be kept per workout: 7 keeps 'time' while 8 starts with 'distance'.
test('whoever comes back to a workout finds its graph over the chosen axis, and the next one over its own', async () => {
  const come = async (workoutId: number) => {
    const graph = open(RUN, run, undefined, false, workoutId)
    await vi.advanceTimersByTimeAsync(700)
    return graph
  }
  const first = await come(7)
  first.chooseAxis('time')
  expect([(await come(7)).axis, (await come(8)).axis]).toEqual(['time', 'distance'])
})

// The workout that was left has no pace. Had its late series still changed the choice, the next
// graph would not start with pace.
test('a graph whose screen was left neither draws nor changes what the next one shows', async () => {
  const left = open(RUN, { ...run, pace: null })
  left.ended()
  await vi.advanceTimersByTimeAsync(700)
  expect(left.draw).toBeUndefined()
  const next = open(RUN, run)
  await vi.advanceTimersByTimeAsync(700)
  expect(next.choice.series).toEqual(['pace'])
})

test('without series there is nothing to draw', async () => {
  const graph = open(RUN, null)
  await vi.advanceTimersByTimeAsync(700)
  expect(graph.draw).toBeNull()
  // Nobody keeps room for the series of a workout that was written down by hand.
  expect(open(RUN, null, undefined, true).draw).toBeNull()
})

test('a sample without a place on the axis is no part of the line', async () => {
  const graph = open(RUN, run)
  await vi.advanceTimersByTimeAsync(700)
  graph.draw!(host)
  const lines = host
    .querySelector('.line')!
    .getAttribute('d')!
    .match(/M[^M]+/g)!
  // Each M starts a new piece of the path. The sample without a distance breaks the line instead
  // of being bridged: two points before the gap, one after it.
  expect(lines.map((line) => line.split('L').length)).toEqual([2, 1])
})

// A pool starts on the axis of laps, so the first sample is announced as index 0 of 3, and exactly
// once.
test('the read-out opens by itself until it is tapped away, and the map follows', async () => {
  const stop = rootScope.on('change-graph', moved)
  const graph = open(POOL_SWIM, {
    swimLapNumber: '1,,2',
    swimKind: '1,2,1',
    distances: '25,25,50',
    swimPace: '100,,102',
    times: '25,30,26',
    lapIndex: [],
  })
  await vi.advanceTimersByTimeAsync(700)
  graph.draw!(host)
  await vi.advanceTimersByTimeAsync(750)
  expect(moved.mock.calls).toEqual([['lap', 0, 3]])
  // A tap this soon after opening leaves the read-out in place; 400 milliseconds later the same
  // tap closes it.
  graph.onToolTipClicked()
  expect(graph.readOut).toBeDefined()
  await vi.advanceTimersByTimeAsync(400)
  graph.onToolTipClicked()
  // Once tapped away, it stays closed even when another axis is chosen and the graph is drawn
  // anew.
  graph.chooseAxis('distance')
  graph.draw!(host)
  await vi.advanceTimersByTimeAsync(750)
  expect(graph.readOut).toBeUndefined()
  // The root scope outlives the test, so the listener has to be taken off again.
  stop()
})
