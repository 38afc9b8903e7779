/*
 * Lets a user reorder and tick the entries of one of two lists; isOfWorkouts decides which service
 * supplies and stores them. Editing starts with edit, which puts a list into sortList; move and
 * tick change that list in place and need it to be there. Then complete hands it to the service,
 * or cancel drops it. Apart from this, navigate opens the settings of a sport once the session has
 * added its data.
 */
import { watchSports } from '@/domain/entity/deviceSetting/watchSports'
import deviceSetting from '@/domain/usecase/device-setting/module'
import type { DeviceSettingsUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsUseCaseServiceImplement'
import type { DailyActivitySortUseCaseServiceImplement } from '@/domain/usecase/device-setting/special/DailyActivitySortUseCaseServiceImplement'
import type { SortItem } from '@/domain/usecase/device-setting/special/storedOrder'
import type { WorkoutPreviewScreenUseCaseServiceImplement } from '@/domain/usecase/device-setting/special/WorkoutPreviewScreenUseCaseServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** What the watch lists in an order that the user can change: its sports, or its screens of the day. */
export class ItemOrderController {
  static readonly feature = deviceSetting
  static readonly inject = [
    'WorkoutPreviewScreenUseCaseService',
    'DailyActivitySortUseCaseService',
    'DeviceSettingsUseCaseService',
    'viewHistoryUseCaseService',
  ] as const

  /** While the order is being changed. */
  sortList: SortItem[] | null = null
  /**
   * Stays true after a successful push, so one instance opens a sport at most once.
   */
  private isTapped = false

  constructor(
    private readonly workouts: WorkoutPreviewScreenUseCaseServiceImplement,
    private readonly activity: DailyActivitySortUseCaseServiceImplement,
    private readonly session: DeviceSettingsUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly isOfWorkouts: boolean,
  ) {}

  get items() {
    return this.isOfWorkouts ? this.workouts.getActivityList() : this.activity.getDisplayList()
  }

  get canEdit(): boolean {
    return !this.isOfWorkouts || this.workouts.canSort()
  }

  /** A watch needs a sport, but no screens of the day. */
  get canComplete(): boolean {
    // For workouts this is also false while no list is being edited, so complete then returns
    // early.
    return !this.isOfWorkouts || !!this.sortList?.some(({ isDisplay }) => isDisplay)
  }

  edit(): void {
    this.sortList = this.service.getSortList()
  }

  move(from: number, to: number): void {
    // The item is taken out first, so the target counts in the shortened list: moving 0 to 2 in A,
    // B, C gives B, C, A.
    this.sortList!.splice(to, 0, ...this.sortList!.splice(from, 1))
  }

  tick(place: number): void {
    const item = this.sortList![place]
    item.isDisplay = !item.isDisplay
  }

  complete(): void {
    if (!this.canComplete) return
    this.service.setSortList(this.sortList!)
    this.sortList = null
  }

  cancel(): void {
    this.sortList = null
  }

  /** To the settings of a sport. */
  async navigate(value: number): Promise<void> {
    const sport = watchSports.find((one) => one.value === value)
    // A value that no sport has is ignored, as is a tap while an earlier one is being handled.
    if (this.isTapped || !sport) return
    this.isTapped = true
    if (await this.session.addSettingData(sport.settingType)) {
      this.history.push(`/device-settings/root.measure.${sport.index}`)
    } else this.isTapped = false
  }

  private get service() {
    return this.isOfWorkouts ? this.workouts : this.activity
  }
}
