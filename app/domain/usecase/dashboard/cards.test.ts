/*
 * Checks the dashboard's cards from the stored data up to what a card shows. Most tests write
 * workouts, days or goals into the data store with `main`, then ask the card service for one card
 * through `read` and compare the part they care about. The clock stands still at a Sunday evening,
 * so that weeks, months and today have known limits. The last tests need no store: they call the
 * bar and figure functions directly with small numbers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import type { Services } from '@/base/registry'
import { CountryCode, UnitSystem, WeekdayId } from '@/domain/entity/constant/settings'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { deviceManager } from '@/domain/manager/device/module'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import { barOfParts, barsOfMind, barToGoal, FULL_EXERCISE } from './cardBars'
import { dashboardCards, DashboardCardID } from './dashboardCards'
import dashboard from './module'
import { figuresOf } from './workoutFigures'

const { datastore, main, web, get, asMain } = withDataServices({}, dashboard, deviceManager)
const { RUN, POOL_SWIM, OPEN_WATER_SWIM, TREADMILL, MULTI_SPORTS, BIKE } = WorkoutEvent

// Only `Date` is faked. Real timers go on running, so asynchronous work in the services isn't held
// up.
beforeEach(() => {
  // A Sunday.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T18:42:00+09:00') })
  Object.assign(get('ApplicationSettingCallService'), {
    getCountry: () => CountryCode.JP,
    getUnitSystem: () => UnitSystem.METRIC,
  } satisfies Partial<Services['ApplicationSettingCallService']>)
})
afterEach(() => void vi.useRealTimers())

/**
 * `start` is month, day and time without the year. `more` is spread last, so it can add fields or
 * replace the ones above it.
 */
const add = (event: WorkoutEvent, start: string, distance: number, more = {}) =>
  main(datastore.registerWorkoutInfo, web.user, {
    event,
    startDateTime: parseDate(`2024-${start}:00+09:00`),
    measurementTime: 1800,
    distance,
    ...more,
  })
const addSession = (start: string) =>
  main(datastore.registerMultiSportsInfo, web.user, {
    startDateTime: parseDate(`2024-${start}:00+09:00`),
    measurementTime: 5400,
    distance: 26_000,
  })
/**
 * The service takes a list of cards and answers with a list, so one card goes in and the first
 * answer comes out. An id that isn't in `dashboardCards` would make this fail.
 */
async function read(id: DashboardCardID) {
  const card = dashboardCards.find((one) => one.id === id)!
  const [data] = await asMain(() => get('dashboardCardDataUseCaseService').getDataSet([card]))
  return data
}

test('a sport has its latest workout, however old, and what was done this week', async () => {
  // Without any workout the sport part is still there, with both of its fields null.
  expect((await read(DashboardCardID.RUN)).sport).toEqual({ total: null, latest: null })
  await add(RUN, '03-03T09:00', 4000)
  // The 3rd of March is the Sunday before the week that began on Monday the 4th, so this run is
  // the latest one but adds nothing to the week.
  const old = (await read(DashboardCardID.RUN)).sport!
  expect([old.total, old.latest?.distance]).toEqual([null, 4000])
  await add(RUN, '03-04T09:00', 5000)
  await add(RUN, '03-10T09:00', 6000)
  expect((await read(DashboardCardID.RUN)).sport?.total).toEqual({ distance: 11_000, goal: null })
  const setGoal = (goalDistanceWeek: number, goalDistanceMonth: number) =>
    main(datastore.setWorkoutGoalInfo, web.user, {
      date: '2024-01-01',
      event: RUN,
      goalDistanceWeek,
      goalDistanceMonth,
    })
  // A weekly goal of 0 counts as none, so the monthly goal is used and the total covers the month:
  // 4000 + 5000 + 6000 = 15,000.
  await setGoal(0, 90_000)
  expect((await read(DashboardCardID.RUN)).sport?.total).toEqual({ distance: 15_000, goal: 90_000 })
  // With both goals set the weekly one wins, and the total is again that of the week: 5000 + 6000
  // = 11,000.
  await setGoal(20_000, 90_000)
  expect((await read(DashboardCardID.RUN)).sport?.total).toEqual({ distance: 11_000, goal: 20_000 })
  // A week that begins on Sunday starts on the 10th itself, which leaves only the 6000 of that
  // day.
  get('ApplicationSettingCallService').getWeekdayId = () => WeekdayId.SUNDAY
  expect((await read(DashboardCardID.RUN)).sport?.total).toEqual({ distance: 6000, goal: 20_000 })
})

