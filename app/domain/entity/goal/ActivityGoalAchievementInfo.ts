/*
 * Records whether a day's goals for steps, exercise and calories were confirmed, and reads this
 * from JSON with a reader for each field.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { flag, readRecord } from '@/domain/entity/readRecord'

/** The goals of a day whose achievement the user has seen. */
export class ActivityGoalAchievementInfo {
  confirmedDate?: DateTime | null
  stepConfirmed?: boolean | null
  exerciseConfirmed?: boolean | null
  calorieConfirmed?: boolean | null

  /**
   * `this: void` lets it be passed on as a plain function.
   */
  static fromJSON(this: void, json: Json): ActivityGoalAchievementInfo | null {
    return readRecord(new ActivityGoalAchievementInfo(), json, {
      confirmedDate: parseDate,
      stepConfirmed: flag,
      exerciseConfirmed: flag,
      calorieConfirmed: flag,
    })
  }
}
