import { defineModule } from '@/base/registry'
import { DataSyncUseCaseServiceImplement } from './DataSyncUseCaseServiceImplement'

export default defineModule('app.domain.usecase.dashboard', {
  services: { dataSyncUseCaseService: DataSyncUseCaseServiceImplement },
})
