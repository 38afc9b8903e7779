/*
 * Offers two records of a user, the account and the look of the app, each with its own rules for
 * the fields. `userRecord` supplies the resources for both, and the PUT of the account is wrapped
 * here so that it also creates the configuration if there is none. Its first values come from the
 * person's profile where that has them, and from fixed defaults otherwise.
 */
import { LocaleUtility } from '@/base/LocaleUtility'
import {
  CountryCode,
  PressureId,
  TemperatureId,
  Timezone,
  WEBAPILanguageCode,
  WeekdayId,
} from '@/domain/entity/constant/settings'
import { getPerson } from '@sandbox/cloud/account/people'
import { isOneOf } from '@sandbox/cloud/asked'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { findUserRecord, storeUserRecord, userRecord } from '@sandbox/cloud/userRecords'

/**
 * Tests the shape alone: "2024-07-01T06:30:00Z" passes, while fractions of a second or an offset
 * such as "+09:00" don't.
 */
const isInstant = (value: unknown): boolean => /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\dZ$/.test(String(value))

const accountPath = '/1/halcyx/users/{user}/account/'
const account = userRecord(accountPath, {
  name: 'account',
  rules: { country_code: isOneOf(CountryCode), pre_info_datetime: isInstant, last_login_datetime: isInstant },
  notFound: 'account_trace_not_found',
})
const configuration = userRecord('/1/halcyx/users/{user}/application_config/', {
  name: 'application_config',
  rules: {
    language: isOneOf(WEBAPILanguageCode),
    time_zone: isOneOf(Timezone),
    weekday_id: isOneOf(WeekdayId),
    temperature_id: isOneOf(TemperatureId),
    pressure_id: isOneOf(PressureId),
  },
  notFound: 'application_config_not_found',
})

/** How the app looks to a user, on whatever phone. */
export const userSettings: Slice = {
  schema: '',
  resources: {
    ...account,
    ...configuration,
    // Must stand after `...account` to take the place of its PUT. The original runs first, so a
    // refused change throws before any configuration is made, and its answer is what the app gets.
    [`PUT ${accountPath}`]: (request) => {
      const answer = account[`PUT ${accountPath}`](request)
      configure(request, request.path.user)
      return answer
    },
  },
  livePast(past) {
    storeUserRecord(past.database, past.user, 'account', { country_code: CountryCode.JP })
    configure(past, past.user)
  },
}

/** Who comes from another service of the house has an account before the app has sent any settings. */
function configure({ database }: Pick<CloudRequest, 'database'>, user: string): void {
  // Leaves an existing configuration alone; otherwise each PUT of the account would reset the
  // user's choices.
  if (findUserRecord(database, user, 'application_config')) return
  const profile = JSON.parse(getPerson(database, user).profile) as { language?: string; time_zone?: string }
  const language = LocaleUtility.getCompatibleLanguage(profile.language)
  // A plain "en" is stored as the API's code for American English; other languages go in as they
  // are.
  storeUserRecord(database, user, 'application_config', {
    language: language === 'en' ? WEBAPILanguageCode.EN_US : language,
    time_zone: profile.time_zone ?? Timezone.ASIA_TOKYO,
    weekday_id: WeekdayId.MONDAY,
    temperature_id: TemperatureId.CENT,
    pressure_id: PressureId.HPA,
  })
}
