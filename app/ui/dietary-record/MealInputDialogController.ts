/*
 * Keeps one meal consistent while the user edits it in the dialog. Choosing a kind or quantity and
 * typing calories each write to the same item, then let the meal rules adjust the rest by the
 * calorie table. The number field is a second copy of the calories that has to be brought in line
 * by hand. OK hands the edited item to whoever opened the dialog, who does all storing.
 */
import type { MealsCalorieTable } from '@/domain/usecase/meal-input/calorieMatrix'
import {
  updateCalorie,
  updateMealKind,
  updateQuantity,
  type KnownMeal,
  type MealKind,
  type MealQuantity,
} from '@/domain/usecase/meal-input/meals'
import mealInput from '@/domain/usecase/meal-input/module'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dialogButton } from '@/domain/usecase/shared/dialog/openDialog'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

/** What the page of the dialog is given. It changes the meal itself and checks nothing. */
export interface MealDialog {
  /**
   * Changed in place with every input, so it must not be an object that the list still shows.
   */
  readonly item: KnownMeal
  readonly matrix: MealsCalorieTable
  readonly cancel: () => void
  readonly confirm: (entered: KnownMeal) => void
}

export class MealInputDialogController {
  static readonly feature = mealInput
  static readonly inject = ['customPickerService', 'ApplicationSettingCallService'] as const

  /**
   * The initialisers here read `dialog`, so the constructor's parameter properties must be
   * assigned before the fields.
   */
  readonly item = this.dialog.item
  readonly calorie = new InputTypeNumberElementModel()
  readonly buttons = [
    dialogButton('BTN_OK', () => this.dialog.confirm(this.item)),
    dialogButton('BTN_CANCEL', () => this.dialog.cancel(), 'refuse'),
  ]

  constructor(
    private readonly pickers: CustomPickerServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialog: MealDialog,
  ) {
    this.calorie.value = this.item.calorie
  }

  readonly updateMealKind = (kind: MealKind) => {
    this.item.kind = kind
    // Calls the imported rule, not this method. The rule may set other calories, which the field
    // takes over on the next line.
    updateMealKind(this.item, this.dialog.matrix)
    this.calorie.value = this.item.calorie
  }

  readonly updateQuantity = (quantity: MealQuantity) => {
    this.item.quantity = quantity
    updateQuantity(this.item, this.dialog.matrix)
    this.calorie.value = this.item.calorie
  }

  /** An empty field counts as zero, but says so only when it is left. */
  readonly updateCalorie = () => {
    const { value } = this.calorie
    this.item.calorie = value === null ? 0 : value
    // Unlike the two choices above, this writes nothing back to the field in which the user is
    // typing.
    updateCalorie(this.item, this.dialog.matrix)
  }

  readonly leaveCalorie = () => {
    if (this.calorie.isNull) this.calorie.value = 0
  }

  /**
   * Opens at the meal's present time, in the clock style of the settings. A new time needs no new
   * calories.
   */
  readonly timeDidClick = () =>
    this.pickers.timeOfDay(this.item.time, this.settings.getTimeStyle(), (time) => (this.item.time = time))
}
