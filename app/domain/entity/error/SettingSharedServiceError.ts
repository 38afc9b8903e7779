import { DatastoreError, type DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { ErrorDialogPattern, type DialogPattern } from './ErrorDialogPattern'
import { ErrorMessage } from './ErrorMessage'
import { WebErrorCode } from './WebErrorCode'
import { isWebMaintenance } from './webMaintenance'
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
}

type Kind = readonly [type: keyof typeof SettingErrorType, dialog: keyof typeof ErrorDialogPattern]

const response: Kind = ['WEB_RESPONSE', 'EDLG_WEB_RESPONSE']
const duplicate: Kind = ['WEB_RESOURCE_DUPLICATED', 'EDLG_WEB_OTHER_ERROR']
const unknownUser: Kind = ['WEB_USER_NOT_FOUND', 'EDLG_WEB_USER_NOT_EXIST']

/** A time-out of a gateway is none of these: the phone isn't offline then, and the service may answer others. */
const webKinds: ReadonlyMap<WebErrorCode | undefined, Kind> = new Map([
  [WebErrorCode.TIME_OUT_ERROR, ['WEB_OFFLINE', 'EDLG_WEB_OFFLINE']],

  [WebErrorCode.COMMON_PARSE_ERROR, response],
  [WebErrorCode.COMMON_INVALID_PARAMETER, response],
  [WebErrorCode.COMMON_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_WELLNESS_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_AUTH_PLATFORM_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_SECURE_STORAGE_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_FACEBOOK_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_STRAVA_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_RUN_KEEPER_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_MAP_MY_FITNESS_INTERNAL_SERVER_ERROR, response],
  [WebErrorCode.COMMON_PROXY_ERROR, response],
  [WebErrorCode.COMMON_PF_INTERNAL_SERVER_ERROR, response],

  [WebErrorCode.POST_AUTH_TOKEN_PASS_INVALID_GRANT, ['WEB_ACCESS_TOKEN_INVALID_GRANT', 'EDLG_WEB_INVALID_ID_OR_PW']],
  [WebErrorCode.POST_AUTH_TOKEN_PASS_ACCOUNT_LOCKED, ['WEB_ACCESS_TOKEN_ACCOUNT_LOCKED', 'EDLG_WEB_INVALID_ID_OR_PW']],
  [
    WebErrorCode.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED,
    ['WEB_ACCESS_TOKEN_VERIFICATION_FAILED', 'EDLG_WEB_SESSION'],
  ],
  [WebErrorCode.POST_AUTH_TOKEN_REFRESH_INVALID_GRANT, ['WEB_AUTH', 'EDLG_WEB_SESSION']],

  [WebErrorCode.GET_ACCOUNT_ACCOUNT_TRACE_NOT_FOUND, ['WEB_ACCOUNT_TRACE_NOT_FOUND', 'EDLG_WEB_USER_NOT_EXIST']],
  [
    WebErrorCode.GET_APPLICATION_CONFIG_APPLICATION_CONFIG_NOT_FOUND,
    ['WEB_APPLICATION_CONFIG_NOT_FOUND', 'EDLG_WEB_OTHER_ERROR'],
  ],

  // The others of their group are workouts.
  [WebErrorCode.PUT_BODY_FATS_RESOURCE_DUPLICATED, duplicate],
  [WebErrorCode.POST_BODY_FATS_RESOURCE_DUPLICATED, duplicate],
  [WebErrorCode.PUT_BODY_WEIGHTS_RESOURCE_DUPLICATED, duplicate],
  [WebErrorCode.POST_BODY_WEIGHTS_RESOURCE_DUPLICATED, duplicate],
] as const)

/** By the digits of a code that tell the kind of failure. */
const webGroups: Readonly<Record<number, Kind>> = {
  0x6003: ['WEB_EXCEED_LIMIT', 'EDLG_WEB_EXCEED_LIMIT'],
  0x6004: ['WEB_RESOURCE_DUPLICATED', 'EDLG_WEB_SAME_WORKOUT_EXISTS'],
  0x6022: unknownUser,
  0x7022: unknownUser,
}

/** Why a sign-in, a setting or an edit failed, and what the user is told. */
export class SettingSharedServiceError {
  constructor(
    readonly type: SettingErrorType,
    readonly dialog: DialogPattern,
    /** In decimals. */
    readonly errorCode: string | undefined,
    readonly developerInformation: string,
  ) {}

  get errorMessageInformation(): ErrorMessage {
    return Object.assign(new ErrorMessage(), { dialogID: this.dialog, errorCode: this.errorCode ?? '' })
  }

  static dbReadError(this: void, error: DatastoreComponentServiceError): SettingSharedServiceError {
    return classifyDatabaseError('READ', error)
  }

  static dbWriteError(this: void, error: DatastoreComponentServiceError): SettingSharedServiceError {
    return classifyDatabaseError('WRITE', error)
  }

  /** Takes the two errors of the web manager; what its database reports is about reading the access token. */
  static classifyWebManagerError(
    this: void,
    datastoreError: DatastoreComponentServiceError | null | undefined,
    webManagerError: Pick<WebManagerError, 'errorCode'> | null | undefined,
  ): SettingSharedServiceError {
    if (datastoreError) return SettingSharedServiceError.dbReadError(datastoreError)
    const code = webManagerError?.errorCode
    if (isWebMaintenance(code)) return describe(code, ['WEB_MAINTENANCE', 'EDLG_WEB_MAINTENANCE'])
    return describe(code, webKinds.get(code) ?? webGroups[(code ?? 0) >> 8] ?? ['WEB_OTHER', 'EDLG_WEB_OTHER_ERROR'])
  }
}

const describe = (errorCode: number | undefined, [type, dialog]: Kind): SettingSharedServiceError =>
  new SettingSharedServiceError(SettingErrorType[type], ErrorDialogPattern[dialog], errorCode?.toString(), '')

const classifyDatabaseError = (
  access: 'READ' | 'WRITE',
  { errorCode }: DatastoreComponentServiceError,
): SettingSharedServiceError =>
  errorCode === DatastoreError.DB_DISC_FULL_ERROR
    ? describe(errorCode, ['DB_DISC_FULL', `EDLG_DB_${access}_DISC_FULL`])
    : describe(errorCode, [`DB_${access}`, `EDLG_DB_${access}`])
