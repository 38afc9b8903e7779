/*
 * Translates a failed sync into a setting error with a dialog pattern, and rethrows any other
 * reason untouched. It never returns, so nothing after a call to it runs.
 */
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'

/** Without its database the app can't start. */
export function startError(reason: unknown): never {
  if (!(reason instanceof SyncUsecaseError)) throw reason
  // A sync error without a datastore error leaves this undefined: it then counts as a read error
  // and carries no code.
  const code = reason.datastoreError?.errorCode
  const isFull = code === DatastoreError.DB_DISC_FULL_ERROR
  throw new SettingSharedServiceError(
    isFull ? SettingErrorType.DB_DISC_FULL : SettingErrorType.DB_READ,
    isFull ? ErrorDialogPattern.EDLG_S_APP_INIT_DISC_FULL : ErrorDialogPattern.EDLG_S_APP_INIT,
    code?.toString(),
  )
}
