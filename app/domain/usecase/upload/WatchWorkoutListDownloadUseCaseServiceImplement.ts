/*
 * Lists the workouts that still have to be uploaded, and flags on the watch those the verdicts
 * already hold as settled. The base class's requestDownloadData calls downloadData, which passes
 * on open workouts as they come and keeps the settled ones until the listing is over. The upload
 * service calls requestCancelDownloadData before it reads a workout, so that the two don't compete
 * for the watch.
 */
import { recordingOfWorkout, type Recording, type Verdicts } from '@/domain/data/watch/Verdicts'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { listNewWorkouts } from '@/domain/manager/device/listNewWorkouts'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { promised } from '@/gateway/ask'
import { WatchListDownload } from './WatchListDownload'

declare module '@/base/registry' {
  interface Services {
    WatchWorkoutListDownloadUseCaseService: WatchWorkoutListDownloadUseCaseServiceImplement
  }
}

type Workout = DeviceGPSMeasurementSplitLapData

/** The workouts on the watch that were not uploaded. */
export class WatchWorkoutListDownloadUseCaseServiceImplement extends WatchListDownload<Workout> {
  static readonly inject = ['deviceManager', 'modalDialogService', 'ApplicationSettingCallService', 'verdicts'] as const

  constructor(
    deviceManager: DeviceManagerImplement,
    dialogs: ModalDialogServiceImplement,
    private readonly settings: { getUserId(): string },
    private readonly verdicts: Verdicts,
  ) {
    super(deviceManager, dialogs, DisplayCode.WORKOUT_UPLOAD)
  }

  /** Ends when the watch is free for something else. */
  async requestCancelDownloadData(): Promise<void> {
    if (this.isTransmitting) this.deviceManager.cancel()
    // From now on the base class drops further entries and takes the end as complete, so no error
    // dialog follows.
    this.isTransmitting = false
    // Never rejects, as it holds settled results, and resolves at once if no listing was begun.
    await this.reading
  }

  protected async downloadData(hear: (workout: Workout) => void): Promise<void> {
    const { deviceManager, verdicts } = this
    const settled: Recording[] = []
    await listNewWorkouts(deviceManager, (workout) => {
      const recording = recordingOfWorkout(this.settings.getUserId(), deviceManager.serialNumber, workout)
      // A settled workout is not heard and so not counted: if all are settled, the user is told
      // that there is no data.
      if (verdicts.is(recording, 'settled')) settled.push(recording)
      else hear(workout)
    })
    // The watch went away before it could note them. If it can't now, the next time does.
    const { updateDeviceGPSMeasurementDataUploadFlag: mark } = promised(deviceManager)
    for (const recording of settled) {
      // Each failure is swallowed on its own, so the remaining workouts get their turn and the
      // listing still counts as fulfilled.
      await verdicts.close(recording, mark(recording.place, UploadFlagDefine.UPLOADED)).catch(() => {})
    }
  }
}
