import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { listNewWorkouts } from '@/domain/manager/device/listNewWorkouts'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { WatchListDownload } from './WatchListDownload'

declare module '@/base/registry' {
  interface Services {
    WatchWorkoutListDownloadUseCaseService: WatchWorkoutListDownloadUseCaseServiceImplement
  }
}

type Workout = DeviceGPSMeasurementSplitLapData

/** The workouts on the watch that were not uploaded. */
export class WatchWorkoutListDownloadUseCaseServiceImplement extends WatchListDownload<Workout> {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const

  constructor(deviceManager: DeviceManagerImplement, dialogs: ModalDialogServiceImplement) {
    super(deviceManager, dialogs, DisplayCode.WORKOUT_UPLOAD)
  }

  /** Ends when the watch is free for something else. */
  async requestCancelDownloadData(): Promise<void> {
    if (this.isTransmitting) this.deviceManager.cancel()
    this.isTransmitting = false
    await this.reading
  }

  protected downloadData(hear: (workout: Workout) => void): Promise<void> {
    return listNewWorkouts(this.deviceManager, hear)
  }
}
