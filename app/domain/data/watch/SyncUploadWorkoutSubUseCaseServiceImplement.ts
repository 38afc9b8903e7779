/*
 * Puts waiting workouts and multi-sport sessions into one list and uploads them in turn, workouts
 * first, so both share one progress and one way to stop. They differ in the database operations
 * used for them, while the web call and the check on the watch are the same. A session also
 * fetches the ids of its legs between being sent and being saved.
 */
import type { ProgressPromise } from '@/base/Deferred'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { asPromise, promised } from '@/gateway/ask'
import { findUploadedLegs } from './findUploadedLegs'
import type { StepNotice } from './RecordStep'
import { notUploaded, UploadStep, type RecordingWays, type Ways } from './UploadStep'

declare module '@/base/registry' {
  interface Services {
    syncUploadWorkoutSubUseCaseService: SyncUploadWorkoutSubUseCaseServiceImplement
  }
}

/** Takes new workouts and sessions to the web. */
export class SyncUploadWorkoutSubUseCaseServiceImplement extends UploadStep {
  syncUploadWorkout(userId: string): ProgressPromise<void, StepNotice> {
    const find = async () => {
      const workouts = await this.database.getWorkoutLocalIdList(userId, notUploaded, -1, -1, null)
      const sessions = await this.database.getMultiSportsLocalIdList(userId, notUploaded, -1, null)
      // Functions that haven't been called yet: nothing is sent before its turn, and a stop spares
      // the rest. With three workouts and one session the progress goes 25, 50, 75, 100.
      return [
        ...workouts.map((id) => () => this.uploadRecording(id, this.workoutWays(userId))),
        ...sessions.map((id) => () => this.uploadRecording(id, this.sessionWays(userId))),
      ]
    }
    return this.uploadEach(find, (upload) => upload())
  }

  private workoutWays(userId: string): RecordingWays<WorkoutInformationData> {
    const { database } = this
    return {
      find: database.getWorkoutInfoWithWorkoutId,
      getData: database.getWorkoutBinaryData,
      getWatch: database.getWorkoutDeviceInfo,
      send: (workout, watch, data) => this.uploadWorkout(userId, workout, watch, data),
      update: (own, workout) => own.updateWorkoutInfo(workout),
      remove: async (own, { workoutId }) => {
        // Both steps go through `own`, so the workout and the user's cache go together or not at
        // all.
        await own.deleteWorkoutInfo(workoutId!)
        await own.deleteWorkoutCache(userId)
      },
      ...this.onWatch(userId),
    }
  }

  /**
   * Called anew for each session, so `legs` belongs to one session only. It carries them from
   * `send` to `update`; if the web knows the session already, `upload` calls `remove` instead and
   * the list stays empty.
   */
  private sessionWays(userId: string): RecordingWays<MultiSportsInformationData> {
    const { database } = this
    let legs: WorkoutInformationData[] = []
    return {
      find: database.getMultiSportsInfoWithMultiSportsId,
      getData: database.getMultiSportsBinaryData,
      getWatch: database.getMultiSportsDeviceInfo,
      // The order matters: the upload writes the web's id into `session`, and the legs are then
      // asked for by that id. Nothing is saved yet, so no unit is open while the web is asked.
      send: async (session, watch, data) => {
        await this.uploadWorkout(userId, session, watch, data)
        legs = await findUploadedLegs(promised(this.web), database, userId, session)
      },
      // One unit for the session and its legs, so that a break in between doesn't leave the
      // session marked and its legs still waiting.
      update: async (own, session) => {
        await own.updateMultiSportsInfo(session)
        for (const leg of legs) await own.updateWorkoutInfo(leg)
      },
      remove: async (own, { multiSportsId }) => {
        await own.deleteMultiSportsInfo(multiSportsId!)
        await own.deleteWorkoutCache(userId)
      },
      ...this.onWatch(userId),
    }
  }

  /** The watch counts workouts and sessions alike. */
  private onWatch(
    userId: string,
  ): Pick<Ways<WorkoutInformationData | MultiSportsInformationData>, 'identify' | 'look' | 'flag'> {
    const { getDeviceGPSMeasurementSplitLapDataByIndex: getEntry, updateDeviceGPSMeasurementDataUploadFlag: flag } =
      this.watch
    return {
      // Sessions go by the kind 'workout' too, so `Verdicts` judges them by the web's answers for
      // workouts.
      identify: ({ workoutIndex: place, startDateTime: start }) => ({
        userId,
        kind: 'workout',
        place: place!,
        start: start!,
      }),
      look: async (place) => (await getEntry(place)).getStartDateTime(),
      flag,
    }
  }

  /** The record gets the id under which the web has it. */
  private async uploadWorkout(
    userId: string,
    workout: WorkoutInformationData | MultiSportsInformationData,
    watch: DeviceInformationData,
    data: ArrayBuffer,
  ): Promise<void> {
    const { id, etag } = await asPromise<{ id: string; etag: string }>((success, failure) =>
      this.web.uploadWorkout(userId, watch, data, success, () => {}, failure),
    )
    // Reached only after a successful upload; until `update` runs, the new id exists in this
    // object alone.
    Object.assign(workout, { id, etag })
  }
}
