import {
  DatastoreError,
  type DatastoreComponentServiceError,
} from '@/domain/entity/error/DatastoreComponentServiceError'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'

/** Without its database the app can't start. */
export function startError(error: DatastoreComponentServiceError | null): SettingSharedServiceError {
  const code = error?.errorCode
  const type = code === DatastoreError.DB_DISC_FULL_ERROR ? SettingErrorType.DB_DISC_FULL : SettingErrorType.DB_READ
  return new SettingSharedServiceError(type, ErrorDialogPattern.EDLG_S_APP_INIT, code?.toString(), '')
}
