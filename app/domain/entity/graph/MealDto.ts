/*
 * One meal with its start and its calories, either of which may be absent.
 */
import { BaseDto } from './BaseDto'
import type { HalcyxDate } from './HalcyxDate'

export class MealDto extends BaseDto {
  startDatetime?: HalcyxDate | null
  calorieIn?: number | null
}
