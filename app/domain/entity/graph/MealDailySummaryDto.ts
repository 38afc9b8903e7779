/*
 * One day paired with the calories eaten on it, which may be absent.
 */
import type { HalcyxDate } from './HalcyxDate'

export class MealDailySummaryDto {
  date!: HalcyxDate
  calorieIn?: number | null
}
