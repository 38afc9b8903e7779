import { defineModule } from '@/base/registry'
import { WebManagerServiceImplement } from './WebManagerServiceImplement'

export const webManager = defineModule('app.domain.manager.webManager', {
  services: { webManagerService: WebManagerServiceImplement },
})
