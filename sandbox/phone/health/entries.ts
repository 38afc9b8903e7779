/*
 * Turns what is handed over for the health store into entries, with one maker per name in
 * entryMakers. The day series share one builder and differ in their kind and title, while workouts
 * and sleeps come as JSON text and are first read into domain objects. Nothing is kept between
 * calls.
 */
import { instantText, isoDay } from '@/base/dates'
import { listOf } from '@/domain/entity/readRecord'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'

/** What an app wrote. A later one of the same kind with the same key takes its place. */
export interface Entry {
  readonly kind: string
  readonly key: string
  /** For somebody who looks into the store. */
  readonly title: string
  readonly samples: string
}

/** Values for the intervals of a day, of which 0 stands for none. */
const series =
  (kind: string, describe: (values: readonly number[]) => string) =>
  (key: string, offset: number, values: readonly number[], interval: number): Entry => {
    // The index survives as the sample's second, so zeros can go: [0, 12, 0, 5] at an interval of
    // 60 leaves 12 at second 60 and 5 at second 180.
    const samples = values.flatMap((value, at) => (value ? [{ second: at * interval, value }] : []))
    return { kind, key, title: `${key}: ${describe(values)}`, samples: JSON.stringify({ offset, samples }) }
  }
/**
 * Rounds once, after adding: three times 0.4 gives 1, not 0.
 */
const total = (values: readonly number[]): number => Math.round(values.reduce((sum, value) => sum + value, 0))

export const entryMakers: Readonly<Record<string, (...args: never[]) => Entry>> = {
  setWorkout(json: string) {
    const { event, startDateTime, endDateTime, distance, swimDistance, timeZoneOffset } =
      WorkoutInformationData.fromJSON(json)!
    // A distance of 0 counts as given. The title leaves it out, as it does when both are missing.
    const metres = distance ?? swimDistance
    const sport = WorkoutEvent[event!].replaceAll('_', ' ').toLowerCase()
    // The end is not part of the key, so the same start and event with another end replace the
    // earlier entry.
    return {
      kind: 'workout',
      key: `${instantText(startDateTime!)} ${event}`,
      title: `${isoDay(startDateTime!)}: ${sport}${metres ? `, ${(metres / 1000).toFixed(1)} km` : ''}`,
      samples: JSON.stringify({ end: instantText(endDateTime!), metres, timeZoneOffset }),
    }
  },
  setSleeps(key: string, _: number, json: string) {
    const sleeps = listOf(SleepInformationData.fromJSON)(json).map(({ startDatetime, endDatetime }) => ({
      start: startDatetime!,
      end: endDatetime!,
    }))
    // Whole minutes are divided: sleeps of 400 and 50 minutes make 450, shown as 7.5 h.
    const hours = total(sleeps.map(({ start, end }) => end.diff(start).as('minutes'))) / 60
    const samples = sleeps.map(({ start, end }) => ({ start: instantText(start), end: instantText(end) }))
    return { kind: 'sleep', key, title: `${key}: ${hours.toFixed(1)} h of sleep`, samples: JSON.stringify(samples) }
  },
  setSteps: series('steps', (values) => `${total(values)} steps`),
  setExerciseCalories: series('calories', (values) => `${total(values)} kcal`),
  setHeartRates: series('pulse', (values) => `pulse up to ${Math.max(...values)}`),
}
