import { BackgroundSyncComponentServiceError } from './BackgroundSyncComponentServiceError'
import { DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { DeviceComponentErrorCode, DeviceComponentServiceError } from './DeviceComponentServiceError'
import { ErrorDialogPattern } from './ErrorDialogPattern'
import { HealthComponentServiceError, HealthError } from './HealthComponentServiceError'
import { HealthPlatformServiceError } from './HealthPlatformServiceError'
import { KnownError, type Failure } from './KnownError'
import { SyncUsecaseError } from './SyncUsecaseError'
import { WebManagerError } from './WebManagerError'

/**
 * Tells what a promise was rejected with. Null means that there is nothing to do: somebody has gone on meanwhile. What is
 * no error of ours is a fault of the program; it is logged, and has a sentence that blames nobody.
 */
export function failureOf(reason: unknown): Failure | null {
  if (reason === null || reason === undefined) return null
  const failure = recognise(reason)
  if (failure) return failure
  console.error('A fault of the program', reason)
  return { dialog: ErrorDialogPattern.EDLG_MYDEVICE_NATIVE_SYSTEM_ERROR }
}

/** The same for who passes on what each layer has reported. */
export function layersOf(reason: unknown): SyncUsecaseError | null {
  if (reason instanceof SyncUsecaseError) return reason
  const failure = failureOf(reason)
  return failure && SyncUsecaseError.of([failure.error])
}

/** For who can go on after some failures and passes on all others. */
export const hasCode = (reason: unknown, ...codes: readonly number[]): boolean =>
  codes.includes(recognise(reason)?.code ?? Number.NaN)

/** Where several layers have failed, the watch counts first, then the web. */
function recognise(reason: unknown): Failure | undefined {
  if (reason instanceof KnownError) return reason.toFailure()
  if (reason instanceof SyncUsecaseError) {
    return ofLayer(reason.deviceError ?? reason.webError ?? reason.datastoreError ?? reason.syncError)
  }
  if (reason instanceof HealthPlatformServiceError) {
    return ofLayer(reason.datastoreError ?? reason.webError ?? reason.healthError)
  }
  return layers.some((layer) => reason instanceof layer) ? ofLayer(reason as LayerError) : undefined
}

const layers = [
  DeviceComponentServiceError,
  WebManagerError,
  DatastoreComponentServiceError,
  HealthComponentServiceError,
  BackgroundSyncComponentServiceError,
] as const
type LayerError = InstanceType<(typeof layers)[number]>

const cancels: ReadonlySet<unknown> = new Set([DeviceComponentErrorCode.CANCEL, HealthError.AUTH_CANCEL])

function ofLayer(error: LayerError | null | undefined): Failure {
  if (!error) return {}
  const code = error.errorCode
  const subCode = error instanceof WebManagerError ? error.extendedErrorCode : null
  return { code, subCode, isCancel: cancels.has(code), error }
}
