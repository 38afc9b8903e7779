/*
 * Checks what the data service gathers for one period from weights, a VO2max and a goal in a
 * datastore, with the activity cards mocked. Before each test the date is set to 15 March 2024 and
 * the values are stored; `look` then asks a new service for the trends. Ages are tested on their
 * own at the end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { localDate } from '@/base/dates'
import { SexId, UnitSystem, WeekdayId } from '@/domain/entity/constant/settings'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { BodyConditionDataUseCaseServiceImplement, getAge } from './BodyConditionDataUseCaseServiceImplement'
import { BodyConditionDispModeType } from './ShownPeriod'

const { datastore, main, its } = withDatastore()
const settings = {
  getUserId: () => 'runner',
  getWeekdayId: () => WeekdayId.MONDAY,
  getUnitSystem: () => UnitSystem.METRIC,
  getSex: () => SexId.FEMALE,
  getDateOfBirth: () => '1980-02-29',
}
const getActivityCardData = vi.fn(() => Promise.resolve({} as ActivityDetailData))
/**
 * The unit is the only setting that varies between calls, so it is laid over the common ones.
 */
const look = (mode: BodyConditionDispModeType, from: string, to: string, unit = UnitSystem.METRIC) => {
  const own = { ...settings, getUnitSystem: () => unit }
  const data = new BodyConditionDataUseCaseServiceImplement(datastore, { getActivityCardData }, own)
  return its.page.run(() => data.getTrends({ mode, start: localDate(from)!, end: localDate(to)! }))
}
const { DISP_MODE_1MONTH: MONTH, DISP_MODE_3MONTH: QUARTER } = BodyConditionDispModeType

beforeEach(async () => {
  // Only the date is faked. Timers run on, so nothing that waits for them gets stuck.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-15T18:42:00') })
  for (const [date, bodyWeight] of [
    ['2023-11-02', 74],
    ['2023-11-30', 72.446],
  ] as const) {
    await main(datastore.setBodyConditionWeight, 'runner', { date, bodyWeight })
  }
  // Stored in tenths: 395 is shown as 39.5.
  await main(datastore.setBodyConditionVo2Max, 'runner', { date: '2023-11-05', vo2Max: 395 })
  await main(datastore.setActivityGoalInfo, 'runner', { date: '2024-01-01', goalWeight: 65 })
})
// Without this the failing list of fat would remain in place for later tests.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

// The latest weight keeps its digits, 72.446, while the one in the list is rounded to 72.4. The
// goal counts although it was set after the month shown.
test('a month of the calendar has its values, and beside them the latest until today', async () => {
  const trends = await look(MONTH, '2023-11-01', '2023-11-30')
  expect(trends.weight).toEqual({
    latest: 72.446,
    goal: 65,
    shownGoal: 65,
    values: [
      { date: '2023-11-30', value: 72.4 },
      { date: '2023-11-02', value: 74 },
    ],
  })
  // At 43 or 44 she is in the row of the forties, where 39.5 is above 38.9 and below 45.2: the
  // fourth band.
  expect([trends.rating.label, trends.vo2max.values[0].value]).toEqual(['STR_TRENDS_VO2MAX-004', 39.5])
  expect([trends.workouts.length, trends.workouts[0].date]).toEqual([30, '2023-11-01'])
  // Nothing was weighed in this period, yet the latest value is there. Only the shown goal is in
  // pounds; the goal itself stays 65.
  const pounds = (await look(MONTH, '2024-02-16', '2024-03-15', UnitSystem.YARDPOND)).weight
  expect(pounds).toEqual({ latest: 72.446, goal: 65, shownGoal: 143.3, values: [] })
})

// The period starts on a Saturday and ends on a Friday, but the 14 weeks reach from a Monday to a
// Sunday.
test('activity is shown in whole weeks', async () => {
  expect((await look(QUARTER, '2023-12-16', '2024-03-15')).activity).toEqual({})
  expect(getActivityCardData).toHaveBeenCalledWith({ mode: 3, from: '2023-12-11', to: '2024-03-17' })
})

test('what can’t be read takes nothing from the others', async () => {
  const failure = new DatastoreComponentServiceError()
  // The last argument is taken as the callback for errors and called at once.
  vi.spyOn(datastore, 'getBodyConditionFatList').mockImplementation((...given) => {
    const fail = given.at(-1) as unknown as (error: Error) => void
    fail(failure as never)
  })
  const trends = await look(MONTH, '2023-11-01', '2023-11-30')
  expect([trends.failure, trends.fat.values, trends.weight.values.length]).toEqual([failure, [], 2])
})

// Who was born on 29 February turns a year older on 1 March if the year has no such day.
test.each([
  ['2000-02-29', '2023-02-28', 22],
  ['2000-02-29', '2023-03-01', 23],
  ['2000-02-29', '2024-02-29', 24],
  ['1990-06-15', '1990-06-14', 0],
  ['', '2024-02-29', 0],
])('who was born on "%s" is on %s %i years old', (birth, day, age) => expect(getAge(birth, localDate(day)!)).toBe(age))
