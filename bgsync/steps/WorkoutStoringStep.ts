/*
 * Writes a workout or a multisport session to the phone's database and then hands it to the health
 * platform. Each save method puts its writes into one function for the inherited unit and exports
 * after that has resolved. Single workouts and the legs of a session share the writes of
 * saveMeasurementWorkoutMinimum. The watch and the raw bytes are stored once, with the single
 * workout or with the session, and not with its legs.
 */
import type { Database } from '@/domain/data/watch/StoppableStep'
import type { DeviceGPSMeasurementData } from '@/domain/entity/device/DeviceGPSMeasurementData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceMultiSportsData } from '@/domain/entity/device/DeviceMultiSportsData'
import { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { DownloadStep } from './DownloadStep'

/** Keeps whole workouts: all that the watch gave of one, or nothing. They answer the ids that they get here. */
export abstract class WorkoutStoringStep extends DownloadStep {
  protected async saveMeasurementWorkout(
    userId: string,
    watch: DeviceInformationData,
    workout: DeviceGPSMeasurementData,
    data: ArrayBuffer,
  ): Promise<number> {
    // The writes go through own, the database that unit passes in, and not through this.database,
    // so that they stand or fall together.
    const save = async (own: Database) => {
      const workoutId = await this.saveMeasurementWorkoutMinimum(own, userId, workout)
      await own.setWorkoutDeviceInfo(workoutId, watch)
      await own.setWorkoutBinaryData(workoutId, data)
      return workoutId
    }
    const workoutId = await this.unit(save, 'last')
    // The export waits for the stored workout: when unit rejects, this line is not reached and the
    // health platform gets nothing.
    await this.exportInternalWorkouts([workout])
    return workoutId
  }

  protected async saveMeasurementMultiSports(
    userId: string,
    watch: DeviceInformationData,
    session: DeviceMultiSportsData,
    data: ArrayBuffer,
  ): Promise<number> {
    // A session without a list of legs is stored with an empty one and exports nothing.
    const legs = session.multiSportsChildInformationDataList ?? []
    const save = async (own: Database) => {
      const multiSportsId = await own.registerMultiSportsInfo(userId, session.multiSportsInformationData)
      await own.setMultiSportsDetailInfo(multiSportsId, session.multiSportsDetailInformationData)
      await own.setMultiSportsProductInfo(multiSportsId, session.multiSportsProductInformationData)
      const legIds: number[] = []
      // The legs are saved one after the other, so legIds keeps their order. The session must list
      // them after this, because their ids don't exist before.
      for (const leg of legs) legIds.push(await this.saveMeasurementWorkoutMinimum(own, userId, leg))
      await own.setMultiSportsChildWorkoutIdList(multiSportsId, legIds)
      await own.setMultiSportsDeviceInfo(multiSportsId, watch)
      await own.setMultiSportsBinaryData(multiSportsId, data)
      return multiSportsId
    }
    const multiSportsId = await this.unit(save, 'last')
    // The session itself is not exported, but its legs are. Of a run, a transition and a ride,
    // three workouts are stored and two exported.
    await this.exportInternalWorkouts(legs)
    return multiSportsId
  }

  /** What a workout and a leg have in common. */
  private async saveMeasurementWorkoutMinimum(
    database: Database,
    userId: string,
    workout: DeviceGPSMeasurementData,
  ): Promise<number> {
    // Registering comes first, because the other parts are stored under the id that it answers.
    const workoutId = await database.registerWorkoutInfo(userId, workout.workoutInformationData)
    await database.setWorkoutDetailInfo(workoutId, workout.workoutDetailInformationData)
    await database.setWorkoutGraphData(workoutId, workout.workoutGraphData)
    await database.setWorkoutLapDataList(workoutId, workout.workoutLapDataList ?? [])
    await database.setWorkoutProductInfo(workoutId, workout.workoutProductInformationData)
    return workoutId
  }

  /** Changing clothes is no training. */
  private async exportInternalWorkouts(workouts: readonly DeviceGPSMeasurementData[]): Promise<void> {
    for (const workout of workouts) {
      // A workout without its information has no event to compare, so it is not skipped here.
      if (workout.workoutInformationData?.event === WorkoutEvent.MULTI_TRANSITION) continue
      const whole = WorkoutAllInformationData.fromDeviceGPSMeasurementData(workout)
      await this.export('workout', this.health.exportInternalWorkout(whole))
    }
  }
}
