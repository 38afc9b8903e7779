/*
 * Ties three keys to the classes behind them, so that the registry can supply these services by
 * name. A key that changes here must change wherever it is looked up.
 */
import { defineModule } from '@/base/registry'
import { ApplicationSettingUseCaseServiceImplement } from './ApplicationSettingUseCaseServiceImplement'
import { InformationUseCaseServiceImplement } from './InformationUseCaseServiceImplement'
import { SettingsUseCaseServiceImplement } from './SettingsUseCaseServiceImplement'

export default defineModule('app.domain.usecase.main-menu', {
  services: {
    settingsUseCaseService: SettingsUseCaseServiceImplement,
    informationUseCaseService: InformationUseCaseServiceImplement,
    applicationSettingUseCaseService: ApplicationSettingUseCaseServiceImplement,
  },
})
