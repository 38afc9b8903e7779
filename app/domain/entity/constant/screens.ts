import { ServerSettings } from '@/base/ServerSettings'

// Nobody sends these two: a route stands without its map, and every graph is drawn again when the user hides a goal.
export const FAILED_DRAW_REST = 'failed-draw-rest'
export const SWICTHED_DISPLAY_EXERCISE_GOAL = 'switched-display-exercise-goal'

/** Where the app can be had, by the name of the phone's platform. */
export const StoreURL = ServerSettings.Store

export const StaticNotificationID = {
  /** The app's own notice that the workouts on the web near their limit. */
  ExternalStorageWarning: -1,
} as const

export enum TrendsCardID {
  WEIGHT = 0,
  FAT = 1,
  VO2MAX = 2,
  SUMMARY = 3,
  ACTIVITY_STEPS = 4,
  ACTIVITY_EXERCISES = 5,
  ACTIVITY_CALORIES = 6,
  ACTIVITY_SLEEPS = 7,
  ACTIVITY_MINDS = 8,
}

/** Months in which the user wants to reach a goal. */
export enum PeriodID {
  SHORT = 3,
  NORMAL = 6,
  LONG = 12,
}

/** Where firmware download information is kept: by the screens, and by the synchronisation in the background. */
export enum FirmwareDownloadInfoKind {
  /** What the download site offers now. */
  DASHBORAD = 1,
  /** The highest version that the user has heard of. */
  BG_SYNC = 2,
}
