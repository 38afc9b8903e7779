/*
 * Keeps the search, the counts and the ticks for a screen that has the workout list inside it.
 * Screen and list talk through the scope: broadcasts make the list reload or save its place, and
 * its events tell whether there are rows and which boxes were tapped. The presence of
 * `checkboxState` is what turns ticking on, and the number ticked is worked out with
 * `searchResultCount`. Leaving for another page goes through `goOn`, so that the place is saved
 * first.
 */
import type { Scope } from '@/base/Scope'
import { nextTick } from '@/base/timers'
import { currentLanguage, translate } from '@/base/translation'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { CheckboxState } from '@/domain/usecase/shared/workout/CheckboxState'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { NEWEST_DATA_INDEX } from './FirstRows'

const ONLY_ON_PHONE: DialogPattern = ['EMSG_DATA_IS_LOCAL_ONLY', 'GMSG_DATA_IS_LOCAL_ONLY']

/** "10,000", or as the language writes it. */
export const written = (count: number): string => count.toLocaleString(currentLanguage())

/** "1 workout", "128 workouts"; some languages say one where there is none. */
export function workoutCount(count: number): string {
  const isOne = new Intl.PluralRules(currentLanguage()).select(count) === 'one'
  return translate(`workoutList.count${isOne ? '.one' : ''}`, { count: written(count) })
}

/** What the screens around the list have in common: a search, and what is chosen of all that it finds. */
export abstract class SearchedListScreen {
  /**
   * Stays true until the list reports rows, so nothing that needs rows can begin before.
   */
  isEmpty = true
  isShowDialog = false
  /** Rows are ticked while there is one. */
  checkboxState?: CheckboxState
  /** None until they are read. */
  searchResultCount?: number
  allWorkoutCount?: number

  constructor(
    protected readonly workouts: WorkoutListUseCaseServiceImplement,
    protected readonly state: WorkoutListStateServiceImplement,
    protected readonly history: ViewHistoryUseCaseServiceImplement,
    protected readonly dialogs: ModalDialogServiceImplement,
    protected readonly scope: Scope,
    private readonly displayCode: DisplayCode,
  ) {
    // A state without a search setting is moved to UN_DEFINE before anything is counted.
    if (!state.getSearchSetting()) state.transite(WorkoutEvent.UN_DEFINE)
    // The rows come first.
    nextTick(() => void this.updateCounts())
    scope.on('LIST_LENGTH_ONE_OR_MORE_WORKOUT_DATASOURCE_EVENT', () => (this.isEmpty = false))
    scope.on('LIST_LENGTH_ZERO_WORKOUT_DATASOURCE_EVENT', () => (this.isEmpty = true))
    // Both handlers are arrow fields, so they keep their `this` when the scope calls them.
    scope.on('TAP_CHECKBOX_WORKOUT_DATASOURCE_EVENT', this.checkboxTapped)
    scope.on('TAP_ALL_CHECKBOX_WORKOUT_DATASOURCE_EVENT', this.allCheckboxTapped)
  }

  /** What is chosen comes back with the user who doesn't search after all. */
  protected abstract keepSelection(): void

  /**
   * The selection is kept at once, while the change of page waits for the next tick.
   */
  readonly search = () => {
    this.keepSelection()
    this.goOn(() => this.history.push('/search-condition-edit', 'pushFromBottomAnimation'))
  }

  /** The list comes back with the rows that it shows now. */
  protected goOn(next: () => void): void {
    // Has to go out while the list is still on the page, since the list alone knows its rows and
    // pixels.
    this.scope.broadcast('SAVE_LIST_POSITION_EVENT')
    nextTick(next)
  }

  isSearchConditionSpecified(): boolean {
    return this.state.isSearchConditionSpecified()
  }

  /** "12 / 128" while a search is set. */
  get countText(): string {
    const { searchResultCount: found, allWorkoutCount: all } = this
    // Nothing is shown before the first count, rather than a 0 that may be wrong.
    if (found === undefined) return ''
    if (!this.isSearchConditionSpecified()) return workoutCount(found)
    // Until the second count is there the text is "12" alone. A 0 isn't filtered out, so a search
    // without a find shows "0 / 128".
    return [found, all]
      .filter((count) => count !== undefined)
      .map((count) => written(count))
      .join(' / ')
  }

  readonly resetSearchCondition = () => {
    // Comes before the counting, so that the counts are asked for without the old search.
    this.showEverything()
    void this.updateCounts()
  }

  /** "All" are others now, so nothing stays chosen. */
  private showEverything(): void {
    this.state.resetSearchSetting()
    // Replaced only where there is one, so ticking stays on or off as it was.
    if (this.checkboxState) this.checkboxState = new CheckboxState(true)
    this.reload()
  }

  protected reload(): void {
    // Starts at the newest row, as an old place has no meaning among other rows.
    this.scope.broadcast('RELOAD_WORKOUT_DATASOURCE_EVENT', NEWEST_DATA_INDEX)
  }

  get checkCount(): number {
    // Gives 0 when ticking is off; a result count that isn't known yet is passed on as 0.
    return this.checkboxState?.checkCount(this.searchResultCount ?? 0) ?? 0
  }

  isZero(): boolean {
    return this.checkCount <= 0
  }

  selectedStateString(): string {
    return translate('workoutList.checkCount.unit', { checked: written(this.checkCount) })
  }

  /**
   * A workout that isn't uploaded can't be ticked, and the dialog says so even when ticking is
   * off. For other rows a tap without a `checkboxState` does nothing.
   */
  readonly checkboxTapped = (_index: number, { id, workoutId, event, hasNotUploaded }: WorkoutListEntry) => {
    if (hasNotUploaded) return this.tellOnlyOnPhone()
    if (this.checkboxState?.isChecked(id)) this.checkboxState.unCheck(id, workoutId, event)
    else this.checkboxState?.check(id, workoutId, event)
  }

  protected tellOnlyOnPhone(): void {
    // The flag stays set until the dialog is closed; a screen can hold the back key by it.
    this.isShowDialog = true
    this.dialogs.errorDialogOpen(ONLY_ON_PHONE, () => (this.isShowDialog = false))
  }

  readonly allCheckboxTapped = () => {
    // Whether all are ticked is judged against the result count, so the same tap ticks all or
    // clears all.
    if (this.checkboxState?.isAllCheckboxChecked(this.searchResultCount ?? 0)) this.checkboxState.unCheckAll()
    else this.checkboxState?.checkAll()
  }

  protected async tellOfFailure(reason: unknown): Promise<void> {
    this.isShowDialog = true
    await tellOfFailure(this.dialogs, reason, this.displayCode)
    this.isShowDialog = false
  }

  /**
   * One after the other, so that two failures show their dialogs in turn and not at once.
   */
  protected async updateCounts(): Promise<void> {
    await this.updateSearchResultCount()
    await this.updateAllWorkoutCount()
  }

  async updateSearchResultCount(): Promise<void> {
    // The assignment is part of what is tried: a failed read leaves the former count in place.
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
      // Waits until the user has closed the message, and only then changes the list behind it.
      await this.tellOfFailure(reason)
      this.showEverything()
    }
  }
}
