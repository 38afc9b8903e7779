import type { Json } from '@/base/JSONConverter'
import { flag, readRecord } from '@/domain/entity/readRecord'

/** Which notices about the day's goals the user wants. */
export class SupportActivitySetting {
  canNotifyAchievement?: boolean | null
  canNotifyProgress?: boolean | null

  static fromJSON(this: void, json: Json): SupportActivitySetting | null {
    return readRecord(new SupportActivitySetting(), json, { canNotifyAchievement: flag, canNotifyProgress: flag })
  }
}
