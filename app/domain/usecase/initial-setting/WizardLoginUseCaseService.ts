import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { after } from '@/base/timers'
import { currentLanguage, translate } from '@/base/translation'
import type { AppUser } from '@/domain/entity/account/AppUser'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import type { InitialLocateUseCaseService } from '@/domain/usecase/launch/InitialLocateUseCaseService'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import { PrivacyPolicyUrlService } from '@/domain/usecase/login/PrivacyPolicyUrlService'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { CommonPlatformUIURL } from '@/domain/usecase/settings/CommonPlatformUIURL'
import type { CommonPlatformUseCaseService } from '@/domain/usecase/settings/CommonPlatformUseCaseService'
import { DefaultSettingFactory } from '@/domain/usecase/settings/DefaultSettingFactory'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { SettingBodyHeightUseCaseService } from '@/domain/usecase/settings/SettingBodyHeightUseCaseService'
import type { SettingBodyWeightUseCaseService } from '@/domain/usecase/settings/SettingBodyWeightUseCaseService'
import type { SettingSharedService } from '@/domain/usecase/settings/SettingSharedService'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { Action } from '@/domain/usecase/shared/dialog/openDialog'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { logInOuting } from '@/domain/usecase/shared/navigation/Outing'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { proofKey } from '@/gateway/web/proofKey'
import { AccountCompletion, completed } from './AccountCompletion'

declare module '@/base/registry' {
  interface Services {
    wizardLoginUseCaseService: WizardLoginUseCaseService
  }
}

/** With the code that the account platform's page has sent back with the user. */
type WhenBack = (code: string | null) => Promise<void>

/** Until the introduction stands again to which the user will return. */
const PAGE_WAIT = 100

const nothing = (): void => {}

/** Where most people live who read the app's language. */
const usualCountry = () => DefaultSettingFactory.defaultCountryCodeSetting(currentLanguage())

/**
 * The way of a new or returning user from the introduction into the app, by the account platform's pages in the browser.
 * It lives as long as the page, since the user passes several screens and leaves the app in between.
 */
export class WizardLoginUseCaseService extends AccountCompletion {
  static readonly inject = [
    'loginSharedService',
    'settingSharedService',
    'ApplicationSettingCallService',
    'settingBodyHeightUseCaseService',
    'settingBodyWeightUseCaseService',
    'commonPlatformUseCaseService',
    'initialLocateUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'browserStorageService',
  ] as const

  /** The screens cover themselves. */
  inProcess = false
  /** The phone's back key must not act below a dialog. */
  dialogDisplaying = false
  /** Somebody is out in the browser. */
  redirectReceivable = false
  /** Went out with them. */
  globalIDState: string | null = null

  /** What the registration's buttons do, which depends on how the user came there. */
  serviceRegistration: Action = nothing
  serviceRegistrationCancel: Action = nothing

  constructor(
    shared: LoginSharedService,
    exchange: SettingSharedService,
    settings: ApplicationSettingCallServiceImplement,
    bodyHeight: SettingBodyHeightUseCaseService,
    bodyWeight: SettingBodyWeightUseCaseService,
    private readonly commonPlatform: CommonPlatformUseCaseService,
    private readonly initialLocate: InitialLocateUseCaseService,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly storage: BrowserStorageServiceImplement,
  ) {
    super(shared, exchange, settings, bodyHeight, bodyWeight)
  }

  async toLoginView(): Promise<void> {
    this.reset()
    await this.login()
  }

  /** Who went out before the phone closed the app is still awaited, and may be back already. */
  async goOnAfterRestart(): Promise<void> {
    const outing = this.globalIDState ? null : logInOuting.recall(this.storage)
    if (!outing) return
    const { state, verifier, newUser } = outing
    proofKey.verifier = verifier
    this.globalIDState = state
    this.redirectReceivable = true
    if (newUser) this.serviceSetting = new ServiceSetting({ userInfo: newUser })
    await this.listen(newUser ? this.serviceRegistrationWithCode : this.loginWithCode).catch(nothing)
  }

  signUp(): void {
    this.reset()
    this.serviceSetting = Object.assign(ServiceSetting.createEmpty(), { countryCode: usualCountry() })
    this.showRegistration(this.signUpServiceRegistration)
  }

