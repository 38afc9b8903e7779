import { DeviceComponentErrorCode } from './DeviceComponentServiceError'
import { ErrorDialogPattern, type DialogPattern } from './ErrorDialogPattern'

const devicePatterns: ReadonlyMap<unknown, keyof typeof ErrorDialogPattern> = new Map([
  [DeviceComponentErrorCode.BLUETOOTH_UNSUPPORTED, 'EDLG_BLE_NOT_SUPPORT'],
  [DeviceComponentErrorCode.BLUETOOTH_POWERED_OFF, 'EDLG_BLE_ON'],
  [DeviceComponentErrorCode.PERMISSION_DISABLED, 'EDLG_BLE_ON'],
  [DeviceComponentErrorCode.PERMISSION_NEVER_ASK_AGAIN, 'EDLG_BLE_ON'],
  [DeviceComponentErrorCode.BLUETOOTH_CONNECTION_TIMEOUT, 'EDLG_BLE_COM_TIMEOUT'],
  [DeviceComponentErrorCode.PERIPHERAL_NOT_FOUND, 'EDLG_BLE_COM_TIMEOUT'],
  [DeviceComponentErrorCode.CONNECT_PERIPHERAL_TIMEOUT, 'EDLG_BLE_COM_TIMEOUT'],
  [DeviceComponentErrorCode.CONNECTION_TIMEOUT, 'EDLG_BLE_COM_TIMEOUT'],
  [DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED, 'EDLG_BLE_COM_LOST'],
  [DeviceComponentErrorCode.DID_DISCONNECT_PERIPHERAL, 'EDLG_BLE_COM_LOST'],
  [DeviceComponentErrorCode.COMMAND_IS_BUSY, 'EDLG_BLE_BUSY'],
  [DeviceComponentErrorCode.COMMAND_FLASH_LOCKED, 'EDLG_BLE_FLASH_LOCKED'],
  [DeviceComponentErrorCode.COMMAND_EXECUTION_FAILURE, 'EDLG_BLE_WRITE'],
])

/** While a watch is being paired, these say something else. */
const pairingPatterns: ReadonlyMap<string, keyof typeof ErrorDialogPattern> = new Map([
  ['EDLG_BLE_COM_TIMEOUT', 'EDLG_BLE_DEVICE_NOT_FOUND_AT_PAIR'],
  ['EDLG_BLE_FLASH_LOCKED', 'EDLG_FLASH_LOCKED'],
])

const hexadecimal = (code: number): string => code.toString(16)

export class ErrorIdUtil {
  /**
   * The text that is kept with a failed synchronisation: "40-9000-1107" for source, screen and failure. Its history
   * reads it by the place of the characters, so it has no zeros that dialogs would put in front.
   */
  static create(this: void, errorCode: number, displayCode: number, extendedCode?: number | null): string {
    const code = hexadecimal(errorCode)
    const source = code.slice(0, 2)
    const id = `${source}-${String(displayCode).padStart(4, '0').slice(-4)}-${code.slice(2)}`
    if (!extendedCode && source !== '61') return id
    return `${id}-${hexadecimal(extendedCode ?? 0)
      .padStart(6, '0')
      .slice(-6)}`
  }

  /** What to say about a `DeviceComponentErrorCode`. */
  static getDeviceComponentErrorMessage(
    this: void,
    errorCode: number | null | undefined,
    isPairing = false,
  ): DialogPattern {
    const pattern = devicePatterns.get(errorCode) ?? 'EDLG_BLE_COM'
    return ErrorDialogPattern[(isPairing && pairingPatterns.get(pattern)) || pattern]
  }
}
