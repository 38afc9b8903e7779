/** Options of this build. */
export const AppConf = {
  /** Whether the workout list draws a map for each workout. */
  SHOW_MAP_FLG: true,
} as const
