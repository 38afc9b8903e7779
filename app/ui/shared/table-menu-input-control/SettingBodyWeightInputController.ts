/*
 * Takes a body weight in kilograms or pounds and keeps it in kilograms in the inherited model.
 * Both fields are filled from the model, but one of them is offered, checked and read, depending
 * on the units. An entry is converted where needed and goes to edited, which checks the field and
 * tells the page.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { WEIGHT } from '@/domain/entity/constant/limits'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'
import { BodyInputController, type BodyField } from './BodyInputController'
import { checkNumberField } from './checkNumberField'

export const WEIGHT_TITLE = 'STR_INITIAL_SETTINGS-907'
const placeholder = 'STR_INITIAL_SETTINGS-2005'

export class SettingBodyWeightInputController extends BodyInputController {
  private readonly kilogramWeight = new InputTypeNumberElementModel()
  private readonly poundWeight = new InputTypeNumberElementModel()

  get fields(): BodyField[] {
    const [id, model, unit, typed] = this.isUnitSystemMetric
      ? (['kilogram', this.kilogramWeight, 'KG', () => this.kilogramWeightChanged()] as const)
      : (['pound', this.poundWeight, 'POUND', () => this.poundWeightChanged()] as const)
    return [
      {
        id: `setting-body-weight-input-weight-${id}`,
        model,
        unit: `STR_WORKOUT_LIST-UNIT-WEIGHT-${unit}`,
        placeholder,
        typed,
      },
    ]
  }

  protected updateInputElement(): void {
    this.kilogramWeight.value = UnitConvertUtil.roundFractionDigits(this.model, WEIGHT.DIGITS)
    this.poundWeight.value = UnitConvertUtil.roundFractionDigits(
      UnitConvertUtil.convertKirogramToPound(this.model),
      WEIGHT.DIGITS,
    )
  }

  protected validate(): string | null {
    // The limits of the weight are filed under the same two keys as those of lengths.
    const unit = this.isUnitSystemMetric ? 'METER' : 'MILE'
    return checkNumberField(this.isUnitSystemMetric ? this.kilogramWeight : this.poundWeight, WEIGHT_TITLE, {
      minValue: WEIGHT.RANGE.MIN[unit],
      maxValue: WEIGHT.RANGE.MAX[unit],
      maxLength: WEIGHT.LENGTH.MAX[unit],
      decimalLength: WEIGHT.DIGITS,
    })
  }

  private kilogramWeightChanged(): void {
    this.edited(this.kilogramWeight.value ?? null)
  }

  private poundWeightChanged(): void {
    // Two decimals are kept although the fields show fewer. 66.2 pounds become 30.03 kg and show
    // as 66.2 again; a rounded 30.0 would come back as 66.1, which is below the minimum.
    const kilograms = UnitConvertUtil.convertPoundToKirogram(this.poundWeight.value)
    this.edited(UnitConvertUtil.roundFractionDigits(kilograms, 2))
  }
}
