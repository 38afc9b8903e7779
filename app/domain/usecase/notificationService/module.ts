/*
 * Registers the notification service under the name by which the registry hands it out.
 */
import { defineModule } from '@/base/registry'
import { AppNotificationServiceImplement } from './AppNotificationServiceImplement'

export default defineModule('app.domain.usecase.notificationService', {
  services: { appNotificationService: AppNotificationServiceImplement },
})
