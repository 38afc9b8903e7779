import { DatastoreError } from './DatastoreComponentServiceError'
import { DeviceComponentErrorCode as Watch } from './DeviceComponentServiceError'
import { ErrorDialogPattern as Dialog, type DialogPattern } from './ErrorDialogPattern'
import { WebErrorCode as Web } from './WebErrorCode'

/** A dialog and the codes that open it. Four hexadecimal digits stand for all codes that begin with them. */
type Row = readonly [dialog: DialogPattern, ...codes: readonly number[]]
type Code = number | null | undefined

export const TOO_MANY_WORKOUTS = 0x6003

/**
 * What people are told when something fails. The words stand in `resource/i18n`, under the keys that `ErrorDialogPattern`
 * has for the dialog.
 */
const common = tableOf([
  [Dialog.EDLG_WEB_OFFLINE, Web.TIME_OUT_ERROR],
  [
    Dialog.EDLG_WEB_RESPONSE,
    Web.UNAVAILABLE_ERROR,
    Web.GATEWAY_TIMEOUT,
    Web.COMMON_GATEWAY_TIMEOUT,
    Web.COMMON_INTERNAL_SERVER_ERROR,
    Web.COMMON_PROXY_ERROR,
    // The web stands, but a service behind it has failed.
    Web.COMMON_WELLNESS_INTERNAL_SERVER_ERROR,
    Web.COMMON_AUTH_PLATFORM_INTERNAL_SERVER_ERROR,
    Web.COMMON_SECURE_STORAGE_INTERNAL_SERVER_ERROR,
  ],
  [Dialog.EDLG_WEB_SESSION, Web.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED, Web.POST_AUTH_TOKEN_REFRESH_INVALID_GRANT],
  // The web doesn't know the user, or no longer.
  [Dialog.EDLG_WEB_USER_NOT_EXIST, 0x6022, 0x7022],
  // It is there already, can't be changed like that any more, is gone, or was changed meanwhile.
  [Dialog.EDLG_WEB_CHANGED_ELSEWHERE, 0x6004, 0x6005, 0x6020, 0x6040],
  [
    Dialog.EDLG_WEB_EXCEED_LIMIT,
    TOO_MANY_WORKOUTS,
    Web.POST_ACTIVITY_DATA_LIMMIT_OVER,
    Web.POST_WORKOUT_DATA_LIMIT_OVER,
  ],
  [
    Dialog.EDLG_WEB_MAINTENANCE,
    Web.COMMON_SERVICE_UNAVAILABLE,
    Web.COMMON_SYSTEM_MAINTENANCE,
    Web.COMMON_WELLNESS_SERVICE_UNAVAILABLE,
    Web.COMMON_WELLNESS_SYSTEM_MAINTENANCE,
    Web.COMMON_AUTH_PLATFORM_SERVICE_UNAVAILABLE,
    Web.COMMON_AUTH_PLATFORM_SYSTEM_MAINTENANCE,
    Web.COMMON_PF_SERVICE_UNAVAILABLE,
    Web.COMMON_PF_SYSTEM_MAINTENANCE,
    Web.POST_AUTH_TOKEN_CODE_TEMPORARILY_UNAVAILABLE,
    Web.POST_AUTH_TOKEN_PASS_TEMPORARILY_UNAVAILABLE,
    Web.POST_AUTH_TOKEN_REFRESH_TEMPORARILY_UNAVAILABLE,
    Web.COMMON_SECURE_STORAGE_SERVICE_UNAVAILABLE,
    Web.COMMON_SECURE_STORAGE_SYSTEM_MAINTENANCE,
    Web.COMMON_FACEBOOK_SERVICE_UNAVAILABLE,
    Web.COMMON_STRAVA_SERVICE_UNAVAILABLE,
    Web.COMMON_RUN_KEEPER_SERVICE_UNAVAILABLE,
    Web.COMMON_MAP_MY_FITNESS_SERVICE_UNAVAILABLE,
    Web.POST_WITHDRAW_AUTH_PLATFORM_SYSTEM_MAINTENANCE,
    Web.POST_WITHDRAW_AUTH_PLATFORM_SERVICE_UNAVAILABLE,
    Web.POST_WITHDRAW_WELLNESS_SYSTEM_MAINTENANCE,
    Web.POST_WITHDRAW_WELLNESS_SESRVICE_UNAVAILABLE,
  ],

  [Dialog.EDLG_DB_READ, DatastoreError.DB_FATAL_ERROR],
  [Dialog.EDLG_DB_READ_DISC_FULL, DatastoreError.DB_DISC_FULL_ERROR],
])

