const languages = ['ja', 'en', 'fr-CA', 'zh-TW'] as const
export type LanguageCode = (typeof languages)[number]

export class LocaleUtility {
  /** The app's language for a tag of the phone, English where it has none. */
  static getCompatibleLanguage(tag: string | null | undefined): LanguageCode {
    const find = (text: string) => languages.find((code) => code.toLowerCase() === text.toLowerCase())
    if (tag?.length === 5) return find(tag) ?? find(tag.slice(0, 2)) ?? 'en'
    return (tag?.length === 2 && find(tag)) || 'en'
  }
}
