import type { PFDateTimeFormat, SexId, TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'

/** The user's profile as the account platform keeps it, in its own codes. */
export class UserInformationData {
  userId?: string | null
  /** A `UlvoLocale` where the app knows it. */
  language?: string | null
  /** A `UlvoCountry` where the app knows it. */
  country?: string | null
  timeZone?: string | null
  sex?: SexId | null
  dateOfBirth?: string | null
  unitSystem?: UnitSystem | null
  dateTimeFormat?: PFDateTimeFormat | null
  timeStyle?: TimeStyle | null
  familyName?: string | null
  givenName?: string | null
  registrationCompleted?: boolean | null
  emailAddress?: string | null
  isEmailAddressVerified?: boolean | null
  subEmailAddress?: string | null
  isSubEmailAddressVerified?: boolean | null
  /** An account of the older kind. */
  isLedraId?: boolean | null
}
