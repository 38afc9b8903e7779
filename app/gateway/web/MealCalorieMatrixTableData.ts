import type { AmountType } from '@/domain/entity/wellness/AmountType'
import type { MealType } from '@/domain/entity/wellness/MealType'

/** What a meal has in kilocalories when only its size is known. */
export class MealCalorieMatrixTableData {
  /** By meal, then by size. */
  calorieMatrix: Record<string, Record<string, number>> = {}

  setCalorieIn(type: MealType, amount: AmountType, calorieIn: number): void {
    this.calorieMatrix[type] = { ...this.calorieMatrix[type], [amount]: calorieIn }
  }

  getCalorieIn(type: MealType, amount: AmountType): number | undefined {
    return this.calorieMatrix[type]?.[amount]
  }
}
