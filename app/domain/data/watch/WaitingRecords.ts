import type { SyncUploadActivitySubUseCaseServiceImplement } from './SyncUploadActivitySubUseCaseServiceImplement'
import type { SyncUploadSleepSubUsecaseServiceImplement } from './SyncUploadSleepSubUsecaseServiceImplement'
import type { SyncUploadWorkoutSubUseCaseServiceImplement } from './SyncUploadWorkoutSubUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    waitingRecords: WaitingRecords
  }
}

/** What the phone has taken from a watch and not sent yet, when the user has parted with that watch. */
export class WaitingRecords {
  static readonly inject = [
    'syncUploadWorkoutSubUseCaseService',
    'syncUploadActivitySubUseCaseService',
    'syncUploadSleepSubUsecaseService',
  ] as const

  constructor(
    private readonly workouts: SyncUploadWorkoutSubUseCaseServiceImplement,
    private readonly activity: SyncUploadActivitySubUseCaseServiceImplement,
    private readonly sleeps: SyncUploadSleepSubUsecaseServiceImplement,
  ) {}

  /** What the web doesn't take now waits for the next time, and holds up nothing else. */
  async send(userId: string): Promise<void> {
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
