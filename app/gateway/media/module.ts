import { defineModule } from '@/base/registry'
import { MediaComponentServiceImplement } from './MediaComponentServiceImplement'
import { SharingComponentService } from './SharingComponentService'

/** Comes with the screens that share a workout. */
export default defineModule('app.gateway.media', {
  services: { mediaComponentService: MediaComponentServiceImplement, sharingComponentService: SharingComponentService },
})
