/*
 * Gives failures of the database and the web a type for callers and a dialog for the user. For the
 * database, the operation decides both, except that a full disc has a type of its own. For the
 * web, the code first leads to a dialog; the type then comes from the code if it is listed,
 * otherwise from the dialog, and at last is WEB_OTHER. The finished error goes out either as a
 * `Failure` with a numeric code or as an `ErrorMessage` with the code as text.
 */
import { DatastoreError, type DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { dialogOfReading, dialogOfWriting, dialogsWith } from './dialogOf'
import { ErrorDialogPattern as Dialog, type DialogPattern } from './ErrorDialogPattern'
import { ErrorMessage } from './ErrorMessage'
import { KnownError, numberIn, type Failure } from './KnownError'
import { WebErrorCode as Web } from './WebErrorCode'
import type { WebManagerError } from './WebManagerError'

export enum SettingErrorType {
  DB_READ = 0,
  DB_WRITE = 1,
  DB_DISC_FULL = 2,
  WEB_RESPONSE = 3,
  WEB_MAINTENANCE = 4,
  WEB_OFFLINE = 5,
  WEB_AUTH = 6,
  WEB_USER_NOT_FOUND = 7,
  WEB_OTHER = 8,
  WEB_RESOURCE_DUPLICATED = 9,
  WEB_EXCEED_LIMIT = 10,
  WEB_ACCOUNT_TRACE_NOT_FOUND = 11,
  WEB_APPLICATION_CONFIG_NOT_FOUND = 12,
  WEB_ACCESS_TOKEN_INVALID_GRANT = 13,
  WEB_ACCESS_TOKEN_ACCOUNT_LOCKED = 14,
  WEB_ACCESS_TOKEN_VERIFICATION_FAILED = 15,
  WEB_CHANGED_ELSEWHERE = 16,
}

type Type = keyof typeof SettingErrorType

/**
 * Used in two tables that must agree: these codes show the dialog for changes made elsewhere, but
 * callers get WEB_RESOURCE_DUPLICATED and not the type that this dialog has otherwise.
 */
const DUPLICATE_VALUES = [
  Web.PUT_BODY_FATS_RESOURCE_DUPLICATED,
  Web.POST_BODY_FATS_RESOURCE_DUPLICATED,
  Web.PUT_BODY_WEIGHTS_RESOURCE_DUPLICATED,
  Web.POST_BODY_WEIGHTS_RESOURCE_DUPLICATED,
]

/**
 * Each row is a dialog followed by the codes that lead to it. Codes not listed here still get a
 * dialog: GATEWAY_TIMEOUT, for example, gives EDLG_WEB_RESPONSE.
 */
const webDialogOf = dialogsWith(
  [
    Dialog.EDLG_WEB_RESPONSE,
    Web.COMMON_PARSE_ERROR,
    Web.COMMON_INVALID_PARAMETER,
    Web.COMMON_FACEBOOK_INTERNAL_SERVER_ERROR,
    Web.COMMON_STRAVA_INTERNAL_SERVER_ERROR,
    Web.COMMON_RUN_KEEPER_INTERNAL_SERVER_ERROR,
    Web.COMMON_MAP_MY_FITNESS_INTERNAL_SERVER_ERROR,
    Web.COMMON_PF_INTERNAL_SERVER_ERROR,
  ],
  [Dialog.EDLG_WEB_INVALID_ID_OR_PW, Web.POST_AUTH_TOKEN_PASS_INVALID_GRANT, Web.POST_AUTH_TOKEN_PASS_ACCOUNT_LOCKED],
  [Dialog.EDLG_WEB_USER_NOT_EXIST, Web.GET_ACCOUNT_ACCOUNT_TRACE_NOT_FOUND],
  [Dialog.EDLG_WEB_SAME_WORKOUT_EXISTS, 0x6004],
  // Their groups are those of workouts.
  [Dialog.EDLG_WEB_CHANGED_ELSEWHERE, ...DUPLICATE_VALUES],
  [Dialog.EDLG_WEB_OTHER_ERROR, Web.GET_APPLICATION_CONFIG_APPLICATION_CONFIG_NOT_FOUND],
)

/**
 * Patterns are arrays, which a `Map` finds by identity and not by content. Only the shared
 * `Dialog` constants match; an equal copy would end up as WEB_OTHER.
 */
const typesOfDialogs: ReadonlyMap<DialogPattern, Type> = new Map<DialogPattern, Type>([
  [Dialog.EDLG_WEB_OFFLINE, 'WEB_OFFLINE'],
  [Dialog.EDLG_WEB_RESPONSE, 'WEB_RESPONSE'],
  [Dialog.EDLG_WEB_MAINTENANCE, 'WEB_MAINTENANCE'],
  [Dialog.EDLG_WEB_SESSION, 'WEB_AUTH'],
  [Dialog.EDLG_WEB_USER_NOT_EXIST, 'WEB_USER_NOT_FOUND'],
  [Dialog.EDLG_WEB_EXCEED_LIMIT, 'WEB_EXCEED_LIMIT'],
  [Dialog.EDLG_WEB_SAME_WORKOUT_EXISTS, 'WEB_RESOURCE_DUPLICATED'],
  [Dialog.EDLG_WEB_CHANGED_ELSEWHERE, 'WEB_CHANGED_ELSEWHERE'],
])

/** Where callers know more than the user is told. */
const typesOfCodes: ReadonlyMap<number | undefined, Type> = new Map<number | undefined, Type>([
  [Web.POST_AUTH_TOKEN_PASS_INVALID_GRANT, 'WEB_ACCESS_TOKEN_INVALID_GRANT'],
  [Web.POST_AUTH_TOKEN_PASS_ACCOUNT_LOCKED, 'WEB_ACCESS_TOKEN_ACCOUNT_LOCKED'],
  [Web.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED, 'WEB_ACCESS_TOKEN_VERIFICATION_FAILED'],
  [Web.GET_ACCOUNT_ACCOUNT_TRACE_NOT_FOUND, 'WEB_ACCOUNT_TRACE_NOT_FOUND'],
  [Web.GET_APPLICATION_CONFIG_APPLICATION_CONFIG_NOT_FOUND, 'WEB_APPLICATION_CONFIG_NOT_FOUND'],
  ...DUPLICATE_VALUES.map((code) => [code, 'WEB_RESOURCE_DUPLICATED'] as const),
])

/** Why a sign-in, a setting or an edit failed, and what the user is told. */
export class SettingSharedServiceError extends KnownError {
  constructor(
    readonly type: SettingErrorType,
    readonly dialog: DialogPattern,
    /** In decimals. */
    readonly errorCode?: string,
    readonly developerInformation = '',
  ) {
    super()
  }

  /**
   * The type isn't passed on; callers that need it must read it from this error.
   */
  toFailure(): Failure {
    return { code: numberIn(this.errorCode), dialog: this.dialog }
  }

  /**
   * Builds a new message on each read. A missing code becomes an empty text, while `message` and
   * `type` keep the defaults of a dialog.
   */
  get errorMessageInformation(): ErrorMessage {
    return Object.assign(new ErrorMessage(), { dialogID: this.dialog, errorCode: this.errorCode ?? '' })
  }

  static dbReadError(this: void, error: DatastoreComponentServiceError): SettingSharedServiceError {
    return ofDatabase('DB_READ', dialogOfReading, error)
  }

  static dbWriteError(this: void, error: DatastoreComponentServiceError): SettingSharedServiceError {
    return ofDatabase('DB_WRITE', dialogOfWriting, error)
  }

  /** What the phone knows isn't there any more, or not like that. */
  static changedElsewhere(this: void): SettingSharedServiceError {
    return describe(undefined, 'WEB_CHANGED_ELSEWHERE', Dialog.EDLG_WEB_CHANGED_ELSEWHERE)
  }

  /** Takes the two errors of the web manager; what its database reports is about reading the access token. */
  static classifyWebManagerError(
    this: void,
    datastoreError: DatastoreComponentServiceError | null | undefined,
    webManagerError: Pick<WebManagerError, 'errorCode'> | null | undefined,
  ): SettingSharedServiceError {
    // An error of the database wins even when the web has reported one too, and counts as a failed
    // read.
    if (datastoreError) return SettingSharedServiceError.dbReadError(datastoreError)
    const code = webManagerError?.errorCode
    const dialog = webDialogOf(code)
    // The order matters: a locked account is found by its code as WEB_ACCESS_TOKEN_ACCOUNT_LOCKED.
    // Its dialog, EDLG_WEB_INVALID_ID_OR_PW, has no type of its own and would give only WEB_OTHER.
    return describe(code, typesOfCodes.get(code) ?? typesOfDialogs.get(dialog) ?? 'WEB_OTHER', dialog)
  }
}

/**
 * Takes the type by name and stores its number, so DB_WRITE becomes 1. Code 0 is kept as '0', and
 * only a missing code stays undefined.
 */
const describe = (errorCode: number | undefined, type: Type, dialog: DialogPattern): SettingSharedServiceError =>
  new SettingSharedServiceError(SettingErrorType[type], dialog, errorCode?.toString())

/**
 * For 0x900002 the given type is replaced by DB_DISC_FULL, but the dialog still comes from the
 * operation's own function, so reading and writing keep different sentences.
 */
const ofDatabase = (
  type: Type,
  dialog: (code: number | undefined) => DialogPattern,
  { errorCode }: DatastoreComponentServiceError,
): SettingSharedServiceError =>
  describe(errorCode, errorCode === DatastoreError.DB_DISC_FULL_ERROR ? 'DB_DISC_FULL' : type, dialog(errorCode))
