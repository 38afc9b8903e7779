/*
 * Treats the user, account and configuration records as one bundle, handled in that order. The
 * user record goes through the common platform service, the other two through the web manager or
 * the datastore. Writers first pass their input through `complete`, which puts empty records where
 * some are absent. Configurations bound for the web or coming from it also pass through
 * `withLanguage`, which swaps the language code; those for the database keep the app's own code.
 */
import { LocaleUtility, type LanguageCode } from '@/base/LocaleUtility'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import { AppUser } from '@/domain/entity/account/AppUser'
import type { SettingInformation } from '@/domain/entity/account/SettingInformation'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { askForSetting, writeSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { CommonPlatformUseCaseService } from './CommonPlatformUseCaseService'

/**
 * Types the registry entry; the key has to match the one under which the module registers the
 * class.
 */
declare module '@/base/registry' {
  interface Services {
    settingSharedService: SettingSharedService
  }
}

/** Moves a user's settings between the web, the database and the app. The first failure ends a move; nothing is undone. */
export class SettingSharedService {
  /**
   * The names stand in the order of the constructor's parameters, so reorder both together.
   */
  static readonly inject = ['webManagerService', 'datastoreComponentService', 'commonPlatformUseCaseService'] as const

  constructor(
    private readonly web: Pick<
      WebManagerServiceImplement,
      'getAccount' | 'setAccount' | 'getApplicationConfig' | 'setApplicationConfig'
    >,
    private readonly datastore: Pick<
      DatastoreComponentServiceImplement,
      'getAccountInfo' | 'setAccountInfo' | 'getApplicationConfig' | 'setApplicationConfig'
    >,
    private readonly commonPlatform: CommonPlatformUseCaseService,
  ) {}

  /**
   * The awaits run one after another, so a rejected request keeps the later ones from being sent
   * and no partial bundle is given.
   */
  async getSettingInfoFromWeb(userId: string): Promise<SettingInformation> {
    return {
      userInfo: await this.commonPlatform.getUserFromWeb(userId),
      accountInfo: await this.getAccountInfoFromWeb(userId),
      appConfig: await this.getAppConfigFromWeb(userId),
    }
  }

  /** Gives the settings as the web has them now. */
  async setSettingInfoToWeb(userId: string, inputSettingInfo: SettingInformation | null): Promise<SettingInformation> {
    const { userInfo, accountInfo, appConfig } = complete(userId, inputSettingInfo)
    // Built from the answers and not from the input. If the account is refused, the user has
    // already been sent and the configuration never is.
    return {
      userInfo: await this.commonPlatform.setUserToWeb(userId, userInfo),
      accountInfo: await this.setAccountInfoToWeb(userId, accountInfo),
      appConfig: await this.setAppConfigToWeb(userId, appConfig),
    }
  }

  async setSettingInfoToDB(userId: string, inputSettingInfo: SettingInformation | null): Promise<void> {
    // An absent record isn't skipped: with `accountInfo` null, a new `AccountInformationData` is
    // handed to the database.
    const { userInfo, accountInfo, appConfig } = complete(userId, inputSettingInfo)
    await this.commonPlatform.setUserToDB(userId, userInfo)
    await this.setAccountInfoToDB(userId, accountInfo)
    await this.setAppConfigToDB(userId, appConfig)
  }

  /** Null for each record that isn't stored. */
  async getSettingInfoFromDB(userId: string): Promise<SettingInformation> {
    return {
      userInfo: await this.commonPlatform.getUserFromDB(userId),
      accountInfo: await this.getAccountInfoFromDB(userId),
      appConfig: await this.getAppConfigFromDB(userId),
    }
  }

  getAccountInfoFromWeb(userId: string): Promise<AccountInformationData> {
    // The operation is passed detached from its object, here and in the methods below, so it
    // mustn't rely on being called on `web` or `datastore`.
    return askForSetting(this.web.getAccount, userId)
  }

  /** An empty record opens an account for somebody who has none yet. */
  setAccountInfoToWeb(userId: string, accountInfo: AccountInformationData): Promise<AccountInformationData> {
    return askForSetting(this.web.setAccount, userId, accountInfo)
  }

  async getAppConfigFromWeb(userId: string): Promise<ApplicationConfigData> {
    return withLanguage(await askForSetting(this.web.getApplicationConfig, userId), fromWeb)
  }

  async setAppConfigToWeb(userId: string, appConfig: ApplicationConfigData): Promise<ApplicationConfigData> {
    // For a caller's 'en' the copy carries 'en-US', while the caller's record still says 'en'.
    const sent = withLanguage(appConfig, LocaleUtility.languageCodeToWEBAPILanguageCode)
    // The answer bears the web's code again and is turned back, so 'en-US' reaches the caller as
    // 'en'.
    return withLanguage(await askForSetting(this.web.setApplicationConfig, userId, sent), fromWeb)
  }

  getAccountInfoFromDB(userId: string): Promise<AccountInformationData | null> {
    return askForSetting(this.datastore.getAccountInfo, userId)
  }

  getAppConfigFromDB(userId: string): Promise<ApplicationConfigData | null> {
    // No conversion is needed, since `setAppConfigToDB` hands over the app's own code.
    return askForSetting(this.datastore.getApplicationConfig, userId)
  }

  setAccountInfoToDB(userId: string, accountInfo: AccountInformationData): Promise<void> {
    return writeSetting(this.datastore.setAccountInfo, userId, accountInfo)
  }

  setAppConfigToDB(userId: string, appConfig: ApplicationConfigData): Promise<void> {
    return writeSetting(this.datastore.setApplicationConfig, userId, appConfig)
  }
}

const fromWeb = LocaleUtility.webAPILanguageCodeToLanguageCode

/** A copy, for the caller may hold the record: only on its way to the web it has the web's own code. */
const withLanguage = (config: ApplicationConfigData, convert: (language: string) => string): ApplicationConfigData =>
  Object.assign(
    new ApplicationConfigData(),
    config,
    config.language && { language: convert(config.language) as LanguageCode },
  )

/**
 * The given `userId` wins over the one in the record, and is set on a copy so that the caller's
 * user stays untouched. The other two records are passed on uncopied.
 */
const complete = (userId: string, info: SettingInformation | null) => ({
  userInfo: Object.assign(info?.userInfo?.copy() ?? new AppUser(), { userId }),
  accountInfo: info?.accountInfo ?? new AccountInformationData(),
  appConfig: info?.appConfig ?? new ApplicationConfigData(),
})
