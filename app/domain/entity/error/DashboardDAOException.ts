/*
 * Turns error codes of the local database and the web into one exception that says where access
 * failed and why. Each classifier looks its code up in a table built when the module loads. A hit
 * gives a reason; a miss goes to the caller's `otherwise`, and without an answer from there the
 * exception has a null reason and a text ending in UNDEFINED. The code is kept in decimals and
 * becomes a number again in `toFailure`, where the place picks the function that finds the dialog.
 */
import { DatastoreError, type DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { dialogOf, dialogOfReading, dialogOfWriting } from './dialogOf'
import { KnownError, numberIn, type Failure } from './KnownError'
import { WebErrorCode } from './WebErrorCode'
import type { WebManagerError } from './WebManagerError'

export enum DAOErrorAt {
  UNDEFINED = 0,
  APP_INTERNAL = 1,
  DB_ACCESS_READ = 2,
  DB_ACCESS_WRITE = 3,
  WEB_ACCESS = 4,
}

export enum DBAccessReason {
  UNDEFINED = 0,
  FATAL = 1,
  DISC_FULL = 2,
}

/**
 * These numbers overlap with those of `DBAccessReason`, so a reason means something only together
 * with `at`: 2 is DISC_FULL after a database access but WELLNESS_INTERNAL_SERVER_ERROR after a web
 * access.
 */
export enum WebAccessReason {
  UNDEFINED = 0,
  INTERNAL_SERVER_ERROR = 1,
  WELLNESS_INTERNAL_SERVER_ERROR = 2,
  AUTH_PLATFORM_INTERNAL_SERVER_ERROR = 3,
  SECURE_STORAGE_INTERNAL_SERVER_ERROR = 4,
  PF_INTERNAL_SERVER_ERROR = 5,
  PROXY_ERROR = 6,
  SYSTEM_MAINTENANCE = 7,
  WELLNESS_SYSTEM_MAINTENANCE = 8,
  AUTH_PLATFORM_SYSTEM_MAINTENANCE = 9,
  SECURE_STORAGE_SYSTEM_MAINTENANCE = 10,
  PF_SYSTEM_MAINTENANCE = 11,
  SERVICE_UNAVAILABLE = 12,
  WELLNESS_SERVICE_UNAVAILABLE = 13,
  AUTH_PLATFORM_SERVICE_UNAVAILABLE = 14,
  SECURE_STORAGE_SERVICE_UNAVAILABLE = 15,
  PF_SERVICE_UNAVAILABLE = 16,
  GATEWAY_TIMEOUT = 17,
  TIMEOUT = 18,
  OTHERS = 19,
  ACCESS_TOKEN_INVALID_GRANT = 20,
  ACCESS_TOKEN_ACCOUNT_LOCKED = 21,
  ACCESS_TOKEN_VERIFICATION_FAILED = 22,
  AUTH_TOKEN_REFRESH_INVALID_GRANT = 23,
  /** This one and the next two only for some operations, which tell them by their own codes. */
  INVALID_DATA = 24,
  INVALID_USER = 25,
  WORKOUT_PLAN_COUNT_LIMIT_EXCEEDED = 26,
}

export {
  DAOErrorAt as DashboardDAOErrorAt,
  DBAccessReason as DashboardDAODatabaseReason,
  WebAccessReason as DashboardDAOWebReason,
}

const databaseReasons: ReadonlyMap<unknown, DBAccessReason> = new Map([
  [DatastoreError.DB_FATAL_ERROR, DBAccessReason.FATAL],
  [DatastoreError.DB_DISC_FULL_ERROR, DBAccessReason.DISC_FULL],
])

/** Codes that any operation may give are called after their reason. */
const commonReasons = Object.entries(WebAccessReason).flatMap(([name, reason]) => {
  // PROXY_ERROR, for example, looks for COMMON_PROXY_ERROR. Renaming a member of either enum
  // therefore silently drops the pair. A numeric enum also lists its numbers as keys; those, like
  // reasons without a common code, find nothing and are left out by the check below.
  const code = WebErrorCode[`COMMON_${name}` as keyof typeof WebErrorCode]
  return code ? [[code, reason as WebAccessReason] as const] : []
})

/**
 * Codes whose names don't follow the COMMON_ pattern are paired by hand. These pairs come after
 * the common ones, and in a `Map` the later entry wins if a code occurs twice.
 */
const webReasons: ReadonlyMap<unknown, WebAccessReason> = new Map([
  ...commonReasons,
  [WebErrorCode.POST_AUTH_TOKEN_PASS_SERVER_ERROR, WebAccessReason.PF_INTERNAL_SERVER_ERROR],
  [WebErrorCode.POST_AUTH_TOKEN_PASS_TEMPORARILY_UNAVAILABLE, WebAccessReason.PF_SERVICE_UNAVAILABLE],
  [WebErrorCode.GATEWAY_TIMEOUT, WebAccessReason.GATEWAY_TIMEOUT],
  [WebErrorCode.TIME_OUT_ERROR, WebAccessReason.TIMEOUT],
  [WebErrorCode.OTHER_ERROR, WebAccessReason.OTHERS],
  [WebErrorCode.UNAVAILABLE_ERROR, WebAccessReason.OTHERS],
  [WebErrorCode.POST_AUTH_TOKEN_PASS_INVALID_GRANT, WebAccessReason.ACCESS_TOKEN_INVALID_GRANT],
  [WebErrorCode.POST_AUTH_TOKEN_PASS_ACCOUNT_LOCKED, WebAccessReason.ACCESS_TOKEN_ACCOUNT_LOCKED],
  [WebErrorCode.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED, WebAccessReason.ACCESS_TOKEN_VERIFICATION_FAILED],
  [WebErrorCode.POST_AUTH_TOKEN_REFRESH_INVALID_GRANT, WebAccessReason.AUTH_TOKEN_REFRESH_INVALID_GRANT],
])

/**
 * Places without an entry, UNDEFINED and APP_INTERNAL, settle no dialog, and `toFailure` leaves it
 * undefined.
 */
const dialogs: Readonly<Partial<Record<DAOErrorAt, typeof dialogOf>>> = {
  [DAOErrorAt.DB_ACCESS_READ]: dialogOfReading,
  [DAOErrorAt.DB_ACCESS_WRITE]: dialogOfWriting,
  [DAOErrorAt.WEB_ACCESS]: dialogOf,
}

type Otherwise<Failure> = (error: Failure) => DashboardDAOException

/** Why data could not be had or kept; screens choose their dialog by the place and the reason. */
export class DashboardDAOException extends KnownError {
  at: DAOErrorAt
  /** In decimals. */
  errorCode: string | null
  /**
   * Null when no table or callback gave a reason; the classifiers don't use the UNDEFINED members
   * for that.
   */
  reason: DBAccessReason | WebAccessReason | null
  /** What happened, then " <- " and a name for each operation that passed it on. */
  developerInformation: string

  constructor(
    at?: DAOErrorAt | null,
    errorCode?: string | number | null,
    reason?: DBAccessReason | WebAccessReason | null,
    developerInformation?: string | null,
  ) {
    super()
    this.at = at ?? DAOErrorAt.UNDEFINED
    // Compared with null and undefined instead of tested for truth, so that code 0 is kept as '0'.
    this.errorCode = errorCode === null || errorCode === undefined ? null : String(errorCode)
    this.reason = reason ?? null
    this.developerInformation = developerInformation ?? ''
  }

  toFailure(): Failure {
    // '9437186' becomes 9437186 again, since the dialogs are looked up by number. A null code
    // gives undefined, which is still passed to the dialog function.
    const code = numberIn(this.errorCode)
    return { code, dialog: dialogs[this.at]?.(code) }
  }

  static classifyDatastoreReadError(
    this: void,
    error: DatastoreComponentServiceError,
    otherwise?: Otherwise<DatastoreComponentServiceError>,
  ): DashboardDAOException {
    return classifyDatastoreError(DAOErrorAt.DB_ACCESS_READ, error, otherwise)
  }

  static classifyDatastoreWriteError(
    this: void,
    error: DatastoreComponentServiceError,
    otherwise?: Otherwise<DatastoreComponentServiceError>,
  ): DashboardDAOException {
    return classifyDatastoreError(DAOErrorAt.DB_ACCESS_WRITE, error, otherwise)
  }

  /** `otherwise` finds the reasons of a single operation; it never sees a code that any operation may give. */
  static classifyWebManagerError(
    this: void,
    error: WebManagerError,
    otherwise?: Otherwise<WebManagerError>,
  ): DashboardDAOException {
    // The table is asked first, so an operation can't give its own meaning to a code listed there.
    const reason = webReasons.get(error.errorCode)
    if (reason !== undefined) return DashboardDAOException.ofWebReason(error, reason)
    // A callback may also return nothing at run time; `??` then falls back to the unclassified
    // exception.
    return otherwise?.(error) ?? unclassified(DAOErrorAt.WEB_ACCESS, error.errorCode, 'WEB_ACCESS')
  }

  static ofWebReason(this: void, error: WebManagerError, reason: WebAccessReason): DashboardDAOException {
    // The enum's reverse mapping gives the name, as 5 gives PF_INTERNAL_SERVER_ERROR. OTHERS alone
    // is written differently, as OTHER.
    const name = reason === WebAccessReason.OTHERS ? 'OTHER' : WebAccessReason[reason]
    return new DashboardDAOException(DAOErrorAt.WEB_ACCESS, error.errorCode, reason, `[WEB_ACCESS, ${name}]`)
  }
}

function classifyDatastoreError(
  at: DAOErrorAt,
  error: DatastoreComponentServiceError,
  otherwise?: Otherwise<DatastoreComponentServiceError>,
): DashboardDAOException {
  const reason = databaseReasons.get(error.errorCode)
  // Compared with undefined because a reason of 0 would count as false. Code 5 is in no table, so
  // it goes to `otherwise`.
  if (reason === undefined) return otherwise?.(error) ?? unclassified(at, error.errorCode, 'DB_ACCESS')
  return new DashboardDAOException(at, error.errorCode, reason, `[DB_ACCESS, ${DBAccessReason[reason]}]`)
}

/**
 * Keeps the code though nothing is known of it: 0 from a read gives place 2, code '0', reason null
 * and '[DB_ACCESS, UNDEFINED]'.
 */
const unclassified = (at: DAOErrorAt, errorCode: number | null | undefined, access: string): DashboardDAOException =>
  new DashboardDAOException(at, errorCode, null, `[${access}, UNDEFINED]`)
