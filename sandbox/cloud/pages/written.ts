import type { LanguageCode } from '@/base/LocaleUtility'

/** One text for all, or one for each language of the app. */
export type Written = string | readonly [en: string, fr: string, ja: string, zh: string]

const order: readonly LanguageCode[] = ['en', 'fr-CA', 'ja', 'zh-TW']

export const write = (text: Written, language: LanguageCode): string =>
  typeof text === 'string' ? text : text[order.indexOf(language)]
