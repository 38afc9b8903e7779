export enum HealthError {
  /** The user didn't allow it. */
  AUTH_CANCEL = 0x910001,
  /** Without permission. */
  DATA_ACCESS_ERROR = 0x910002,
  NETWORK_ERROR = 0x910003,
  GOOGLE_PLAY_SERVICES_ERROR = 0x910004,
  TIMEOUT_ERROR = 0x910005,
  UNKNOWN_ERROR = 0x910006,
}

/** What the phone's health store answers instead of a result. */
export class HealthComponentServiceError {
  errorCode?: HealthError
}
