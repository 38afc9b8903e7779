import type { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { DeviceComponentErrorCode as Code } from './DeviceComponentServiceError'
import { ErrorIdUtil } from './ErrorIdUtil'
import { WebErrorCode } from './WebErrorCode'

/** What happens every day: the watch is away, or Bluetooth is off. */
const everydayErrors: ReadonlySet<number> = new Set([
  Code.CANCEL,
  Code.BLUETOOTH_POWERED_OFF,
  Code.BLUETOOTH_CONNECTION_TIMEOUT,
  Code.PERIPHERAL_NOT_FOUND,
  Code.PERIPHERAL_NOT_CONNECTED,
  Code.CONNECT_PERIPHERAL_TIMEOUT,
  Code.DID_DISCONNECT_PERIPHERAL,
  Code.CONNECTION_TIMEOUT,
  Code.COMMAND_FLASH_LOCKED,
])

/** Whether the user's history of synchronisations needn't tell of it. */
export function isIgnorableSyncResult(
  result: Pick<SyncResultInformationData, 'errorCode'> | null | undefined,
  isAndroid: boolean,
): boolean {
  const code = ErrorIdUtil.read(result?.errorCode)
  // Android keeps apps in the background from the network.
  return everydayErrors.has(code) || (isAndroid && code === WebErrorCode.TIME_OUT_ERROR)
}
