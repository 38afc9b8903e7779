/*
 * Translates codes of languages and countries in both directions. Three of the methods search a
 * table of known codes through `find` and put a default where nothing matches; the language of the
 * app is left to `LocaleUtility`.
 */
import { LocaleUtility } from '@/base/LocaleUtility'
import {
  CountryCode,
  DEFAULT_COUNTRY_CODE,
  DEFAULT_ULVO_COUNTRY,
  DEFAULT_ULVO_LOCALE,
  UlvoCountry,
  UlvoLocale,
  type LanguageCode,
} from '@/domain/entity/constant/settings'

type Code = string | null | undefined

/** Between the codes of the app and those of the account platform, which may know none for a user. */
export class CommonPlatformAdapter {
  /**
   * With `this: void` the method can be handed around without its class.
   */
  static appLocale(this: void, language: Code): LanguageCode {
    return LocaleUtility.getCompatibleLanguage(language)
  }

  static commonPFLocale(this: void, language: Code): UlvoLocale {
    return find(UlvoLocale, language) ?? DEFAULT_ULVO_LOCALE
  }

  static appCountry(this: void, country: Code): CountryCode {
    return find(CountryCode, country) ?? DEFAULT_COUNTRY_CODE
  }

  static commonPFCountry(this: void, country: Code): UlvoCountry {
    return find(UlvoCountry, country) ?? DEFAULT_ULVO_COUNTRY
  }
}

/**
 * Gives the spelling of the table, not the caller's: `jp` comes back as `JP`.
 */
const find = <Found extends string>(codes: Readonly<Record<string, Found>>, code: Code): Found | undefined =>
  Object.values(codes).find((one) => LocaleUtility.caseInsensitiveEquality(one, code ?? ''))
