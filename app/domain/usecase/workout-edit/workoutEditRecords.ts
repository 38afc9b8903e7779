/*
 * Carries a workout into the edit model and out again. Stored records and new workouts are both
 * laid over a fresh WorkoutEditViewModel, so its defaults remain wherever nothing is given. On the
 * way out, the model's strategy and edit type decide which fields are sent at all and which are
 * replaced by a value for "none".
 */
import { DateTime } from '@/base/dates'
import { RANK_NULL_VALUE, TEMPERATURE_NULL_VALUE, TemperatureInputMethod } from '@/domain/entity/constant/workoutEntry'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { EditType, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutEditViewModel, type DisplaySetting } from './WorkoutEditViewModel'

/**
 * These are copied under the same name. Object.fromEntries loses the field names for the compiler,
 * so renaming one in the view model needs a change here too.
 */
const sameInBoth = [
  ...(['name', 'type', 'measurementTime', 'measurementTimeCentisecond', 'weather', 'weatherText'] as const),
  ...(['temperatureText', 'rank', 'note', 'isShared', 'isMapShared', 'isCustomWorkout', 'editType'] as const),
]

/** What the record doesn't tell is as in a new workout. */
export function workoutEditViewModel(
  stored: WorkoutInformationData | MultiSportsInformationData,
  isMultiSportsSummary: boolean,
  setting: DisplaySetting,
): WorkoutEditViewModel {
  const workout = new WorkoutEditViewModel(setting)
  // The cast serves the compiler alone: a field that the record lacks reads as undefined and is
  // filtered out below.
  const { event, swimDistance, distance, temperature, isChildWorkout, startDateTime } = stored as WorkoutInformationData
  const start = startDateTime && workout.strategy.time.dateFromDateTime(startDateTime)
  // One start serves as both day and time of day. A swim distance, even 0, goes before the general
  // one.
  const told = {
    ...Object.fromEntries(sameInBoth.map((name) => [name, stored[name]])),
    event: isMultiSportsSummary ? WorkoutEvent.MULTI_SPORTS : event,
    startDate: start,
    startTime: start,
    meterDistance: swimDistance ?? distance,
    temperatureInputMethod: stored.temperatureText ? TemperatureInputMethod.TEXT : TemperatureInputMethod.NUMBER,
    celsiusTemperature: temperature,
    isMultiSportsSummary,
    isMultiSportChild: !isMultiSportsSummary && isChildWorkout,
  }
  // Only null and undefined give way to the defaults; 0, false and an empty text replace them.
  const isTold = ([, value]: [string, unknown]) => value !== null && value !== undefined
  return Object.assign(workout, Object.fromEntries(Object.entries(told).filter(isTold)))
}

export function newWorkoutEditViewModel(event: WorkoutEvent, setting: DisplaySetting): WorkoutEditViewModel {
  // Read once, so that day and time can't fall on two sides of midnight.
  const now = DateTime.local()
  const begun = { event, startDate: now, startTime: now, measurementTime: 1, meterDistance: 0, isNewWorkout: true }
  return Object.assign(new WorkoutEditViewModel(setting), begun)
}

/** The workout as the web takes it, where numbers of their own stand for no temperature and no placing. */
export function serverData(workout: WorkoutEditViewModel): Partial<WorkoutInformationData> {
  const { strategy, startDate, startTime, editType } = workout
  const { name, event, type, weather, note, isShared, isMapShared, measurementTime } = workout
  // Time fields are left out unless they are editable, and the distance is left out in a normal
  // edit. A temperature of 0 is sent as 0, because `??` replaces only a missing one.
  return {
    name,
    event,
    type,
    ...(strategy.isTimeEditable() && {
      measurementTime,
      measurementTimeCentisecond: workout.measurementTimeCentisecond,
      startDateTime: startDate && startTime && strategy.time.dateTimeFromDate(startDate, startTime),
    }),
    ...(editType !== EditType.NORMAL_EDIT && { distance: workout.meterDistance }),
    weather,
    weatherText: strategy.weatherIsText() ? workout.weatherText : '',
    temperature: (strategy.temperatureIsText() ? null : workout.celsiusTemperature) ?? TEMPERATURE_NULL_VALUE,
    temperatureText: strategy.temperatureIsText() ? workout.temperatureText : '',
    rank: workout.rank ?? RANK_NULL_VALUE,
    note,
    isShared,
    isMapShared,
  }
}
