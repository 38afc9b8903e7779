/** The languages of the app. */
export const LanguageCode = { JA: 'ja', EN: 'en', FR_CA: 'fr-CA', ZH_TW: 'zh-TW' } as const
export type LanguageCode = (typeof LanguageCode)[keyof typeof LanguageCode]
export const DEFAULT_LANGUAGE_CODE = LanguageCode.EN

/** The languages of the app as the web writes them. */
export const WEBAPILanguageCode = { JA: 'ja', EN_US: 'en-US', FR_CA: 'fr-CA', ZH_TW: 'zh-TW' } as const
export type WEBAPILanguageCode = (typeof WEBAPILanguageCode)[keyof typeof WEBAPILanguageCode]
export const DEFAULT_WEBAPI_LANGUAGE_CODE = WEBAPILanguageCode.EN_US

const languages = Object.values(LanguageCode)
const webLanguages = Object.values(WEBAPILanguageCode)

/**
 * The methods declare `this: void`, so they can be handed over as plain functions.
 */
export class LocaleUtility {
  /** The app's language for a tag of the phone, English where it has none. */
  static getCompatibleLanguage(this: void, tag: string | null | undefined): LanguageCode {
    const find = (text: string) => languages.find((code) => LocaleUtility.caseInsensitiveEquality(code, text))
    // "ja-JP" isn't in the list, but its first two letters are. "fr-FR" ends as English, because
    // French is there only as "fr-CA".
    if (tag?.length === 5) return find(tag) ?? find(tag.slice(0, 2)) ?? DEFAULT_LANGUAGE_CODE
    // Tags of any other length, such as "zh-Hant-TW", give English without a search.
    return (tag?.length === 2 && find(tag)) || DEFAULT_LANGUAGE_CODE
  }

  static languageCodeToWEBAPILanguageCode(this: void, language: string): WEBAPILanguageCode {
    // The comparison is exact. "en" has no equal here and becomes "en-US" through the default.
    return webLanguages.find((code) => code === language) ?? DEFAULT_WEBAPI_LANGUAGE_CODE
  }

  static webAPILanguageCodeToLanguageCode(this: void, language: string): LanguageCode {
    // Likewise "en-US" becomes "en" only through the default.
    return languages.find((code) => code === language) ?? DEFAULT_LANGUAGE_CODE
  }

  static caseInsensitiveEquality(this: void, one: string, other: string): boolean {
    return one.toUpperCase() === other.toUpperCase()
  }
}
