import { defineModule } from '@/base/registry'
import { stepServices } from './stepServices'
import { TransferSteps } from './TransferSteps'

export const steps = defineModule('app.domain.usecase.sync.steps', {
  services: { ...stepServices, transferSteps: TransferSteps },
})
