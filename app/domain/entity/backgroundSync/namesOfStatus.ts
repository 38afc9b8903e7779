import { ProcessingStatus as Status } from './ProcessingStatus'
import { SyncPhaseCode as Phase } from './SyncPhaseCode'

interface Names {
  /** How the user's history calls what has failed. */
  readonly phase: Phase
  /** The key of what the screens say while it goes on. */
  readonly text?: string
}

/** What a step of a synchronisation is called; its other properties stand in `bgsync/steps/stages.ts`. */
export const namesOfStatus: Readonly<Record<Status, Names>> = {
  [Status.OTHER]: { phase: Phase.OTHER },
  [Status.STATUS_CONNECTING]: { phase: Phase.OTHER, text: 'STR_DASHBOARD-120' },
  [Status.STATUS_SYNC_DATETIME]: { phase: Phase.SYNC_DATETIME, text: 'STR_DASHBOARD-121' },
  [Status.STATUS_SYNC_REALTIME_PROFILE]: { phase: Phase.OTHER, text: 'STR_DASHBOARD-121' },
  [Status.STATUS_GET_WORKOUT]: { phase: Phase.GET_WORKOUT, text: 'STR_DASHBOARD-122' },
  [Status.STATUS_UPLOAD_WORKOUT]: { phase: Phase.UPLOAD_WORKOUT, text: 'STR_DASHBOARD-122' },
  [Status.STATUS_GET_ACTIVITY]: { phase: Phase.GET_WELLNESS_ACTIVITY, text: 'STR_DASHBOARD-123' },
  [Status.STATUS_UPLOAD_ACTIVITY]: { phase: Phase.UPLOAD_WELLNES_ACTIVITY, text: 'STR_DASHBOARD-123' },
  [Status.STATUS_GET_SLEEP]: { phase: Phase.GET_SLEEP_INFO, text: 'STR_DASHBOARD-123' },
  [Status.STATUS_UPLOAD_SLEEP]: { phase: Phase.UPLOAD_SLEEP_INFO, text: 'STR_DASHBOARD-123' },
  [Status.STATUS_SYNC_BODY_CONDITION]: { phase: Phase.SYNC_BODY_CONDITION, text: 'STR_DASHBOARD-124' },
  [Status.STATUS_SYNC_GOAL_INFO]: { phase: Phase.SYNC_GOAL_INFO, text: 'STR_DASHBOARD-124' },
  [Status.STATUS_SYNC_AGPS]: { phase: Phase.SYNC_AGPS, text: 'STR_DASHBOARD-125' },
  [Status.STATUS_UPLOAD_FW]: { phase: Phase.OTHER },
}
