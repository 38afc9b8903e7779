import { defineModule } from '@/base/registry'
import { deviceManager } from './manager/device/module'
import { usecase } from './usecase/module'

export const domain = defineModule('app.domain', { needs: [deviceManager, usecase] })
