/*
 * Takes a user out of the service in steps, each of which can still stop the next. The address is
 * read first; withdrawal then proves the password with a temporary login and opens the final
 * question. After that comes a check for running copies, with a second question if there are some,
 * and then the account is removed on the web and the user's data on the phone. The address and
 * password typed here are used twice, because the first temporary login is dropped before the last
 * step.
 */
import { ValidationUtil } from '@/base/ValidationUtil'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import exportData from '@/domain/usecase/export-data/module'
import type { WorkoutDataCopyOtherUseCaseServiceImplement } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { CommonPlatformUseCaseService } from '@/domain/usecase/settings/CommonPlatformUseCaseService'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { AccountScreen } from './AccountScreen'

/**
 * These refusals all end in the same dialog, with the web's own code in it; other errors are shown
 * as they are.
 */
const wrongPassword = new Set([
  SettingErrorType.WEB_ACCESS_TOKEN_ACCOUNT_LOCKED,
  SettingErrorType.WEB_ACCESS_TOKEN_INVALID_GRANT,
  SettingErrorType.WEB_ACCESS_TOKEN_VERIFICATION_FAILED,
])
const dialog = ErrorDialogPattern.EDLG_WEB_INVALID_ID_OR_PW
const answers = ['STR_SERVICE_WITHDRAWAL_BUTTON-002', 'STR_SERVICE_WITHDRAWAL_BUTTON-001'] as const

/** Deletes everything that the service keeps of somebody, once they have proved who they are and confirmed it. */
export class ServiceWithdrawalController extends AccountScreen {
  static readonly feature = exportData
  static readonly inject = [
    'loginSharedService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'commonPlatformUseCaseService',
    'workoutDataCopyOtherUseCaseService',
  ] as const

  mailAddress = ''
  password = ''
  /** Whoever doesn't want to wait for their address may leave. */
  isReading = true

  constructor(
    login: LoginSharedService,
    settings: ApplicationSettingCallServiceImplement,
    dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly commonPlatform: CommonPlatformUseCaseService,
    private readonly copies: WorkoutDataCopyOtherUseCaseServiceImplement,
  ) {
    super(login, settings, dialogs, history, backKey, DisplayCode.SERVICE_WITHDRAWAL)
    void this.readMailAddress()
  }

  readonly withdrawal = async () => {
    // While the address is being read there is nothing to sign in with, nor to compare the
    // password with.
    if (this.showIndicator || this.isReading) return
    if (!this.isPossiblePassword()) return this.fail(new ErrorObject(dialog))
    this.showIndicator = true
    try {
      await this.login.temporaryLoginCommonPFWithPassword(this.mailAddress, this.password)
      this.showIndicator = false
      this.serviceWithdrawalFinalConfirmation()
    } catch (error) {
      const isRefused = error instanceof SettingSharedServiceError && wrongPassword.has(error.type)
      this.fail(isRefused ? new ErrorObject(dialog, error.errorCode) : error)
    } finally {
      // It was only to prove the password.
      this.login.clearTemporaryLoginInfo()
    }
  }

  private async readMailAddress(): Promise<void> {
    try {
      const { emailAddress } = await this.commonPlatform.getUserFromWeb(this.settings.getUserId())
      this.mailAddress = emailAddress ?? ''
    } catch (error) {
      // Whoever has left the screen gets no dialog. The address stays empty after a failure.
      if (this.history.isHere()) this.fail(error)
    }
    // Reached after success and failure alike; otherwise withdrawal would go on ignoring taps.
    this.isReading = false
  }

  /** What the account platform would refuse counts there as a wrong password, and too many of them lock the account. */
  private isPossiblePassword(): boolean {
    // A password of 7 characters or of 61 fails by its length, and one that equals the address
    // fails too. Such a password gets the dialog without a code, and no request is made.
    return (
      ValidationUtil.isValidGlobalIdPassword(this.password) &&
      this.password !== this.mailAddress &&
      ValidationUtil.isRangeLength(this.password, 8, 60)
    )
  }

  private serviceWithdrawalFinalConfirmation(): void {
    const message = 'STR_SERVICE_WITHDRAWAL_SUBMSG-001-1'
    this.ask('STR_SERVICE_WITHDRAWAL_MSG-001', message, answers, () => void this.checkCopies(), 'danger')
  }

  private async checkCopies(): Promise<void> {
    this.showIndicator = true
    try {
      // If this inquiry fails, nothing has been deleted yet, and the failure is told without going
      // further.
      const isCopying = await this.copies.getCopyRequestStatus()
      this.showIndicator = false
      if (isCopying) this.serviceWithdrawalCooperationConfirmation()
      else await this.serviceWithdrawal()
    } catch (error) {
      this.fail(error)
    }
  }

  private serviceWithdrawalCooperationConfirmation(): void {
    this.ask(null, 'serviceWithdraw.dialog.copying', answers, () => void this.serviceWithdrawal(), 'danger')
  }

  private async serviceWithdrawal(): Promise<void> {
    this.showIndicator = true
    try {
      // A second login, since withdrawal cleared the first one. It also yields the user ID for the
      // steps that follow.
      const userId = await this.login.temporaryLoginCommonPFWithPassword(this.mailAddress, this.password)
      await this.login.accountWithdraw(userId)
      // Deals with its own failures, so the catch below is for a login or a withdrawal that the
      // web didn't carry out. There the user still has their account and isn't sent to the
      // introduction.
      await this.forgetUser(userId)
    } catch (error) {
      this.login.clearTemporaryLoginInfo()
      this.fail(error)
    }
  }

  /** On the web there is nothing left of the user, so whatever fails here, they can only start anew. */
  private async forgetUser(userId: string): Promise<void> {
    try {
      // The ID came in as an argument, so it is still at hand for deleting the data after the
      // logout.
      await this.login.logout()
      this.login.clearTemporaryLoginInfo()
      await this.login.deleteUserAllInfo(userId)
      await this.settings.clear()
      this.login.destroyDeviceInfo()
      this.showIndicator = false
      this.showIntroduction()
      // Opened after the change to the introduction, so the message is read there.
      this.dialogs.messageDialogOpen(null, 'MSG_SERVICE_WITHDRAWAL', null)
    } catch (error) {
      // A failed step skips the ones after it, but the introduction still follows once the failure
      // has been told.
      this.fail(error, this.showIntroduction)
    }
  }
}
