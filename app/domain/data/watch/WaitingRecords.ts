import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { isWatchHeld } from './isWatchHeld'
import type { SyncUploadActivitySubUseCaseServiceImplement } from './SyncUploadActivitySubUseCaseServiceImplement'
import type { SyncUploadSleepSubUsecaseServiceImplement } from './SyncUploadSleepSubUsecaseServiceImplement'
import type { SyncUploadWorkoutSubUseCaseServiceImplement } from './SyncUploadWorkoutSubUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    waitingRecords: WaitingRecords
  }
}

/** What the phone has taken from a watch and not sent yet. With a watch at hand the background page sends it. */
export class WaitingRecords {
  static readonly inject = [
    'syncUploadWorkoutSubUseCaseService',
    'syncUploadActivitySubUseCaseService',
    'syncUploadSleepSubUsecaseService',
    'deviceManager',
  ] as const

  constructor(
    private readonly workouts: SyncUploadWorkoutSubUseCaseServiceImplement,
    private readonly activity: SyncUploadActivitySubUseCaseServiceImplement,
    private readonly sleeps: SyncUploadSleepSubUsecaseServiceImplement,
    private readonly watch: DeviceManagerImplement,
  ) {}

  /** What the web doesn't take now waits for the next time, and holds up nothing else. */
  async send(userId: string): Promise<void> {
    if (await isWatchHeld(this.watch).catch(() => false)) return
    const uploads = [
      () => this.workouts.syncUploadWorkout(userId),
      () => this.activity.syncUploadActivity(userId),
      () => this.sleeps.syncUploadSleepInfo(userId),
    ]
    for (const upload of uploads) {
      await upload().catch((error) => console.warn('What a watch has recorded still waits', error))
    }
  }
}
