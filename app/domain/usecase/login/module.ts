import { defineModule } from '@/base/registry'
import { LoginSharedService } from './LoginSharedService'
import { WizardLoginUseCaseService } from './WizardLoginUseCaseService'

export default defineModule('app.domain.usecase.login', {
  services: {
    loginSharedService: LoginSharedService,
    wizardLoginUseCaseService: WizardLoginUseCaseService,
  },
})
