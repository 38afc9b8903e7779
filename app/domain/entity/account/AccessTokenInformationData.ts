import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'

/** What lets the app into the web as this user. Its tokens are never logged or shown. */
export class AccessTokenInformationData {
  userId?: string | null
  accessToken?: string | null
  tokenType?: string | null
  /** Seconds from `issueDate` on. */
  expiresIn?: number | null
  /** By the phone's clock. */
  issueDate?: DateTime | null
  refreshToken?: string | null
  /** Only a sign-in through the browser gives one. */
  idToken?: string | null

  static fromJSON(this: void, json: Json): AccessTokenInformationData | null {
    return readRecord(new AccessTokenInformationData(), json, { issueDate: parseDate })
  }
}
