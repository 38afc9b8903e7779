import type {
  CountryCode,
  LanguageCode,
  PFDateTimeFormat,
  SexId,
  TimeStyle,
  UnitSystem,
} from '@/domain/entity/constant/settings'

/** The pattern in which the account platform keeps a date of birth. */
export const COMMON_PF_DATE_OF_BIRTH_FORMAT = 'YYYY-MM-DD'

/** The user's profile from the account platform, in the app's codes. */
export class AppUser {
  userId?: string | null
  emailAddress?: string | null
  subEmailAddress?: string | null
  isEmailAddressVerified?: boolean | null
  familyName?: string | null
  givenName?: string | null
  sex?: SexId | null
  dateOfBirth?: string | null
  country?: CountryCode | null
  language?: LanguageCode | null
  timeZone?: string | null
  unitSystem?: UnitSystem | null
  dateTimeFormat?: PFDateTimeFormat | null
  timeStyle?: TimeStyle | null
  registrationCompleted?: boolean | null
  /** An account of the older kind. */
  isLedraId?: boolean | null

  copy(): AppUser {
    return Object.assign(new AppUser(), this)
  }
}
