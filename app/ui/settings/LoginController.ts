/*
 * Lets a signed-in user open their account page in the browser, go on to leaving the service, or
 * log out. The base class lends it the indicator, the question and the failure dialog; both
 * asynchronous actions turn the indicator on first and hand what goes wrong to fail. Logging out
 * runs from the question to the login service, then to the settings, and ends at the introduction.
 */
import { openBrowser } from '@/base/browser'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { CommonPlatformUIURL } from '@/domain/usecase/settings/CommonPlatformUIURL'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { AccountScreen } from './AccountScreen'

/** What somebody can do with the account that they are signed in with. */
export class LoginController extends AccountScreen {
  static readonly inject = [
    'loginSharedService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  constructor(
    login: LoginSharedService,
    settings: ApplicationSettingCallServiceImplement,
    dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    super(login, settings, dialogs, history, backKey, DisplayCode.ACCOUNT_SETTING)
  }

  /** The account platform's page, where the user is signed in already. */
  readonly accountMaintenance = async () => {
    this.showIndicator = true
    try {
      // The key is fetched anew at every tap and goes straight into the page's address; if it
      // can't be had, no browser opens.
      const loginOnetimeKey = await this.login.getLoginOnetimeKey(this.settings.getUserId())
      this.showIndicator = false
      openBrowser(CommonPlatformUIURL.accountMaintenanceURL(loginOnetimeKey), '_system')
    } catch (error) {
      this.fail(error)
    }
  }

  readonly serviceWithDrawalConfirmation = () => this.history.push('/service-withdrawal')

  readonly logout = () => this.ask(null, 'MSG_LOGOUT', ['BTN_CANCEL', 'BTN_OK'], () => void this.leave())

  private async leave(): Promise<void> {
    this.showIndicator = true
    try {
      await this.login.logout()
      // Cleared only after the logout has succeeded. If that throws, the settings still hold the
      // user, who is still signed in.
      await this.settings.clear()
      this.showIndicator = false
      this.showIntroduction()
    } catch (error) {
      this.fail(error)
    }
  }
}
