import { defineModule } from '@/base/registry'
import { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'

// BackgroundSyncUiManagementService joins when dataSyncUseCaseService and firmwareUpdateService are registered.
export default defineModule('app.domain.usecase.sync', {
  services: { backgroundSyncUseCaseService: BackgroundSyncUseCaseServiceImplement },
})
