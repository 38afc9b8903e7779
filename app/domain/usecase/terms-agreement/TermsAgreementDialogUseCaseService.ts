import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { Action } from '@/domain/usecase/shared/dialog/openDialog'

declare module '@/base/registry' {
  interface Services {
    termsAgreementDialogUseCaseService: TermsAgreementDialogUseCaseService
  }
}

/** Asks whether the user agrees to the terms, until they have done so once. */
export class TermsAgreementDialogUseCaseService {
  static readonly inject = ['modalDialogService', 'loginSharedService'] as const

  private isAsking = false

  constructor(
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly login: LoginSharedService,
  ) {}

  /** Exactly one of the actions follows, however often somebody taps before the question stands. */
  async displayTermsDialog(agreedAction: Action, cancelAction: Action, toDetailAction: Action): Promise<void> {
    if (this.isAsking) return
    this.isAsking = true
    const isAgreed = await this.login.isTermsAgreed().finally(() => (this.isAsking = false))
    if (isAgreed === true) return agreedAction()
    const agree = (): void => {
      void this.login.putTermsAgreed(true)
      agreedAction()
    }
    this.dialogs.dialogOpen(
      'MSG_EULA_AGREE',
      'MSG_EULA_SHOW_DETAIL',
      cancelAction,
      'BTN_CANCEL',
      agree,
      'BTN_AGREE',
      toDetailAction,
      'BTN_DETAIL',
    )
  }
}
