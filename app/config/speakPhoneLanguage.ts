import { LocaleUtility } from '@/base/LocaleUtility'
import { changeLanguage } from '@/base/translation'

/** Texts come in the phone's language until the signed-in user's own is known. Months and weekdays follow it. */
export const speakPhoneLanguage = (page: { navigator: { language?: string } }): Promise<void> =>
  changeLanguage(LocaleUtility.getCompatibleLanguage(page.navigator.language))
