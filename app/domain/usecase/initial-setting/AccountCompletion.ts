import { currentLanguage } from '@/base/translation'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import type { SettingInformation } from '@/domain/entity/account/SettingInformation'
import { hasCode } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import { weightOfToday } from '@/domain/usecase/login/weightOfToday'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { SettingBodyHeightUseCaseService } from '@/domain/usecase/settings/SettingBodyHeightUseCaseService'
import type { SettingBodyWeightUseCaseService } from '@/domain/usecase/settings/SettingBodyWeightUseCaseService'
import type { SettingSharedService } from '@/domain/usecase/settings/SettingSharedService'

/**
 * What is written while somebody signs up or in. The first failure ends a step, and what was written before stays. Until
 * `afterLoginSuccess` has ended, only the web knows that the user is signed in.
 */
export class AccountCompletion {
  loginUserId: string | null = null
  /** What the screens show and edit. Each answer of the web puts a new one in its place. */
  serviceSetting: ServiceSetting | null = null
  /** Somebody who knows the sibling service, and is here for the first time. */
  isPacemiraUser = false

  constructor(
    protected readonly shared: LoginSharedService,
    private readonly exchange: SettingSharedService,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly bodyHeight: SettingBodyHeightUseCaseService,
    private readonly bodyWeight: SettingBodyWeightUseCaseService,
  ) {}

  /** Gives the settings as the servers have them then. */
  putSettingInfo(userId: string, setting: SettingInformation): Promise<SettingInformation> {
    return this.exchange.setSettingInfoToWeb(userId, setting)
  }

  /** Makes this the user of the app. The order matters: each step finds what the one before has left. */
  async afterLoginSuccess(): Promise<void> {
    const userId = this.loginUserId!
    try {
      this.isPacemiraUser = await this.checkPacemiraUser(userId)
      if (this.isPacemiraUser) await this.accountInfoUpdateForPacemiraUser(userId)
      await this.replaceLastUser(userId)
      await this.settings.update()
      await this.bodyHeight.syncBodyHeightFromWebToDB(userId)
      await this.bodyWeight.syncLatestBodyWeightFromWebToDB(userId)
      await this.shared.commitTemporaryLoginInfo()
    } catch (error) {
      this.shared.clearTemporaryLoginInfo()
      throw error
    }
  }

  async checkPacemiraUser(userId: string): Promise<boolean> {
    try {
      await this.exchange.getAccountInfoFromWeb(userId)
      return false
    } catch (error) {
      if (hasCode(error, WebErrorCode.GET_ACCOUNT_ACCOUNT_TRACE_NOT_FOUND)) return true
      throw error
    }
  }

  async accountInfoUpdateForPacemiraUser(userId: string): Promise<void> {
    await this.exchange.setAccountInfoToWeb(userId, new AccountInformationData())
  }

  /** Somebody who had an account before. What they chose on the form counts, and their country decides the rest. */
  protected async registerKnownUser(): Promise<void> {
    await this.register(completed({ userInfo: this.serviceSetting!.settingInfo().userInfo }))
  }

  protected async registerNewUser(): Promise<void> {
    const { countryCode, dateOfBirth } = this.serviceSetting!
    const setting = Object.assign(ServiceSetting.createEmpty(), { dateOfBirth, language: currentLanguage() })
    setting.fillWithDafault(countryCode!)
    await this.register(setting)
  }

  protected async writeInitialSetting(): Promise<void> {
    const [userId, setting] = [this.loginUserId!, this.serviceSetting!]
    await this.putSettingInfo(userId, setting.settingInfo())
    await this.bodyHeight.setBodyHeightToWeb(userId, setting.height!)
    await this.bodyWeight.setBodyWeightToWeb(userId, weightOfToday(setting.weight!))
  }

  private async register(setting: ServiceSetting): Promise<void> {
    const userId = this.loginUserId!
    this.serviceSetting = completed(await this.putSettingInfo(userId, setting.settingInfo()))
    await this.shared.putServiceRegistrationState(userId, true)
  }

  /** On a phone that several people use nobody finds what belongs to another. */
  private async replaceLastUser(userId: string): Promise<void> {
    const lastUserId = await this.shared.getLastloginUserId()
    if (lastUserId !== userId) {
      await this.shared.deleteUserAllInfo(lastUserId)
      this.shared.destroyDeviceInfo()
    }
    await this.shared.setLastLoginUserId(userId)
  }
}

/** With the defaults of the country for what isn't known. */
export function completed(settingInfo: SettingInformation): ServiceSetting {
  const setting = new ServiceSetting(settingInfo)
  setting.fillWithDafault(setting.countryCode!)
  return setting
}
