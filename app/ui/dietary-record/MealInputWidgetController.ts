/*
 * Shows the meals of a day and writes the whole day's list whenever one is added, changed or
 * removed. Two lists are replaced together: the records as read, which are the basis of each
 * write, and the completed meals made from them for the screen. A confirmed dialog passes through
 * `enter` and `saveMeal`, and the list is read again after a successful write. Progress and the
 * calorie totals go to the shared `DayInput`, through which the surrounding screen learns of them.
 */
import { DateTime, formatDate, isoDay, parseDate } from '@/base/dates'
import { openModal } from '@/base/modals'
import { nextTick } from '@/base/timers'
import { translate } from '@/base/translation'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { defaultCalorieMatrix } from '@/domain/usecase/meal-input/calorieMatrix'
import type { MealInputCalorieMatrixUseCaseServiceImplement } from '@/domain/usecase/meal-input/MealInputCalorieMatrixUseCaseServiceImplement'
import { MealInputErrorMessage } from '@/domain/usecase/meal-input/MealInputErrorMessage'
import {
  VALID_INPUT_CALORIE,
  type MealInputUseCaseServiceImplement,
} from '@/domain/usecase/meal-input/MealInputUseCaseServiceImplement'
import {
  completeMeal,
  kindOption,
  MealQuantity,
  quantityOption,
  type KnownMeal,
  type MealItem,
} from '@/domain/usecase/meal-input/meals'
import mealInput from '@/domain/usecase/meal-input/module'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { DayInput } from './DayInput'
import type { MealDialog } from './MealInputDialogController'

/**
 * Limits adding only; with ten meals the existing ones can still be changed or removed.
 */
const MAX_MEAL_DATA_INPUT = 10

/** The meals of one day. Each change is stored at once. */
export class MealInputWidgetController {
  static readonly feature = mealInput
  static readonly inject = [
    'mealInputUseCaseService',
    'mealInputCalorieMatrixUseCaseService',
    'modalDialogService',
  ] as const

  items: readonly KnownMeal[] = []
  isInitialized = false
  /** Nobody waits for the web's. */
  private calorieMatrix = defaultCalorieMatrix
  /** As they were read. */
  private beforeItems: readonly MealInformationData[] = []

  constructor(
    private readonly useCase: MealInputUseCaseServiceImplement,
    matrices: MealInputCalorieMatrixUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly input: DayInput,
  ) {
    // Loading and the matrix run side by side, in either order. If the meals come first, they are
    // completed anew when the matrix arrives; if the matrix comes first, it redraws an empty list
    // and the meals then use it.
    void this.load()
    void matrices.getMealsCalorieMatrix().then((matrix) => {
      this.calorieMatrix = matrix
      this.show(this.beforeItems)
    })
  }

  get isFull(): boolean {
    return this.items.length >= MAX_MEAL_DATA_INPUT
  }

  addItem(): void {
    if (this.isFull) return
    this.useCase.startMeal()
    // There is no id yet, and its absence is what marks a meal as new in `without` and `recordOf`.
    this.openDialog({ time: formatDate(DateTime.local(), 'HH:mm'), quantity: MealQuantity.NORMAL })
  }

  editItem(item: KnownMeal): void {
    this.openDialog(item)
  }

  trashItem(item: KnownMeal): void {
    // Removing means writing the day's list without this meal.
    const remove = (): void => void this.saveMeal(this.without(item))
    this.dialogs.dialogOpen(null, 'STR_MEAL_INPUT-068', () => {}, 'BTN_CANCEL', remove, 'BTN_OK')
  }

  private async load(): Promise<void> {
    this.input.isLoading = true
    try {
      await this.read()
      // Comes after the meals, so that they are on show even if the goal can't be read.
      this.input.targetCalorie = (await this.useCase.getGoalData(this.input.baseTime))?.goalCalorieIn ?? null
    } catch (error) {
      // Not awaited: the loading state ends while the message is still open.
      void this.showError(error)
    }
    this.input.isLoading = false
    this.isInitialized = true
  }

  private async read(): Promise<void> {
    const meals = await this.useCase.getMealData(this.input.baseTime)
    this.show(meals)
    // A meal without calories counts as zero: 300, null and 450 make 750. A sum of 0 becomes null.
    this.input.mealCalorie = meals.reduce((sum, { calorieIn }) => sum + (calorieIn ?? 0), 0) || null
  }

  /**
   * The only place that sets the two lists, so they can't drift apart.
   */
  private show(meals: readonly MealInformationData[]): void {
    this.beforeItems = meals
    this.items = meals.map((meal) => completeMeal(itemOf(meal), this.calorieMatrix))
  }

