import { beforeAll, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { changeLanguage } from '@/base/translation'
import { LanguageCode, PFDateTimeFormat, TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { Filters } from '@/filter/Filters'
import { WorkoutDetailDataUseCaseServiceImplement } from './WorkoutDetailDataUseCaseServiceImplement'

const { EN, JA } = LanguageCode
const { TWELVE_TENSE, FULL_TENSE } = TimeStyle
const { RUN, POOL_SWIM, OPEN_WATER_SWIM, MULTI_POOL_SWIM, MULTI_BIKE, MULTI_WALK } = WorkoutEvent

function dataFor(language: LanguageCode = EN, timeStyle: TimeStyle = FULL_TENSE) {
  const settings = {
    getLanguage: () => language,
    getTimeStyle: () => timeStyle,
    getUnitSystem: () => UnitSystem.METRIC,
    getDateTimeFormat: () => PFDateTimeFormat.DMY_SLASH,
  } as ApplicationSettingCallServiceImplement
  return new WorkoutDetailDataUseCaseServiceImplement(new Filters(settings), settings)
}
beforeAll(() => changeLanguage('en'))

const [start, end] = ['2024-06-09T07:05:00-05:00', '2024-06-09T20:10:00-05:00'].map(parseDate)
test.each([
  [EN, FULL_TENSE, end, 'Sun 09/06/2024', '7:05 - 20:10'],
  [EN, TWELVE_TENSE, end, 'Sun 09/06/2024', '7:05 am - 8:10 pm'],
  [JA, FULL_TENSE, null, '09/06/2024 Sun', '7:05'],
])('by the clock of the place, in %s with %s hours', (language, style, endDateTime, date, time) => {
  const heading = dataFor(language, style).getMapData({ startDateTime: start, endDateTime })
  expect(heading).toEqual({ title: null, date, time })
})

test.each([
  [RUN, '9.000'],
  [OPEN_WATER_SWIM, '8.000'],
  [MULTI_POOL_SWIM, '9.000'],
  [POOL_SWIM, '8,000'],
])('in sport %i the way is %s long', (event, distance) => {
  expect(dataFor().getTabData({ event, distance: 9000, swimDistance: 8000 }).distance).toBe(distance)
})

test('a session lists the legs that a triathlon has', () => {
  const legs = [
    { workoutId: 1, event: MULTI_BIKE, distance: 20_000, measurementTime: 2956 },
    { workoutId: 2, event: MULTI_WALK },
    { workoutId: 0, event: MULTI_BIKE },
  ]
  expect(dataFor().getMultiSportsSummaryData(legs)).toEqual([
    { workoutId: 1, eventId: MULTI_BIKE, event: 'STR_WORKOUT_DETAIL-304', distance: '20.0', time: '0:49:16' },
  ])
})
