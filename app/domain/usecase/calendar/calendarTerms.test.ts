/*
 * Checks the figures of weeks and months, the stored display mode, the order of the modes and the
 * sport that belongs to a mode. Before each test the same data is registered: a run in the first
 * week, a pool swim in the second and one goal for running. A figure that lands in the wrong week
 * or sport therefore shows at once.
 */
import { beforeEach, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { CardDisplayStatus } from '@/domain/entity/card/CardDisplayStatus'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import { DispMode, eventOf } from './DispMode'
import module from './module'

const { web, main, datastore, get, asMain } = withDataServices({}, module)
const { RUN, POOL_SWIM, MULTI_SPORTS, UN_DEFINE } = WorkoutEvent

const weeks = [
  { from: '2024-06-03', to: '2024-06-09' },
  { from: '2024-06-10', to: '2024-06-16' },
]
const getWeeks = (event: WorkoutEvent) =>
  asMain(() => get('workoutCalendarTermsDataUseCaseService').getWeeklyDistanceData(weeks, event))

beforeEach(async () => {
  // The swim has 0 in distance and its metres in swimDistance, so 800 comes out only if the second
  // is read.
  const members = [
    { event: RUN, distance: 5000, startDateTime: parseDate('2024-06-04T07:00:00+09:00') },
    { event: POOL_SWIM, distance: 0, swimDistance: 800, startDateTime: parseDate('2024-06-12T07:00:00+09:00') },
  ]
  for (const one of members) {
    await main(datastore.registerWorkoutInfo, web.user, Object.assign(new WorkoutInformationData(), one))
  }
  // Dated the first day of the second week: not yet in force on 9 June, when the first week ends,
  // but in force on the 16th and the 30th.
  const goal = { event: RUN, date: '2024-06-10', goalDistanceWeek: 20_000, goalDistanceMonth: 90_000 }
  await main(datastore.setWorkoutGoalInfo, web.user, goal)
})

test('weeks and months tell how far it was and was to be, in one sport or in all', async () => {
  const [first, second] = [0, 20_000]
  // A distance of 0 was read and means that nobody ran; null would mean a failed read.
  expect(await getWeeks(RUN)).toEqual([
    { distance: 5000, goal: first },
    { distance: 0, goal: second },
  ])
  expect((await getWeeks(POOL_SWIM)).map(({ distance }) => distance)).toEqual([0, 800])
  expect((await getWeeks(UN_DEFINE)).map(({ distance }) => distance)).toEqual([5000, 800])
  // No session is registered, and goals aren't looked up for this event.
  expect(await getWeeks(MULTI_SPORTS)).toEqual(weeks.map(() => ({ distance: 0, goal: 0 })))
  const june = { from: '2024-06-01', to: '2024-06-30' }
  const terms = get('workoutCalendarTermsDataUseCaseService')
  // The goal of the last day counts for the whole month, though it wasn't in force on the first.
  expect(await asMain(() => terms.getMonthlyDistanceData(june, RUN))).toEqual({ distance: 5000, goal: 90_000 })
})

test('the mode is kept as a number for each user; whatever else is stored is the distance', async () => {
  const modes = get('workoutCalendarDispModeUseCaseService')
  const read = () => asMain(() => modes.getCalendarDispMode())
  expect(await read()).toBe(DispMode.DIST)
  asMain(() => modes.setCalendarDispMode(DispMode.POOL_SWIM))
  expect(await read()).toBe(DispMode.POOL_SWIM)
  // One more than the highest mode, OTHER2 with 15. The cast gets it stored, and the read then
  // finds no such mode.
  asMain(() => modes.setCalendarDispMode(16 as DispMode))
  expect(await read()).toBe(DispMode.DIST)
})

test('the sports on the dashboard come first, each once', async () => {
  const order = () => asMain(() => get('workoutCalendarDispModeUseCaseService').getDispSettingOptions())
  const { DISPLAY_ON, DISPLAY_OFF } = CardDisplayStatus
  // Card 0 has no entry in modesOfCards and drops out. Card 3, trekking, is off and comes only
  // among the others.
  const cards = [
    [5, DISPLAY_ON],
    [1, DISPLAY_ON],
    [0, DISPLAY_ON],
    [3, DISPLAY_OFF],
    [13, DISPLAY_ON],
  ].map(([cardId, status], at) => ({ cardId, status, order: at }))
  await main(datastore.setCardDisplayConfigList, web.user, cards)
  const { DIST, EVENT, BIKE, RUN: run, POOL_SWIM: pool, WALK } = DispMode
  // WALK, 3, is the lowest mode left once DIST, EVENT and RUN are taken.
  expect((await order()).slice(0, 6)).toEqual([DIST, EVENT, BIKE, run, pool, WALK])
  expect(new Set(await order()).size).toBe(16)
})

// DIST and EVENT have no namesake among the sports and fall back to UN_DEFINE, which stands for
// all of them.
test.each([
  [DispMode.DIST, UN_DEFINE],
  [DispMode.EVENT, UN_DEFINE],
  [DispMode.INDOOR_BIKE, WorkoutEvent.INDOOR_BIKE],
  [DispMode.MULTI_SPORTS, MULTI_SPORTS],
])('mode %i shows sport %i', (mode, event) => expect(eventOf(mode)).toBe(event))
