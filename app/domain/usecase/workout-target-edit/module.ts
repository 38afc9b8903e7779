/*
 * Registers the service for distance goals under the name by which it is injected.
 */
import { defineModule } from '@/base/registry'
import { TargetUseCaseServiceImplement } from './TargetUseCaseServiceImplement'

export default defineModule('app.domain.usecase.workout-target-edit', {
  services: { targetUseCaseService: TargetUseCaseServiceImplement },
})
