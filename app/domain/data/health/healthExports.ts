import { DateTime, isoDay } from '@/base/dates'
import type { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { ask } from '@/gateway/ask'
import { eachAllowed, linked, type HealthPlatformAccess } from './HealthPlatformAccess'

/** Seconds. */
const HOUR = 3600
const TEN_MINUTES = 600

/** An operation of the store, and one value for each interval of the day. */
type Series = readonly [
  operation: 'setSteps' | 'setExerciseCalories' | 'setHeartRates',
  values: number[],
  interval: number,
]

const numbers = (list: string | null | undefined): number[] => (list ? list.split(',').map(Number) : [])

/** What goes from the app into the phone's health store. */
export function healthExports({ health, datastore }: HealthPlatformAccess) {
  const isIOS = async () => Boolean((await ask(datastore.getUploaderInfo))?.osVersionName?.includes('iOS'))

  /** A day may so far only be marked for its pulses to be fetched, and has no values yet. */
  const writeDay = (date: string, offset: number, all: readonly Series[]) => {
    const write = ([operation, values, interval]: Series) =>
      linked(() => health[operation](date, offset, values, interval))
    return eachAllowed(all.filter(([, values]) => values.length).map((series) => () => write(series)))
  }

  return {
    exportInternalWorkout: (workout: WorkoutInformationData) => linked(() => health.setWorkout(workout)),

    /** Without a pulse calories are only known as a whole, with those of a body at rest, which iOS doesn't take. */
    exportInternalSimpleActivity: ({ date, timeZoneOffset, hourItems }: ActivityInformationData) =>
      linked(async () => {
        const steps = (hourItems ?? []).map((hour) => hour.steps ?? 0)
        const calories = (hourItems ?? []).map((hour) => hour.totalCalorieOut ?? 0)
        await writeDay(date!, timeZoneOffset!, [
          ['setSteps', steps, HOUR],
          ['setExerciseCalories', (await isIOS()) ? [] : calories, HOUR],
        ])
      }),

    exportInternalWellnessActivity: (activity: WellnessActivityInformationData) =>
      linked(async () => {
        const exercise = numbers(activity.exerciseCalorieOutList)
        const atRest = numbers(activity.restCalorieOutList)
        const whole = exercise.map((calories, hour) => calories + (atRest[hour] ?? 0))
        await writeDay(activity.date!, DateTime.local().offset, [
          ['setSteps', numbers(activity.stepsList), HOUR],
          ['setExerciseCalories', (await isIOS()) ? exercise : whole, HOUR],
          ['setHeartRates', numbers(activity.pulseList), TEN_MINUTES],
        ])
      }),

    /** One day of going to bed after another. The given one is written also when nothing is left of it. */
    exportInternalSleepInfoList: (sleeps: readonly SleepInformationData[], emptied?: string) => {
      const days = new Map<string, SleepInformationData[]>(emptied ? [[emptied, []]] : [])
      for (const sleep of sleeps) {
        const day = isoDay(sleep.startDatetime!)
        days.set(day, [...(days.get(day) ?? []), sleep])
      }
      return linked(async () => {
        for (const [day, ofDay] of days) await health.setSleeps(day, DateTime.local().offset, ofDay)
      })
    },
  }
}
