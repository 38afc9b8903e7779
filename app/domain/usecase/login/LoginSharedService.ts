import { randomText } from '@/base/randomText'
import { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { showBackgroundStatus } from '@/domain/manager/notification/showBackgroundStatus'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import type { AuthDeeplinkComponentServiceImplement } from '@/gateway/appControl/AuthDeeplinkComponentServiceImplement'
import { AuthDeeplinkResultsType as Result } from '@/gateway/appControl/AuthDeeplinkResultsType'
import { ask, askForSetting, writeSetting, promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { RegistrationInformationData } from '@/gateway/web/RegistrationInformationData'

declare module '@/base/registry' {
  interface Services {
    loginSharedService: LoginSharedService
  }
}

const { dbWriteError } = SettingSharedServiceError

/** Null and null when the user has turned back. */
type ReturnCallback = (state: string | null, code: string | null) => void

/**
 * Who is signed in, and the steps of signing in and out. A login is temporary at first: the web knows the user, the
 * phone doesn't yet. Committing it makes it last.
 */
export class LoginSharedService {
  static readonly inject = [
    'appNotificationService',
    'webManagerService',
    'datastoreComponentService',
    'deviceManager',
    'authDeeplinkComponentService',
    'backgroundSyncUseCaseService',
    'ApplicationSettingCallService',
  ] as const

  constructor(
    private readonly notifications: AppNotificationServiceImplement,
    private readonly web: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly deviceManager: DeviceManagerImplement,
    private readonly deeplink: AuthDeeplinkComponentServiceImplement,
    private readonly backgroundSync: BackgroundSyncUseCaseServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'forgetUser' | 'update'>,
  ) {}

  async isLoggedIn(): Promise<boolean> {
    const userId = (await ask(this.datastore.getLoginInfo))?.userId
    return userId !== null && userId !== undefined
  }

  isTermsAgreed(): Promise<boolean> {
    return ask(this.datastore.isTermsAgreed)
  }

  async putTermsAgreed(agreed: boolean): Promise<void> {
    await ask(this.datastore.setTermsAgreed, agreed)
  }

  async isInitializeCompleted(): Promise<boolean> {
    return (await ask(this.datastore.isInitializeCompleted)) ?? false
  }

  getLastloginUserId(): Promise<string | null> {
    return ask(this.datastore.getLastLoginUserId)
  }

  async setLastLoginUserId(loginUserId: string): Promise<void> {
    await ask(this.datastore.setLastLoginUserId, loginUserId)
  }

  /** Whoever opens this phone's files afterwards finds no token that works. */
  async clearLoginInfo(): Promise<void> {
    const login = await ask(this.datastore.getLoginInfo)
    await ask(this.datastore.clearLoginInfo)
    // The phone doesn't say so when it can't write.
    if (await this.isLoggedIn()) throw dbWriteError({ errorCode: DatastoreError.DB_DISC_FULL_ERROR })
    if (!login?.userId) return
    const noToken = Object.assign(new AccessTokenInformationData(), { userId: login.userId })
    await ask(this.datastore.setAccessTokenInfo, noToken).catch((error) => console.error('A token stays', error))
  }

  /** Resolves when the phone is ready for a return from the account platform. The return itself may take minutes. */
  setDeeplink(returnCallback: ReturnCallback): Promise<true> {
    // Somebody may be back already, and come together with the news that the phone is ready.
    let isReady = false
    return new Promise((resolve, reject) =>
      this.deeplink.setDeeplink(({ state, code }, result) => {
        if (result === Result.KICK_SUCCESS) resolve((isReady = true))
        else if (result === Result.RETURN_SUCCESS) returnCallback(state ?? null, code ?? null)
        // A phone that refuses brings nobody back, and would be asked again and again.
        else if (isReady && result !== Result.KICK_ERROR) returnCallback(null, null)
        else reject()
      }),
    )
  }

  clearDeeplink(): Promise<void> {
    return new Promise((resolve, reject) =>
      this.deeplink.clearDeeplink((_, result) =>
        result === Result.KICK_SUCCESS || result === Result.RETURN_SUCCESS ? resolve() : reject(),
      ),
    )
  }

  openLoginPage(url: string): void {
    this.deeplink.openLoginPage(url)
  }

  openSignUpPage(url: string): void {
    this.deeplink.openSignUpPage(url)
  }

  /** Goes out with the user. Whoever comes back without it was sent by somebody else. */
  globalIDStateProvider(): string {
    return randomText(32)
  }

  checkGlobalIDState(stateA: string | null, stateB: string | null): boolean {
    return stateA === stateB
  }

  /** Answers the user's id, as do the other ways to sign in. */
  temporaryLoginCommonPFWithPassword(mailAddress: string, password: string): Promise<string> {
    return askForSetting(this.web.authenticationCommonPFWithPassword, mailAddress, password)
  }

  temporaryLoginWithCode(code: string): Promise<string> {
    return askForSetting(this.web.authenticationWithCode, code)
  }

  /** Only after a temporary login; without one it never ends. */
  commitTemporaryLoginInfo(): Promise<void> {
    return writeSetting(this.web.saveTemporaryAuthenticationInfo.bind(this.web))
  }

  clearTemporaryLoginInfo(): void {
    this.web.invalidTemporaryAuthentication()
  }

  /** Opens the account platform's pages to who is signed in here. */
  getLoginOnetimeKey(userId: string): Promise<string> {
    return askForSetting(this.web.getLoginOnetimeKey, userId)
  }

  /** An account may be older than its use of this service. */
  getServiceRegistrationState(userId: string): Promise<boolean | null | undefined> {
    return askForSetting(this.web.getRegistrationState, userId)
  }

  putServiceRegistrationState(userId: string, serviceRegistrationState: true): Promise<RegistrationInformationData> {
    return askForSetting(this.web.setRegistrationState, userId, serviceRegistrationState)
  }

  async accountWithdraw(userId: string): Promise<void> {
    await askForSetting(this.web.accountWithdraw, userId)
  }

  deleteUserAllInfo(userId: string | null): Promise<void> {
    return writeSetting(this.datastore.deleteUserAllInfo, userId)
  }

  /** The next user's watch is another one. */
  destroyDeviceInfo(): void {
    this.deviceManager.destory()
  }

  /** What the user has on this phone stays, for their return. On a full phone they stay signed in, and it rejects. */
  async logout(): Promise<void> {
    this.settings.forgetUser()
    if (this.deviceManager.isSupportedPermanentConnection()) await this.logoutSub()
    this.cancelAllNotifications()
    await this.clearLoginInfo().catch(async (error) => {
      await this.settings.update()
      throw error
    })
  }

  /** Nothing of this user may go on while the next one signs in. */
  async logoutSub(): Promise<void> {
    await this.backgroundSync.endSynchronize(false, false)
    this.backgroundSync.reset()
    await this.disconnect()
  }

  cancelAllNotifications(): void {
    this.notifications.deleteAllNotification()
    showBackgroundStatus(this.notifications, false)
  }

  /** A watch that is gone already is as good as disconnected. */
  async disconnect(): Promise<void> {
    if (!this.deviceManager.isSupportedPermanentConnection()) return
    await promised(this.deviceManager)
      .disconnect()
      .catch(() => {})
  }
}
