import { BackgroundSyncComponentServiceError } from './BackgroundSyncComponentServiceError'
import { DashboardDAOException } from './DashboardDAOException'
import { DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { DeviceComponentErrorCode, DeviceComponentServiceError } from './DeviceComponentServiceError'
import { ErrorDialogPattern, type DialogPattern } from './ErrorDialogPattern'
import { HealthComponentServiceError, HealthError } from './HealthComponentServiceError'
import { HealthPlatformServiceError } from './HealthPlatformServiceError'
import { SettingSharedServiceError } from './SettingSharedServiceError'
import { SyncUsecaseError } from './SyncUsecaseError'
import { WebManagerError } from './WebManagerError'

/** What is known of a failure. */
export interface Failure {
  /** Of one of our enumerations, which share no numbers. */
  readonly code?: number
  /** What the layer reported that failed. When several did it is the watch, then the web. */
  readonly error?: LayerError
  /** What to say, where that is settled already. */
  readonly dialog?: DialogPattern
}

type LayerError =
  | DeviceComponentServiceError
  | WebManagerError
  | DatastoreComponentServiceError
  | HealthComponentServiceError
  | BackgroundSyncComponentServiceError

const layers = [
  DeviceComponentServiceError,
  WebManagerError,
  DatastoreComponentServiceError,
  HealthComponentServiceError,
  BackgroundSyncComponentServiceError,
]

/**
 * Tells what a promise was rejected with. Null means that there is nothing to tell: somebody has stopped it. What isn't
 * an error of ours is a fault of the program; it is logged, and the user hears a sentence that blames nobody.
 */
export function failureOf(reason: unknown): Failure | null {
  if (reason === null || reason === undefined) return null
  const failure = recognise(reason)
  if (failure) return cancels.has(failure.code) ? null : failure
  console.error('A fault of the program', reason)
  return { dialog: ErrorDialogPattern.EDLG_MYDEVICE_NATIVE_SYSTEM_ERROR }
}

/** For who can go on after some failures, and passes on all others. */
export const hasCode = (reason: unknown, ...codes: readonly number[]): boolean =>
  codes.includes(recognise(reason)?.code ?? Number.NaN)

const cancels: ReadonlySet<unknown> = new Set([DeviceComponentErrorCode.CANCEL, HealthError.AUTH_CANCEL])

function recognise(reason: unknown): Failure | undefined {
  if (layers.some((layer) => reason instanceof layer)) return ofLayer(reason as LayerError)
  if (reason instanceof SyncUsecaseError) {
    return ofLayer(reason.deviceError ?? reason.webError ?? reason.datastoreError ?? reason.syncError)
  }
  if (reason instanceof HealthPlatformServiceError) {
    return ofLayer(reason.datastoreError ?? reason.webError ?? reason.healthError)
  }
  if (reason instanceof SettingSharedServiceError) return { code: numberIn(reason.errorCode), dialog: reason.dialog }
  return reason instanceof DashboardDAOException ? { code: numberIn(reason.errorCode) } : undefined
}

const ofLayer = (error: LayerError | null | undefined): Failure => (error ? { code: error.errorCode, error } : {})

const numberIn = (code: string | null | undefined): number | undefined => (code ? Number(code) : undefined)
