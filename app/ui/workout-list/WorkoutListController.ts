/*
 * Runs the page of the workout list on top of the common search screen: opening a workout, adding
 * one, editing the columns and deleting. Delete mode is nothing but a `checkboxState` being there;
 * it is also remembered outside this class, so that it outlives a visit to the search form. A
 * deletion runs from `deleteWorkout`, which gathers the workouts and asks, to `deleteHistory`,
 * which deletes, tells the result and reads counts and rows again. `isShowDialog` and
 * `isTransmitting` hold the back key meanwhile.
 */
import type { Parameters } from '@/base/location'
import type { Scope } from '@/base/Scope'
import { nextTick } from '@/base/timers'
import { translateMarkup } from '@/base/translation'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDataCopyOtherUseCaseServiceImplement } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { CheckboxState, type CheckboxData } from '@/domain/usecase/shared/workout/CheckboxState'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import listScreen from '@/domain/usecase/workout-list/screen/module'
import type { WorkoutListLocationUseCaseServiceImplement } from '@/domain/usecase/workout-list/screen/WorkoutListLocationUseCaseServiceImplement'
import type { WorkoutListDeleteDataServiceImplement } from '@/domain/usecase/workout-list/WorkoutListDeleteDataServiceImplement'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { SearchedListScreen, written } from './SearchedListScreen'
import { WorkoutListUtility } from './WorkoutListUtility'

/** All workouts of a sport, or of all, to open, search and delete. */
export class WorkoutListController extends SearchedListScreen {
  static readonly feature = listScreen
  /**
   * In the order of the constructor's parameters; `scope` and `parameters` follow them there and
   * have no name here.
   */
  static readonly inject = [
    'workoutListUseCaseService',
    'workoutListStateService',
    'viewHistoryUseCaseService',
    'modalDialogService',
    'backKeyService',
    'workoutListDeleteDataService',
    'workoutListLocationUseCaseService',
    'workoutDataCopyOtherUseCaseService',
    'WorkoutDetailSharedService',
  ] as const

  isWorkoutMenuDispFlag = false
  /**
   * Set while a deletion is prepared or carried out: a second one can't start then, and the back
   * key rests.
   */
  isTransmitting = false
  readonly title: string
  /** Opened to delete, and left when that is cancelled. */
  readonly isInitialDeleteMode: boolean

  constructor(
    workouts: WorkoutListUseCaseServiceImplement,
    state: WorkoutListStateServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    dialogs: ModalDialogServiceImplement,
    backKeys: BackKeyService,
    private readonly remembered: WorkoutListDeleteDataServiceImplement,
    private readonly location: WorkoutListLocationUseCaseServiceImplement,
    private readonly copies: WorkoutDataCopyOtherUseCaseServiceImplement,
    private readonly details: WorkoutDetailSharedServiceImplement,
    scope: Scope,
    parameters: Parameters,
  ) {
    super(workouts, state, history, dialogs, scope, DisplayCode.WORKOUT_LIST)
    // Parameters are text, so anything but exactly "true" means no.
    this.isInitialDeleteMode = parameters.isInitialDeleteMode === 'true'
    this.title = WorkoutListUtility.getEventObject(state.getInitialEvent()).title
    // Comes back to the ticks that `keepSelection` left. Where there are none, undefined lets the
    // default parameter make new ones.
    if (this.isInitialDeleteMode || remembered.isDeleteMode) this.initDeleteMode(remembered.deleteDatas)
    backKeys.updateBackKeyDownAction(
      () => {
        // The back key undoes one layer at a time: the open menu, then delete mode, then the page.
        if (this.isWorkoutMenuDispFlag) this.menu()
        else if (this.isDelete) this.cancelDelete()
        else this.back()
      },
      () => !this.isShowDialog && !this.isTransmitting,
    )
    scope.on('TAP_DETAIL_WORKOUT_DATASOURCE_EVENT', this.open)
  }

  /** Rows are ticked, to be deleted. */
  get isDelete(): boolean {
    return Boolean(this.checkboxState)
  }

  /** Then a cancel stays here, and leads nowhere back. */
  get isDeleteBegunHere(): boolean {
    return this.isDelete && !this.isInitialDeleteMode
  }

  readonly back = () => void nextTick(() => this.location.locate('dashboard'))

  readonly menu = () => {
    this.isWorkoutMenuDispFlag = !this.isWorkoutMenuDispFlag
  }

  /**
   * Keeps the object itself with its ticks, or undefined outside delete mode.
   */
  protected override keepSelection(): void {
    this.remembered.deleteDatas = this.checkboxState
  }

  /**
   * Both ways out go through `goOn`, so the list can come back to the rows it shows now.
   */
  readonly add = () => this.goOn(() => this.location.locate('/workout-edit'))
  readonly indexEdit = () => this.goOn(() => this.history.push('/workout-list-index-edit', 'pushFromBottomAnimation'))

  readonly delete = () => {
    // An empty list has nothing to tick.
    if (!this.isEmpty) this.initDeleteMode()
  }

