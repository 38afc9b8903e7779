import { LastWord } from '@/base/LastWord'
import { phoneLanguage } from '@/base/phoneLanguage'
import { Patience } from '@/base/requestSizes'
import { delay } from '@/base/timers'
import { changeLanguage } from '@/base/translation'
import type { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import type { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import type { AppUser } from '@/domain/entity/account/AppUser'
import type { SettingInformation } from '@/domain/entity/account/SettingInformation'
import type {
  CountryCode,
  LanguageCode,
  PFDateTimeFormat,
  PressureId,
  SexId,
  TemperatureId,
  TimeStyle,
  Timezone,
  UnitSystem,
  WeekdayId,
} from '@/domain/entity/constant/settings'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { SettingSharedService } from './SettingSharedService'

declare module '@/base/registry' {
  interface Services {
    ApplicationSettingCallService: ApplicationSettingCallServiceImplement
  }
}

/** Whoever asks for a setting is signed in, and then all of them are there. */
type Complete<Settings> = { readonly [Name in keyof Settings]-?: NonNullable<Settings[Name]> }

/**
 * The settings of the user who signed in last. Everybody reads them, at every drawing: the getters answer from memory.
 * Texts follow the user's language.
 */
export class ApplicationSettingCallServiceImplement {
  static readonly inject = ['settingSharedService', 'datastoreComponentService'] as const
  private held: SettingInformation = {}
  /** Another one for each user: what is still on its way for a former one comes too late. */
  private word = new LastWord()

  constructor(
    private readonly exchange: SettingSharedService,
    private readonly datastore: Pick<DatastoreComponentServiceImplement, 'getLastLoginUserId'>,
  ) {}

  /** From the web, and so into the database. */
  async getApplicationSettings(): Promise<SettingInformation> {
    const { word } = this
    const userId = await this.getLastLoginUserId()
    return this.keep(word, userId, await word.read(() => this.exchange.getSettingInfoFromWeb(userId)))
  }

  /** Sends settings, and gives them as the web has them then. */
  async setApplicationSettings(settingInfo: SettingInformation): Promise<SettingInformation> {
    const { word } = this
    const userId = await this.getLastLoginUserId()
    return word.change(async () =>
      this.keep(word, userId, await this.exchange.setSettingInfoToWeb(userId, settingInfo)),
    )
  }

  /** What the database holds will do where the web can't be read, or not soon. */
  async update(): Promise<void> {
    const { word } = this
    const userId = await this.getLastLoginUserId()
    const asked = this.exchange.getSettingInfoFromWeb(userId)
    const late = delay(Patience.START).then(() => Promise.reject(new Error('The web takes its time')))
    try {
      await this.keep(word, userId, await Promise.race([asked, late]))
    } catch {
      const stored = await this.exchange.getSettingInfoFromDB(userId)
      if (stored.userInfo && stored.accountInfo && stored.appConfig) return this.setSetting(stored, word)
      // Somebody who is new here has to wait.
      await asked.then((found) => this.keep(word, userId, found)).catch(() => Promise.reject(incompleteSettings()))
    }
  }

  /** Whatever this page still does for them ends with its next step. */
  forgetUser(): void {
    this.word = new LastWord()
    this.held = { ...this.held, userInfo: null }
  }

  async clear(): Promise<void> {
    this.forgetUser()
    this.held = {}
    await this.speak()
  }

  /** Asked anew each time: it changes while somebody signs in. */
  async getLastLoginUserId(): Promise<string> {
    return (await ask(this.datastore.getLastLoginUserId))!
  }

  setSetting(settingInfo: SettingInformation, word = this.word): void {
    if (word !== this.word) return
    this.held = settingInfo
    void this.speak()
  }

  getUserId(): string {
    return this.user.userId
  }

  getLanguage(): LanguageCode {
    return this.held.appConfig?.language ?? phoneLanguage()
  }

  getWeekdayId(): WeekdayId {
    return this.config.weekdayId
  }

  getSex(): SexId {
    return this.user.sex
  }

  getDateOfBirth(): string {
    return this.user.dateOfBirth
  }

  getDateTimeFormat(): PFDateTimeFormat {
    return this.user.dateTimeFormat
  }

  getUnitSystem(): UnitSystem {
    return this.user.unitSystem
  }

  getTemperatureId(): TemperatureId {
    return this.config.temperatureId
  }

  getPressureId(): PressureId {
    return this.config.pressureId
  }

  getTimeZone(): Timezone {
    return this.config.timeZone
  }

  getTimeStyle(): TimeStyle {
    return this.user.timeStyle
  }

  getCountry(): CountryCode {
    return this.account.country
  }

  getApplicationConfigData(): ApplicationConfigData {
    return this.held.appConfig!
  }

  getUserInformationData(): AppUser {
    return this.held.userInfo!
  }

  getAccountInformationData(): AccountInformationData {
    return this.held.accountInfo!
  }

  // A screen may be drawn once more after its user has signed out: then nothing is held, and reading must not fail.
  private get user() {
    return (this.held.userInfo ?? {}) as Complete<AppUser>
  }

  private get account() {
    return (this.held.accountInfo ?? {}) as Complete<AccountInformationData>
  }

  private get config() {
    return (this.held.appConfig ?? {}) as Complete<ApplicationConfigData>
  }

  /** Keeps what the web gave, on the phone first. */
  private async keep(word: LastWord, userId: string, settingInfo: SettingInformation): Promise<SettingInformation> {
    if (word === this.word) await this.exchange.setSettingInfoToDB(userId, settingInfo)
    this.setSetting(settingInfo, word)
    return settingInfo
  }

  /** Where the texts can't be had, English ones stand in, and nobody has to wait for them in vain. */
  private speak(): Promise<void> {
    return changeLanguage(this.getLanguage()).catch((error) => console.error('Texts are missing', error))
  }
}

const incompleteSettings = (): SettingSharedServiceError =>
  new SettingSharedServiceError(
    SettingErrorType.DB_READ,
    ErrorDialogPattern.EDLG_WEB_OTHER_ERROR,
    String(DatastoreError.DB_FATAL_ERROR),
    '',
  )
