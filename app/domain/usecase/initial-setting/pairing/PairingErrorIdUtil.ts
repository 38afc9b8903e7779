import { isPhone } from '@/base/shell'
import { DeviceComponentErrorCode as Code } from '@/domain/entity/error/DeviceComponentServiceError'
import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { ErrorIdUtil } from '@/domain/entity/error/ErrorIdUtil'

/** What a failed pairing offers beside OK. */
export enum PairingErroCategory {
  NORMAL = 0,
  /** A button that leads to help. */
  SUPPORT = 1,
  /** Another try, in place of OK. */
  RETRY = 2,
}

export enum SupportCategory {
  NOT_FOUND = 0,
  UNABLE_COM = 1,
  DISCONNECTED = 2,
  NOT_PAIRING_MODE = 3,
  OTHER_ANDROID = 4,
}

type PatternName = keyof typeof ErrorDialogPattern
interface Help {
  readonly support: SupportCategory
  readonly pattern: PatternName
  /** Where iPhones know better what is wrong. */
  readonly patternOfIOS?: PatternName
}

const unreachable: Help = { support: SupportCategory.UNABLE_COM, pattern: 'EDLG_SUPPORT_BLE_COM_LOST' }
const disconnected: Help = { support: SupportCategory.DISCONNECTED, pattern: 'EDLG_SUPPORT_BLE_COM_LOST' }

const helps: ReadonlyMap<unknown, Help> = new Map([
  [Code.BLUETOOTH_CONNECTION_TIMEOUT, unreachable],
  [Code.PERIPHERAL_NOT_FOUND, unreachable],
  [Code.CONNECTION_TIMEOUT, unreachable],
  [Code.CONNECT_PERIPHERAL_TIMEOUT, { ...unreachable, patternOfIOS: 'EDLG_UNPAIR_OTHER_PHONE' }],
  [Code.DID_DISCONNECT_PERIPHERAL, disconnected],
  [Code.PERIPHERAL_NOT_CONNECTED, { ...disconnected, patternOfIOS: 'EDLG_UNPAIR_RK' }],
  [Code.COMMAND_FLASH_LOCKED, { support: SupportCategory.NOT_PAIRING_MODE, pattern: 'EDLG_SUPPORT_FLASH_LOCKED' }],
])

/** Failures that forgetting the watch cures on Android, and nothing on an iPhone. */
const failuresOfAndroid: ReadonlySet<unknown> = new Set([
  Code.INTERNAL_STATE_ERROR,
  Code.UNKNOWN_ERROR,
  Code.REQUEST_FAILURE_SCAN,
  Code.REQUEST_FAILURE_CONNECT,
  Code.REQUEST_FAILURE_READ,
  Code.REQUEST_FAILURE_WRITE,
  Code.REQUEST_FAILURE_SET_NOTIFICATION,
])
const helpOnAndroid: Help = { support: SupportCategory.OTHER_ANDROID, pattern: 'EDLG_SUPPORT_BLE_COM' }

type ErrorCode = number | null | undefined

const findHelp = (code: ErrorCode): Help | undefined =>
  isPhone('Android') && failuresOfAndroid.has(code) ? helpOnAndroid : helps.get(code)

/** Since then iPhones say so when the number of the watch was mistyped. */
const isMistypedNumber = (code: ErrorCode): boolean => code === Code.INVALID_PARAMETER && isPhone('iOS', 11)

/** What to say and to offer when a watch can't be paired. */
export class PairingErrorIdUtil extends ErrorIdUtil {
  static getErrorCategoey(this: void, code: ErrorCode): PairingErroCategory {
    if (isMistypedNumber(code)) return PairingErroCategory.RETRY
    return findHelp(code) ? PairingErroCategory.SUPPORT : PairingErroCategory.NORMAL
  }

  /** Fails for a code without help. */
  static convertErroCodeToSupportCategory(this: void, code: ErrorCode): SupportCategory {
    const help = findHelp(code)
    if (!help) throw new RangeError('non supported errorCode')
    return help.support
  }

  static override getDeviceComponentErrorMessage(this: void, code: ErrorCode): DialogPattern {
    if (isMistypedNumber(code)) return ErrorDialogPattern.EDLG_RETRY_MISS_INPUT_PINCODE
    const help = findHelp(code)
    if (!help) return ErrorIdUtil.getDeviceComponentErrorMessage(code)
    return ErrorDialogPattern[(isPhone('iOS') && help.patternOfIOS) || help.pattern]
  }
}
