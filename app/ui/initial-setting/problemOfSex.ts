import { translate } from '@/base/translation'
import type { SexId } from '@/domain/entity/constant/settings'

/** The message of its row, as height and weight have theirs. */
export const problemOfSex = (sex: SexId | undefined): string | null =>
  sex ? null : translate('EMSG_VALIDATION_REQUIRED', { value: translate('STR_INITIAL_SETTINGS-510') })
