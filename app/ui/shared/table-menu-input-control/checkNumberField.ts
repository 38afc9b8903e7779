/*
 * Checks one number field against its limits and gives the translated message for the first thing
 * wrong, or null. The range is tested on the number, length and decimals on the text as typed.
 */
import { firstMessage } from '@/base/firstMessage'
import { translate } from '@/base/translation'
import { ValidationUtil } from '@/base/ValidationUtil'
import type { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

export interface NumberLimits {
  readonly minValue: number
  readonly maxValue: number
  readonly maxLength: number
  readonly decimalLength: number
}

export function checkNumberField(
  { isNull, isNaN, value: entered, text }: InputTypeNumberElementModel,
  title: string,
  { minValue, maxValue, maxLength, decimalLength }: NumberLimits,
): string | null {
  const value = translate(title)
  // Empty and unreadable entries come first, so that nobody is told of a range before there is a
  // number to compare.
  return firstMessage([
    [isNull, 'EMSG_VALIDATION_REQUIRED', { value }],
    [isNaN, 'EMSG_VALIDATION_NUMBER_FORMAT', { value }],
    [text.length > maxLength, 'EMSG_VALIDATION_TEXT_RANGE_LESS', { value, maxLength }],
    [
      !ValidationUtil.isRangeValue(entered, minValue, maxValue),
      'EMSG_VALIDATION_NUMBER_RANGE',
      { value, minValue, maxValue },
    ],
    [!ValidationUtil.isDecimal(text, decimalLength), 'EMSG_VALIDATION_NUMBER_DECIMAL', { value, decimalLength }],
  ])
}
