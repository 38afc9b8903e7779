import type { AppNotificationComponentServiceImplement } from '@/gateway/appControl/AppNotificationComponentServiceImplement'
import { NotificationContentImplement } from './NotificationContentImplement'
import { NotificationSubject } from './NotificationSubject'

declare module '@/base/registry' {
  interface Services {
    appNotificationService: AppNotificationServiceImplement
  }
}

/** The notices that the phone shows for the app, by what they are about. */
export class AppNotificationServiceImplement {
  static readonly inject = ['appNotificationComponentService'] as const

  constructor(private readonly notifications: AppNotificationComponentServiceImplement) {}

  makeNotificationContent(subject: NotificationSubject): NotificationContentImplement {
    return new NotificationContentImplement(subject)
  }

  pushNotification({ subject, title, message }: NotificationContentImplement): void {
    if (subject === NotificationSubject.AndroidBackgroundStatus) this.notifications.changeNotificationMessage(message)
    else this.notifications.pushNotification(subject, title ?? null, message)
  }

  deleteNotification(subject: NotificationSubject): void {
    this.notifications.deleteNotification(subject)
  }

  deleteAllNotification(): void {
    this.notifications.deleteAllNotification()
  }

  /** Asks the user. */
  requestAuthorization(): void {
    this.notifications.requestAuthorization()
  }

  /** Where Android lets the app see other apps' notices, which the watch then shows. */
  showNotificationSetting(): void {
    this.notifications.showNotificationSetting()
  }
}
