/*
 * Reads a day's meals from JSON, passing the entries of `mealItems` to
 * `MealInformationData.fromJSON` so that their `startDatetime` is parsed as well.
 */
import type { Json } from '@/base/JSONConverter'
import { inner, listOf, readRecord } from '@/domain/entity/readRecord'
import { MealInformationData } from './MealInformationData'

export class MealDailyInformationData {
  date?: string | null
  calorieIn?: number | null
  mealItems?: MealInformationData[] | null

  static fromJSON(this: void, json: Json): MealDailyInformationData | null {
    return readRecord(new MealDailyInformationData(), json, { mealItems: inner(listOf(MealInformationData.fromJSON)) })
  }
}