  /** The dialog changes a copy. It comes back when that can't be stored. */
  private openDialog(item: MealItem): void {
    const modal = openModal<MealDialog>('dietary-record/meal-input-dialog', {
      item: completeMeal(item, this.calorieMatrix),
      matrix: this.calorieMatrix,
      cancel: () => void modal.close(),
      confirm: (entered) => {
        // Nothing is stored unless `close` answers that it did close the dialog.
        if (modal.close()) void this.enter(entered)
      },
    })
  }

  private async enter(entered: KnownMeal): Promise<void> {
    const shown = this.items.find(({ id }) => id === entered.id)
    // An edit that leaves these three as shown ends here, without a write. A new meal has no
    // counterpart in the list and goes on.
    if (shown && (['kind', 'time', 'calorie'] as const).every((name) => entered[name] === shown[name])) return
    // The former record is left out and the new one put at the end, so an edited meal doesn't
    // appear twice.
    const error = await this.saveMeal([...this.without(entered), this.recordOf(entered)])
    if (!error) return
    // What broke off later may have stored it.
    const isEntered = ({ id, kind, time }: KnownMeal): boolean =>
      entered.id ? id === entered.id : kind === entered.kind && time === entered.time
    // `saveMeal` has tried to read the list again by now. If a new meal turns up there by kind and
    // time, the dialog gets its id, so that another OK edits it instead of adding a second one. If
    // an edited meal is no longer there, it loses its id and would be added as new.
    const id = isWrongEntry(error) ? entered.id : this.items.find(isEntered)?.id
    nextTick(() => this.openDialog({ ...entered, id }))
  }

  /** Answers what has failed, once the user has read it. */
  private async saveMeal(meals: readonly MealInformationData[]): Promise<unknown> {
    this.input.isLoading = true
    // The rejection becomes a plain value, so that the steps below run after success and failure
    // alike.
    const error = await this.write(meals).then(
      () => null,
      (reason: unknown) => reason,
    )
    // Part of the change may have been stored, so the list is fetched again. A failure of this
    // second reading is dropped, since the first error is the one to be told.
    if (error && !isWrongEntry(error)) await this.read().catch(() => {})
    this.input.isLoading = false
    if (error) await this.showError(error)
    return error
  }

  private async write(meals: readonly MealInformationData[]): Promise<void> {
    await this.useCase.setMealData(meals, this.beforeItems)
    // The fresh records carry the ids of new meals and are what the next write is compared with.
    await this.read()
  }

  /** The others, as they were read. */
  private without({ id }: KnownMeal): MealInformationData[] {
    // For a new meal the id is undefined, so no record that has an id is left out.
    return this.beforeItems.filter(({ mealId }) => mealId !== id)
  }

  /** The clock time as it was entered, at offset zero. Where it is still the former one that stays, to the second. */
  private recordOf({ id, kind, time, quantity, calorie }: KnownMeal): MealInformationData {
    // The screen knows only hours and minutes. A meal stored at 12:30:45 shows 12:30; left so, it
    // keeps its 45 seconds, while 12:31 is written as 12:31:00 of the day on show.
    const before = this.beforeItems.find(({ mealId }) => mealId === id)
    return {
      mealId: id,
      startDatetime:
        before && itemOf(before).time === time
          ? before.startDatetime
          : parseDate(`${isoDay(this.input.baseTime)}T${time}:00`),
      type: kindOption[kind].type,
      amount: quantityOption.find(({ value }) => value === quantity)?.amount,
      calorieIn: calorie,
    }
  }

  private async showError(error: unknown): Promise<void> {
    if (!isWrongEntry(error)) return tellOfFailure(this.dialogs, error, DisplayCode.MEAL_INPUT)
    const { MIN: minValue, MAX: maxValue } = VALID_INPUT_CALORIE
    const message = translate(error.msg[0], { value: translate('STR_DAILY_ACTIVITY-008'), minValue, maxValue })
    // Settles only when the user dismisses the message. `enter` waits for that before it opens the
    // dialog again.
    await new Promise<void>((resolve) => this.dialogs.validationErrorDialogOpen(message, resolve))
  }
}

/** Then nothing was written. */
const isWrongEntry = (error: unknown): error is MealInputErrorMessage =>
  error instanceof MealInputErrorMessage && error.code === null

/**
 * A type or amount that the options don't know leaves its field undefined, and `completeMeal` has
 * to fill it. The record must have a start time.
 */
const itemOf = ({ mealId, type, startDatetime, amount, calorieIn }: MealInformationData): MealItem => ({
  id: mealId,
  kind: kindOption.find((option) => option.type === type)?.value,
  time: formatDate(startDatetime!, 'HH:mm'),
  quantity: quantityOption.find((option) => option.amount === amount)?.value,
  calorie: calorieIn,
})
