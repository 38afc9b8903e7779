import type { NotificationSubject } from './NotificationSubject'

/** Made by `makeNotificationContent` and filled by its caller. */
export class NotificationContentImplement {
  title?: string
  message = ''

  constructor(readonly subject: NotificationSubject) {}
}