  /** The user has told their sex, height and weight. */
  async serviceInitialSettingDone(): Promise<void> {
    const screen = DisplayCode.SERVICE_INITIAL_SETTING
    // Everything was done before, and only the way into the app has failed.
    if (!this.loginUserId) return this.enterApp(true, screen)
    this.inProcess = true
    try {
      await this.writeInitialSetting()
    } catch (error) {
      return this.fail(error, screen)
    }
    try {
      await this.afterLoginSuccess()
    } catch (error) {
      // The login is gone, and nothing works here without one. The next login finds the registration done.
      return this.fail(error, screen, this.backToIntroduction)
    }
    this.complete('MSG_DONE_SERVICE_REGIST', true, screen)
  }

  termsOfService(): void {
    openBrowser(translate('URL_SERVICE_TERMS-000'), '_blank')
  }

  privacyPolicy(countryCode: string | null | undefined): void {
    const path = translate(PrivacyPolicyUrlService.privacyPolicyUrlPathId(countryCode))
    openBrowser(ServerSettings.Portal.PUBLIC + path, '_system')
  }

  /** For an account that is not complete on the account platform itself. */
  registrationInCompleted(): void {
    this.reset()
    this.tell('EMSG_AUTH', nothing, 'GMSG_AUTH_CREATE_ACC')
  }

  reset(): void {
    this.loginUserId = null
    this.globalIDState = null
    this.serviceSetting = null
    this.redirectReceivable = false
    this.isPacemiraUser = false
    logInOuting.forget(this.storage)
  }

  private async login(): Promise<void> {
    if (!(await this.awaitReturn(this.loginWithCode, DisplayCode.APPLICATION))) return
    this.sendOut((state) =>
      this.shared.openLoginPage(CommonPlatformUIURL.loginURL(currentLanguage(), usualCountry(), state)),
    )
  }

  private readonly signUpServiceRegistration = async (): Promise<void> => {
    const setting = this.serviceSetting!
    if (!setting.agreed) return
    if (!(await this.awaitReturn(this.serviceRegistrationWithCode, DisplayCode.SERVICE_REGISTRATION))) return
    this.showIntroduction()
    this.sendOut(
      (state) =>
        this.shared.openSignUpPage(CommonPlatformUIURL.signUpURL(currentLanguage(), setting.countryCode!, state)),
      setting.settingInfo().userInfo,
    )
  }

  private async awaitReturn(whenBack: WhenBack, screen: DisplayCode): Promise<boolean> {
    this.inProcess = true
    // The phone may still hold who came back from an attempt long ago.
    await this.shared.clearDeeplink().catch(nothing)
    try {
      return await this.listen(whenBack)
    } catch (error) {
      this.reset()
      this.fail(error ?? new ErrorObject(ErrorDialogPattern.EDLG_WEB_OTHER_ERROR), screen)
      return false
    }
  }

  /** The phone brings back whoever goes out after this, once, and anybody else who knows the app's address. */
  private listen(whenBack: WhenBack): Promise<true> {
    return this.shared.setDeeplink((state, code) => void this.receive(state, code, whenBack))
  }

  private sendOut(open: (state: string) => void, newUser: AppUser | null = null): void {
    const state = this.shared.globalIDStateProvider()
    this.globalIDState = state
    this.inProcess = false
    this.redirectReceivable = true
    after(PAGE_WAIT, () => {
      if (this.globalIDState !== state) return
      open(state)
      logInOuting.keep(this.storage, { state, verifier: proofKey.verifier, newUser })
    })
  }

  /** Counts once, and only while somebody is awaited. */
  private async receive(state: string | null, code: string | null, whenBack: WhenBack): Promise<void> {
    if (!this.redirectReceivable) return console.log('illegal redirect')
    // Somebody else, or the user has turned back and may yet go out again.
    if (!this.shared.checkGlobalIDState(state, this.globalIDState)) return void this.listen(whenBack).catch(nothing)
    this.redirectReceivable = false
    this.inProcess = true
    logInOuting.forget(this.storage)
    await this.shared.clearDeeplink().catch(nothing)
    await whenBack(code)
  }

