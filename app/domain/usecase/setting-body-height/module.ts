/*
 * Registers the service for setting the body height under its name for injection.
 */
import { defineModule } from '@/base/registry'
import { SettingBodyHeightUseCaseService } from './SettingBodyHeightUseCaseService'

export default defineModule('app.domain.usecase.setting-body-height', {
  services: { settingBodyHeightUseCaseService: SettingBodyHeightUseCaseService },
})
