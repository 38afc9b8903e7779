import { defineModule } from '@/base/registry'
import { DatastoreComponentServiceImplement } from './datastore/DatastoreComponentServiceImplement'
import { WebComponentServiceImplement } from './web/WebComponentServiceImplement'

/** The ways to the phone's native services and to the web. */
export const gateway = defineModule('app.gateway', {
  services: {
    datastoreComponentService: DatastoreComponentServiceImplement,
    webComponentService: WebComponentServiceImplement,
  },
})
