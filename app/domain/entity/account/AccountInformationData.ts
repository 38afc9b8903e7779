/*
 * Holds what the web answers about the account, with both times turned from text into dates on the
 * way in.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import type { CountryCode } from '@/domain/entity/constant/settings'
import { readRecord } from '@/domain/entity/readRecord'

/** The user's entry on the app's own web service. */
export class AccountInformationData {
  country?: CountryCode | null
  preInfoDatetime?: DateTime | null
  lastLoginDatetime?: DateTime | null
  etag?: string | null

  /**
   * Null when no record can be read. `this: void` lets it be handed over as a bare function.
   */
  static fromJSON(this: void, json: Json): AccountInformationData | null {
    return readRecord(new AccountInformationData(), json, { preInfoDatetime: parseDate, lastLoginDatetime: parseDate })
  }
}
