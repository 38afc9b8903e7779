/*
 * Registers the services of the first start under the names by which the registry hands them out,
 * and names the terms agreement module as one this module needs.
 */
import { defineModule } from '@/base/registry'
import termsAgreement from '@/domain/usecase/terms-agreement/module'
import { GuidanceUseCaseServiceImplement } from './GuidanceUseCaseServiceImplement'
import { NewFeatureIntroductionUseCaseServiceImplement } from './NewFeatureIntroductionUseCaseServiceImplement'
import { WizardCompleteUseCaseServiceImplement } from './WizardCompleteUseCaseServiceImplement'
import { WizardLoginUseCaseService } from './WizardLoginUseCaseService'

/**
 * The key wizardLoginUseCaseService is spelled as in the Services interface that its class file
 * extends, so a renaming has to touch both.
 */
export default defineModule('app.domain.usecase.initial-setting', {
  needs: [termsAgreement],
  services: {
    GuidanceUseCaseService: GuidanceUseCaseServiceImplement,
    NewFeatureIntroductionUseCaseService: NewFeatureIntroductionUseCaseServiceImplement,
    WizardCompleteUseCaseService: WizardCompleteUseCaseServiceImplement,
    wizardLoginUseCaseService: WizardLoginUseCaseService,
  },
})
