import { firstMessage } from '@/base/firstMessage'
import { translate } from '@/base/translation'
import { ValidationUtil } from '@/base/ValidationUtil'

/** A number as it was typed. It is null where nothing stands, and absent where the text is none. */
export interface NumberEntry {
  readonly value: number | null | undefined
  readonly text: string
}

export interface NumberRange {
  readonly min: number
  readonly max: number
  readonly digits: number
}

/** What is wrong with an entry, or null. None at all is in order. */
export function numberMessage(title: string, entry: NumberEntry, { min, max, digits }: NumberRange): string | null {
  if (entry.value === null) return null
  const value = translate(title)
  return firstMessage([
    [entry.value === undefined, 'EMSG_VALIDATION_NUMBER_FORMAT', { value }],
    [
      !ValidationUtil.isDecimal(entry.text, digits),
      digits ? 'EMSG_VALIDATION_NUMBER_DECIMAL' : 'EMSG_VALIDATION_NUMBER_INTEGER',
      { value, decimalLength: digits },
    ],
    [
      !ValidationUtil.isRangeValue(entry.value, min, max),
      'EMSG_VALIDATION_NUMBER_RANGE',
      { value, minValue: min, maxValue: max },
    ],
  ])
}

export function textMessage(title: string, text: string, maxLength: number, minLength = 0): string | null {
  if (!text) return null
  const value = translate(title)
  return firstMessage([
    [ValidationUtil.isEmoji(text), 'EMSG_VALIDATION_SURROGATE_PAIR', { value }],
    [
      !ValidationUtil.isRangeLength(text, minLength, maxLength),
      minLength ? 'EMSG_VALIDATION_TEXT_RANGE' : 'EMSG_VALIDATION_TEXT_RANGE_LESS',
      { value, minLength, maxLength },
    ],
  ])
}
