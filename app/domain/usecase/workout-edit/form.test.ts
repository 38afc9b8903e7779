/*
 * Checks the rules of the edit form without web or database. Stored records are turned into view
 * models, changed as a screen would change them, and then either asked through their strategy or
 * turned back into what is sent. The cases cover the round trip of clock, distance and
 * temperature, which fields and sports can be changed, and which message comes first.
 */
import { beforeAll, expect, test } from 'vitest'
import { formatDate, parseDate } from '@/base/dates'
import { changeLanguage } from '@/base/translation'
import { PFDateTimeFormat, TemperatureId, TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'
import { TemperatureInputMethod, Weather } from '@/domain/entity/constant/workoutEntry'
import { EditType, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { newWorkoutEditViewModel, serverData, workoutEditViewModel } from './workoutEditRecords'
import type { WorkoutEditViewModel } from './WorkoutEditViewModel'

const { RUN, POOL_SWIM, OPEN_WATER_SWIM, INDOOR_BIKE, BIKE, MULTI_RUN } = WorkoutEvent
const { NORMAL_EDIT, INDOOR_BIKE_EDIT, ALL_EDIT } = EditType
/**
 * Fahrenheit matters below: the limits of -147.8 and 211.8 are in the unit of the user, not in
 * Celsius.
 */
const setting = {
  unitSystem: UnitSystem.METRIC,
  tense: TimeStyle.FULL_TENSE,
  dateTimeFormat: PFDateTimeFormat.YMD_SLASH,
  temperatureId: TemperatureId.FAHR,
}
// The messages are compared word for word, so the language has to be set before the first test.
beforeAll(() => changeLanguage('en'))

/**
 * The start stands first in the assignment, so a case may bring its own.
 */
const opened = (stored: WorkoutInformationData, isSession = false) =>
  workoutEditViewModel(
    Object.assign({ startDateTime: parseDate('2024-03-10T23:50:12-08:00') }, stored),
    isSession,
    setting,
  )
/**
 * Empty text has to give null, as `Number('')` would be 0 and count as an entry. Text that is no
 * number needs `undefined`, which its case spells out itself.
 */
const entry = (text = '') => ({ text, value: text ? Number(text) : null })
const nothing = { distance: entry('5'), temperature: entry(), rank: entry() }

// The start is 23:50:12 at eight hours behind UTC. It must read 23:50 wherever the test runs, and
// goes back as 23:50:00, since the seconds are dropped. Of the two distances, a swim takes 1500
// and not 1600.
test('a workout opens at the clock at which it was recorded, and goes back like that', () => {
  const workout = opened({ event: OPEN_WATER_SWIM, swimDistance: 1500, distance: 1600, temperatureText: 'like ice' })
  expect(workout).toMatchObject({ meterDistance: 1500, temperatureInputMethod: TemperatureInputMethod.TEXT, note: '' })
  expect(workout.strategy.time.startTimeString(workout.startTime)).toBe('23:50')
  expect(formatDate(serverData(workout).startDateTime!, 'YYYY-MM-DD HH:mm:ss')).toBe('2024-03-10 23:50:00')
})

// Both temperatures stay in the model, and the input method picks one on the way out: first 21
// with an empty text, then 'mild' with -999. The weather text likewise goes out only under
// `Weather.TEXT`, and a rank of null goes out as 0.
test('only one of number and words is kept, and nothing has a number of its own', () => {
  const workout = Object.assign(opened({}), { celsiusTemperature: 21, temperatureText: 'mild', weatherText: 'haze' })
  expect(serverData(workout)).toMatchObject({ temperature: 21, temperatureText: '', weatherText: '', rank: 0 })
  Object.assign(workout, { temperatureInputMethod: TemperatureInputMethod.TEXT, weather: Weather.TEXT })
  expect(serverData(workout)).toMatchObject({ temperature: -999, temperatureText: 'mild', weatherText: 'haze' })
})

test.each([
  ['a run of the watch', { event: RUN, editType: NORMAL_EDIT, isCustomWorkout: false }, 'name event type'],
  [
    'an indoor ride',
    { event: INDOOR_BIKE, editType: INDOOR_BIKE_EDIT, isCustomWorkout: false },
    'name event type distance',
  ],
  ['a run by hand', { event: RUN, editType: ALL_EDIT, isCustomWorkout: true }, 'name event time distance'],
  ['a leg', { event: MULTI_RUN, editType: NORMAL_EDIT, isCustomWorkout: false, isChildWorkout: true }, 'event'],
])('what can be changed of %s', (_, stored, expected) => {
  // The expected words follow the order of the keys below, so a new key belongs at the same place
  // in both.
  const { strategy } = opened(stored)
  const changeable = {
    name: strategy.isNameEditable(),
    event: strategy.isEventEditable(),
    type: strategy.isTypeEditable(),
    time: strategy.isTimeEditable(),
    distance: strategy.distance.isDistanceEditable(),
  }
  expect(
    Object.entries(changeable)
      .flatMap(([name, can]) => (can ? [name] : []))
      .join(' '),
  ).toBe(expected)
})

test('a swim stays a swim, and only a session can be of Olympic distance', () => {
  const sports = (workout: WorkoutEditViewModel) => workout.strategy.eventSelectOption().map(({ value }) => value)
  expect(sports(opened({ event: POOL_SWIM }))).toEqual([POOL_SWIM, OPEN_WATER_SWIM])
  expect(sports(opened({ event: BIKE }))).toHaveLength(11)
  // The same ride has 11 sports to choose from once stored, but 13 while it is new.
  expect(sports(newWorkoutEditViewModel(BIKE, setting))).toHaveLength(13)
  const tags = (isSession: boolean) =>
    opened({}, isSession)
      .strategy.typeSelectOption()
      .map(({ value }) => value)
  expect([tags(false), tags(true)].map((all) => all.includes(WorkoutType.OLYMPIC))).toEqual([false, true])
})

// Several cases hold two faults, or one that must not count: with a title 'X' and an emoji in the
// note, the title is told; 101 characters of weather text only matter once the weather is given as
// text. Others stand right at a limit, as 211.8 and 211.9 do.
test.each([
  [{ name: 'X', note: '👟' }, {}, 'Title: from 2 to 50 characters'],
  [{ name: 'By the sea 👟' }, {}, 'Title: emoji can’t be used'],
  [{ name: 'X', isMultiSportChild: true }, {}, null],
  [{}, { distance: entry(), rank: entry('0') }, 'Distance: please enter a value'],
  [{ weatherText: 'x'.repeat(101) }, {}, null],
  [{ weather: Weather.TEXT, weatherText: 'x'.repeat(101) }, {}, 'Weather: no more than 100 characters'],
  [{}, { temperature: entry('211.8') }, null],
  [{}, { temperature: entry('211.9') }, 'Temperature: from -147.8 to 211.8'],
  [{}, { temperature: { text: 'warm', value: undefined } }, 'Temperature: please enter a number'],
  [{}, { temperature: entry('70.25') }, 'Temperature: too many decimals, 1 at most'],
  [{}, { rank: entry('0') }, 'Placing: from 1 to 99999'],
  [{}, { rank: entry('1.5') }, 'Placing: whole numbers only'],
  [{ note: 'x'.repeat(1000) }, {}, null],
  [{ note: 'x'.repeat(1001) }, {}, 'Memo: no more than 1000 characters'],
])('only the first thing that is wrong in a form is told (%#)', (form, typed, message) => {
  // The strategy reads the model on each call, so values assigned after its creation are seen.
  const { strategy } = Object.assign(newWorkoutEditViewModel(RUN, setting), form)
  expect(strategy.validate({ ...nothing, ...typed })).toBe(message)
})
