/** Under which keys of `browserStorageService` the services keep what they share. */
export const BrowserStorageKeys = {
  UnreadNotice: 'unread-notice',
  PreviousAppVersion: 'previous-app-version',
  InitiaWebSync: 'initial-web-sync',
  UnfinishedWorkoutSync: 'unfinished-workout-sync',
  DeviceSettingsCache: 'device-settings-cache',
  DeviceSettingsSyncInfo: 'device-settings-sync-info',
  DeviceSettingsDummyUpdated: 'device-settings-dummy-updated',
  DisplayActivityExerciseGoal: 'display-activity-exercise-goal',
  Verdicts: 'verdicts-on-records',
  /** One for each user. */
  TakenOver: 'taken-over-from-health-store',
} as const
