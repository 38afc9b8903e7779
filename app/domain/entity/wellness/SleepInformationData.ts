import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { SleepUpdateStatus } from './SleepUpdateStatus'

/** From going to bed to getting up. Durations are in seconds. */
export class SleepInformationData {
  /** In the local database; 0 until it is there. */
  sleepId?: number | null
  id?: string | null
  startDatetime?: DateTime | null
  endDatetime?: DateTime | null
  /** Light sleep. */
  durationL1?: number | null
  /** This level and the next are reserved. */
  durationL2?: number | null
  durationL3?: number | null
  /** Deep sleep. */
  durationL4?: number | null
  awakeDuration?: number | null
  minPulse?: number | null
  updateStatus?: SleepUpdateStatus | null
  /** The place among the watch's sleeps. */
  sleepIndex?: number | null
  etag?: string | null

  static fromJSON(this: void, json: Json): SleepInformationData | null {
    return readRecord(new SleepInformationData(), json, { startDatetime: parseDate, endDatetime: parseDate })
  }
}
