/*
 * Gives screens about an account their dialogs, their way of telling failures and their ways out.
 * Two flags, one for the indicator and one for an open dialog, tell whether the back key may act.
 * Both ask and fail raise the dialog flag before they open anything, and lower it before they run
 * what follows.
 */
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { Action, DialogButton } from '@/domain/usecase/shared/dialog/openDialog'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** What the two screens about the user's account have in common. */
export abstract class AccountScreen {
  /** The screen covers itself. */
  showIndicator = false
  protected isShowDialog = false

  constructor(
    protected readonly login: LoginSharedService,
    protected readonly settings: ApplicationSettingCallServiceImplement,
    protected readonly dialogs: ModalDialogServiceImplement,
    protected readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly displayCode: DisplayCode,
  ) {
    // The condition is a function, so it reads the flags as they are when it is called. The back
    // handed over is the field below; one that a subclass sets as a field of its own would come
    // too late.
    backKey.updateBackKeyDownAction(this.back, () => !this.showIndicator && !this.isShowDialog)
  }

  readonly back = () => this.history.pop()

  /** Nobody is signed in any more. */
  protected readonly showIntroduction = () => this.history.replaceRootRoute('/wizard-description1', 'crossFade')

  protected ask(
    title: string | null,
    message: string,
    [refuse, confirm]: readonly [refuse: string, confirm: string],
    act: Action,
    kind?: DialogButton['kind'],
  ): void {
    this.isShowDialog = true
    // The flag falls before the next action runs. That action may open another dialog, and its
    // flag would be lost if this order were turned round. Refusing passes no action and merely
    // closes.
    const close = (next?: Action) => () => {
      this.isShowDialog = false
      next?.()
    }
    this.dialogs.dialogOpen(title, message, close(), refuse, close(act), confirm, null, null, [], kind)
  }

  /**
   * Takes the indicator away first, so a caller needn't do so after a failure. The action runs
   * once the telling has ended.
   */
  protected fail(error: unknown, act?: Action): void {
    this.showIndicator = false
    this.isShowDialog = true
    void tellOfFailure(this.dialogs, error, this.displayCode).then(() => {
      this.isShowDialog = false
      act?.()
    })
  }
}
