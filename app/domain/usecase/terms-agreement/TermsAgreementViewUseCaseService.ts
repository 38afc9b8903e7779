/*
 * Leads a user who has not agreed to the terms yet to their own route, and lets one who has agreed
 * pass straight on. Two fields keep the callbacks from show until the user decides, so show has to
 * run before termsAgree or termsBack can lead anywhere.
 */
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import type { Action } from '@/domain/usecase/shared/dialog/openDialog'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    termsAgreementViewUseCaseService: TermsAgreementViewUseCaseService
  }
}

/** The terms to read before agreeing to them. Whoever shows them says where the two ways out lead. */
export class TermsAgreementViewUseCaseService {
  static readonly inject = ['viewHistoryUseCaseService', 'loginSharedService'] as const

  private agreedAction: Action = () => {}
  private backAction: Action = () => {}

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly login: LoginSharedService,
  ) {}

  async show(agreedAction: Action, backAction: Action): Promise<void> {
    if ((await this.login.isTermsAgreed()) === true) return agreedAction()
    // Both are stored before the route changes, so the view finds them in place however soon it
    // answers.
    this.agreedAction = agreedAction
    this.backAction = backAction
    this.history.replaceRootRoute('/terms-agreement', 'pushAnimation')
  }

  termsAgree(): void {
    void this.login.putTermsAgreed(true)
    this.agreedAction()
  }

  termsBack(): void {
    this.backAction()
  }
}
