import { defineModule } from '@/base/registry'
import initialSetting from '@/domain/usecase/initial-setting/module'
import { ApplicationSettingUseCaseServiceImplement } from './ApplicationSettingUseCaseServiceImplement'
import { InformationUseCaseServiceImplement } from './InformationUseCaseServiceImplement'
import { LinkApplicationSettingUseCaseServiceImplement } from './LinkApplicationSettingUseCaseServiceImplement'

/** What only the settings screens ask for; everybody needs the settings themselves. */
export default defineModule('app.domain.usecase.settings.screens', {
  // Logging in from here is the wizard's way.
  needs: [initialSetting],
  services: {
    informationUseCaseService: InformationUseCaseServiceImplement,
    applicationSettingUseCaseService: ApplicationSettingUseCaseServiceImplement,
    linkApplicationSettingUseCaseService: LinkApplicationSettingUseCaseServiceImplement,
  },
})
