import { defineModule } from '@/base/registry'
import { DatastoreComponentServiceImplement } from './datastore/DatastoreComponentServiceImplement'
import { DeviceComponentServiceImplement } from './device/DeviceComponentServiceImplement'
import { WebComponentServiceImplement } from './web/WebComponentServiceImplement'

/** The ways to the phone's native services and to the web. */
export const gateway = defineModule('app.gateway', {
  services: {
    datastoreComponentService: DatastoreComponentServiceImplement,
    deviceComponentService: DeviceComponentServiceImplement,
    webComponentService: WebComponentServiceImplement,
  },
})
