import type { Json } from '@/base/JSONConverter'
import { inner, listOf, readRecord } from '@/domain/entity/readRecord'
import { SleepInformationData } from './SleepInformationData'

/** The sleeps that ended on one day, and their sums. */
export class SleepDailyInformationData {
  endDate?: string | null
  durationL1?: number | null
  durationL2?: number | null
  durationL3?: number | null
  durationL4?: number | null
  awakeDuration?: number | null
  /** The lowest of the day. */
  minPulse?: number | null
  sleepItems?: SleepInformationData[] | null

  static fromJSON(this: void, json: Json): SleepDailyInformationData | null {
    return readRecord(new SleepDailyInformationData(), json, {
      sleepItems: inner(listOf(SleepInformationData.fromJSON)),
    })
  }
}
