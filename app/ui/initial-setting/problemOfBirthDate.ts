/*
 * Returns the message for a missing birth date or for a user below the age limit, and null when
 * neither applies.
 */
import { translate } from '@/base/translation'
import type { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'

export function problemOfBirthDate(setting: ServiceSetting): string | null {
  if (setting.isDateOfBirthEmpty()) {
    return translate('EMSG_VALIDATION_REQUIRED', { value: translate('STR_INITIAL_SETTINGS-410') })
  }
  return setting.unSupportedUserUnderCoppa() ? translate('STR_INITIAL_SETTINGS-COPPA-001') : null
}
