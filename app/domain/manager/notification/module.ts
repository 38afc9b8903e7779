/*
 * Puts the notification service into the registry under the name that `Services` declares.
 */
import { defineModule } from '@/base/registry'
import { AppNotificationServiceImplement } from './AppNotificationServiceImplement'

export default defineModule('app.domain.manager.notification', {
  services: { appNotificationService: AppNotificationServiceImplement },
})
