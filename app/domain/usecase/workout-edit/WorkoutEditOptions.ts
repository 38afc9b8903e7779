/*
 * Builds the fixed lists from which sport, type, weather and the way of entering a temperature are
 * chosen. The sports and the types are each written once, and narrower lists are filtered from
 * them, so order and labels stay the same throughout. Swims and other sports are kept in separate
 * lists, for single workouts as well as for legs.
 */
import { TemperatureInputMethod, Weather } from '@/domain/entity/constant/workoutEntry'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import type { SettingOption } from '@/domain/usecase/settings/ApplicationSettingOptions'

/**
 * Joins prefix and label into a translation key, so "STR_WORKOUT_EVENT_" and "RUN" give
 * "STR_WORKOUT_EVENT_RUN". The rows keep their order.
 */
const options = <Value>(
  prefix: string,
  ...rows: readonly (readonly [label: string, value: Value])[]
): readonly SettingOption<Value>[] => rows.map(([label, value]) => ({ label: `${prefix}${label}`, value }))

/**
 * A sport added here appears in the list for new workouts and in exactly one of EVENT and
 * EVENT_SWIMMING_BASED. The lists for legs are written out separately and don't follow.
 */
const sports = options(
  'STR_WORKOUT_EVENT_',
  ['RUN', WorkoutEvent.RUN],
  ['WALK', WorkoutEvent.WALK],
  ['TREADMILL', WorkoutEvent.TREADMILL],
  ['INDOOR_RUN', WorkoutEvent.INDOOR_RUN],
  ['TRAIL_RUN', WorkoutEvent.TRAILRUN],
  ['TREKKING', WorkoutEvent.TREKKING],
  ['BIKE', WorkoutEvent.BIKE],
  ['INDOOR_BIKE', WorkoutEvent.INDOOR_BIKE],
  ['SWIM', WorkoutEvent.POOL_SWIM],
  ['OWS', WorkoutEvent.OPEN_WATER_SWIM],
  ['SKI', WorkoutEvent.SKI],
  ['OTHER_ONE', WorkoutEvent.OTHER1],
  ['OTHER_TWO', WorkoutEvent.OTHER2],
)

/**
 * The order of the rows counts, not the numbers in their keys. Multisport sessions get the whole
 * list, while TYPE leaves out OLYMPIC.
 */
const types = options(
  'STR_EDITWORKOUTADD-',
  ['105', WorkoutType.TRAINING],
  ['107', WorkoutType.RACE],
  ['106', WorkoutType.RACE_TEN_KM],
  ['101', WorkoutType.RACE_HARF],
  ['100', WorkoutType.RACE_FULL],
  ['103', WorkoutType.OLYMPIC],
  ['108', WorkoutType.OTHER],
)

/** What can be chosen for a workout, in the order of the lists. */
export const WorkoutEditOptions = {
  EVENT_FOR_WORKOUT_ADD: sports,
  EVENT: sports.filter(({ value }) => !isSwimBasedEvent(value)),
  EVENT_SWIMMING_BASED: sports.filter(({ value }) => isSwimBasedEvent(value)),
  EVENT_FOR_MULTISPORTS_SUMMARY: options('STR_WORKOUT_LIST-TB-', ['014', WorkoutEvent.MULTI_SPORTS]),
  EVENT_FOR_MULTISPORTS_CHILD: options(
    'STR_WORKOUT_EVENT_',
    ['RUN', WorkoutEvent.MULTI_RUN],
    ['BIKE', WorkoutEvent.MULTI_BIKE],
    ['MULTISPORTS_TRANSITION', WorkoutEvent.MULTI_TRANSITION],
  ),
  EVENT_FOR_MULTISPORTS_CHILD_SWIMMING_BASED: options('STR_WORKOUT_EVENT_', [
    'OWS',
    WorkoutEvent.MULTI_OPEN_WATER_SWIM,
  ]),
  TYPE: types.filter(({ value }) => value !== WorkoutType.OLYMPIC),
  TYPE_FOR_MULTISPORTS_SUMMARY: types,
  WEATHER: options(
    'STR_WORKOUT_WEATHER_',
    ['NONE', Weather.NONE],
    ['SUNNY', Weather.SUNNY],
    ['CLOUDY', Weather.CLOUDY],
    ['RAINY', Weather.RAINY],
    ['SNOWY', Weather.SNOWY],
    ['TEXT', Weather.TEXT],
  ),
  TEMPERATURE_INPUT_METHOD: options(
    'STR_WORKOUT_TEMPERATURE_INPUT_METHOD_',
    ['NUMBER', TemperatureInputMethod.NUMBER],
    ['TEXT', TemperatureInputMethod.TEXT],
  ),
}
