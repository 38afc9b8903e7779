/*
 * Describes a link's state through separate flags for upload, sharing and maps.
 */
import type { DateTime } from '@/base/dates'

/** What a linked service gets. */
export class CooperationSetting {
  etag?: string
  syncStatus?: number
  lastSyncDatetime?: DateTime | null
  uploadSyncFlag?: boolean
  shareSyncFlag?: boolean
  mapSyncFlag?: boolean
  errorMessages?: unknown[]
}
