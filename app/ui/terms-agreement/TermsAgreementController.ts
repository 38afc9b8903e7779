/*
 * Passes the user's answer to the terms on to the use case service, with the back key doing the
 * same as the screen's own way back.
 */
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import termsAgreement from '@/domain/usecase/terms-agreement/module'
import type { TermsAgreementViewUseCaseService } from '@/domain/usecase/terms-agreement/TermsAgreementViewUseCaseService'

export class TermsAgreementController {
  static readonly feature = termsAgreement
  static readonly inject = ['termsAgreementViewUseCaseService', 'backKeyService'] as const

  constructor(
    private readonly terms: TermsAgreementViewUseCaseService,
    backKey: BackKeyService,
  ) {
    // An arrow function, so it can be handed over without losing `this`.
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly agree = () => this.terms.termsAgree()
  readonly back = () => this.terms.termsBack()
}
