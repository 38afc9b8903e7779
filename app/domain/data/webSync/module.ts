/*
 * Registers the synchronisation as dataSyncUseCaseService, the name by which the registry hands it
 * out.
 */
import { defineModule } from '@/base/registry'
import { DataSyncUseCaseServiceImplement } from './DataSyncUseCaseServiceImplement'

export default defineModule('app.domain.data.webSync', {
  services: { dataSyncUseCaseService: DataSyncUseCaseServiceImplement },
})
