/**
 * Where the servers are and how this build talks to them. Addresses end without a slash. The app's pages reach no host
 * that isn't named here.
 */
export interface ServerSettingsValues {
  /** The account platform. */
  readonly CommonPF: {
    readonly UI_PATH: string
    readonly SERVER_PATH: string
    /** The issuer that a sign-in token must name. */
    readonly ISSUER: string
    readonly CLIENT_ID: string
    readonly CLIENT_SECRET: string
    readonly REDIRECT_URI: string
    /** Codes are bound to who asks for them. */
    readonly WANTS_PROOF_KEY?: boolean
  }
  readonly Orvanta: { readonly SERVER_PATH: string }
  readonly Wellness: { readonly SERVER_PATH: string }
  readonly Pacemira: { readonly SERVER_PATH: string; readonly SERVER_PATH2: string }
  readonly Portal: { readonly NEWS: string; readonly DOMAIN: string; readonly PUBLIC: string }
  /** The firmware information document, with its query. The firmware itself comes from the same host. */
  readonly Download: { readonly SERVER_PATH: string; readonly IS_STAGING: boolean }
  readonly Share: { readonly SERVER_PATH: string }
  /** The app's page in each platform's store, by the name of the platform. */
  readonly Store: { readonly iOS: string; readonly Android: string }
  /** Milliseconds. */
  readonly TIME_OUT: number
  /** "release", or anything else for the debug set-up of analytics. */
  readonly GA: string
  /** Where the use of the app is reported; a build without it reports nothing. */
  readonly Analytics?: AnalyticsSettings
  readonly Map?: MapSettings
}

export interface AnalyticsSettings {
  readonly TRACKING_ID: string
  /** Takes what is reported. */
  readonly SERVER_PATH: string
  /** The client library, and "sha384-" with the digest of the only version that may run in the page. */
  readonly LIBRARY: string
  readonly LIBRARY_DIGEST: string
}

/** An outside service for maps. Where a part is missing the app draws its own ground, and a place has no address. */
export interface MapSettings {
  /** The app's own keys at the service, by the name of the platform. */
  readonly KEYS?: { readonly iOS: string; readonly Android: string }
  /** Gives a key for one session in return for the app's own, which else goes with every request. */
  readonly SESSION_PATH?: string
  /** Has still pictures. */
  readonly PICTURE_PATH?: string
  /** Knows the addresses of places. */
  readonly ADDRESS_PATH?: string
  /** The ground of maps that move: an address with {z}, {x} and {y}, and a line that names its source. */
  readonly GROUND?: { readonly TILES: string; readonly SOURCE: string }
}

declare global {
  /** Supplied to the build; see `vite.config.ts`. */
  const __SERVER_SETTINGS__: ServerSettingsValues
}

export const ServerSettings: ServerSettingsValues = __SERVER_SETTINGS__
