export enum DatastoreError {
  DB_FATAL_ERROR = 0x900001,
  DB_DISC_FULL_ERROR = 0x900002,
}

/** What the local database answers instead of a result; holds every member that the phone gave. */
export class DatastoreComponentServiceError {
  /** A `DatastoreError` or another code of the phone. */
  errorCode?: number
}
