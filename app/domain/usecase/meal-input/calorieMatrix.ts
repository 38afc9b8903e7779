import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import type { MealCalorieMatrixTableData } from '@/gateway/web/MealCalorieMatrixTableData'

/** The calories of a little, a normal and a large meal of one kind, and up to where a meal counts as the smaller one. */
export interface MealsCalorieTableUnit {
  readonly none: 0
  readonly little: number
  readonly normal: number
  readonly many: number
  readonly littleMax: number
  readonly normalMax: number
}
export type MealsCalorieTable = Readonly<Record<'breakfast' | 'lunch' | 'dinner' | 'other', MealsCalorieTableUnit>>

const unit = (little: number, normal: number, many: number): MealsCalorieTableUnit => ({
  none: 0,
  little,
  normal,
  many,
  littleMax: Math.floor((little + normal) / 2),
  normalMax: Math.floor((normal + many) / 2),
})

export const defaultCalorieMatrix: MealsCalorieTable = {
  breakfast: unit(243, 419, 530),
  lunch: unit(463, 706, 971),
  dinner: unit(706, 861, 1258),
  other: unit(66, 221, 463),
}

/** All of the web's, or nothing of it. */
export function webTableDataToDisplayTableData(table: MealCalorieMatrixTableData): MealsCalorieTable {
  const rows = [MealType.BREAKFAST, MealType.LUNCH, MealType.DINNER, MealType.OTHER].map((type) =>
    [AmountType.LIGHT, AmountType.NORMAL, AmountType.HEAVY].map((amount) => table.getCalorieIn(type, amount)),
  )
  if (!rows.flat().every((value) => typeof value === 'number')) return defaultCalorieMatrix
  const [breakfast, lunch, dinner, other] = rows.map((row) => unit(...(row as [number, number, number])))
  return { breakfast, lunch, dinner, other }
}
