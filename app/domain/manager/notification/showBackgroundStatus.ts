import { translate } from '@/base/translation'
import type { AppNotificationServiceImplement } from './AppNotificationServiceImplement'
import { NotificationSubject } from './NotificationSubject'

/** What Android's lasting notice says: whether a watch is connected all the time, or nothing goes on. */
export function showBackgroundStatus(notifications: AppNotificationServiceImplement, isConnected: boolean): void {
  const notice = notifications.makeNotificationContent(NotificationSubject.AndroidBackgroundStatus)
  notice.message = translate(isConnected ? 'STR_FOREGROUND_SERVICE_NOTIFY-001' : 'STR_FOREGROUND_SERVICE_NOTIFY-002')
  notifications.pushNotification(notice)
}
