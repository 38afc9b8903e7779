import { defineModule } from '@/base/registry'
import { DeviceManagerImplement } from './DeviceManagerImplement'

export const deviceManager = defineModule('app.domain.manager.deviceManager', {
  services: { deviceManager: DeviceManagerImplement },
})
