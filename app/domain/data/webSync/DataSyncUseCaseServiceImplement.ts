import { DateTime } from '@/base/dates'
import { reporting, type ProgressPromise } from '@/base/Deferred'
import { joined } from '@/base/joined'
import { isPhone } from '@/base/shell'
import { DashboardDAOException } from '@/domain/entity/error/DashboardDAOException'
import { ask } from '@/gateway/ask'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import { dailySteps } from './dailySteps'
import type { DataSyncResult } from './DataSyncResult'
import { DataSyncStatusInformation } from './DataSyncStatusInformation'
import { DataSyncSteps, type Step } from './DataSyncSteps'
import { WorkoutSync } from './WorkoutSync'

declare module '@/base/registry' {
  interface Services {
    dataSyncUseCaseService: DataSyncUseCaseServiceImplement
  }
}

/** Minutes. */
const PAUSE = 30

/** Brings everything that the web holds for the user into the phone's database, and knows when that is to be done. */
export class DataSyncUseCaseServiceImplement extends joined(DataSyncSteps, dailySteps) {
  static readonly inject = DataSyncSteps.inject

  /** Home is to ask the web for notices, new medals and firmware, which no synchronisation brings. */
  needsNews = true
  private needDataSync = true

  /**
   * Answers whether workouts or the activity of the sibling service have changed. A failure ends it; the next run takes up
   * from there. Its notices are the status itself, which goes on changing.
   */
  syncData(): ProgressPromise<boolean, DataSyncStatusInformation> {
    this.statusInformation = new DataSyncStatusInformation()
    return reporting(async (notify) => {
      const user = this.userId
      const tell = () => notify(this.statusInformation)
      tell()
      const run = async <Result>(step: Step<Result>): Promise<Result> => {
        const result = await step.then(null, null, tell)
        // Nobody may take it for the synchronisation of who has signed in meanwhile.
        if (this.userId !== user) throw new DashboardDAOException()
        return result
      }
      await this.waitingRecords.send(user)
      const workouts = await run(this.syncWorkoutData())
      const activity = await run(this.syncPacemiraActivityData())
      await run(this.syncWellnessActivityData())
      await run(this.syncWorkoutPlanData())
      await run(this.syncPersonalRecordData())
      await run(this.syncBodyConditionData())
      await run(this.syncActivityGoals())
      await run(this.syncWorkoutGoals())
      await run(this.syncSleepData())
      await run(this.syncMealData())
      return workouts.added + workouts.updated + activity.added + activity.updated > 0
    })
  }

  syncWorkoutData(): Step<DataSyncResult> {
    return this.inTurn('syncWorkoutData', () => new WorkoutSync(this).run())
  }

  /**
   * Whether the web may be asked now. Since iOS 13 a watch that stays connected wakes the app every few minutes, and for
   * half a minute only.
   */
  async getCanIos13WebSync(): Promise<boolean> {
    if (!isPhone('iOS', 13) || !this.deviceManager.isSupportedPermanentConnection()) return true
    try {
      const [newest] = await ask(this.datastore.getSyncResultInfoList, this.userId, null, 1, null)
      const minutes = newest?.syncEndDatetime ? DateTime.now().diff(newest.syncEndDatetime).as('minutes') : PAUSE
      // The phone's clock may have been ahead then.
      return minutes < 0 || minutes >= PAUSE
    } catch {
      return true
    }
  }

  /** Whether this user's data has never come to this phone as a whole. Somebody else's mark goes. */
  requiresInitialSync(): boolean {
    if (this.storage.getItem(BrowserStorageKeys.InitiaWebSync) === this.userId) return false
    this.storage.removeItem(BrowserStorageKeys.InitiaWebSync)
    return true
  }
  updateInitialSyncStatus(): void {
    this.storage.setItem(BrowserStorageKeys.InitiaWebSync, this.userId)
  }

  /** Something has changed that a synchronisation would tell. */
  getNeedDataSync(): boolean {
    return this.needDataSync
  }
  setNeedDataSync(): void {
    this.needDataSync = true
    this.needsNews = true
  }
  clearNeedDataSync(): void {
    this.needDataSync = false
  }

  async fetchHealthGuidanceData(): Promise<void> {
    await this.guidance.fetchProgramStatusCode().catch(() => {})
  }
}
