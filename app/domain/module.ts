import { defineModule } from '@/base/registry'
import { dataService } from './entity/dataService/module'
import { backgroundSyncManager } from './manager/backgroundSync/module'
import { deviceManager } from './manager/device/module'
import { webManager } from './manager/web/module'
import { usecase } from './usecase/module'

export const domain = defineModule('app.domain', {
  needs: [deviceManager, webManager, backgroundSyncManager, dataService, usecase],
})
