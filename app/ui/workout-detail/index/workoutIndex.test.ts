/*
 * Checks what `WorkoutIndexController` shows for different sports, and how it chooses between the
 * user's words and measured weather. `open` builds the controller through the registry with the
 * real filters and fixed settings: English, metric units and Celsius. The tests then read its
 * getters, whose texts have passed through the real formatting.
 */
import { beforeAll, expect, test } from 'vitest'
import { Registry } from '@/base/registry'
import { changeLanguage } from '@/base/translation'
import { TemperatureId, UnitSystem } from '@/domain/entity/constant/settings'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { filters } from '@/filter/module'
import { WorkoutIndexController } from './WorkoutIndexController'

const { RUN, BIKE, POOL_SWIM, MULTI_SPORTS, MULTI_WALK } = WorkoutEvent
/**
 * Has a value for each figure, so what is missing from a result was left out because of the sport.
 */
const full = { calorie: 512, steps: 7440, averagesStrokeRate: 28, totalAscentAltitude: 64, totalDescentAltitude: 61 }

beforeAll(() => changeLanguage('en'))

/**
 * Without a second argument the detail is null, as for a workout of which nothing was counted.
 */
function open(workout: Partial<WorkoutInformationData>, detail: Partial<WorkoutDetailInformationData> | null = null) {
  const registry = new Registry(filters).put('ApplicationSettingCallService', {
    getLanguage: () => 'en',
    getUnitSystem: () => UnitSystem.METRIC,
    getTemperatureId: () => TemperatureId.CENT,
  } as Partial<ApplicationSettingCallServiceImplement> as ApplicationSettingCallServiceImplement)
  return registry.make(WorkoutIndexController, { workout, detail })
}

// The values are joined in the order the sport offers them: a run has calories, steps, ascent and
// descent, a ride the same without steps. With steps of 0 and no altitudes, the steps vanish but
// two dashes remain.
test.each([
  ['a run', RUN, full, '512 7,440 64 61'],
  ['a ride', BIKE, full, '512 64 61'],
  ['lengths in a pool', POOL_SWIM, full, '512 28'],
  ['a session', MULTI_SPORTS, full, ''],
  ['a run without a step or a hill', RUN, { calorie: 0, steps: 0 }, '0 -,--- -,---'],
  ['a run of which nothing was counted', RUN, null, ''],
  ['a walk in a session', MULTI_WALK, full, undefined],
])('what was counted of %s', (_, event, detail, values) => {
  // The optional chain skips `join` as well, so a sport without figures gives undefined, while an
  // empty list gives ''. The table tells the two apart.
  expect(
    open({ event }, detail)
      .figures?.map(({ value }) => value)
      .join(' '),
  ).toBe(values)
})

test('words of one’s own stand in place of signs and degrees', () => {
  // Both a sign and words are given here, and the words win.
  const words = open({ event: RUN, weather: Weather.SUNNY, weatherText: 'Sunny spells', temperatureText: 'warm' })
  expect([words.weather, words.temperature]).toEqual([{ text: 'Sunny spells' }, { text: 'warm' }])
  // The empty text must not hide the sign, and 17.04 degrees are written with one decimal.
  const measured = open({ event: RUN, weather: Weather.SUNNY, weatherText: '', temperature: 17.04 })
  expect(measured.weather.icon).toBeDefined()
  expect(measured.temperature.value).toBe('17.0')
  // `TEXT` has no sign of its own, so without words nothing is shown for the weather.
  const unknown = open({ event: RUN, weather: Weather.TEXT })
  expect([unknown.weather.icon, unknown.temperature.value]).toEqual([undefined, '-'])
})
