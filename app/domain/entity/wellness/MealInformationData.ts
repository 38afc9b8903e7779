import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { AmountType } from './AmountType'
import type { MealType } from './MealType'

/** A meal has either a size or calories. */
export class MealInformationData {
  /** In the local database; 0 or -1 until it is there. */
  mealId?: number | null
  id?: string | null
  startDatetime?: DateTime | null
  type?: MealType | null
  amount?: AmountType | null
  calorieIn?: number | null
  etag?: string | null

  static fromJSON(this: void, json: Json): MealInformationData | null {
    return readRecord(new MealInformationData(), json, { startDatetime: parseDate })
  }
}