  /**
   * Called without ticks it begins with none carried over. The menu is closed too, or the next
   * back key would close that instead of ending delete mode.
   */
  initDeleteMode(deleteDatas = new CheckboxState(true)): void {
    this.remembered.isDeleteMode = true
    this.isWorkoutMenuDispFlag = false
    this.checkboxState = deleteDatas
  }

  /**
   * What is remembered goes in either case, or the next visit would begin in delete mode again.
   * Begun here, the mode ends and the list stays; opened to delete, the whole page is left.
   */
  readonly cancelDelete = () => {
    this.remembered.clear()
    if (!this.isInitialDeleteMode) return void (this.checkboxState = undefined)
    nextTick(() => {
      this.state.clear()
      this.history.pop()
    })
  }

  private readonly open = (workoutId: number, event: WorkoutEvent, position: number) => {
    // The place is stored before the page changes, so that the list can begin there when it is
    // built again.
    this.state.setWorkoutListPositionIndex(position)
    // The address below carries no id, so the workout to open is handed over here.
    this.details.setTransition(WorkoutTransitionPattern.WORKOUTLIST, workoutId)
    const query = event === WorkoutEvent.MULTI_SPORTS ? '?isMultiSportsAll=true' : ''
    nextTick(() => this.location.locate(`/workout-detail${query}`))
  }

  /** Asks first, and names what is to go. */
  readonly deleteWorkout = async () => {
    // A tap is ignored when nothing is ticked or when an earlier one is still being worked on.
    if (this.isZero() || this.isTransmitting) return
    this.isTransmitting = true
    try {
      const isCopying = await this.copies.getCopyRequestStatus()
      // The ticks become a list with the help of all workouts, as "all" may reach far beyond the
      // rows held by the table. The `!` rests on `isZero`, which is true without a
      // `checkboxState`.
      const { list, containRace } = this.checkboxState!.createList(await this.workouts.getAllWorkoutList())
      // Something was ticked, yet nothing of it can be deleted; the user gets the same message as
      // for a row that isn't uploaded. `finally` still runs on this way out.
      if (!list.length) return this.tellOnlyOnPhone()
      this.isShowDialog = true
      // The dialog isn't waited for: `isTransmitting` ends while the question is open, and from
      // there `isShowDialog` holds the back key.
      this.dialogs.customContentSelectDialogOpen(
        questionFor(list.length, containRace, isCopying),
        'workout-copying',
        () => {
          // Cleared first; `deleteHistory` sets `isTransmitting` before its first wait, so the
          // back key gets no gap between the two.
          this.isShowDialog = false
          void this.deleteHistory(list)
        },
        () => (this.isShowDialog = false),
        'danger',
      )
    } catch (reason) {
      void this.tellOfFailure(reason)
    } finally {
      this.isTransmitting = false
    }
  }

  /**
   * On success the message comes first, then delete mode ends or begins anew. On failure delete
   * mode ends in any case.
   */
  async deleteHistory(list: readonly CheckboxData[]): Promise<void> {
    this.isTransmitting = true
    try {
      await this.workouts.deleteHistory(list)
      this.isTransmitting = false
      await this.tellOfSuccess()
      // A page opened to delete stays in delete mode with fresh ticks, since the old ones name
      // workouts that are gone.
      if (this.isInitialDeleteMode) this.initDeleteMode()
      else this.cancelDelete()
    } catch (reason) {
      this.isTransmitting = false
      await this.tellOfFailure(reason)
      this.cancelDelete()
      // Here `cancelDelete` is already leaving the page, so there is nothing left to refresh.
      // Otherwise counts and rows are read again, after a failure as after a success.
      if (this.isInitialDeleteMode) return
    }
    await this.updateCounts()
    this.reload()
  }

  private async tellOfSuccess(): Promise<void> {
    this.isShowDialog = true
    // Turns the callback of the dialog into something to wait for, so what follows starts once it
    // is closed.
    await new Promise<void>((resolve) => this.dialogs.messageDialogOpen('', 'MSG_DELETE', resolve))
    this.isShowDialog = false
  }
}

function questionFor(count: number, containsRace: boolean, isCopying: boolean): string {
  // With a race among the workouts and a copy under way there are two warnings, the race first;
  // with neither, none.
  const warnings = [containsRace ? 'raceMessage' : '', isCopying ? 'interrupt' : ''].filter(Boolean)
  // The dialog gets markup, so its texts come from `translateMarkup`. Three workouts with a race
  // and no copy give a heading, the count "3", one warning and an empty last part.
  return [
    `<h2>${translateMarkup('workout.delete.message')}</h2>`,
    `<p>${translateMarkup('workout.delete.count', { count: written(count) })}</p>`,
    ...warnings.map((key) => `<p class="warning">${translateMarkup(`workout.delete.${key}`)}</p>`),
    isCopying ? `<p>${translateMarkup('workout.delete.confirm')}</p>` : '',
  ].join('')
}
