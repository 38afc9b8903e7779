import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { ResultDistanceDetailInformationData } from './ResultDistanceDetailInformationData'
import type { WorkoutEvent } from './workoutDefine'

/** A distance that the user means to cover in one sport between two days. */
export class WorkoutPlanInformationData {
  id?: string | null
  name?: string | null
  event?: WorkoutEvent | null
  /** Days are "YYYY-MM-DD". */
  startDate?: string | null
  endDate?: string | null
  distance?: number | null
  resultDistance?: number | null
  /** The days with a workout, oldest first. Only a read of this one plan from the local database has them. */
  resultDetails?: ResultDistanceDetailInformationData[] | null
  updateDatetime?: DateTime | null
  etag?: string | null

  static fromJSON(this: void, json: Json): WorkoutPlanInformationData | null {
    return readRecord(new WorkoutPlanInformationData(), json, { updateDatetime: parseDate })
  }
}