test('of all sports the latest counts; a session and its first leg begin together', async () => {
  const latest = async () => (await read(DashboardCardID.ALL_WORKOUT)).sport?.latest?.workoutKind
  expect(await latest()).toBeUndefined()
  await addSession('02-01T09:00')
  expect(await latest()).toBe(MULTI_SPORTS)
  // The plain distance is 0 here; the card is expected to show `swimDistance` instead.
  await add(POOL_SWIM, '03-01T09:00', 0, { swimDistance: 1500, poolSize: 25 })
  expect(await latest()).toBe(POOL_SWIM)
  const { pool, distance } = (await read(DashboardCardID.ALL_WORKOUT)).sport!.latest!
  expect([pool, distance]).toEqual([{ size: 25, unit: 0, turns: null }, 1500])
  // Begins at the same minute as the swim, so the start time alone can't decide; the session has
  // to win.
  await addSession('03-01T09:00')
  expect(await latest()).toBe(MULTI_SPORTS)
})

test('somebody new is greeted, and promised only what their watch measures; others read that today is empty', async () => {
  const greeting = async () => (await read(DashboardCardID.DAILY_ACTIVITY)).greeting
  const wear = (ability: 'isAvailableSimpleActivityData') =>
    vi.spyOn(get('deviceManager'), ability).mockReturnValue(true)
  expect(await greeting()).toEqual(['STR_DASHBOARD-102'])
  wear('isAvailableSimpleActivityData')
  expect(await greeting()).toEqual(['STR_DASHBOARD-102', 'STR_DASHBOARD-102-2'])
  // Such a watch gives a day only once it is over.
  const day = { date: '2024-03-09', steps: 900, serialNumber: 'a', hourItems: [] }
  // The stored day is yesterday's. Today still has nothing, but the user no longer counts as new,
  // so the greeting changes.
  await main(datastore.setSimpleActivityInfo, web.user, day)
  expect(await greeting()).toEqual(['STR_DASHBOARD-104'])
})

test('whoever has run is no longer new, though their watch knows nothing of whole days', async () => {
  // No activity day is stored in this test; the workout alone has to be enough.
  await add(RUN, '03-04T09:00', 5000)
  expect((await read(DashboardCardID.DAILY_ACTIVITY)).greeting).toEqual(['STR_DASHBOARD-104'])
})

test('a day shows what was measured, by the phone’s clock', async () => {
  expect((await read(DashboardCardID.DAILY_ACTIVITY)).day).toBeNull()
  const day = { date: '2024-03-10', steps: 900, totalCalorieOut: 1200, serialNumber: 'a', hourItems: [] }
  await main(datastore.setSimpleActivityInfo, web.user, day)
  // The step goal of 0 must come out as null, while the calorie goal of 2000 stays.
  await main(datastore.setActivityGoalInfo, web.user, { date: '2024-01-01', goalSteps: 0, goalCalorieOut: 2000 })
  // A wellness record of the day before, which must not be taken for today's: exercise, sleep and
  // mind are expected to be null.
  const before = Object.assign(new WellnessActivityInformationData(), { date: '2024-03-09' })
  await main(datastore.setWellnessActivityInfo, web.user, before)
  // `updatedAt` depends on the clock, so it is taken out of the exact comparison and checked below
  // with a minute's tolerance.
  const { updatedAt, ...contents } = (await read(DashboardCardID.DAILY_ACTIVITY)).day!
  expect(contents).toEqual({
    steps: [900],
    stepGoal: null,
    exercise: null,
    calories: [1200],
    calorieGoal: 2000,
    sleep: null,
    mind: null,
  })
  expect(Math.abs(updatedAt!.diffNow().as('minutes'))).toBeLessThan(1)
})

