/** Options of this build. */
export const AppConf = {
  /** Whether the workout list draws a map for each workout. */
  SHOW_MAP_FLG: true,
  /** Whether the watch hears which of its workouts, and which of its days, have been uploaded by hand. */
  UPLOAD_WORKOUT_FLG: true,
  UPLOAD_ACTIVITY_FLG: true,
  /** The models that can be paired. */
  COMPATIBLE_DEVICE: [
    'RK-200',
    'RK-220',
    'RK-400',
    'RK-500',
    'RK-600',
    'RK-620',
    'RK-700',
    'RK-750',
    'T-20',
    'T-27',
    'T-60',
    'T-67',
    'T-400',
    'T-407',
    'T-447',
    'T-450',
    'T-460',
    'T-467',
    'N-450',
  ] as readonly (string | null)[],
} as const
