/*
 * Keeps what the set-up says about the watch's list of workouts: the sports on offer, whether
 * their order can be changed, and whether the first one starts at once. Setters return the object
 * itself, so they chain with one another and with the inherited key setter. Until they are called,
 * the list is empty and both flags are false.
 */
import type { WorkoutPreviewActivityIndex } from '@/domain/entity/deviceSetting/watchSports'
import { OrderPlaces } from './storedOrder'

declare module '@/base/registry' {
  interface Services {
    WorkoutPreviewScreenFormatService: WorkoutPreviewScreenFormatServiceImplement
  }
}

/** What the connected watch offers for its list of workouts. */
export class WorkoutPreviewScreenFormatServiceImplement extends OrderPlaces {
  private sports: readonly WorkoutPreviewActivityIndex[] = []
  private canSort = false
  private hasQuickStart = false

  setActivityList(sports: readonly WorkoutPreviewActivityIndex[]): this {
    this.sports = sports
    return this
  }

  getActivityList(): readonly WorkoutPreviewActivityIndex[] {
    return this.sports
  }

  setEnableSort(canSort: boolean): this {
    this.canSort = canSort
    return this
  }

  isEnableSort(): boolean {
    return this.canSort
  }

  /** Whether the first sport begins with one press. */
  setQuickStart(hasQuickStart: boolean): this {
    this.hasQuickStart = hasQuickStart
    return this
  }

  isQuickStart(): boolean {
    return this.hasQuickStart
  }
}
