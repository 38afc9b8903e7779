import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import type { MealsCalorieTable } from './calorieMatrix'

export enum MealKind {
  BREAKFAST = 0,
  LUNCH = 1,
  DINNER = 2,
  OTHER = 3,
  ALCOHOL = 4,
}

export enum MealQuantity {
  /** Alcohol has none. */
  EMPTY = -1,
  NONE = 0,
  LITTLE = 1,
  NORMAL = 2,
  MANY = 3,
}

/** A meal as it is entered. */
export interface MealItem {
  /** In the phone's database; none until it is stored. */
  id?: number | null
  kind?: MealKind
  /** By the clock, such as "08:20". */
  time: string
  quantity?: MealQuantity
  /** Undefined for what was typed and is no number. */
  calorie?: number | null
}
/** Once nothing of it is missing. */
export type KnownMeal = MealItem & { kind: MealKind }

/** Each stands at the place of its value. `row` is that of the calorie matrix. */
export const kindOption = [
  { value: MealKind.BREAKFAST, label: 'STR_MEAL_INPUT-006', type: MealType.BREAKFAST, row: 'breakfast' },
  { value: MealKind.LUNCH, label: 'STR_MEAL_INPUT-007', type: MealType.LUNCH, row: 'lunch' },
  { value: MealKind.DINNER, label: 'STR_MEAL_INPUT-008', type: MealType.DINNER, row: 'dinner' },
  { value: MealKind.OTHER, label: 'STR_MEAL_INPUT-009', type: MealType.OTHER, row: 'other' },
  { value: MealKind.ALCOHOL, label: 'STR_MEAL_INPUT-010', type: MealType.ALCOHOL, row: null },
] as const
export const quantityOption = [
  { value: MealQuantity.NONE, label: 'STR_MEAL_INPUT-011', amount: AmountType.NONE, column: 'none' },
  { value: MealQuantity.LITTLE, label: 'STR_MEAL_INPUT-012', amount: AmountType.LIGHT, column: 'little' },
  { value: MealQuantity.NORMAL, label: 'STR_MEAL_INPUT-013', amount: AmountType.NORMAL, column: 'normal' },
  { value: MealQuantity.MANY, label: 'STR_MEAL_INPUT-014', amount: AmountType.HEAVY, column: 'many' },
] as const

/** The time is hours x 100 + minutes. */
export function getMealKindWithTime(time: number): MealKind {
  if (time >= 500 && time < 1030) return MealKind.BREAKFAST
  return time >= 1030 && time < 1700 ? MealKind.LUNCH : MealKind.DINNER
}

/** How much that is for such a meal. */
export function createQuantity(
  kind: MealKind,
  calorie: number | null | undefined,
  matrix: MealsCalorieTable,
): MealQuantity {
  const { row } = kindOption[kind]
  if (!row) return MealQuantity.EMPTY
  if (!calorie || calorie < 0) return MealQuantity.NONE
  const { littleMax, normalMax } = matrix[row]
  if (calorie <= littleMax) return MealQuantity.LITTLE
  return calorie <= normalMax ? MealQuantity.NORMAL : MealQuantity.MANY
}

/** The amount was chosen, and the calories follow. */
export function updateQuantity(meal: KnownMeal, matrix: MealsCalorieTable): void {
  const { row } = kindOption[meal.kind]
  const option = quantityOption.find(({ value }) => value === meal.quantity)
  if (row && option) meal.calorie = matrix[row][option.column]
}

/** The calories were entered, and the amount follows. */
export function updateCalorie(meal: KnownMeal, matrix: MealsCalorieTable): void {
  meal.quantity = createQuantity(meal.kind, meal.calorie, matrix)
}

/** Calories outlast alcohol, which says nothing of an amount. */
export function updateMealKind(meal: KnownMeal, matrix: MealsCalorieTable): void {
  const isAmount = meal.quantity !== MealQuantity.EMPTY && kindOption[meal.kind].row
  ;(isAmount ? updateQuantity : updateCalorie)(meal, matrix)
}

/** Guesses what nobody has said. */
export function completeMeal({ kind, ...meal }: MealItem, matrix: MealsCalorieTable): KnownMeal {
  const known = { ...meal, kind: kind ?? getMealKindWithTime(Number(meal.time.replace(':', ''))) }
  if (typeof known.calorie !== 'number' && known.quantity !== undefined) updateQuantity(known, matrix)
  known.calorie ??= 0
  if (known.quantity === undefined || !kindOption[known.kind].row) updateCalorie(known, matrix)
  return known
}
