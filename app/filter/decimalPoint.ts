import { currentLanguage } from '@/base/translation'
import { COMMONLIMIT } from '@/domain/entity/constant/limits'

const { LANGCODE, DECIMAL_POINT } = COMMONLIMIT

/** What stands between whole and part in the user's language. */
export const decimalPoint = (): string =>
  LANGCODE.some((language) => language === currentLanguage()) ? DECIMAL_POINT.FR : DECIMAL_POINT.NORMAL
