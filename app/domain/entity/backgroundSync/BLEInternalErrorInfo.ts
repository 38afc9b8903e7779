import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'

/** What went wrong with a watch while nobody asked for anything; numbers may come as text. */
export class BLEInternalErrorInfo {
  errorCode?: string | number | null
  dataClassID?: string | number | null
  phaseCode?: string | number | null

  static fromJSON(this: void, json: Json): BLEInternalErrorInfo | null {
    return readRecord(new BLEInternalErrorInfo(), json, {})
  }
}
