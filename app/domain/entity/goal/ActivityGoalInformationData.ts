/*
 * Holds daily goals for weight, fat, calories, steps and exercise with the dates they cover, and
 * reads them from JSON.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import type { PeriodID } from '@/domain/entity/constant/screens'
import { readRecord } from '@/domain/entity/readRecord'

/** The goal that holds for each day from `date` on. */
export class ActivityGoalInformationData {
  date?: string | null
  endDate?: string | null
  /** Kilograms. */
  goalWeight?: number | null
  /** Percent. */
  goalFat?: number | null
  goalCalorieIn?: number | null
  goalCalorieOut?: number | null
  goalSteps?: number | null
  /** Seconds of exercise. */
  goalActivityTime?: number | null
  goalDurationDay?: number | null
  goalDurationMonth?: PeriodID | null
  updateDatetime?: DateTime | null

  static fromJSON(this: void, json: Json): ActivityGoalInformationData | null {
    // Only `updateDatetime` has a reader, as `date` and `endDate` are declared as strings; another
    // field of type `DateTime` would need one here too.
    return readRecord(new ActivityGoalInformationData(), json, { updateDatetime: parseDate })
  }
}
