import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { inner, listOf, plain, readRecord } from '@/domain/entity/readRecord'
import { ActivityInformationHourData } from './ActivityInformationHourData'

/** A day's steps and calories without a pulse, from the sibling running service. */
export class ActivityInformationData {
  /** In the local database; 0 until it is there. */
  activityId?: number | null
  date?: string | null
  totalCalorieOut?: number | null
  steps?: number | null
  /** Metres. */
  estimateDistance?: number | null
  timeZoneOffset?: number | null
  dayLightSavingsTime?: number | null
  updateDate?: DateTime | null
  /** Of what measured the day. */
  serialNumber?: string | null
  hourItems?: ActivityInformationHourData[] | null

  static fromJSON(this: void, json: Json): ActivityInformationData | null {
    return readRecord(new ActivityInformationData(), json, {
      updateDate: parseDate,
      hourItems: inner(listOf(plain(ActivityInformationHourData))),
    })
  }
}
