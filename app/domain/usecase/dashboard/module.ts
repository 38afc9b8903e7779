import { defineModule } from '@/base/registry'
import { CardDisplayConfigListDAOServiceImplement } from './CardDisplayConfigListDAOServiceImplement'
import { SettingsUseCaseServiceImplement } from './SettingsUseCaseServiceImplement'

export default defineModule('app.domain.usecase.dashboard', {
  services: {
    cardDisplayConfigListDAOService: CardDisplayConfigListDAOServiceImplement,
    settingsUseCaseService: SettingsUseCaseServiceImplement,
  },
})
