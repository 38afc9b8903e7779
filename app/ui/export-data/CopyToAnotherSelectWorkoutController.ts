/*
 * Lets the user pick workouts from a searched list and orders their copy to the service chosen
 * before. The selection can be parked in the shared copy service, from where the next instance of
 * the screen takes it over. An order passes a confirmation, then the request, then a read of the
 * copies, and ends on the status screen. Two flags, one for a running request and one for an open
 * dialog, make up the condition that goes with the back key.
 */
import type { Scope } from '@/base/Scope'
import { nextTick } from '@/base/timers'
import { translate } from '@/base/translation'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WorkoutDataCopyOtherUseCaseServiceImplement } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { CheckboxState } from '@/domain/usecase/shared/workout/CheckboxState'
import workoutList from '@/domain/usecase/workout-list/module'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import { SearchedListScreen } from '@/ui/workout-list/SearchedListScreen'
import { nameOfService } from './CopyToAnotherDescription'
import { openCopyRunningDialog } from './CopyToAnotherDialog'

/** The web takes no more at once. */
export const WORKOUT_SELECT_MAX_SIZE = 1000

/** Which workouts are copied to another service. */
export class CopyToAnotherSelectWorkoutController extends SearchedListScreen {
  static readonly feature = workoutList
  static readonly inject = [
    'workoutListUseCaseService',
    'workoutListStateService',
    'viewHistoryUseCaseService',
    'modalDialogService',
    'backKeyService',
    'workoutDataCopyOtherUseCaseService',
  ] as const

  /**
   * Stays true after a successful order, as the screen is left then; a failure resets it.
   */
  showIndicator = false

  constructor(
    workouts: WorkoutListUseCaseServiceImplement,
    state: WorkoutListStateServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    dialogs: ModalDialogServiceImplement,
    backKeys: BackKeyService,
    private readonly copies: WorkoutDataCopyOtherUseCaseServiceImplement,
    scope: Scope,
  ) {
    super(workouts, state, history, dialogs, scope, DisplayCode.COPY_TO_ANOTHER_SELECT_WORKOUT)
    // Who comes back from a search knows it already.
    if (!copies.copyDatas) scope.on('DID_DATA_LOAD_WORKOUT_DATASOURCE_EVENT', this.introduce)
    // A parked selection is taken over as the same object, not as a copy of it.
    this.checkboxState = copies.copyDatas ?? new CheckboxState(true)
    backKeys.updateBackKeyDownAction(this.back, () => !this.showIndicator && !this.isShowDialog)
  }

  /**
   * Exactly 1000 still passes, 1001 is too many.
   */
  get isOverLimit(): boolean {
    return this.checkCount > WORKOUT_SELECT_MAX_SIZE
  }

  /**
   * With copyDatas gone, the next visit starts with a new selection and with the introduction.
   */
  readonly back = () =>
    void nextTick(() => {
      this.clearState()
      this.history.pop()
    })

  /**
   * Does nothing over the limit or while a request is under way, so a second tap can't order the
   * same copy twice.
   */
  readonly requestCopy = () => {
    if (this.isZero() || this.isOverLimit || this.showIndicator) return
    const { serviceId } = this.copies
    const notification = serviceId === CooperationServiceId.STRAVA ? 'workoutList.transfer.notification.text' : ''
    this.isShowDialog = true
    this.dialogs.dialogOpen(
      translate('workoutList.transfer.title', { target: nameOfService(serviceId) }),
      notification,
      this.close,
      'common.button.cancel',
      () => {
        // close() takes the dialog's flag away, and startCopy() sets the indicator before its
        // first await, so the back key finds no gap between the two.
        this.close()
        void this.startCopy()
      },
      'common.button.ok',
    )
  }

  /**
   * The counterpart of clearState(): what is parked here is what the constructor picks up.
   */
  protected override keepSelection(): void {
    this.copies.copyDatas = this.checkboxState
  }

  private readonly close = () => {
    this.isShowDialog = false
  }

  private readonly introduce = () => {
    this.isShowDialog = true
    this.dialogs.messageDialogOpen('', 'workoutList.transfer.message', this.close)
  }

  private async startCopy(): Promise<void> {
    // Selection and search are fixed before the first await, so the request carries what stood at
    // the confirmation.
    const chosen = this.checkboxState!
    const search = this.state.getSearchSetting()!.workoutSearchDataForCooperation()
    this.showIndicator = true
    try {
      await this.copies.requestCopy(this.copies.serviceId!, chosen.includeIds(), chosen.excluedIds(), search)
      await this.copies.getWorkoutCooperation()
      // Clearing waits until both calls have succeeded. After a failure the selection is still
      // there for another try.
      this.clearState()
      // The parameter makes the status screen use the wording of a copy just ordered, without a
      // stop button.
      this.history.push('/copy-to-another-status?isCopyRequestCompleteMode=true')
    } catch (reason) {
      this.showIndicator = false
      if (!isDuplicate(reason)) return this.tellOfFailure(reason)
      // openCopyRunningDialog() doesn't know this flag, so it is set here, and close() resets it.
      this.isShowDialog = true
      openCopyRunningDialog(this.dialogs, this.close)
    }
  }

  private clearState(): void {
    this.copies.copyDatas = undefined
    this.state.clear()
  }
}

/** Another phone was faster. */
const isDuplicate = (reason: unknown): boolean =>
  reason instanceof ErrorObject && reason.code === String(WebErrorCode.POST_WORKOUT_COOPERATION_RESOURCE_DUPLICATED)
