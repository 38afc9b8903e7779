import { defineModule } from '@/base/registry'
import { gateway } from '@/gateway/module'
import { SyncUsecaseServiceImplement } from './SyncUsecaseServiceImplement'

/** Everything the background page runs on. It has a registry of its own; nothing is shared with the main page. */
export const background = defineModule('app', {
  needs: [gateway],
  services: { syncUsecaseService: SyncUsecaseServiceImplement },
})
