/*
 * Answers for a person's profile, registration and withdrawal. The state lies in one row of the
 * person table: the profile as JSON text and the registration as 0 or 1. Changes are written first
 * and the reply is then read back from the row, so it tells what was stored. The handlers take the
 * user from the path and don't look at the token, a comparison that admit makes.
 */
import {
  CountryCode,
  PFDateTimeFormat,
  SexId,
  Timezone,
  TimeStyle,
  UlvoLocale,
  UnitSystem,
} from '@/domain/entity/constant/settings'
import { isDay, isFlag, isOneOf, isText, readFields } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { getPerson, leaveService } from './people'
import { issueSecret } from './secrets'

/**
 * readFields drops members without a rule here silently, while one bad value refuses the whole
 * change. A null is tested like any value, and isText and isDay turn it down.
 */
const profileRules = {
  language: isOneOf(UlvoLocale),
  country: isOneOf(CountryCode),
  time_zone: isOneOf(Timezone),
  sex: isOneOf(SexId),
  date_of_birth: isDay,
  unit_system: isOneOf(UnitSystem),
  date_time_format: isOneOf(PFDateTimeFormat),
  time_style: isOneOf(TimeStyle),
  family_name: isText,
  given_name: isText,
}

/** The account platform, which knows people for several services of the house. */
export const users: Slice = {
  schema: '',
  resources: {
    'GET /1/users/{user}/': describe,
    'PUT /1/users/{user}/': changeProfile,
    'GET /1/users/{user}/service/registration_state/': describeRegistration,
    'PUT /1/users/{user}/service/registration_state/': changeRegistration,
    'POST /1/halcyx/users/{user}/withdraw/': withdraw,
    'POST /1/auth/subjects/user/{user}/login_onetime_keys/': (request) => ({
      login_onetime_key: issueSecret(request, 'enter once', request.path.user, 60),
    }),
  },
  // Replaces the stored profile as a whole, where changeProfile merges.
  livePast({ database, user }) {
    const profile = {
      language: UlvoLocale.EN,
      country: CountryCode.JP,
      time_zone: Timezone.ASIA_TOKYO,
      sex: SexId.FEMALE,
      date_of_birth: '1991-04-12',
      family_name: 'Mori',
      given_name: 'Emi',
      unit_system: UnitSystem.METRIC,
      date_time_format: PFDateTimeFormat.YMD_SLASH,
      time_style: TimeStyle.FULL_TENSE,
    }
    database.prepare('UPDATE person SET profile = ?, is_registered = 1 WHERE id = ?').run(JSON.stringify(profile), user)
  },
}

/**
 * The profile is spread first, so that the row's own id and address win over members of the same
 * name.
 */
function describe({ database, path }: CloudRequest) {
  const { id, email_address, profile } = getPerson(database, path.user)
  return {
    ...(JSON.parse(profile) as object),
    id,
    email_address,
    email_address_verified: true,
    sub_email_address_verified: false,
    registration_completed: true,
    ledra_id: false,
  }
}

/**
 * What came is laid over what is stored: {sex: '2', country: 'JP'} changed by {sex: '1'} becomes
 * {sex: '1', country: 'JP'}. A refused body throws before the update and leaves the row as it was.
 */
function changeProfile(request: CloudRequest) {
  const { database, path } = request
  const profile = { ...JSON.parse(getPerson(database, path.user).profile), ...readFields(request, profileRules) }
  database.prepare('UPDATE person SET profile = ? WHERE id = ?').run(JSON.stringify(profile), path.user)
  return describe(request)
}

function describeRegistration({ database, path }: CloudRequest) {
  return { registration_state: getPerson(database, path.user).is_registered === 1 }
}

function changeRegistration(request: CloudRequest) {
  const { registration_state } = readFields<{ registration_state: boolean }>(request, { registration_state: isFlag })
  // Without this check an absent flag would be written as 0 and undo the registration.
  if (registration_state === undefined) throw new Refusal(400, 'validation_error')
  const { database, path } = request
  database.prepare('UPDATE person SET is_registered = ? WHERE id = ?').run(registration_state ? 1 : 0, path.user)
  return { ...describeRegistration(request), user_delete: false }
}

/**
 * The person's row must outlive leaveService, because the reply is read from it afterwards.
 */
function withdraw(request: CloudRequest) {
  leaveService(request.database, request.path.user)
  return { ...describeRegistration(request), user_deleted: false }
}
