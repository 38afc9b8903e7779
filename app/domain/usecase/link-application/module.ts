/*
 * Binds the key `linkApplicationSettingUseCaseService` to its class, so that the registry can
 * supply it by name.
 */
import { defineModule } from '@/base/registry'
import { LinkApplicationSettingUseCaseServiceImplement } from './LinkApplicationSettingUseCaseServiceImplement'

export default defineModule('app.domain.usecase.link-application', {
  services: { linkApplicationSettingUseCaseService: LinkApplicationSettingUseCaseServiceImplement },
})
