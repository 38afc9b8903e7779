/*
 * Merges the three parts of a user's settings into one flat object, and splits it up again.
 * Filling goes through `take`, which skips absent values, so a later source replaces only what it
 * really knows. The profile comes first, then the account and the app's configuration over it.
 * What is left open can take the defaults of a country through `fillWithDafault`, and
 * `settingInfo` gives the parts back for sending.
 */
import { DateTime, formatDate, localDate } from '@/base/dates'
import { LocaleUtility } from '@/base/LocaleUtility'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import { AppUser, COMMON_PF_DATE_OF_BIRTH_FORMAT } from '@/domain/entity/account/AppUser'
import type { SettingInformation } from '@/domain/entity/account/SettingInformation'
import { CountryCode, SexId } from '@/domain/entity/constant/settings'
import { DefaultSettingFactory, type DefaultSettings } from './DefaultSettingFactory'
import { SettingValues } from './SettingValues'

/**
 * Not a test for truth: 0 is a real value, for instance the `temperatureId` of the metric
 * defaults.
 */
const isPresent = (value: unknown): boolean => value !== null && value !== undefined
const presentOf = (values: object): object =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => isPresent(value)))

/** The settings of a user in one piece, as screens edit them. What isn't known is absent. */
export class ServiceSetting extends SettingValues {
  /** To the terms of the service. */
  agreed = false
  countryCode?: CountryCode

  constructor(settingInfo?: SettingInformation | null) {
    super()
    // Has to come after the fields got their initial values, which would otherwise overwrite what
    // is filled in.
    this.fillWithSettingInfo(settingInfo)
  }

  static createEmpty(this: void): ServiceSetting {
    return new ServiceSetting()
  }

  static getDefaultSetting(this: void, countryCode: string | null | undefined): DefaultSettings {
    return DefaultSettingFactory.defaultSetting(countryCode)
  }

  isDateOfBirthEmpty(): boolean {
    return !isPresent(this.dateOfBirth)
  }

  isSexEmpty(): boolean {
    return !isPresent(this.sex)
  }

  isWeightEmpty(): boolean {
    return !isPresent(this.weight)
  }

  isHeightEmpty(): boolean {
    return !isPresent(this.height)
  }

  dateOfBirthString(): string {
    if (!this.dateOfBirth) return ''
    // A chosen format wins; without one the country decides, and without a country the default
    // country does.
    const { dateTimeFormat } = this.dateTimeFormat ? this : ServiceSetting.getDefaultSetting(this.countryCode)
    // The settings write patterns in small letters, `yyyy/mm/dd`, while `formatDate` is given
    // capitals.
    return formatDate(this.dateOfBirth, dateTimeFormat!.toUpperCase())
  }

  /** The law of the United States protects children under thirteen. */
  unSupportedUserUnderCoppa(): boolean {
    // Without a date of birth there is nothing to judge, so the answer is no.
    if (!this.dateOfBirth || this.countryCode !== CountryCode.US) return false
    // Starting from midnight lets somebody in for the whole of the thirteenth birthday, whatever
    // time the date carries. Born a day later, the same person is still refused.
    return this.dateOfBirth.startOf('day') > DateTime.now().minus({ years: 13 })
  }

  /** What the app's own service knows counts more than what the account platform does. */
  fillWithSettingInfo(settingInfo?: SettingInformation | null): void {
    // With nothing given each part is undefined, and the object stays as it is.
    const { userInfo, accountInfo, appConfig } = settingInfo ?? {}
    if (userInfo) {
      const { country, dateOfBirth, language, dateTimeFormat, unitSystem, timeZone, timeStyle } = userInfo
      // The platform knows more answers than the app has choices for.
      if (isPresent(userInfo.sex) && userInfo.sex !== SexId.FEMALE) userInfo.sex = SexId.MALE
      this.take({
        countryCode: country,
        dateOfBirth: localDate(dateOfBirth ?? ''),
        sex: userInfo.sex,
        language: language ? LocaleUtility.getCompatibleLanguage(language) : null,
        dateTimeFormat,
        unitSystem,
        timeZone,
        timeStyle,
      })
    }
    // Both or neither: with an account but no configuration, even the account's country is left
    // out and the profile's stays.
    if (!accountInfo || !appConfig) return
    const { language, timeZone, weekdayId, temperatureId, pressureId } = appConfig
    // Overwrites the profile's values, but a null time zone here leaves the earlier one in place.
    this.take({ countryCode: accountInfo.country, language, timeZone, weekdayId, temperatureId, pressureId })
  }

  /** Whether something is missing that the country can decide. */
  isIncomplete(): boolean {
    // The names come from the defaults themselves, so sex, date of birth, height and weight are
    // never reported as missing.
    const names = Object.keys(DefaultSettingFactory.defaultSetting(this.countryCode)) as (keyof SettingValues)[]
    return names.some((name) => !isPresent(this[name]))
  }

  fillWithDafault(countryCode: CountryCode): void {
    // Later arguments win: defaults, then the country, then whatever was present, which is
    // collected before the first assignment. A height of 181 survives, and so does a country set
    // earlier, even if the defaults come from another one.
    Object.assign(this, DefaultSettingFactory.defaultSetting(countryCode), { countryCode }, presentOf(this))
  }

  /** Without the user's id, which whoever sends them adds; height and weight go ways of their own. */
  settingInfo(): Required<SettingInformation> {
    const { countryCode: country, sex, language, dateTimeFormat, unitSystem, timeZone, timeStyle } = this
    const { weekdayId, temperatureId, pressureId } = this
    // An unknown date stays undefined instead of being formatted.
    const dateOfBirth = this.dateOfBirth && formatDate(this.dateOfBirth, COMMON_PF_DATE_OF_BIRTH_FORMAT)
    const profile = { country, dateOfBirth, sex, language, dateTimeFormat, unitSystem, timeZone, timeStyle }
    // Language and time zone are in the profile as well; both copies leave with the same value.
    const config = { language, weekdayId, temperatureId, pressureId, timeZone }
    return {
      userInfo: Object.assign(new AppUser(), profile),
      accountInfo: Object.assign(new AccountInformationData(), { country }),
      appConfig: Object.assign(new ApplicationConfigData(), config),
    }
  }

  /**
   * Never clears a field: null and undefined are dropped before the assignment.
   */
  private take(values: object): void {
    Object.assign(this, presentOf(values))
  }
}
