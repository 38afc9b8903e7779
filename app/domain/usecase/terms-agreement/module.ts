/*
 * Registers the two services that ask for agreement to the terms, one through a dialog, the other
 * through a route of its own.
 */
import { defineModule } from '@/base/registry'
import { TermsAgreementDialogUseCaseService } from './TermsAgreementDialogUseCaseService'
import { TermsAgreementViewUseCaseService } from './TermsAgreementViewUseCaseService'

export default defineModule('app.domain.usecase.terms-agreement', {
  services: {
    termsAgreementViewUseCaseService: TermsAgreementViewUseCaseService,
    termsAgreementDialogUseCaseService: TermsAgreementDialogUseCaseService,
  },
})
