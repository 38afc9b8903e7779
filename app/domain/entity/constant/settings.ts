/** The vocabulary of a user's profile and settings. */

export enum SexId {
  MALE = '1',
  FEMALE = '2',
}

/** The day on which the user's week begins. */
export enum WeekdayId {
  SUNDAY = 1,
  MONDAY = 2,
}

export enum CountryCode {
  JP = 'JP',
  TW = 'TW',
  GB = 'GB',
  FR = 'FR',
  DE = 'DE',
  IE = 'IE',
  RU = 'RU',
  CA = 'CA',
  US = 'US',
}

/** There the app says nothing about somebody's mind. */
export const withoutMind: ReadonlySet<CountryCode> = new Set([CountryCode.US, CountryCode.CA])
export const DEFAULT_COUNTRY_CODE = CountryCode.US

/** The countries of the account platform that the app supports: the same nine. */
export { CountryCode as UlvoCountry }
export const DEFAULT_ULVO_COUNTRY = CountryCode.US

/** The languages of the account platform. */
export enum UlvoLocale {
  JA = 'ja',
  EN = 'en',
  EN_GB = 'en-GB',
  DE = 'de',
  FR = 'fr',
  FR_CA = 'fr-CA',
  ZH_CN = 'zh-CN',
  ZH_TW = 'zh-TW',
  CA = 'ca',
  CS = 'cs',
  DA = 'da',
  ET = 'et',
  ES = 'es',
  IT = 'it',
  LV = 'lv',
  LT = 'lt',
  HU = 'hu',
  NL = 'nl',
  NB = 'nb',
  PL = 'pl',
  PT = 'pt',
  RO = 'ro',
  SK = 'sk',
  FI = 'fi',
  SV = 'sv',
  TR = 'tr',
  EL = 'el',
  BG = 'bg',
  RU = 'ru',
  UK = 'uk',
  KO = 'ko',
}
export const DEFAULT_ULVO_LOCALE = UlvoLocale.EN

export {
  DEFAULT_LANGUAGE_CODE,
  DEFAULT_WEBAPI_LANGUAGE_CODE,
  LanguageCode,
  WEBAPILanguageCode,
} from '@/base/LocaleUtility'

export enum UnitSystem {
  METRIC = 'metric_system',
  YARDPOND = 'imperial_units',
}

export enum TemperatureId {
  CENT = 0,
  FAHR = 1,
}

export enum PressureId {
  HPA = 0,
  INHG = 1,
}

/** How the user wants dates written; in capitals it is the pattern. */
export enum PFDateTimeFormat {
  YMD_SLASH = 'yyyy/mm/dd',
  DMY_SLASH = 'dd/mm/yyyy',
  MDY_SLASH = 'mm/dd/yyyy',
  YMD_DOT = 'yyyy.mm.dd',
  YMD_HYPHEN = 'yyyy-mm-dd',
}

/** The time zones on offer, in the order of the list. */
export enum Timezone {
  ETC_GMT = 'Etc/GMT+12',
  PACIFIC_MIDWAY = 'Pacific/Midway',
  PACIFIC_HONOLULU = 'Pacific/Honolulu',
  PACIFIC_MARQUESAS = 'Pacific/Marquesas',
  AMERICA_JUNEAU = 'America/Juneau',
  AMERICA_VANCOUVER = 'America/Vancouver',
  AMERICA_LOS_ANGELES = 'America/Los_Angeles',
  AMERICA_EDMONTON = 'America/Edmonton',
  AMERICA_DENVER = 'America/Denver',
  AMERICA_REGINA = 'America/Regina',
  AMERICA_CHICAGO = 'America/Chicago',
  AMERICA_MONTREAL = 'America/Montreal',
  AMERICA_NEW_YORK = 'America/New_York',
  AMERICA_CARACAS = 'America/Caracas',
  AMERICA_SANTIAGO = 'America/Santiago',
  AMERICA_HALIFAX = 'America/Halifax',
  AMERICA_ST_JOHNS = 'America/St_Johns',
  AMERICA_SAO_PAULO = 'America/Sao_Paulo',
  ATLANTIC_SOUTH_GEORGIA = 'Atlantic/South_Georgia',
  ATLANTIC_AZORES = 'Atlantic/Azores',
  EUROPE_LONDON = 'Europe/London',
  EUROPE_PARIS = 'Europe/Paris',
  EUROPE_BERLIN = 'Europe/Berlin',
  AFRICA_CAIRO = 'Africa/Cairo',
  EUROPE_MOSCOW = 'Europe/Moscow',
  ASIA_TEHRAN = 'Asia/Tehran',
  ASIA_DUBAI = 'Asia/Dubai',
  ASIA_KABUL = 'Asia/Kabul',
  ASIA_KARACHI = 'Asia/Karachi',
  ASIA_KOLKATA = 'Asia/Kolkata',
  ASIA_KATHMANDU = 'Asia/Kathmandu',
  ASIA_DHAKA = 'Asia/Dhaka',
  ASIA_RANGOON = 'Asia/Rangoon',
  ASIA_BANGKOK = 'Asia/Bangkok',
  ASIA_TAIPEI = 'Asia/Taipei',
  ASIA_TOKYO = 'Asia/Tokyo',
  AUSTRALIA_ADELAIDE = 'Australia/Adelaide',
  AUSTRALIA_SYDNEY = 'Australia/Sydney',
  PACIFIC_GUAM = 'Pacific/Guam',
  AUSTRALIA_LORD_HOWE = 'Australia/Lord_Howe',
  PACIFIC_NOUMEA = 'Pacific/Noumea',
  PACIFIC_NORFOLK = 'Pacific/Norfolk',
  PACIFIC_AUCKLAND = 'Pacific/Auckland',
  PACIFIC_CHATHAM = 'Pacific/Chatham',
  PACIFIC_TONGATAPU = 'Pacific/Tongatapu',
  PACIFIC_KIRITIMATI = 'Pacific/Kiritimati',
}

export enum TimeStyle {
  TWELVE_TENSE = '12',
  FULL_TENSE = '24',
  DEFAULT_TENSE = FULL_TENSE,
}

/** The days for which data is kept. */
export class DateMaxMinValue {
  static readonly MIN_DATE = '2012-01-01'
  static readonly MAX_DATE = '2042-12-31'
  /** Of meals, weight and body fat. */
  static readonly VitrelRange = { MIN_DATE: '2013-01-01', MAX_DATE: '2099-12-31' } as const
  static readonly MaxRange = {
    MIN_DATE: DateMaxMinValue.MIN_DATE,
    MAX_DATE: DateMaxMinValue.VitrelRange.MAX_DATE,
  } as const
  static readonly MinRange = {
    MIN_DATE: DateMaxMinValue.VitrelRange.MIN_DATE,
    MAX_DATE: DateMaxMinValue.MAX_DATE,
  } as const
}

export const DateOfBirthRelated = { MIN_DATE: '1900-01-01' } as const

/** Centimetres and kilograms with which calories are computed while the user's own are unknown. */
export const DEFAULT_HEIGHT = 170.0
export const DEFAULT_WEIGHT = 70.0
