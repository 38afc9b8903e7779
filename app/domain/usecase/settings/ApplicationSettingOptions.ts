/*
 * Builds the fixed lists that pickers show, one for each setting, when the module loads. Rows go
 * through `options`, whose type argument decides which values a list may hold. Labels are keys of
 * texts, not texts. Those of the time zones come from the position in `Timezone`: the thirteenth
 * zone, America/New_York, gets `TIMEZONE_013`, so a zone put in before it would shift the keys of
 * all that follow.
 */
import {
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

/** A row of a picker: the key of its text, and what the setting becomes. */
export interface SettingOption<Value> {
  readonly label: string
  /**
   * Compared strictly by whoever looks a row up: the string '2' doesn't find the weekday 2.
   */
  readonly value: Value
}

/**
 * Turns short pairs into rows and keeps their order.
 */
const options = <Value>(
  ...rows: readonly (readonly [label: string, value: Value])[]
): readonly SettingOption<Value>[] => rows.map(([label, value]) => ({ label, value }))

/**
 * Shared by both lists for the sex, which differ just in the leading row without a value.
 */
const sexes = [
  ['STR_SEX_MALE', SexId.MALE],
  ['STR_SEX_FEMALE', SexId.FEMALE],
] as const
/**
 * The code itself ends the key of the text, as in `STR_COUNTRY_JP`.
 */
const { JP, TW, GB, FR, DE, IE, RU, US, CA } = CountryCode

/** What the user can choose from, in the order of the pickers. */
export const ApplicationSettingOptions = {
  SEX_ALLOW_EMPTY: options<SexId | undefined>(['STR_INITIAL_SETTINGS-2001', undefined], ...sexes),
  SEX: options<SexId>(...sexes),
  COUNTRYCODE: options<CountryCode>(
    ...[JP, TW, GB, FR, DE, IE, RU, US, CA].map((country) => [`STR_COUNTRY_${country}`, country] as const),
  ),
  LANGUAGE: options<LanguageCode>(
    ['LANGUAGE_001', LanguageCode.JA],
    ['LANGUAGE_002', LanguageCode.EN],
    ['LANGUAGE_004', LanguageCode.FR_CA],
    ['LANGUAGE_021', LanguageCode.ZH_TW],
  ),
  STARTDAY: options<WeekdayId>(['STARTDAY_001', WeekdayId.SUNDAY], ['STARTDAY_002', WeekdayId.MONDAY]),
  DATEFORMAT: options<PFDateTimeFormat>(
    ['DATEFORMAT_001', PFDateTimeFormat.YMD_SLASH],
    ['DATEFORMAT_003', PFDateTimeFormat.MDY_SLASH],
    ['DATEFORMAT_002', PFDateTimeFormat.DMY_SLASH],
    ['DATEFORMAT_005', PFDateTimeFormat.YMD_HYPHEN],
    ['DATEFORMAT_004', PFDateTimeFormat.YMD_DOT],
  ),
  UNIT: options<UnitSystem>(['UNIT_001', UnitSystem.METRIC], ['UNIT_002', UnitSystem.YARDPOND]),
  TEMPERATURE: options<TemperatureId>(['TEMPERATURE_001', TemperatureId.CENT], ['TEMPERATURE_002', TemperatureId.FAHR]),
  AIRPRESSURE: options<PressureId>(['AIRPRESSURE_001', PressureId.HPA], ['AIRPRESSURE_002', PressureId.INHG]),
  TIMEZONE: options<Timezone>(
    ...Object.values(Timezone).map((zone, at) => [`TIMEZONE_${String(at + 1).padStart(3, '0')}`, zone] as const),
  ),
  TIMEFORMAT: options<TimeStyle>(['TIMEFORMAT_001', TimeStyle.TWELVE_TENSE], ['TIMEFORMAT_002', TimeStyle.FULL_TENSE]),
} as const