test('stored cards keep their order; of two for one card the later counts, and newer cards follow', async () => {
  const table = get('dashboardCardDisplayTableUseCaseService')
  // Each row is card, status and order. Card 3 is there twice, and the row with order 5 wins over
  // the one with order 1, so it is shown and comes after card 0. Card 99 isn't known and drops
  // out.
  const stored = [
    [3, 1, 5],
    [0, 0, 2],
    [3, 0, 1],
    [99, 1, 3],
  ].map(([cardId, status, order]) => ({ cardId, status, order }))
  await asMain(() => get('cardDisplayConfigListDAOService').setList(stored))
  const chosen = await asMain(() => table.getDisplayTable())
  // Brackets mark a hidden card. Card 0 is hidden by its stored status, although it is usual.
  // Cards without a row follow in the order of `dashboardCards`, and of those only the usual 17,
  // 10 and 11 are shown.
  const ids = chosen.map(({ card, displays }) => (displays ? card.id : `(${card.id})`)).join(' ')
  expect(ids).toBe('(0) 3 17 (1) (4) (7) (15) (2) (5) (16) (13) (14) (12) (6) (8) (9) 10 11')
})

// The bar holds 21,600 seconds and both rows add up to 25,200, so 3600 must go. In the first row
// the left part gives them; in the second the left parts are empty, so the last one does.
test.each([
  [
    [7200, 10_800, 7200],
    [3600, 10_800, 7200],
  ],
  [
    [0, 0, 25_200],
    [0, 0, 21_600],
  ],
])('exercise of %j seconds is cut to %j where the bar ends', (parts, shown) => {
  expect(barOfParts(parts, FULL_EXERCISE).subjectValue).toEqual(shown.map((part) => (part / 21_600) * 100))
})

test('behind a goal there is room for more; without one there is no bar', () => {
  // The bar is 12,500 wide for a goal of 10,000: 12,000 fills 96 percent and the goal stands at
  // 80.
  expect(barToGoal([12_000], 10_000)).toMatchObject({ subjectValue: [96], targetValue: 80 })
  expect(barToGoal([12_000], null)).toBeNull()
  // Each side is cut at 8 hours, so 9 hours fill it, and 1 hour is an eighth, 12.5 percent.
  expect(barsOfMind([9 * 3600, 3600])).toEqual({ leftValue: 100, rightValue: 12.5 })
})

// The columns are the sport, the figures in place of a map, the remaining figures and whether the
// workout was entered by hand. A figure that takes the map's place isn't repeated among the rest,
// as the two `BIKE` rows show.
test.each([
  [RUN, undefined, 'distance time pace calorie heartRate'],
  [BIKE, undefined, 'distance time speed calorie heartRate'],
  [MULTI_SPORTS, undefined, 'distance time calorie heartRate'],
  [OPEN_WATER_SWIM, undefined, 'distance time pace calorie'],
  [POOL_SWIM, 'poolSize turns', 'distance time pace calorie heartRate'],
  [TREADMILL, 'time calorie', 'distance heartRate'],
  [BIKE, 'distance time', 'speed calorie heartRate', true],
])('of sport %i a card tells: in place of a map %s; %s', (workoutKind, field, values, manualFlag = false) => {
  // The calorie value is 0 on purpose of the table: it must still be listed, as a measured figure.
  const measured = { distance: 1, measureTime: 1, pace: 1, speed: 1, calorie: 0, heartRate: { average: 1 } }
  const figures = figuresOf({ workoutKind, manualFlag, ...measured } as never)
  // Where nothing replaces the map the optional call gives undefined, which is what the table
  // holds for those sports.
  expect([figures.inPlaceOfMap?.join(' '), figures.values.join(' ')]).toEqual([field, values])
})
