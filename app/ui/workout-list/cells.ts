import { StringUtility } from '@/base/StringUtility'
import { translate } from '@/base/translation'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { WorkoutDisplayIndex as Column, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import type { Filters } from '@/filter/Filters'

const types: Readonly<Partial<Record<WorkoutType, string>>> = {
  [WorkoutType.RACE]: '107',
  [WorkoutType.RACE_TEN_KM]: '106',
  [WorkoutType.RACE_HARF]: '101',
  [WorkoutType.RACE_FULL]: '100',
  [WorkoutType.OTHER]: '108',
  [WorkoutType.OLYMPIC]: '103',
}
export const typeLabel = (type: WorkoutType | null | undefined): string =>
  translate(`STR_EDITWORKOUTADD-${types[type ?? WorkoutType.DEFAULT] ?? '105'}`)

const weathers: Readonly<Partial<Record<Weather, string>>> = {
  [Weather.SUNNY]: 'SUNNY',
  [Weather.CLOUDY]: 'CLOUDY',
  [Weather.RAINY]: 'RAINY',
  [Weather.SNOWY]: 'SNOWY',
}
export function weatherLabel(weather: Weather, weatherText: string): string {
  if (weather === Weather.TEXT) return weatherText
  return weather in weathers ? translate(`STR_WORKOUT_WEATHER_${weathers[weather]}`) : '-'
}

const { POOL_SWIM, OPEN_WATER_SWIM } = WorkoutEvent
const isSwim = (event: WorkoutEvent): boolean => event === POOL_SWIM || event === OPEN_WATER_SWIM

/** A swim's pace is for 100 m, that of all others for a kilometre. The column has one unit, whatever its rows are. */
function paceText({ pace, event }: WorkoutListEntry, list: WorkoutEvent, filters: Filters): string {
  const factor = (isSwim(event) ? 10 : 1) / (isSwim(list) ? 10 : 1)
  const filter = isSwim(list) ? filters.poolpace : filters.pace
  return filter(pace && pace * factor, true)
}

type Cell = (row: WorkoutListEntry, filters: Filters, list: WorkoutEvent) => string

/** What stands in a column, without its unit: that is in the head. `list` is the sport whose columns these are. */
export const figures: Readonly<Partial<Record<Column, Cell>>> = {
  [Column.DISTANCE]: ({ distance }, filters, list) =>
    list === POOL_SWIM ? filters.pooldistance(distance, 'day', true) : filters.distance(distance, 'day', 2, true),
  [Column.TIME]: ({ totalTime }, filters) => filters.laptime(totalTime, (totalTime ?? 3600) < 3600 ? 'ms' : 'hms'),
  [Column.PACE]: (row, filters, list) => paceText(row, list, filters),
  [Column.SPEED]: ({ speed }, filters) => filters.speed(speed, true),
  [Column.PITCH]: ({ pitch }, filters) => filters.pitch(pitch, true),
  [Column.STRIDE]: ({ stride }, filters) => filters.stride(stride, true),
  [Column.CALORIE]: ({ calorie }, filters) => filters.calorie(calorie, 'day', true),
  [Column.HEARTRATE]: ({ aveHr }, filters) => filters.heartrate(aveHr, true),
  [Column.STEPS]: ({ steps }, filters) => filters.steps(steps, 'day', true),
  [Column.TRAINING_EFFECT]: ({ trainingEffect }, filters) => filters.trainingEffect(trainingEffect),
}

export const words: Readonly<Partial<Record<Column, Cell>>> = {
  [Column.TAG]: ({ type }) => typeLabel(type),
  [Column.WEATHER]: ({ weather, weatherText }) => weatherLabel(weather, weatherText),
  [Column.NOTE]: ({ note }) => StringUtility.cut(note, 50, '…'),
}
