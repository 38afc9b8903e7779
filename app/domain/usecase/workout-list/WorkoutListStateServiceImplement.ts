import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { SearchSetting } from './SearchSetting'

declare module '@/base/registry' {
  interface Services {
    workoutListStateService: WorkoutListStateServiceImplement
  }
}

/** What the list remembers while other screens are shown. Whoever opens it for a sport calls `transite` first. */
export class WorkoutListStateServiceImplement {
  static readonly inject = ['ApplicationSettingCallService'] as const
  private initialEvent: WorkoutEvent | null = null
  private searchSetting: SearchSetting | null = null
  private workoutListPositionIndex: number | null = null
  /** Pixels from the upper edge of the list down to that row, so that it comes back under the finger that left it. */
  rowTop = 0

  constructor(private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUnitSystem'>) {}

  /** `UN_DEFINE` for all sports. The place is kept. */
  transite(selectedEvent: WorkoutEvent): void {
    this.initialEvent = selectedEvent
    this.resetSearchSetting()
  }

  clear(): void {
    this.initialEvent = null
    this.searchSetting = null
    this.initializeWorkoutListPostionIndex()
  }

  getEvent(): WorkoutEvent {
    return this.searchSetting!.event
  }

  getInitialEvent(): WorkoutEvent | null {
    return this.initialEvent
  }

  getSearchSetting(): SearchSetting | null {
    return this.searchSetting
  }

  setSearchSetting(searchSetting: SearchSetting): void {
    this.searchSetting = searchSetting
  }

  resetSearchSetting(): void {
    this.searchSetting = new SearchSetting(this.settings.getUnitSystem(), this.initialEvent ?? WorkoutEvent.UN_DEFINE)
  }

  /** Whether the list shows less than it was opened for, or another sport. */
  isSearchConditionSpecified(): boolean {
    const setting = this.searchSetting
    return Boolean(setting && (setting.isSpecifiedWithoutEvent() || setting.event !== this.initialEvent))
  }

  /** The row that shall be in sight again; 1 is the newest workout that the search finds. */
  getWorkoutListPositionIndex(): number | null {
    return this.workoutListPositionIndex
  }

  setWorkoutListPositionIndex(index: number): void {
    this.workoutListPositionIndex = index
  }

  initializeWorkoutListPostionIndex(): void {
    this.workoutListPositionIndex = null
    this.rowTop = 0
  }
}