const ofWatch = tableOf([
  [Dialog.EDLG_BLE_NOT_SUPPORT, Watch.BLUETOOTH_UNSUPPORTED],
  [
    Dialog.EDLG_BLE_ON,
    Watch.BLUETOOTH_POWERED_OFF,
    Watch.BLUETOOTH_UNAUTHORIZED,
    Watch.PERMISSION_DISABLED,
    Watch.PERMISSION_NEVER_ASK_AGAIN,
  ],
  [
    Dialog.EDLG_BLE_COM_TIMEOUT,
    Watch.PERIPHERAL_NOT_FOUND,
    Watch.BLUETOOTH_CONNECTION_TIMEOUT,
    Watch.CONNECT_PERIPHERAL_TIMEOUT,
    Watch.CONNECTION_TIMEOUT,
  ],
  [Dialog.EDLG_BLE_COM_LOST, Watch.PERIPHERAL_NOT_CONNECTED, Watch.DID_DISCONNECT_PERIPHERAL],
  [Dialog.EDLG_BLE_BUSY, Watch.COMMAND_IS_BUSY],
  [Dialog.EDLG_BLE_FLASH_LOCKED, Watch.COMMAND_FLASH_LOCKED],
  [Dialog.EDLG_BLE_WRITE, Watch.COMMAND_EXECUTION_FAILURE],
])

/** While a watch is being paired, these say something else. */
const whilePairing: ReadonlyMap<DialogPattern, DialogPattern> = new Map<DialogPattern, DialogPattern>([
  [Dialog.EDLG_BLE_COM_TIMEOUT, Dialog.EDLG_BLE_DEVICE_NOT_FOUND_AT_PAIR],
  [Dialog.EDLG_BLE_FLASH_LOCKED, Dialog.EDLG_FLASH_LOCKED],
])

export const dialogOf = (code: Code): DialogPattern => find(common, code) ?? Dialog.EDLG_WEB_OTHER_ERROR

/** For an operation of the web about which some codes say something else, or more. */
export const dialogsWith = (...own: readonly Row[]): ((code: Code) => DialogPattern) => {
  const table = tableOf(own)
  return (code) => find(table, code) ?? dialogOf(code)
}

export const dialogOfReading = (code: Code): DialogPattern =>
  code === DatastoreError.DB_DISC_FULL_ERROR ? Dialog.EDLG_DB_READ_DISC_FULL : Dialog.EDLG_DB_READ
export const dialogOfWriting = (code: Code): DialogPattern =>
  code === DatastoreError.DB_DISC_FULL_ERROR ? Dialog.EDLG_DB_WRITE_DISC_FULL : Dialog.EDLG_DB_WRITE

export function dialogOfWatch(code: Code, isPairing = false): DialogPattern {
  const dialog = find(ofWatch, code) ?? Dialog.EDLG_BLE_COM
  return (isPairing && whilePairing.get(dialog)) || dialog
}

/** A service of the web, or one behind it, is closed for a while. */
export const isWebMaintenance = (code: Code): boolean => find(common, code) === Dialog.EDLG_WEB_MAINTENANCE

/** The web takes no more until the user has deleted something there. */
export const isStorageFull = (code: Code): boolean => find(common, code) === Dialog.EDLG_WEB_EXCEED_LIMIT

/** Nothing comes from the web or goes there until the user has signed in anew. */
export const needsLogin = (code: Code): boolean => dialogOf(code)[1] === 'MSG_PROMPT_LOGIN_AGAIN'

function tableOf(rows: readonly Row[]): ReadonlyMap<number, DialogPattern> {
  return new Map(rows.flatMap(([dialog, ...codes]) => codes.map((code) => [code, dialog] as const)))
}

const find = (table: ReadonlyMap<number, DialogPattern>, code: Code): DialogPattern | undefined =>
  table.get(code ?? 0) ?? table.get((code ?? 0) >> 8)
