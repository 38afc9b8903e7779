/*
 * Joins the domain's data, managers and use cases under one name; it offers no service itself and
 * only lists the modules it needs.
 */
import { defineModule } from '@/base/registry'
import { data } from './data/module'
import { backgroundSyncManager } from './manager/backgroundSync/module'
import { deviceManager } from './manager/device/module'
import notification from './manager/notification/module'
import { webManager } from './manager/web/module'
import { usecase } from './usecase/module'

export const domain = defineModule('app.domain', {
  needs: [deviceManager, webManager, backgroundSyncManager, notification, data, usecase],
})
