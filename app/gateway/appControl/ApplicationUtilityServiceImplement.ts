import { order } from './order'

declare module '@/base/registry' {
  interface Services {
    applicationUtilityService: ApplicationUtilityServiceImplement
  }
}

/** What the phone does about the app as a whole. */
export class ApplicationUtilityServiceImplement {
  private readonly order = order('ApplicationUtility')

  /** The store asks what the user thinks of the app. */
  requestReview(): void {
    this.order('promptReview')
  }

  openAppStore(): void {
    this.order('openAppStore')
  }

  showAppNotificationSetting(): void {
    this.order('showAppNotificationSetting')
  }
}
