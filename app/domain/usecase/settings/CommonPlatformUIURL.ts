/*
 * Builds the addresses of the account platform's pages. Each method gives a path and its query to
 * `address`, which encodes and joins them. Several pages share the path `login` and differ in
 * their query alone, above all in `prompt`. Languages and countries arrive as codes of the app and
 * pass through `CommonPlatformAdapter` on their way.
 */
import { ServerSettings } from '@/base/ServerSettings'
import { CommonPlatformAdapter } from './CommonPlatformAdapter'

/**
 * Read once, when the module loads; later changes to the settings don't reach these constants.
 */
const { UI_PATH, CLIENT_ID, REDIRECT_URI } = ServerSettings.CommonPF

/** What every page asks for that hands an authorisation code back to the app. */
const client = { client_id: CLIENT_ID, redirect_uri: REDIRECT_URI }
const scope = 'openid halcyx gps.run'

/**
 * Names and values are both encoded, so the spaces in `scope` become `%20`, and the slashes of the
 * redirect address can't be taken for part of the path.
 */
const address = (path: string, query: Readonly<Record<string, string>>): string =>
  `${UI_PATH}/${path}/?${Object.entries(query)
    .map((pair) => pair.map(encodeURIComponent).join('='))
    .join('&')}`

/**
 * A code the platform doesn't know becomes its default here, so both fields are filled in.
 */
const placeOf = (appLocale: string, appCountry: string) => ({
  ui_locales: CommonPlatformAdapter.commonPFLocale(appLocale),
  countries: CommonPlatformAdapter.commonPFCountry(appCountry),
})

/** The pages of the account platform. `state` comes back with the code and must be compared. */
export class CommonPlatformUIURL {
  static loginURL(this: void, appLocale: string, appCountry: string, state: string): string {
    // Flags are written as strings because `address` takes nothing else.
    return address('login', {
      response_type: 'code',
      ...client,
      scope,
      prompt: 'login',
      state,
      ...placeOf(appLocale, appCountry),
      preset_email_address: 'false',
      description: 'login',
      enable_ledra_id: 'select_migration',
    })
  }

  static signUpURL(this: void, appLocale: string, appCountry: string, state: string): string {
    // The path is that of the login; `register` makes the difference.
    return address('login', {
      response_type: 'code',
      ...client,
      scope,
      prompt: 'register',
      state,
      ...placeOf(appLocale, appCountry),
    })
  }

  static accountMaintenanceURL(this: void, loginOnetimeKey: string): string {
    return address('dashboard', { login_onetime_key: loginOnetimeKey })
  }

  static resetPasswordURL(this: void, appLocale: string): string {
    return address('resetPassword', { ui_locales: CommonPlatformAdapter.commonPFLocale(appLocale) })
  }

  /** For an account of the older kind. */
  static migrationURL(this: void, appLocale: string, loginOnetimeKey: string): string {
    return address('login', {
      response_type: 'code',
      state: 'state',
      ...client,
      scope: 'openid',
      prompt: 'none',
      keep_signed_in: 'false',
      ui_locales: CommonPlatformAdapter.commonPFLocale(appLocale),
      enable_ledra_id: 'force_migration',
      login_onetime_key: loginOnetimeKey,
    })
  }

  static serviceWithdrawalURL(
    this: void,
    appLocale: string,
    appCountry: string,
    state: string,
    loginOnetimeKey: string,
  ): string {
    // A login request that also carries the one-time key and turns `select_registration` off.
    return address('login', {
      response_type: 'code',
      ...client,
      scope,
      prompt: 'login',
      state,
      ...placeOf(appLocale, appCountry),
      login_onetime_key: loginOnetimeKey,
      select_registration: 'false',
    })
  }
}
