/*
 * Reads the newest copy, describes it and lets the user stop it. The constructor starts the first
 * read; a stop that went through, or that came too late, leads to another, so the screen shows
 * what the web says of the copy. A URL parameter chooses between the view of a copy just ordered
 * and the ordinary one, and that choice holds for as long as the controller lives.
 */
import type { Parameters } from '@/base/location'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import exportData from '@/domain/usecase/export-data/module'
import type { WorkoutDataCopyOtherUseCaseServiceImplement } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { CopyScreen } from './CopyScreen'
import { CopyToAnotherDescription } from './CopyToAnotherDescription'

/** How far the newest copy is. It can be stopped, and goes on without this screen. */
export class CopyToAnotherStatusController extends CopyScreen {
  static readonly feature = exportData
  static readonly inject = [
    'workoutDataCopyOtherUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'ApplicationSettingCallService',
  ] as const

  /** None until it is read. */
  description?: CopyToAnotherDescription
  /** It was ordered a moment ago, so there is nothing to go back to. */
  readonly isCopyRequestCompleteMode: boolean

  constructor(
    copies: WorkoutDataCopyOtherUseCaseServiceImplement,
    dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
    private readonly settings: ApplicationSettingCallServiceImplement,
    parameters: Parameters,
  ) {
    super(copies, dialogs, history, backKeys, DisplayCode.COPY_TO_ANOTHER_STATUS)
    // Parameters are texts, so 'true' alone turns the mode on; a missing one leaves it off.
    this.isCopyRequestCompleteMode = parameters.isCopyRequestCompleteMode === 'true'
    if (this.isCopyRequestCompleteMode) backKeys.updateBackKeyDownAction(() => {})
    void this.init()
  }

  /**
   * Stopping needs a second yes: the last callback alone calls stop(), the other two merely run
   * closing().
   */
  readonly stopCopy = () =>
    this.dialogs.dialogOpen(
      null,
      'copyApp.interrupt.confirmation',
      this.closing(),
      'BTN_CANCEL',
      this.closing(() => void this.stop()),
      'BTN_OK',
    )

  readonly close = () => this.history.replaceRootRoute('/dashboard', 'popToRightAnimation')

  private init(): Promise<void> {
    return this.attempt(
      async () => {
        // An empty list gives undefined below, and the description then uses its wording for a
        // missing record.
        const { items } = await this.copies.getWorkoutCooperation()
        this.description = new CopyToAnotherDescription(items.at(0), this.settings, this.isCopyRequestCompleteMode)
      },
      () => this.history.popToRootRoute(),
    )
  }

  /**
   * The flag turns true when stopCopy() succeeded or unlessEnded() swallowed its error. After any
   * other failure it stays false, nothing is read again and the old description remains.
   */
  private async stop(): Promise<void> {
    let isStopped = false
    await this.attempt(async () => {
      await this.copies.stopCopy().catch(unlessEnded)
      isStopped = true
    })
    if (isStopped) await this.init()
  }
}

/** It was faster than the user. */
function unlessEnded(reason: unknown): void {
  // Anything but an ErrorObject leaves code undefined, which can't match, so it is thrown on. The
  // one code that is swallowed makes a copy that has already ended count as stopped.
  const { code } = reason instanceof ErrorObject ? reason : {}
  if (code !== String(WebErrorCode.PUT_WORKOUT_COOPERATION_INFO_NOT_FOUND)) throw reason
}
