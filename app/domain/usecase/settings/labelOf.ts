import { translate } from '@/base/translation'
import type { SettingOption } from './ApplicationSettingOptions'

/** What was chosen, in the words in which it was offered. */
export const labelOf = <Value>(options: readonly SettingOption<Value>[], value: Value): string =>
  translate(options.find((option) => option.value === value)?.label ?? null)
