import { LocaleUtility, type LanguageCode } from './LocaleUtility'

export interface PhonePage {
  readonly navigator?: { readonly language?: string }
}

/** The app's language that comes nearest to the phone's. */
export const phoneLanguage = (page: PhonePage = globalThis): LanguageCode =>
  LocaleUtility.getCompatibleLanguage(page.navigator?.language)
