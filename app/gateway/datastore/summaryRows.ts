/*
 * Turns the database's list rows of workouts and sessions into summary objects. One factory takes
 * a summary class and the names of the members to copy, and makes a reader for whole lists. Values
 * are copied as they are; then the id, the custom flag and the start time are converted, and last
 * the class replaces its default numbers.
 */
import { parseDate, type DateTime } from '@/base/dates'
import {
  MultiSportsSummaryInfoNumberNullValueList,
  MultiSportsSummaryInformationData,
} from '@/domain/entity/workout/MultiSportsSummaryInformationData'
import {
  WorkoutSummaryInformationData,
  WorkoutSummaryInfoNumberNullValueList,
} from '@/domain/entity/workout/WorkoutSummaryInformationData'

/** Lists of workouts come as plain objects under the database's own names. */
type Row = Readonly<Record<string, unknown>>

/**
 * The members that `readRows` sets by name, so both summary classes must have them.
 */
interface Summary {
  id?: string | null
  startDateTime?: DateTime | null
  isCustomWorkout?: boolean | null
}

const readRows =
  <Type extends Summary>(
    Summary: { new (): Type; readonly numberDefaultValueToNullValue: (row: Type) => void },
    members: readonly string[],
  ) =>
  (rows: Row[]): Type[] =>
    rows.map((row) => {
      const summary = new Summary()
      // There may be ten thousand of them.
      for (const name of members) (summary as Record<string, unknown>)[name] = row[name]
      summary.id = row.resourceId as string | null
      // The database has no truth values.
      summary.isCustomWorkout = Number(row.isCustomWorkout) === 1
      // Without a start time the member stays as the constructor left it.
      if (row.startDateTime) summary.startDateTime = parseDate(row.startDateTime as string)
      // Has to follow the copying, because it looks at the numbers that came from the row.
      Summary.numberDefaultValueToNullValue(summary)
      return summary
    })

const texts = ['name', 'note', 'updateStatus', 'weatherText']

/**
 * The names of the numbers come from the keys of the class's own list, so a number added there is
 * copied here too.
 */
export const readWorkoutRows = readRows(WorkoutSummaryInformationData, [
  'workoutId',
  ...texts,
  ...Object.keys(WorkoutSummaryInfoNumberNullValueList),
])
export const readSessionRows = readRows(MultiSportsSummaryInformationData, [
  'multiSportsId',
  ...texts,
  ...Object.keys(MultiSportsSummaryInfoNumberNullValueList),
])
