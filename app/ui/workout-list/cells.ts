/*
 * Turns a workout into the texts of its row, by two tables with a function for each column they
 * know: `figures` for numbers, `words` for text. Both are partial, so whoever looks up a column
 * must expect to find nothing. Cells also get the sport of the list, because a column's unit
 * follows the list and not the row.
 */
import { StringUtility } from '@/base/StringUtility'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { WorkoutDisplayIndex as Column, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { labelOf } from '@/domain/usecase/settings/labelOf'
import { WorkoutEditOptions } from '@/domain/usecase/workout-edit/WorkoutEditOptions'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import type { Filters } from '@/filter/Filters'

const tagText = (type: WorkoutType | null | undefined): string =>
  labelOf(WorkoutEditOptions.TYPE_FOR_MULTISPORTS_SUMMARY, type ?? WorkoutType.DEFAULT)

/**
 * The user's own words count only when the weather is set to TEXT; NONE becomes a dash.
 */
function weatherText({ weather, weatherText: words }: WorkoutListEntry): string {
  if (weather === Weather.TEXT) return words
  return weather === Weather.NONE ? '-' : labelOf(WorkoutEditOptions.WEATHER, weather)
}

const { POOL_SWIM, OPEN_WATER_SWIM } = WorkoutEvent
const isSwim = (event: WorkoutEvent): boolean => event === POOL_SWIM || event === OPEN_WATER_SWIM

/** A swim's pace is for 100 m, that of all others for a kilometre. The column has one unit, whatever its rows are. */
function paceText({ pace, event }: WorkoutListEntry, list: WorkoutEvent, filters: Filters): string {
  // Brings the row's pace to the column's unit. In a list of runs a swim of 120 per 100 m becomes
  // 1200 per kilometre; in a list of swims a run of 300 per kilometre becomes 30. Where both are
  // swims, or neither is, the factor is 1.
  const factor = (isSwim(event) ? 10 : 1) / (isSwim(list) ? 10 : 1)
  const filter = isSwim(list) ? filters.poolpace : filters.pace
  // A missing pace goes to the filter as it is; multiplied, null would turn into 0.
  return filter(pace && pace * factor, true)
}

type Cell = (row: WorkoutListEntry, filters: Filters, list: WorkoutEvent) => string

/** What stands in a column, without its unit: that is in the head. `list` is the sport whose columns these are. */
export const figures: Readonly<Partial<Record<Column, Cell>>> = {
  // Only pool swims take the pool's unit; open water is written like a distance on land.
  [Column.DISTANCE]: ({ distance }, filters, list) =>
    list === POOL_SWIM ? filters.pooldistance(distance, 'day', true) : filters.distance(distance, 'day', 2, true),
  // 3599 is written with 'ms', 3600 with 'hms'. A missing time counts as 3600 and so takes 'hms'.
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
  [Column.TAG]: ({ type }) => tagText(type),
  [Column.WEATHER]: weatherText,
  [Column.NOTE]: ({ note }) => StringUtility.cut(note, 50, '…'),
}
