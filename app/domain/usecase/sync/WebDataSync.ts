import type { ProgressPromise } from '@/base/Deferred'

/** How much of the database a step has changed. */
interface Changes {
  readonly added: number
  readonly updated: number
}

/** Brings what the web holds into the phone's database. */
export interface WebDataSync {
  /** Something has changed that the web or the phone doesn't know yet. */
  getNeedDataSync(): boolean
  setNeedDataSync(): void
  clearNeedDataSync(): void
  /** Everything; answers whether workouts or activity have changed. */
  syncData(): ProgressPromise<boolean, { readonly progress: { readonly done: number; readonly total: number } }>
  syncWorkoutData(): Promise<Changes>
  syncPacemiraActivityData(): Promise<unknown>
  syncWellnessActivityData(): Promise<unknown>
  syncBodyConditionData(): Promise<unknown>
  syncActivityGoals(): Promise<unknown>
  syncSleepData(): Promise<unknown>
}
