import { isPhone } from '@/base/shell'
import { order } from './order'

/** What only Android has: its lasting notice of an app that works in the background, and access to other apps' notices. */
export class NotificationUtilityServiceImplement {
  changeNotificationMessage(message: string): void {
    this.order('changeNotificationMessage', message)
  }

  showNotificationSetting(): void {
    this.order('showNotificationSetting')
  }

  private order(action: string, ...args: unknown[]): void {
    if (!isPhone('iOS')) order('NotificationUtility')(action, ...args)
  }
}
