/*
 * Reads the workouts that the watch still offers, stores the new ones on the phone and reports
 * their ids. getWorkoutData fetches the list of entries first and then takes them one by one; an
 * entry is checked against settled verdicts and the phone's own records before its full data is
 * read. Storing is left to the inherited save methods. A workout that was just stored is not
 * flagged here; flags are set for those that are settled, known with an id, or unreadable. A stop
 * shows as null or as an empty list, not as an error.
 */
import type { ProgressPromise } from '@/base/Deferred'
import { percentOf, type Notify, type StepNotice } from '@/domain/data/watch/RecordStep'
import { recordingOfWorkout } from '@/domain/data/watch/Verdicts'
import { DashboardDAOConstants } from '@/domain/data/workouts/DashboardDAOConstants'
import { UploadFlagDefine, WorkoutTypeInfo } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import { listNewWorkouts } from '@/domain/manager/device/listNewWorkouts'
import { markUploaded } from '@/domain/manager/device/markUploaded'
import { WorkoutStoringStep } from './WorkoutStoringStep'

declare module '@/base/registry' {
  interface Services {
    syncWorkoutSubUseCaseService: SyncWorkoutSubUseCaseServiceImplement
  }
}

const ignore = (): void => {}

/** Takes new workouts from the watch. Their places there stay theirs until the web has them. */
export class SyncWorkoutSubUseCaseServiceImplement extends WorkoutStoringStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'healthPlatformUseCase', 'verdicts'] as const

  getWorkoutData(): ProgressPromise<void, StepNotice> {
    return this.begin(async (notify) => {
      const entries = await this.getDeviceGPSMeasurementSplitLapData(notify)
      if (!entries.length || this.isCancel) return
      const watch = await this.getPairingInformation()
      const take = async (entry: DeviceGPSMeasurementSplitLapData) => {
        // Null stands for a workout that added nothing, whether it was known, settled, unreadable,
        // incomplete or stopped. Listeners hear of new ids alone.
        const workoutId = await this.getMeasurementOneData(entry, watch)
        if (workoutId !== null) notify({ key: 'workoutData', data: workoutId })
      }
      await this.handleEach(entries, take, notify, 'dataProgress')
    })
  }

  /** The watch's list of what it still has to offer; nothing when it was cut off. */
  private async getDeviceGPSMeasurementSplitLapData(notify: Notify): Promise<DeviceGPSMeasurementSplitLapData[]> {
    const entries: DeviceGPSMeasurementSplitLapData[] = []
    let count = 0
    const hear = (entry: DeviceGPSMeasurementSplitLapData) => {
      // With 10 workouts and a break after 6, the new count is 4, and the seventh entry would make
      // 7 of 4, or 175 percent, without the cap.
      entries.push(entry)
      // After a broken connection the watch counts only the rest.
      notify({ key: 'splitLapProgress', data: Math.min(percentOf(entries.length, count), 100) })
    }
    const list = listNewWorkouts(this.deviceManager, hear, (amount) => (count = amount))
    // What the list itself resolves with is not used, since hear has gathered the entries on the
    // way. After a stop, even the entries already heard are dropped, and getWorkoutData ends at
    // its first check.
    return (await this.readUnlessCancelled(list.then(() => entries))) ?? []
  }

  /** Answers the id of a workout that is new here. */
  private async getMeasurementOneData(
    entry: DeviceGPSMeasurementSplitLapData,
    watch: DeviceInformationData,
  ): Promise<number | null> {
    try {
      // Nothing is flagged when the data is insufficient, so the watch goes on offering the
      // workout.
      return await this.takeWorkout(entry, watch)
    } catch (error) {
      // The next run tries again.
      if (hasCode(error, DeviceComponentErrorCode.COMMAND_INSUFFICT_DATA)) return null
      // Errors other than these two end the reading of this entry by being thrown on. A parse
      // error goes on to the flag, which marks the workout as uploaded although the web never got
      // it.
      if (!hasCode(error, DeviceComponentErrorCode.COMMAND_WORKOUT_PARSE_ERROR)) throw error
      // Nobody will ever be able to read it, and the others wait behind it.
      await markUploaded(this.flagWorkout(entry))
      return null
    }
  }

  private async takeWorkout(
    entry: DeviceGPSMeasurementSplitLapData,
    watch: DeviceInformationData,
  ): Promise<number | null> {
    const login = await this.database.getLoginInfo()
    // Without a user there is nobody to store the workout for. It stays unflagged on the watch, as
    // it does after a stop.
    if (!login?.userId || this.isCancel) return null
    // User, serial number and entry together name the recording, so a verdict on it counts for
    // this user's workout from this watch.
    const recording = recordingOfWorkout(login.userId, watch.hardwareInfo?.serialNumber, entry)
    if (await this.markSettled(recording, this.watch.updateDeviceGPSMeasurementDataUploadFlag)) return null
    const known = await this.findKnown(login.userId, entry)
    if (this.isCancel) return null
    if (known) {
      // A record with an id is one that the web has, so the watch may give up its place. Without
      // an id the phone alone has it, and the flag has to wait for the upload. In both cases the
      // full data is not read again.
      if (known.id) await markUploaded(this.flagWorkout(entry))
      return null
    }
    const whole = await this.getMeasurementData(entry)
    if (!whole) return null
    const { byteData, deviceGPSMeasurementData: workout, deviceMultiSportsData: session } = whole
    // The reading holds either a single workout or a session, and the assertions on session and
    // byteData rest on that.
    return workout
      ? this.saveMeasurementWorkout(login.userId, watch, workout, byteData!)
      : this.saveMeasurementMultiSports(login.userId, watch, session!, byteData!)
  }

  /** Watch and web agree on what the clock showed, but not on the place and the size of a workout. */
  private findKnown(userId: string, entry: DeviceGPSMeasurementSplitLapData): Promise<{ id?: string | null } | null> {
    const { getMultiSportsInfoWithPrimaryColumns, getWorkoutInfoWithPrimaryColumns } = this.database
    const isSession = entry.workoutTypeInfo === WorkoutTypeInfo.MULTI_SPORTS
    // Sessions and single workouts are looked up by different methods, so the type of the entry
    // has to decide first. The chosen method is called without its object.
    const find = isSession ? getMultiSportsInfoWithPrimaryColumns : getWorkoutInfoWithPrimaryColumns
    return find(userId, entry.getStartDateTime(), entry.getEndDateTime(), -1, -1)
  }

  private getMeasurementData(entry: DeviceGPSMeasurementSplitLapData): Promise<DeviceGPSMeasurementAllData | null> {
    const { GRAPH_INFO_LEVEL } = DashboardDAOConstants.WEB_ACCESS_DEFAULT
    return this.readUnlessCancelled(
      this.watch.getDeviceGPSMeasurementData(entry, true, GRAPH_INFO_LEVEL, ignore, ignore),
    )
  }

  /** Null when it was cut off. */
  private async readUnlessCancelled<Result>(reading: Promise<Result>): Promise<Result | null> {
    try {
      return await this.stoppable(reading)
    } catch (error) {
      // Just the cancel code turns into null. Other failures, such as a parse error, must get
      // through to getMeasurementOneData, which sorts them.
      if (hasCode(error, DeviceComponentErrorCode.CANCEL)) return null
      throw error
    }
  }

  private flagWorkout({ index }: DeviceGPSMeasurementSplitLapData): Promise<void> {
    return this.watch.updateDeviceGPSMeasurementDataUploadFlag(index, UploadFlagDefine.UPLOADED)
  }
}
