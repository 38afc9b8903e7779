/*
 * Takes a body height in centimetres or in feet and inches and keeps it as centimetres in the
 * inherited model. What is typed is converted and goes to edited, which checks it and reports it
 * to the page. The other way round, updateInputElement fills all three fields from the model,
 * whichever units are shown, so a change of units finds its fields ready. The checks look at the
 * fields and not at the model, because texts that are too long or no number can't be seen there.
 */
import { firstMessage } from '@/base/firstMessage'
import { translate } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { ValidationUtil } from '@/base/ValidationUtil'
import { HEIGHT } from '@/domain/entity/constant/limits'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'
import { BodyInputController, type BodyField } from './BodyInputController'
import { checkNumberField } from './checkNumberField'

export const HEIGHT_TITLE = 'STR_INITIAL_SETTINGS-905'
const MIN_INCH_DEFAULT = 0
const MAX_INCH_DEFAULT = 11

export class SettingBodyHeightInputController extends BodyInputController {
  private readonly centimeterHeight = new InputTypeNumberElementModel()
  private readonly feetHeight = new InputTypeNumberElementModel()
  private readonly inchHeight = new InputTypeNumberElementModel()

  /**
   * The list is built anew at each reading, but the models in it stay the same, so what was typed
   * is not lost.
   */
  get fields(): BodyField[] {
    const field = (name: string, model: InputTypeNumberElementModel, unit: string, placeholder: string) => ({
      id: `setting-body-height-input-${name}`,
      model,
      unit: `STR_INITIAL_SETTINGS_UNIT_${unit}`,
      placeholder,
    })
    if (this.isUnitSystemMetric) {
      const typed = (): void => this.centimeterHeightChanged()
      return [{ ...field('centimeter', this.centimeterHeight, 'CM', 'STR_INITIAL_SETTINGS-2003'), typed }]
    }
    const typed = (): void => this.feetInchHeightChanged()
    return [
      { ...field('feet', this.feetHeight, 'FEET', '-'), typed },
      { ...field('inch', this.inchHeight, 'INCH', '-'), typed },
    ]
  }

  protected updateInputElement(): void {
    const imperial = UnitConvertUtil.convertCentimeterToFeetInch(this.model)
    // Only the field is rounded. A model of 170.18 shows as 170.2 and remains 170.18.
    this.centimeterHeight.value = UnitConvertUtil.roundFractionDigits(this.model, HEIGHT.DIGITS.METER)
    this.feetHeight.value = imperial?.ft
    this.inchHeight.value = imperial?.in
  }

  protected validate(): string | null {
    return this.isUnitSystemMetric ? this.validateCentimeterHeight() : this.validateFeetInchHeight()
  }

  private centimeterHeightChanged(): void {
    this.edited(this.centimeterHeight.value ?? null)
  }

  /** One empty field counts as zero. */
  private feetInchHeightChanged(): void {
    // Whole inches times 2.54 have two decimals at most, so the rounding takes nothing from them
    // but floating-point noise: 5 ft 7 in are 170.18.
    const centimeters = UnitConvertUtil.convertFeetInchToCentimeter(this.feetHeight.value, this.inchHeight.value)
    this.edited(UnitConvertUtil.roundFractionDigits(centimeters, 2))
  }

  private validateCentimeterHeight(): string | null {
    return checkNumberField(this.centimeterHeight, HEIGHT_TITLE, {
      minValue: HEIGHT.RANGE.MIN.METER,
      maxValue: HEIGHT.RANGE.MAX.METER,
      maxLength: HEIGHT.LENGTH.MAX.METER,
      decimalLength: HEIGHT.DIGITS.METER,
    })
  }

  private validateFeetInchHeight(): string | null {
    const [feet, inch] = [this.feetHeight, this.inchHeight]
    const { MIN, MAX } = { MIN: HEIGHT.RANGE.MIN.MILE, MAX: HEIGHT.RANGE.MAX.MILE }
    const { FT, INCH } = HEIGHT.LENGTH.MAX.MILE
    const ft = feet.value ?? 0
    // The limits of the inches depend on the feet. With a range from 3 ft 4 in to 7 ft 10 in, 3
    // feet allow 4 to 11 inches, 7 feet allow 0 to 10, and those between allow 0 to 11.
    const inches = {
      minValue: ft <= MIN.FT ? MIN.INCH : MIN_INCH_DEFAULT,
      maxValue: ft >= MAX.FT ? MAX.INCH : MAX_INCH_DEFAULT,
    }
    const value = translate(HEIGHT_TITLE)
    // The order decides which message is shown: an empty feet field with 7 inches is told of the
    // feet first. All conditions are worked out before the call, so each must cope with empty
    // fields, hence the zeros.
    return firstMessage([
      [feet.isNull && inch.isNull, 'EMSG_VALIDATION_REQUIRED', { value }],
      [feet.isNaN || inch.isNaN, 'EMSG_VALIDATION_NUMBER_FORMAT', { value }],
      [feet.text.length > FT, 'EMSG_VALIDATION_FEET_TEXT_RANGE_LESS', { maxLength: FT }],
      [inch.text.length > INCH, 'EMSG_VALIDATION_INCH_TEXT_RANGE_LESS', { maxLength: INCH }],
      [
        !ValidationUtil.isRangeValue(ft, MIN.FT, MAX.FT),
        'EMSG_VALIDATION_FEET_NUMBER_RANGE',
        { minValue: MIN.FT, maxValue: MAX.FT },
      ],
      [
        !ValidationUtil.isRangeValue(inch.value ?? 0, inches.minValue, inches.maxValue),
        'EMSG_VALIDATION_INCH_NUMBER_RANGE',
        inches,
      ],
      [
        ![feet, inch].every(({ text }) => ValidationUtil.isDecimal(text, 0)),
        'EMSG_VALIDATION_NUMBER_INTEGER',
        { value },
      ],
    ])
  }
}
