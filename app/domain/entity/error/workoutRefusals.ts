import { WebErrorCode } from './WebErrorCode'

/** With these the web says that it can do nothing with the data of a workout. */
export const workoutRefusals: readonly WebErrorCode[] = [
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_VALIDATION_ERROR,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_BASE64_DECODE_ERROR,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_DEVICEDATA_WORKOUTS_PARSE_ERROR,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_WORKOUT_IS_NOT_MEASURED,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_SMOOTHING_MODULE_OUTPUT_ERROR,
]
