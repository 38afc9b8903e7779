import {
  BackgroundSyncComponentServiceError,
  type BackgroundSyncError,
} from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorIdUtil } from '@/domain/entity/error/ErrorIdUtil'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'

/** Ends a run that somebody has stopped, without a failure. */
export const stopped = null

export const refusal = (code: BackgroundSyncError): SyncUsecaseError =>
  new SyncUsecaseError(null, null, null, new BackgroundSyncComponentServiceError(code))

/** Somebody has cut the watch off. Nobody needs to hear of that. */
export const isCancel = ({ deviceError }: SyncUsecaseError): boolean =>
  deviceError?.errorCode === DeviceComponentErrorCode.CANCEL

/** Without database or watch no run goes on. */
export const isFatal = ({ datastoreError, deviceError }: SyncUsecaseError): boolean =>
  datastoreError !== null || deviceError !== null

/** The code that the user's history shows; none for a run that was stopped. */
export function getErrorCodeBySyncUsecaseError(error: SyncUsecaseError | null): string | undefined {
  if (!error) return undefined
  const { datastoreError, deviceError, syncError, webError } = error
  const first = datastoreError ?? deviceError ?? syncError
  const [code, extendedCode] = first ? [first.errorCode] : [webError?.errorCode, webError?.extendedErrorCode]
  return ErrorIdUtil.create(code ?? 0, DisplayCode.BACKGROUND_SYNC, extendedCode)
}
