/** Numbers that the two pages and the phone's background runner tell each other. */

export enum BackgroundSyncInitializeEventType {
  /** The background page is there and takes commands. */
  PASE1_SUCCESS = 1,
  /** It can reach the database and the watch, and has begun to connect the watch. */
  COMPLETE = 2,
  /** That has ended, whether the watch is connected or not. */
  COMPLETE_RESOLVED = 3,
}

/** What happens to a kind of synchronisation. */
export enum BackgroundSyncEventType {
  SYNC_START = 1,
  /** However it ended; also answers a stop when there was nothing to stop. */
  SYNC_FINISH = 2,
  SYNC_STOP = 3,
  SYNC_FIRMWARE_UPDATE_EXISTS = 4,
}

/** Whether the runner may start a kind of synchronisation by itself. */
export enum BackgroundSyncPermissionState {
  SYNC_START_NG = 0,
  SYNC_START_OK = 1,
}

export enum BackgroundSyncFwUpdatePhaseType {
  FW_UPDATE_PHASE_IDLE = 0,
  FW_UPDATE_PHASE_DOWNLOADING = 1,
  FW_UPDATE_PHASE_WRITING = 2,
  /** The watch was told to install what it received, and starts anew. */
  FW_UPDATE_PHASE_SEND_UPDATE_START = 3,
  /** It is over; the event beside it says how. */
  FW_UPDATE_PHASE_DO_FW_UPDATE = 4,
}

export enum BackgroundSyncFwUpdateEventType {
  FW_UPDATE_EVENT_COMPLETE = 0,
  FW_UPDATE_EVENT_NOT_CONNECTED_CRADLE = 1,
  FW_UPDATE_EVENT_NOT_NEED_UPDATE = 2,
  FW_UPDATE_EVENT_AUTO_UPDATE_OFF = 3,
}
