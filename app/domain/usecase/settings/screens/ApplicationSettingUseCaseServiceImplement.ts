/*
 * Forwards the wish to see the app's notification settings to the application utility service. It
 * keeps no state and returns nothing, so callers aren't told what the user does there.
 */
import type { ApplicationUtilityServiceImplement } from '@/gateway/appControl/ApplicationUtilityServiceImplement'

declare module '@/base/registry' {
  interface Services {
    applicationSettingUseCaseService: ApplicationSettingUseCaseServiceImplement
  }
}

/** What the phone itself sets for the app. */
export class ApplicationSettingUseCaseServiceImplement {
  static readonly inject = ['applicationUtilityService'] as const

  constructor(private readonly utility: ApplicationUtilityServiceImplement) {}

  showAppNotificationSetting(): void {
    this.utility.showAppNotificationSetting()
  }
}
