/*
 * Checks how `ServiceSetting` merges, completes and shows settings, together with the default
 * tables and picker lists behind it. The tests work on plain objects and need no service. Expected
 * values are mostly written out as raw codes, so a changed constant shows up here too.
 */
import { expect, test } from 'vitest'
import { DateTime, localDate } from '@/base/dates'
import type { SettingInformation } from '@/domain/entity/account/SettingInformation'
import { CountryCode, PFDateTimeFormat } from '@/domain/entity/constant/settings'
import { ApplicationSettingOptions } from './ApplicationSettingOptions'
import { DefaultSettingFactory } from './DefaultSettingFactory'
import { ServiceSetting } from './ServiceSetting'

/**
 * Lets plain literals stand in where the entity types ask for their own codes.
 */
const given = (settings: object): SettingInformation => settings

test('what the account platform says counts until the service of the app says otherwise', () => {
  const userInfo = { country: 'JP', language: 'ja-JP', sex: '0', timeZone: 'Asia/Tokyo', dateOfBirth: '1985-07-04' }
  const accountInfo = { country: 'GB' }
  // GB isn't taken yet: the country of the account counts only once `appConfig` is there as well.
  const half = new ServiceSetting(given({ userInfo, accountInfo }))
  expect(half).toMatchObject({ countryCode: 'JP', language: 'ja', sex: '1', timeZone: 'Asia/Tokyo', agreed: false })
  // The sex is corrected in the object that was passed in, not in a copy.
  expect(userInfo.sex).toBe('1')

  // The null time zone must not wipe out Asia/Tokyo, which came from the platform.
  const appConfig = { language: 'zh-TW', weekdayId: 2, timeZone: null }
  const whole = new ServiceSetting(given({ userInfo, accountInfo, appConfig }))
  expect(whole).toMatchObject({ countryCode: 'GB', language: 'zh-TW', weekdayId: 2, timeZone: 'Asia/Tokyo' })
  // The merged country and language go back into the profile too, so GB replaces its JP.
  expect(whole.settingInfo()).toEqual({
    userInfo: { country: 'GB', language: 'zh-TW', sex: '1', timeZone: 'Asia/Tokyo', dateOfBirth: '1985-07-04' },
    accountInfo: { country: 'GB' },
    appConfig: { language: 'zh-TW', weekdayId: 2, timeZone: 'Asia/Tokyo' },
  })
})

test('what is missing takes the default of the country', () => {
  const setting = ServiceSetting.createEmpty()
  const isEmpty = () => [
    setting.isSexEmpty(),
    setting.isDateOfBirthEmpty(),
    setting.isHeightEmpty(),
    setting.isWeightEmpty(),
  ]
  expect(isEmpty()).toEqual([true, true, true, true])
  // Set before the defaults come in, to show that a value already there survives them.
  setting.height = 181
  setting.fillWithDafault(CountryCode.JP)
  expect(isEmpty()).toEqual([true, true, false, true])
  // `toEqual` overlooks undefined fields and the class, so what stays unknown needs no mention.
  expect(setting).toEqual({
    agreed: false,
    countryCode: 'JP',
    height: 181,
    language: 'ja',
    weekdayId: 1,
    dateTimeFormat: 'yyyy/mm/dd',
    unitSystem: 'metric_system',
    temperatureId: 0,
    pressureId: 0,
    timeZone: 'Asia/Tokyo',
    timeStyle: '12',
  })
  // Taken off the class on purpose: both work without `this`.
  const { defaultSetting, defaultCountryCodeSetting } = DefaultSettingFactory
  expect(defaultSetting('DE')).toMatchObject({
    language: 'en',
    timeZone: 'Europe/Berlin',
    unitSystem: 'imperial_units',
  })
  // Brazil has no row of its own and shares that of the default country.
  expect(defaultSetting('BR')).toEqual(defaultSetting('US'))
  expect(['ja', 'fr-CA', 'fr', 'en-US'].map(defaultCountryCodeSetting)).toEqual(['JP', 'CA', 'US', 'US'])
})

test('a date of birth shows in the chosen form, or in that of the country', () => {
  const setting = Object.assign(new ServiceSetting(), { dateOfBirth: localDate('1985-07-04')! })
  // Changes the same object each time, so the country GB is still set when the chosen format
  // overrules it.
  const show = (change: Partial<ServiceSetting>) => Object.assign(setting, change).dateOfBirthString()
  expect(show({ countryCode: CountryCode.JP })).toBe('1985/07/04')
  expect(show({ countryCode: CountryCode.GB })).toBe('07/04/1985')
  expect(show({ dateTimeFormat: PFDateTimeFormat.DMY_SLASH })).toBe('04/07/1985')
  expect(show({ dateOfBirth: undefined })).toBe('')
})

test('children under thirteen are refused in the United States only', () => {
  // Zero days means a thirteenth birthday today, one day means it is tomorrow and the child is
  // still twelve.
  const thirteenIn = (days: number, countryCode = CountryCode.US) => {
    const dateOfBirth = DateTime.now().minus({ years: 13 }).plus({ days })
    return Object.assign(new ServiceSetting(), { dateOfBirth, countryCode }).unSupportedUserUnderCoppa()
  }
  expect([thirteenIn(0), thirteenIn(1), thirteenIn(1, CountryCode.CA)]).toEqual([false, true, false])
  // Without a date of birth nobody is refused.
  expect(Object.assign(new ServiceSetting(), { countryCode: CountryCode.US }).unSupportedUserUnderCoppa()).toBe(false)
})

// The time zone rows pin the numbering by position, 13 and 46; the string '2' pins that values
// keep their type. Undefined finds a row only in the list that allows an empty answer.
test.each([
  ['TIMEZONE', 'America/New_York', 'TIMEZONE_013'],
  ['TIMEZONE', 'Pacific/Kiritimati', 'TIMEZONE_046'],
  ['STARTDAY', 2, 'STARTDAY_002'],
  ['STARTDAY', '2', undefined],
  ['SEX', undefined, undefined],
  ['SEX_ALLOW_EMPTY', undefined, 'STR_INITIAL_SETTINGS-2001'],
] as const)('%s shows %j as %j', (options, value, label) =>
  expect(ApplicationSettingOptions[options].find((option) => option.value === value)?.label).toBe(label),
)
