/*
 * Registers the manager under the key that its own file declares in `Services`.
 */
import { defineModule } from '@/base/registry'
import { BackgroundSyncManagerServiceImplement } from './BackgroundSyncManagerServiceImplement'

export const backgroundSyncManager = defineModule('app.domain.manager.backgroundSyncManager', {
  services: { backgroundSyncManagerService: BackgroundSyncManagerServiceImplement },
})
