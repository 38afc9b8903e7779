import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'

/** Who is signed in on this phone; without a user id nobody is. */
export class LoginInformationData {
  userId?: string | null
  authDateTime?: DateTime | null

  static fromJSON(this: void, json: Json): LoginInformationData | null {
    return readRecord(new LoginInformationData(), json, { authDateTime: parseDate })
  }
}
