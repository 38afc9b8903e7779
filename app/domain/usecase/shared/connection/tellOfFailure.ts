import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { ErrorIdUtil } from '@/domain/entity/error/ErrorIdUtil'
import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { dialogOfWebError } from './dialogOfWebError'

/** What is said of each layer, where that isn't the usual. */
interface Words {
  readonly watch?: DialogPattern
  readonly web?: (error: WebManagerError) => DialogPattern
  readonly otherwise?: DialogPattern
}

/**
 * Says what went wrong between the watch, the phone and the web. Ends when the user has read it. Nobody needs to be told of
 * a cancel.
 */
export async function tellOfFailure(
  dialogs: Pick<ModalDialogServiceImplement, 'errorDialogOpen'>,
  { deviceError, webError, datastoreError }: Partial<SyncUsecaseError>,
  screen: DisplayCode,
  { watch, web = dialogOfWebError, otherwise = ErrorDialogPattern.EDLG_WEB_OTHER_ERROR }: Words = {},
): Promise<void> {
  const code = (deviceError ?? webError ?? datastoreError)?.errorCode
  if (code === DeviceComponentErrorCode.CANCEL) return
  const ofWatch = deviceError && (watch ?? ErrorIdUtil.getDeviceComponentErrorMessage(deviceError.errorCode))
  const pattern = ofWatch ?? (webError ? web(webError) : otherwise)
  await new Promise<void>((resolve) =>
    dialogs.errorDialogOpen(pattern, resolve, code, screen, webError?.extendedErrorCode),
  )
}
