/*
 * Registers one service class under the key `activityEditUseCaseService`, in a module of its own.
 */
import { defineModule } from '@/base/registry'
import { ActivityEditUseCaseServiceImplement } from './ActivityEditUseCaseServiceImplement'

export default defineModule('app.domain.usecase.activity-edit', {
  services: { activityEditUseCaseService: ActivityEditUseCaseServiceImplement },
})
