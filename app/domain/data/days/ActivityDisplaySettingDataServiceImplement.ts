import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'

declare module '@/base/registry' {
  interface Services {
    activityDisplaySettingDataService: ActivityDisplaySettingDataServiceImplement
  }
}

/** Whether the goal for exercise is shown: the same for everybody who uses this phone. */
export class ActivityDisplaySettingDataServiceImplement {
  static readonly inject = ['browserStorageService'] as const

  constructor(private readonly storage: BrowserStorageServiceImplement) {}

  /** Null until somebody has chosen. */
  async getDisplayActivityExerciseGoal(_userId: string): Promise<boolean | null> {
    return this.storage.getItem<boolean>(BrowserStorageKeys.DisplayActivityExerciseGoal)
  }
  async setDisplayActivityExerciseGoal(_userId: string, isShown: boolean): Promise<void> {
    this.storage.setItem(BrowserStorageKeys.DisplayActivityExerciseGoal, isShown)
  }
}
