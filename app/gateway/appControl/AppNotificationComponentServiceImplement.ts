import { NotificationUtilityServiceImplement } from './NotificationUtilityServiceImplement'
import { order } from './order'

declare module '@/base/registry' {
  interface Services {
    appNotificationComponentService: AppNotificationComponentServiceImplement
  }
}

/** Notices that the phone shows for the app. One with the same id takes the place of the former. */
export class AppNotificationComponentServiceImplement {
  private readonly order = order('AppNotification')
  private readonly utility = new NotificationUtilityServiceImplement()

  pushNotification(id: number, title: string | null, message: string): void {
    this.order('pushNotification', String(id), title, message)
  }

  deleteNotification(id: number): void {
    this.order('deleteNotification', String(id))
  }

  deleteAllNotification(): void {
    this.order('deleteAllNotification')
  }

  /** Asks the user. */
  requestAuthorization(): void {
    this.order('requestAuthorization')
  }

  changeNotificationMessage(message: string): void {
    this.utility.changeNotificationMessage(message)
  }

  showNotificationSetting(): void {
    this.utility.showNotificationSetting()
  }
}
