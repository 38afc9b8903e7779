/*
 * Pins down which series and axes a graph shows. Taps are folded through `toggle`, and rows of
 * workouts run through one service, whose memory of the last tap is what the second group is
 * about. The last group feeds small records to `recordedKinds`, whose set then goes to
 * `firstAxis`, and accuracy bits to `heartRateStatusOf`. Series are mostly compared as one text
 * joined by spaces, so their order counts as well.
 */
import { describe, expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import { HEART_RATE_STATUS_ALL } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import { firstAxis, heartRateStatusOf, recordedKinds } from './recordedKinds'
import {
  toggle,
  WorkoutDetailGraphUseCaseServiceImplement,
  type GraphChoice,
} from './WorkoutDetailGraphUseCaseServiceImplement'

const { RUN, BIKE, POOL_SWIM, OPEN_WATER_SWIM, INDOOR_BIKE, MULTI_RUN } = WorkoutEvent
const all = () => true

describe('a tap on a tile', () => {
  test.each<[string, YKind[], string]>([
    ['each further series replaces the older one', ['hr', 'pace', 'altitude', 'cadence', 'stride'], 'stride cadence'],
    ['the second becomes the first', ['hr', 'pace', 'hr'], 'pace'],
    ['after that the first is older again', ['hr', 'pace', 'hr', 'altitude', 'stride'], 'stride altitude'],
    ['pace and time are never together', ['pace', 'time'], 'time'],
    ['nor where one replaces another', ['hr', 'pace', 'time'], 'time'],
  ])('%s', (_, taps, shown) => {
    // In the first row `hr pace` is full with `due` 0, so altitude takes place 0, cadence place 1
    // and stride place 0 again, which leaves `stride cadence`. `reduce` also hands over an index
    // and the list, which `toggle` ignores.
    expect(taps.reduce(toggle, { series: [], due: 0 }).series.join(' ')).toBe(shown)
  })
})

describe('the next workout', () => {
  /** Opens one after the other and taps what follows it. */
  function shownAfter(...workouts: readonly (readonly [WorkoutEvent, ...YKind[]])[]): string {
    // One service for the whole row, since it remembers the last tap between workouts, and a new
    // one for each row, so that nothing leaks from one case into the next.
    const service = new WorkoutDetailGraphUseCaseServiceImplement()
    let choice: GraphChoice
    for (const [event, ...taps] of workouts) {
      // Taps start from what the workout begins with: a run opens with pace, a tap on hr makes it
      // `pace hr`, and a ride after it turns pace into speed.
      choice = service.initIsGraph(event, all)
      for (const kind of taps) choice = service.setIsGraph(kind, choice, event)
    }
    return choice!.series.join(' ')
  }

  test.each([
    ['a first run shows its pace', [[RUN]], 'pace'],
    ['a first indoor ride its pulse', [[INDOOR_BIKE]], 'hr'],
    ['a ride has the speed of a run', [[RUN, 'hr'], [BIKE]], 'speed hr'],
    ['and a run the pace of a ride', [[BIKE, 'hr'], [POOL_SWIM]], 'pace hr'],
    ['a ride has no cadence', [[RUN, 'pace', 'cadence'], [BIKE]], ''],
    ['whoever chose nothing sees nothing', [[RUN, 'pace'], [BIKE]], ''],
    ['pulse was switched off', [[RUN, 'hr', 'hr'], [INDOOR_BIKE]], ''],
    ['which hides nothing of the next run', [[RUN, 'hr', 'hr'], [INDOOR_BIKE], [RUN]], 'pace'],
    ['whoever has tapped nothing sees what comes first', [[RUN], [INDOOR_BIKE], [BIKE]], 'speed'],
    ['nothing in common', [[INDOOR_BIKE], [OPEN_WATER_SWIM]], 'pace'],
  ] as [string, [WorkoutEvent, ...YKind[]][], string][])('%s', (_, workouts, shown) => {
    expect(shownAfter(...workouts)).toBe(shown)
  })

  test('isn’t touched by one that lacks what it should show', () => {
    const service = new WorkoutDetailGraphUseCaseServiceImplement()
    expect(service.initIsGraph(RUN, (kind) => kind === 'hr').series).toEqual([])
    // Opening a workout remembers nothing, only a tap does, so the empty choice of the call before
    // leaves this one to begin with pace.
    expect(service.initIsGraph(RUN, all).series).toEqual(['pace'])
  })
})

describe('what a workout has', () => {
  const laps = (count: number) => Array.from({ length: count }, (_, index) => ({ lap: index + 1 }))
  const run = { distances: '0,1', times: '0,1', pace: null, heartRates: '90,91' }

  test.each([
    [RUN, run, 0, 'distance time hr'],
    [MULTI_RUN, run, 2, 'distance multiTime splitTime lap hr'],
    [
      POOL_SWIM,
      { swimLapNumber: '1', distances: '25', swimPace: '90', maxHR: '130', times: '22' },
      0,
      'lap distance pace time hr',
    ],
    [OPEN_WATER_SWIM, { distances: '25', pace: '300' }, 0, 'distance'],
  ])('sport %i', (event, data, lapCount, kinds) => {
    expect([...recordedKinds(data, laps(lapCount), event)].join(' ')).toBe(kinds)
  })

  test.each([
    ['nine laps', RUN, 9, { distances: '0', times: '0' }, 'distance'],
    ['ten laps', RUN, 10, { distances: '0', times: '0' }, 'lap'],
    ['no distance', RUN, 1, { times: '0' }, 'time'],
    ['an indoor ride', INDOOR_BIKE, 1, { distances: '0', times: '0' }, 'time'],
    ['an indoor ride without times', INDOOR_BIKE, 1, { distances: '0' }, undefined],
    ['a pool without lengths', POOL_SWIM, 0, { distances: '25' }, 'distance'],
  ])('%s', (_, event, lapCount, data, axis) => {
    expect(firstAxis(recordedKinds(data, laps(lapCount), event), event, lapCount)).toBe(axis)
  })

  // Both low bits must come from the same point: 1 and 2 in two points aren't cold, and 0x82 has
  // just one of them.
  test.each([
    [[1, 2, null], HEART_RATE_STATUS_ALL.OK],
    [[0, 3], HEART_RATE_STATUS_ALL.COLD],
    [[0x82], HEART_RATE_STATUS_ALL.BAD_FITTING],
    [[3, 0x80], HEART_RATE_STATUS_ALL.COLD_AND_BAD_FITTING],
  ])('accuracies %j', (accuracies, status) => {
    expect(heartRateStatusOf(accuracies.map((hrStatus) => ({ hrStatus })))).toBe(status)
  })
})
