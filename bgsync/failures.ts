import { ProcessingStatus as Status } from '@/domain/entity/backgroundSync/ProcessingStatus'
import { SyncPhaseCode } from '@/domain/entity/backgroundSync/SyncPhaseCode'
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

/** What a run was ended with: null when it was stopped. */
export function asFailure(reason: unknown): SyncUsecaseError | null {
  if (reason instanceof SyncUsecaseError) return reason
  if (reason === null || reason === undefined) return null
  console.error('A synchronisation broke off', reason)
  return new SyncUsecaseError(null, null, null, null)
}

export const refusal = (code: BackgroundSyncError): SyncUsecaseError =>
  new SyncUsecaseError(null, null, null, new BackgroundSyncComponentServiceError(code))

/** Somebody has cut the watch off. Nobody needs to hear of that. */
export const isCancel = ({ deviceError }: SyncUsecaseError): boolean =>
  deviceError?.errorCode === DeviceComponentErrorCode.CANCEL

/** Without database or watch no run goes on. */
export const isFatal = ({ datastoreError, deviceError }: SyncUsecaseError): boolean =>
  datastoreError !== null || deviceError !== null

const phases: Readonly<Partial<Record<Status, SyncPhaseCode>>> = {
  [Status.STATUS_GET_WORKOUT]: SyncPhaseCode.GET_WORKOUT,
  [Status.STATUS_UPLOAD_WORKOUT]: SyncPhaseCode.UPLOAD_WORKOUT,
  [Status.STATUS_GET_ACTIVITY]: SyncPhaseCode.GET_WELLNESS_ACTIVITY,
  [Status.STATUS_UPLOAD_ACTIVITY]: SyncPhaseCode.UPLOAD_WELLNES_ACTIVITY,
  [Status.STATUS_GET_SLEEP]: SyncPhaseCode.GET_SLEEP_INFO,
  [Status.STATUS_UPLOAD_SLEEP]: SyncPhaseCode.UPLOAD_SLEEP_INFO,
  [Status.STATUS_SYNC_BODY_CONDITION]: SyncPhaseCode.SYNC_BODY_CONDITION,
  [Status.STATUS_SYNC_GOAL_INFO]: SyncPhaseCode.SYNC_GOAL_INFO,
  [Status.STATUS_SYNC_DATETIME]: SyncPhaseCode.SYNC_DATETIME,
  [Status.STATUS_SYNC_AGPS]: SyncPhaseCode.SYNC_AGPS,
}

/** How the user's history calls what a run was doing. */
export const getErrorPhase = (status: Status): SyncPhaseCode => phases[status] ?? SyncPhaseCode.OTHER

/** The code that the user's history shows; none for a run that was stopped. */
export function getErrorCodeBySyncUsecaseError(error: SyncUsecaseError | null): string | undefined {
  if (!error) return undefined
  const { datastoreError, deviceError, syncError, webError } = error
  const first = datastoreError ?? deviceError ?? syncError
  const [code, extendedCode] = first ? [first.errorCode] : [webError?.errorCode, webError?.extendedErrorCode]
  return ErrorIdUtil.create(code ?? 0, DisplayCode.BACKGROUND_SYNC, extendedCode)
}
