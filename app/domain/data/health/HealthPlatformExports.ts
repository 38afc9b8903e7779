import { DateTime, isoDay } from '@/base/dates'
import type { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { ask } from '@/gateway/ask'
import { eachAllowed, HealthPlatformAccess, linked } from './HealthPlatformAccess'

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
export class HealthPlatformExports extends HealthPlatformAccess {
  exportInternalWorkout(workout: WorkoutInformationData): Promise<void> {
    return linked(() => this.health.setWorkout(workout))
  }

  /** Without a pulse calories are only known as a whole, with those of a body at rest, which iOS doesn't take. */
  exportInternalSimpleActivity({ date, timeZoneOffset, hourItems }: ActivityInformationData): Promise<void> {
    return linked(async () => {
      const steps = (hourItems ?? []).map((hour) => hour.steps ?? 0)
      const calories = (hourItems ?? []).map((hour) => hour.totalCalorieOut ?? 0)
      await this.writeDay(date!, timeZoneOffset!, [
        ['setSteps', steps, HOUR],
        ['setExerciseCalories', (await this.isIOS()) ? [] : calories, HOUR],
      ])
    })
  }

  exportInternalWellnessActivity(activity: WellnessActivityInformationData): Promise<void> {
    return linked(async () => {
      const exercise = numbers(activity.exerciseCalorieOutList)
      const atRest = numbers(activity.restCalorieOutList)
      const whole = exercise.map((calories, hour) => calories + (atRest[hour] ?? 0))
      await this.writeDay(activity.date!, DateTime.local().offset, [
        ['setSteps', numbers(activity.stepsList), HOUR],
        ['setExerciseCalories', (await this.isIOS()) ? exercise : whole, HOUR],
        ['setHeartRates', numbers(activity.pulseList), TEN_MINUTES],
      ])
    })
  }

  /** One day of going to bed after another. The given one is written also when nothing is left of it. */
  exportInternalSleepInfoList(sleeps: readonly SleepInformationData[], emptied?: string): Promise<void> {
    const days = new Map<string, SleepInformationData[]>(emptied ? [[emptied, []]] : [])
    for (const sleep of sleeps) {
      const day = isoDay(sleep.startDatetime!)
      days.set(day, [...(days.get(day) ?? []), sleep])
    }
    return linked(async () => {
      for (const [day, ofDay] of days) await this.health.setSleeps(day, DateTime.local().offset, ofDay)
    })
  }

  /** A day may so far only be marked for its pulses to be fetched, and has no values yet. */
  private async writeDay(date: string, offset: number, all: readonly Series[]): Promise<void> {
    const write = ([operation, values, interval]: Series) =>
      linked(() => this.health[operation](date, offset, values, interval))
    await eachAllowed(all.filter(([, values]) => values.length).map((series) => () => write(series)))
  }

  private async isIOS(): Promise<boolean> {
    const uploader = await ask(this.datastore.getUploaderInfo)
    return Boolean(uploader?.osVersionName?.includes('iOS'))
  }
}
