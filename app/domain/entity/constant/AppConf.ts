import { namesOf } from '@/domain/entity/device/models'

/** Options of this build. */
export const AppConf = {
  /** Whether the workout list draws a map for each workout. */
  SHOW_MAP_FLG: true,
  /** Whether the watch hears which of its workouts, and which of its days, have been uploaded by hand. */
  UPLOAD_WORKOUT_FLG: true,
  UPLOAD_ACTIVITY_FLG: true,
  /** The names of the models that can be paired. */
  COMPATIBLE_DEVICE: namesOf(({ pairing }) => pairing) as readonly (string | null)[],
} as const
