/*
 * Lets the user choose whether a workout and its map can be seen on the web, and hands its text to
 * the phone's share sheet. The choices are read from the editing service when the controller is
 * made, changed here in memory, and written back by complete(), which then leaves, or by
 * contribution(), which stays. Reading and saving go through run(), which shows the indicator,
 * reports a failure and says whether to go on. Since an answer may come after the user has gone,
 * the history is asked whether this screen is still the current one before it reports or leaves.
 */
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { SettingOption } from '@/domain/usecase/settings/ApplicationSettingOptions'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { WorkoutDetailSharedServiceImplement } from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import sns from '@/domain/usecase/sns/module'
import type { SocialSharingUseCaseServiceImplement } from '@/domain/usecase/sns/SocialSharingUseCaseServiceImplement'
import { EVENT_CATEGORY } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import {
  WorkoutEditMode,
  type WorkoutEditUseCaseServiceImplement,
} from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'

/** Who may see a workout on the web; from here its text goes to others. */
export class SnsEditController {
  static readonly feature = sns
  static readonly inject = [
    'workoutEditUseCaseService',
    'socialsharing',
    'WorkoutDetailSharedService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  readonly shareOption: readonly SettingOption<boolean>[] = [
    { label: 'STR_SNS_008', value: true },
    { label: 'STR_SNS_009', value: false },
  ]
  /** Unknown until it is read. */
  isShared?: boolean
  isMapShared?: boolean
  /** Somebody has touched a choice, so the workout is saved before it is shared. */
  isTouched = false
  showIndicator = true
  /**
   * Read once, as the kind of workout stays the same while the screen is open. The initializer
   * needs the constructor's parameter properties to be assigned before the fields; with native
   * class fields `editing` would still be undefined here.
   */
  private readonly isSession = this.editing.isMultiSportsSummary()

  constructor(
    private readonly editing: WorkoutEditUseCaseServiceImplement,
    private readonly sharing: SocialSharingUseCaseServiceImplement,
    private readonly detail: Pick<WorkoutDetailSharedServiceImplement, 'getWorkoutId'>,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // `cancel` is an arrow function and so keeps its `this` when it is passed on; the condition
    // looks at isSaving anew at each call.
    backKey.updateBackKeyDownAction(this.cancel, () => !this.isSaving)
    void this.open()
  }

  /** Nobody leaves meanwhile; whoever still waits for the workout may. */
  get isSaving(): boolean {
    // During the first reading isShared is still undefined, so the indicator alone does not hold
    // the user back.
    return this.showIndicator && this.isShared !== undefined
  }

  readonly cancel = (): void => {
    // Without this check a second tap, or the failed reading of a screen already left, would pop
    // another screen from the history.
    if (!this.history.isHere()) return
    void this.editing.cancel()
    this.leave()
  }

  /** Who hides a workout hides its map, which stays hidden when others may see the workout again. */
  share(isShared: boolean): void {
    this.isTouched = true
    this.isShared = isShared
    // Assigns only if the map is shared: true becomes false when the workout is hidden, and a
    // later share(true) leaves it false. An unread value stays undefined.
    this.isMapShared &&= isShared
  }

  shareMap(isMapShared: boolean): void {
    this.isTouched = true
    this.isMapShared = isMapShared
  }

  async complete(): Promise<void> {
    if (this.showIndicator || !this.history.isHere()) return
    if (await this.run(() => this.save())) this.leave()
  }

  /** Saves first what was changed: a workout that nobody may see any more must not go out with its address. */
  async contribution(): Promise<void> {
    if (this.showIndicator) return
    // After a failed save isTouched is still true, so the next tap saves again before anything is
    // posted.
    if (this.isTouched && !(await this.run(() => this.saveAndGoOn()))) return
    const { message, subject } = await this.sharing.createData(
      this.isSession ? EVENT_CATEGORY.MULTI_SPORTS_ALL : EVENT_CATEGORY.OTHER,
    )
    // Not awaited, and a rejection is only logged: the user gets no dialog when sharing fails or
    // is broken off.
    this.sharing.share({ message, subject }).catch((reason) => console.log('The workout was not shared', reason))
  }

  private async open(): Promise<void> {
    const read = async () => {
      const { isShared, isMapShared } = await this.editing.getWorkoutEditViewModelAsync()
      Object.assign(this, { isShared, isMapShared })
    }
    if (!(await this.run(read))) this.cancel()
  }

  private async save(): Promise<void> {
    const workout = await this.editing.getWorkoutEditViewModelAsync()
    // complete() takes no argument, so the choices reach it through the model object changed here.
    // The model is fetched anew for each save, which lets a save work even if an earlier reading
    // failed.
    Object.assign(workout, { isShared: this.isShared, isMapShared: this.isMapShared })
    await this.editing.complete()
  }

  private async saveAndGoOn(): Promise<void> {
    await this.save()
    // Cleared as soon as the save is through and before the reading below, so that a failure there
    // does not make the next post save the same choice again.
    this.isTouched = false
    const { UPDATE_MULTI_SPORTS_SUMMARY, UPDATE_WORKOUT } = WorkoutEditMode
    // The screen stays open after this save, so editing begins anew for the same workout.
    this.editing.setTransition(this.isSession ? UPDATE_MULTI_SPORTS_SUMMARY : UPDATE_WORKOUT, {
      workoutIdOrMultiSportsId: this.detail.getWorkoutId()!,
    })
    await this.editing.getWorkoutEditViewModelAsync()
  }

  /** Whether it went well; if not, the user has read why. */
  private async run(act: () => Promise<void>): Promise<boolean> {
    this.showIndicator = true
    // Turns the outcome into a list of no or one reason, so that even a rejection with undefined
    // counts as a failure.
    const failures = await act().then(
      () => [],
      (reason: unknown) => [reason],
    )
    this.showIndicator = false
    // Whoever has left gets no dialog on the next screen, and false keeps the caller from going
    // on, even after a success.
    if (!this.history.isHere()) return false
    for (const failure of failures) await tellOfFailure(this.dialogs, failure, DisplayCode.SNS)
    return !failures.length
  }

  private leave(): void {
    this.history.pop('popToBottomAnimation')
  }
}
