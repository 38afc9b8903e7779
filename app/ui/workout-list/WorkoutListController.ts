import type { Parameters } from '@/base/location'
import type { Scope } from '@/base/Scope'
import { nextTick } from '@/base/timers'
import { translate, translateMarkup } from '@/base/translation'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDataCopyOtherUseCaseServiceImplement } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import { CheckboxState, type CheckboxData } from '@/domain/usecase/workout-list/CheckboxState'
import workoutList from '@/domain/usecase/workout-list/module'
import type { WorkoutListDeleteDataServiceImplement } from '@/domain/usecase/workout-list/WorkoutListDeleteDataServiceImplement'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import type { WorkoutListLocationUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListLocationUseCaseServiceImplement'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { NEWEST_DATA_INDEX } from './WorkoutListDatasourceController'
import { listEvents } from './workoutListEvents'
import { WorkoutListUtility } from './WorkoutListUtility'

const ONLY_ON_PHONE: DialogPattern = ['EMSG_DATA_IS_LOCAL_ONLY', 'GMSG_DATA_IS_LOCAL_ONLY']

/** All workouts of a sport, or of all, to open, search and delete. */
export class WorkoutListController {
  static readonly feature = workoutList
  static readonly inject = [
    'workoutListUseCaseService',
    'workoutListStateService',
    'workoutListDeleteDataService',
    'workoutListLocationUseCaseService',
    'workoutDataCopyOtherUseCaseService',
    'WorkoutDetailSharedService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'modalDialogService',
  ] as const

  isEmpty = true
  isWorkoutMenuDispFlag = false
  isTransmitting = false
  isShowDialog = false
  /** Rows are ticked, to be deleted. */
  isDelete = false
  deleteDatas?: CheckboxState
  /** None until they are read. */
  searchResultCount?: number
  allWorkoutCount?: number
  readonly title: string
  /** Opened to delete, and left when that is cancelled. */
  readonly isInitialDeleteMode: boolean

  constructor(
    private readonly workouts: WorkoutListUseCaseServiceImplement,
    private readonly state: WorkoutListStateServiceImplement,
    private readonly remembered: WorkoutListDeleteDataServiceImplement,
    private readonly location: WorkoutListLocationUseCaseServiceImplement,
    private readonly copies: WorkoutDataCopyOtherUseCaseServiceImplement,
    private readonly details: WorkoutDetailSharedServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly scope: Scope,
    parameters: Parameters,
  ) {
    if (!state.getSearchSetting()) state.transite(WorkoutEvent.UN_DEFINE)
    this.isInitialDeleteMode = parameters.isInitialDeleteMode === 'true'
    this.title = WorkoutListUtility.getEventObject(state.getInitialEvent()).title
    if (this.isInitialDeleteMode || remembered.isDeleteMode) this.initDeleteMode(remembered.deleteDatas)
    backKeys.updateBackKeyDownAction(
      () => {
        if (this.isWorkoutMenuDispFlag) this.menu()
        else if (this.isDelete) this.cancelDelete()
        else this.back()
      },
      () => !this.isShowDialog && !this.isTransmitting,
    )
    // The rows come first.
    nextTick(() => void this.updateCounts())

    scope.on(listEvents.LIST_LENGTH_ONE_OR_MORE_WORKOUT_DATASOURCE_EVENT, () => (this.isEmpty = false))
    scope.on(listEvents.LIST_LENGTH_ZERO_WORKOUT_DATASOURCE_EVENT, () => (this.isEmpty = true))
    scope.on(listEvents.TAP_DETAIL_WORKOUT_DATASOURCE_EVENT, this.open)
    scope.on(listEvents.TAP_CHECKBOX_WORKOUT_DATASOURCE_EVENT, this.checkboxTapped)
    scope.on(listEvents.TAP_ALL_CHECKBOX_WORKOUT_DATASOURCE_EVENT, this.allCheckboxTapped)
  }

  readonly back = () => void nextTick(() => this.location.locate('dashboard'))

  readonly menu = () => {
    this.isWorkoutMenuDispFlag = !this.isWorkoutMenuDispFlag
  }

  /** What is chosen comes back with the user who doesn't search after all. */
  readonly search = () => {
    this.scope.broadcast(listEvents.SAVE_LIST_POSITION_EVENT)
    this.remembered.deleteDatas = this.deleteDatas
    nextTick(() => this.history.push('/search-condition-edit', 'pushFromBottomAnimation'))
  }

  readonly add = () => void nextTick(() => this.location.locate('/workout-edit'))
  readonly indexEdit = () =>
    void nextTick(() => this.history.push('/workout-list-index-edit', 'pushFromBottomAnimation'))

  readonly delete = () => {
    if (!this.isEmpty) this.initDeleteMode()
  }

  initDeleteMode(deleteDatas = new CheckboxState(true)): void {
    this.isDelete = true
    this.remembered.isDeleteMode = true
    this.isWorkoutMenuDispFlag = false
    this.deleteDatas = deleteDatas
  }

  readonly cancelDelete = () => {
    this.remembered.clear()
    if (this.isInitialDeleteMode) {
      return void nextTick(() => {
        this.state.clear()
        this.history.pop()
      })
    }
    this.deleteDatas = undefined
    this.isDelete = false
  }

  selectedStateString(): string {
    return translate('workoutList.checkCount.unit', { checked: this.checkCount })
  }

  isZero(): boolean {
    return this.checkCount <= 0
  }

  private get checkCount(): number {
    return this.deleteDatas?.checkCount(this.searchResultCount ?? 0) ?? 0
  }

  isInitialEventMultisports(): boolean {
    return this.state.getInitialEvent() === WorkoutEvent.MULTI_SPORTS
  }

  isSearchConditionSpecified(): boolean {
    return this.state.isSearchConditionSpecified()
  }

  readonly resetSearchCondition = () => {
    this.showEverything()
    void this.updateCounts()
  }

  /** "All" are others now, so nothing stays chosen. */
  private showEverything(): void {
    this.state.resetSearchSetting()
    if (this.isDelete) this.deleteDatas = new CheckboxState(true)
    this.reload()
  }

  private reload(): void {
    this.scope.broadcast(listEvents.RELOAD_WORKOUT_DATASOURCE_EVENT, NEWEST_DATA_INDEX)
  }

  private readonly open = (workoutId: number, event: WorkoutEvent, position: number) => {
    if (this.isDelete) return
    this.state.setWorkoutListPositionIndex(position)
    this.details.setTransition(WorkoutTransitionPattern.WORKOUTLIST, workoutId)
    const query = event === WorkoutEvent.MULTI_SPORTS ? '?isMultiSportsAll=true' : ''
    nextTick(() => this.location.locate(`/workout-detail${query}`))
  }

  readonly checkboxTapped = (_index: number, { id, workoutId, event, hasNotUploaded }: WorkoutListEntry) => {
    if (hasNotUploaded) return this.tellOnlyOnPhone()
    if (this.deleteDatas?.isChecked(id)) this.deleteDatas.unCheck(id, workoutId, event)
    else this.deleteDatas?.check(id, workoutId, event)
  }

  private tellOnlyOnPhone(): void {
    this.isShowDialog = true
    this.dialogs.errorDialogOpen(ONLY_ON_PHONE, () => (this.isShowDialog = false))
  }

  readonly allCheckboxTapped = () => {
    if (this.deleteDatas?.isAllCheckboxChecked(this.searchResultCount ?? 0)) this.deleteDatas.unCheckAll()
    else this.deleteDatas?.checkAll()
  }

  /** Asks first, and names what is to go. */
  readonly deleteWorkout = async () => {
    if (this.isZero() || this.isTransmitting) return
    this.isTransmitting = true
    try {
      const isCopying = await this.copies.getCopyRequestStatus()
      const { list, containRace } = this.deleteDatas!.createList(await this.workouts.getAllWorkoutList())
      if (!list.length) return this.tellOnlyOnPhone()
      this.isShowDialog = true
      this.dialogs.customContentSelectDialogOpen(
        questionFor(list.length, containRace, isCopying),
        'workout-copying',
        () => {
          this.isShowDialog = false
          void this.deleteHistory(list)
        },
        () => (this.isShowDialog = false),
      )
    } catch (reason) {
      await this.tellOfFailure(reason)
    } finally {
      this.isTransmitting = false
    }
  }

  async deleteHistory(list: readonly CheckboxData[]): Promise<void> {
    this.isTransmitting = true
    try {
      await this.workouts.deleteHistory(list)
      this.isTransmitting = false
      await this.tellOfSuccess()
      if (this.isInitialDeleteMode) this.initDeleteMode()
      else this.cancelDelete()
    } catch (reason) {
      this.isTransmitting = false
      await this.tellOfFailure(reason)
      this.cancelDelete()
      if (this.isInitialDeleteMode) return
    }
    await this.updateCounts()
    this.reload()
  }

  private async tellOfSuccess(): Promise<void> {
    this.isShowDialog = true
    await new Promise<void>((resolve) => this.dialogs.messageDialogOpen('', 'MSG_DELETE', resolve))
    this.isShowDialog = false
  }

  private async tellOfFailure(reason: unknown): Promise<void> {
    this.isShowDialog = true
    await tellOfFailure(this.dialogs, reason, DisplayCode.WORKOUT_LIST)
    this.isShowDialog = false
  }

  private async updateCounts(): Promise<void> {
    await this.updateSearchResultCount()
    await this.updateAllWorkoutCount()
  }

  async updateSearchResultCount(): Promise<void> {
    await this.count(async () => (this.searchResultCount = await this.workouts.getSearchResultCount()))
  }

  async updateAllWorkoutCount(): Promise<void> {
    await this.count(async () => (this.allWorkoutCount = await this.workouts.getAllWorkoutCount()))
  }

  /** Whoever counted again after a failure would never come to an end. */
  private async count(read: () => Promise<unknown>): Promise<void> {
    try {
      await read()
    } catch (reason) {
      await this.tellOfFailure(reason)
      this.showEverything()
    }
  }
}

function questionFor(count: number, containsRace: boolean, isCopying: boolean): string {
  const line = (key: string, className = '') => `<p class="${className}">${translateMarkup(key, { count })}</p>`
  return [
    line('workout.delete.message', 'title'),
    line('workout.delete.count'),
    containsRace ? line('workout.delete.raceMessage', 'warning') : '',
    isCopying ? line('workout.delete.interrupt', 'warning') + line('workout.delete.confirm') : '',
  ].join('')
}
