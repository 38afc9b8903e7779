/*
 * Checks how a search setting becomes the data for a query: days from relative options, metres
 * from the sport's own unit, and nothing at all for what isn't chosen. Settings are built by a
 * helper that lays the given fields over a metric search for runs. The clock is set by hand for
 * the relative days and put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { localDate, parseDate } from '@/base/dates'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { DateSearchOption, DistanceSearchOption, TagSearchOption, TimeSearchOption } from './searchOptions'
import { SearchSetting } from './SearchSetting'

const { METRIC, YARDPOND } = UnitSystem
const { UN_DEFINE, RUN, POOL_SWIM, OPEN_WATER_SWIM, MULTI_SPORTS } = WorkoutEvent
const setting = (members: Partial<SearchSetting> = {}, event = RUN, units = METRIC) =>
  Object.assign(new SearchSetting(units, event), members)
afterEach(() => vi.useRealTimers())

test('days count back from today, and end with a month that is shorter', () => {
  const { TODAY, PAST_WEEK, PAST_MONTH, PAST_YEAR } = DateSearchOption
  // Times just after and just before midnight show that the local day counts. A month before 31
  // March 2024 is 29 February, and a year before 29 February 2024 is the 28th.
  const cases = [
    ['2024-05-10T00:10', TODAY, '2024-05-10'],
    ['2024-05-10T23:50', PAST_WEEK, '2024-05-03'],
    ['2024-03-31T12:00', PAST_MONTH, '2024-02-29'],
    ['2024-02-29T12:00', PAST_YEAR, '2023-02-28'],
  ] as const
  for (const [now, date, from] of cases) {
    vi.setSystemTime(localDate(now)!.toJSDate())
    const today = now.slice(0, 10)
    const days = { from: `${from}T00:00:00Z`, to: `${today}T23:59:59Z` }
    expect(setting({ date }).workoutSearchData()).toMatchObject(days)
    expect(setting({ date }).workoutSearchDataForCooperation()).toMatchObject({ from, to: today })
  }
  // The end that wasn't given stays open.
  const open = setting({ date: DateSearchOption.CUSTOM, customDateTo: parseDate('2024-01-02')! }).workoutSearchData()
  expect([open.from, open.to]).toEqual([undefined, '2024-01-02T23:59:59Z'])
})

test('distances become metres by the sport and the units of the setting', () => {
  const {
    MILE_WITHIN_5,
    MILE_OR_MORE_55,
    YD_BETWEEN_100_500,
    KM_OR_MORE_95,
    KM_BETWEEN_45_95,
    M_OR_MORE_10000,
    CUSTOM,
  } = DistanceSearchOption
  // Five miles are 8046.72 m, which a run rounds to 8047 and open water keeps. 100 yards are 91.44
  // m.
  const cases: [DistanceSearchOption, WorkoutEvent, UnitSystem, number | undefined, number | undefined][] = [
    [MILE_WITHIN_5, RUN, YARDPOND, undefined, 8047],
    [MILE_WITHIN_5, OPEN_WATER_SWIM, YARDPOND, undefined, 8046.72],
    [MILE_OR_MORE_55, RUN, YARDPOND, 88_514, undefined],
    [YD_BETWEEN_100_500, POOL_SWIM, YARDPOND, 91.44, 457.2],
    [KM_BETWEEN_45_95, UN_DEFINE, METRIC, 45_000, 95_000],
    [KM_OR_MORE_95, RUN, METRIC, 95_000, undefined],
    [M_OR_MORE_10000, POOL_SWIM, METRIC, 10_000, undefined],
    [CUSTOM, RUN, METRIC, 2500, undefined],
  ]
  for (const [distance, event, units, minDistance, maxDistance] of cases) {
    // Custom ends are present in each case, so the presets also prove that they ignore them. The
    // null maximum must come out undefined.
    const search = setting({ distance, customMinDistance: 2.5, customMaxDistance: null }, event, units)
    const { minDistance: least, maxDistance: most } = search.workoutSearchData()
    expect([least, most]).toEqual([minDistance, maxDistance])
  }
})

test('what isn’t chosen restricts nothing', () => {
  const isGiven = (search: SearchSetting) =>
    Object.entries(search.workoutSearchData()).flatMap(([name, value]) => (value === undefined ? [] : [name]))
  expect(isGiven(setting({ customMinTime: 5, customMinDistance: 5 }, UN_DEFINE))).toEqual([])
  expect(isGiven(setting({}, MULTI_SPORTS))).toEqual(['event'])
  const chosen = setting({ time: TimeSearchOption.OR_MORE_2HOUR, tag: TagSearchOption.RACE })
  // Two hours are 7200 seconds, and the order of the tags is compared too.
  expect(chosen.workoutSearchData()).toMatchObject({ minTime: 7200, maxTime: undefined, tagArray: [2, 5, 4, 3] })

  // The first flag counts the sport, the second doesn't. An empty name specifies nothing, but a
  // single space does.
  const cases = [
    [setting(), true, false],
    [setting({}, UN_DEFINE), false, false],
    [setting({ name: '' }, UN_DEFINE), false, false],
    [setting({ name: ' ' }, UN_DEFINE), true, true],
    [chosen, true, true],
  ] as const
  for (const [one, all, others] of cases)
    expect([one.isSpecified(), one.isSpecifiedWithoutEvent()]).toEqual([all, others])
})

test('a long word is cut without half an emoji at its end, also in a copy alone', () => {
  // The emoji takes two UTF-16 units, so the name has 51. A cut at 50 would split it, hence 49
  // remain.
  const original = setting({ name: `${'a'.repeat(49)}🏃` })
  const copy = original.copy()
  // Building the search data shortens the name of the setting itself, here the copy; the original
  // keeps its 51.
  expect(copy.workoutSearchData().searchWord).toBe('a'.repeat(49))
  expect([copy.name?.length, original.name?.length]).toEqual([49, 51])
})
