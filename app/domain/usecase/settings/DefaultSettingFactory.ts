/*
 * Holds the tables that lead from a country to a whole set of settings, and from a language to a
 * country. `ServiceSetting` takes the values from here and also the names: a field added to the
 * result counts as required in its `isIncomplete`.
 */
import {
  CountryCode,
  DEFAULT_COUNTRY_CODE,
  LanguageCode,
  PFDateTimeFormat,
  PressureId,
  TemperatureId,
  TimeStyle,
  Timezone,
  UnitSystem,
  WeekdayId,
} from '@/domain/entity/constant/settings'
import type { SettingValues } from './SettingValues'

/**
 * Units that go together; they are spread into the result as they stand.
 */
const metric = {
  dateTimeFormat: PFDateTimeFormat.YMD_SLASH,
  unitSystem: UnitSystem.METRIC,
  temperatureId: TemperatureId.CENT,
  pressureId: PressureId.HPA,
}
const yardpond = {
  dateTimeFormat: PFDateTimeFormat.MDY_SLASH,
  unitSystem: UnitSystem.YARDPOND,
  temperatureId: TemperatureId.FAHR,
  pressureId: PressureId.INHG,
}

const { JA, ZH_TW, FR_CA, EN } = LanguageCode
/**
 * A country without a row, such as BR, gets that of `DEFAULT_COUNTRY_CODE`, so that row has to
 * exist.
 */
const places: Readonly<Record<string, readonly [typeof metric, LanguageCode, Timezone]>> = {
  JP: [metric, JA, Timezone.ASIA_TOKYO],
  TW: [metric, ZH_TW, Timezone.ASIA_TAIPEI],
  CA: [yardpond, FR_CA, Timezone.AMERICA_MONTREAL],
  US: [yardpond, EN, Timezone.AMERICA_NEW_YORK],
  GB: [yardpond, EN, Timezone.EUROPE_LONDON],
  IE: [yardpond, EN, Timezone.EUROPE_LONDON],
  FR: [yardpond, EN, Timezone.EUROPE_PARIS],
  DE: [yardpond, EN, Timezone.EUROPE_BERLIN],
  RU: [yardpond, EN, Timezone.EUROPE_MOSCOW],
}
/**
 * Keys match exactly: `fr-CA` leads to CA, but plain `fr` and English fall to the default country.
 */
const countries: Readonly<Record<string, CountryCode>> = {
  [JA]: CountryCode.JP,
  [ZH_TW]: CountryCode.TW,
  [FR_CA]: CountryCode.CA,
}

/** What somebody probably wants who hasn't said yet. Nobody is anything by default. */
export type DefaultSettings = Required<Omit<SettingValues, 'sex' | 'dateOfBirth' | 'height' | 'weight'>>

export class DefaultSettingFactory {
  static defaultSetting(this: void, countryCode: string | null | undefined): DefaultSettings {
    // A missing code takes the same way as an unknown one.
    const [units, language, timeZone] = places[countryCode ?? ''] ?? places[DEFAULT_COUNTRY_CODE]
    return {
      weekdayId: WeekdayId.SUNDAY,
      timeStyle: TimeStyle.TWELVE_TENSE,
      ...units,
      language,
      timeZone,
    }
  }

  static defaultCountryCodeSetting(this: void, language: string): CountryCode {
    return countries[language] ?? DEFAULT_COUNTRY_CODE
  }
}
