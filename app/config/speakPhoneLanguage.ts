import { phoneLanguage, type PhonePage } from '@/base/phoneLanguage'
import { changeLanguage } from '@/base/translation'

/** Texts come in the phone's language until the signed-in user's own is known. Months and weekdays follow it. */
export const speakPhoneLanguage = (page: PhonePage): Promise<void> => changeLanguage(phoneLanguage(page))
