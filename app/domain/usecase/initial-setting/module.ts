import { defineModule } from '@/base/registry'
import { GuidanceUseCaseServiceImplement } from './GuidanceUseCaseServiceImplement'
import { WizardCompleteUseCaseServiceImplement } from './WizardCompleteUseCaseServiceImplement'

export default defineModule('app.domain.usecase.initial-setting', {
  services: {
    GuidanceUseCaseService: GuidanceUseCaseServiceImplement,
    WizardCompleteUseCaseService: WizardCompleteUseCaseServiceImplement,
  },
})
