/** What each step adds to the progress of a background synchronisation, in percent. */
export const SyncRate = {
  RATE_START_SYNC: 5,
  RATE_SYNC_DATETIME: 2,
  RATE_SYNC_REALTIME_PROFILE: 3,
  RATE_GET_SPLITLAPDATA: 10,
  RATE_GET_WORKOUTDATA: 20,
  RATE_UPLOAD_WORKOUT: 6,
  RATE_GET_ACTIVITY: 25,
  RATE_UPLOAD_ACTIVITY: 2,
  RATE_GET_SLEEP: 10,
  RATE_UPLOAD_SLEEP: 2,
  RATE_SYNC_BODYCONDITION: 5,
  RATE_SYNC_ACTIVITYGOALS: 5,
  RATE_SYNC_AGPS: 5,
} as const

/** The same for a synchronisation that takes only activity and sleep. */
export const ActivitySyncRate = {
  RATE_START_SYNC: 5,
  ACTIVITY_RATE_GET_ACTIVITY: 55,
  ACTIVITY_RATE_UPLOAD_ACTIVITY: 10,
  ACTIVITY_RATE_GET_SLEEP: 20,
  ACTIVITY_RATE_UPLOAD_SLEEP: 10,
} as const
