/** Why a synchronisation did not start. */
export enum BackgroundSyncError {
  SYNC_NO_ERROR = 0,
  SYNC_NOT_PERMISSION_START = 1,
  /** Another one is under way. */
  SYNC_ALREADY_START = 2,
  /** There is nobody or nothing to synchronise with. */
  SYNC_START_IGNORED = 3,
}

export class BackgroundSyncComponentServiceError {
  constructor(public errorCode?: BackgroundSyncError) {}
}
