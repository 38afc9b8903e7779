import { DateTime } from '@/base/dates'
import { JSONConverter, type Json } from '@/base/JSONConverter'
import { exec } from '@/base/shell'
import { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { HealthComponentServiceError, HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { listOf, plain } from '@/domain/entity/readRecord'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'

declare module '@/base/registry' {
  interface Services {
    healthComponentService: HealthComponentServiceImplement
  }
}

/** Days are "YYYY-MM-DD"; the offset is in minutes. */
type Day = [date: string, timeZoneOffset: number]
/** One value for each interval since the day began; the interval is in seconds. */
type Series = [...Day, values: readonly number[], interval: number]
type Days = [from: string, to: string, timeZoneOffset: number]

/**
 * The phone's health store, which keeps what all apps know of the user's health. What is written again takes the place
 * of what was there. Failures are `HealthComponentServiceError`s.
 */
export class HealthComponentServiceImplement {
  /** Some devices have none. */
  getSupportedStatus(): Promise<boolean> {
    return this.ask('getSupportedStatus')
  }

  /** Only where it is `forced` the user may be asked. */
  beginCooperation(forced: boolean): Promise<void> {
    return this.ask('beginCooperation', forced)
  }

  endCooperation(): Promise<void> {
    return this.ask('endCooperation')
  }

  /** What couldn't be written and waits for another try is forgotten. */
  deleteAllHoldingHealthData(): Promise<void> {
    return this.ask('deleteAllHoldingHealthData').catch(() => {})
  }

  retrySetHoldingHealthData(): void {
    this.ask('retrySetHoldingHealthData').catch(() => {})
  }

  /** Completes the given record: workouts that were entered by hand have neither an end nor a time zone. */
  async setWorkout(workout: WorkoutInformationData): Promise<void> {
    if (workout.isCustomWorkout && workout.startDateTime) {
      workout.endDateTime ??= workout.startDateTime.plus({ seconds: workout.measurementTime ?? 0 })
    }
    if (!workout.endDateTime || isSameInstant(workout.startDateTime, workout.endDateTime)) return
    workout.timeZoneOffset ??= DateTime.local().offset
    await this.ask('setWorkout', JSONConverter.toJSON(workout))
  }

  /** All that began on that day. */
  async setSleeps(date: string, timeZone: number, sleeps: readonly SleepInformationData[]): Promise<void> {
    const lasting = sleeps.filter(({ startDatetime, endDatetime }) => !isSameInstant(startDatetime, endDatetime))
    await this.ask('setSleeps', date, timeZone, JSONConverter.toJSON(lasting))
  }

  setSteps(...series: Series): Promise<void> {
    return this.ask('setSteps', ...series)
  }
  setExerciseCalories(...series: Series): Promise<void> {
    return this.ask('setExerciseCalories', ...series)
  }
  setHeartRates(...series: Series): Promise<void> {
    return this.ask('setHeartRates', ...series)
  }

  /** The newest first; a day may have several. */
  getBodyWeights(...days: Days): Promise<BodyConditionWeightData[]> {
    return this.list('getBodyWeights', days, plain(BodyConditionWeightData))
  }
  getBodyFats(...days: Days): Promise<BodyConditionFatData[]> {
    return this.list('getBodyFats', days, plain(BodyConditionFatData))
  }
  getDietaryEnergies(...days: Days): Promise<MealInformationData[]> {
    return this.list('getDietaryEnergies', days, MealInformationData.fromJSON)
  }

  private async list<Item>(action: string, days: Days, read: (json: Json) => Item | null): Promise<Item[]> {
    const answer = await this.ask<string>(action, ...days)
    try {
      return listOf(read)(answer)
    } catch (error) {
      console.error('A list of the health store can’t be read', error)
      throw readError(null)
    }
  }

  private ask<Answer = void>(action: string, ...args: unknown[]): Promise<Answer> {
    return new Promise((resolve, reject) =>
      exec(
        (answer) => resolve(answer as Answer),
        (failure) => reject(readError(failure)),
        'HealthComponent',
        action,
        args,
      ),
    )
  }
}

const isSameInstant = (start?: DateTime | null, end?: DateTime | null): boolean => start?.toMillis() === end?.toMillis()

function readError(answer: unknown): HealthComponentServiceError {
  const error = Object.assign(new HealthComponentServiceError(), { errorCode: HealthError.UNKNOWN_ERROR })
  try {
    return JSONConverter.toObject(error, answer as string) ?? error
  } catch {
    return error
  }
}
