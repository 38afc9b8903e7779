import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { SyncPhaseCode } from './SyncPhaseCode'
import { SyncResultCode } from './SyncResultCode'

/** How a synchronisation went. */
export class SyncResultInformationData {
  syncResultCode = SyncResultCode.SUCCESS
  syncStartDatetime?: DateTime | null
  syncEndDatetime?: DateTime | null
  /** The first phase that failed, or the one that was cancelled. */
  errorPhaseCode?: SyncPhaseCode | null
  /** The text that `ErrorIdUtil` makes. */
  errorCode?: string | null

  static fromJSON(this: void, json: Json): SyncResultInformationData | null {
    return readRecord(new SyncResultInformationData(), json, {
      syncStartDatetime: parseDate,
      syncEndDatetime: parseDate,
    })
  }
}
