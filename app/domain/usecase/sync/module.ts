/*
 * Registers two background sync classes as services; the keys differ in the case of their first
 * letter, and a lookup has to match it.
 */
import { defineModule } from '@/base/registry'
import { BackgroundSyncUiManagementServiceImplement } from './BackgroundSyncUiManagementServiceImplement'
import { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'

export default defineModule('app.domain.usecase.sync', {
  services: {
    backgroundSyncUseCaseService: BackgroundSyncUseCaseServiceImplement,
    BackgroundSyncUiManagementService: BackgroundSyncUiManagementServiceImplement,
  },
})