  private readonly loginWithCode: WhenBack = async (code) => {
    try {
      const userId = await this.signInWithCode(code)
      const [language, country] = [currentLanguage(), usualCountry()]
      const userInfo = await this.commonPlatform.getUserFromWeb(userId, { language, country })
      if ((await this.shared.getServiceRegistrationState(userId)) !== true) return this.toServiceRegistration(userInfo)
    } catch (error) {
      this.reset()
      return this.fail(error, DisplayCode.SERVICE_REGISTRATION)
    }
    await this.finishLogin()
  }

  private readonly serviceRegistrationWithCode: WhenBack = async (code) => {
    try {
      const userId = await this.signInWithCode(code)
      // The page lets people in who have an account already. Registering them anew would overwrite their settings.
      if ((await this.shared.getServiceRegistrationState(userId)) === true) return this.finishLogin()
      await this.registerNewUser()
    } catch (error) {
      this.reset()
      const isUntold = error instanceof SettingSharedServiceError && error.type !== SettingErrorType.WEB_MAINTENANCE
      const failure = isUntold
        ? new ErrorObject(ErrorDialogPattern.EDLG_WEB_ACCOUNT_CREATE_FAILURE, error.errorCode)
        : error
      return this.fail(failure, DisplayCode.SERVICE_REGISTRATION)
    }
    this.showInitialSetting()
  }

  private async finishLogin(): Promise<void> {
    try {
      await this.afterLoginSuccess()
    } catch (error) {
      this.reset()
      return this.fail(error, DisplayCode.SERVICE_REGISTRATION)
    }
    this.complete('MSG_DONE_LOGIN', this.isPacemiraUser, DisplayCode.LOGIN)
  }

  private async signInWithCode(code: string | null): Promise<string> {
    return (this.loginUserId = await this.shared.temporaryLoginWithCode(code!))
  }

  /** The account is older than its use of this service. */
  private toServiceRegistration(userInfo: AppUser): void {
    this.serviceSetting = completed({ userInfo })
    this.inProcess = false
    this.tell('EMSG_ACC_NEEDS_REGIST_SERVICE', () => this.showRegistration(this.loginServiceRegistration))
  }

  private readonly loginServiceRegistration = async (): Promise<void> => {
    if (!this.serviceSetting!.agreed) return
    this.inProcess = true
    try {
      await this.registerKnownUser()
    } catch (error) {
      return this.fail(error, DisplayCode.SERVICE_REGISTRATION)
    }
    this.showInitialSetting()
  }

  private complete(message: string, isPairingNext: boolean, screen: DisplayCode): void {
    this.inProcess = false
    this.tell(message, () => void this.enterApp(isPairingNext, screen))
  }

  private async enterApp(isPairingNext: boolean, screen: DisplayCode): Promise<void> {
    this.inProcess = true
    this.initialLocate.showPairing = isPairingNext
    try {
      await this.initialLocate.locate()
      this.inProcess = false
    } catch (error) {
      this.fail(error, screen)
    }
    this.reset()
  }

  private readonly backToIntroduction = (): void => {
    this.reset()
    this.showIntroduction()
  }

  showIntroduction(): void {
    this.history.replaceRootRoute('/wizard-description1', 'popAnimation')
  }

  private showRegistration(register: () => Promise<void>): void {
    this.serviceRegistration = () => void register()
    this.serviceRegistrationCancel = this.backToIntroduction
    this.history.replaceRootRoute('/service-registration', 'pushAnimation')
  }

  private showInitialSetting(): void {
    this.inProcess = false
    this.history.replaceRootRoute('/service-initial-setting', 'pushAnimation')
  }

  private tell(title: string, goOn: Action, message = ''): void {
    this.dialogDisplaying = true
    this.dialogs.messageDialogOpen(title, message, this.closing(goOn))
  }

  private fail(error: unknown, screen: DisplayCode, goOn = nothing): void {
    this.inProcess = false
    this.dialogDisplaying = true
    void tellOfFailure(this.dialogs, error, screen).then(this.closing(goOn))
  }

  private closing(goOn: Action): Action {
    return () => {
      this.dialogDisplaying = false
      goOn()
    }
  }
}
