import { WebErrorCode } from './WebErrorCode'

/** With these the web says that it will never take a workout, or that it has it already. */
export const workoutRefusals: readonly WebErrorCode[] = [
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_VALIDATION_ERROR,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_BASE64_DECODE_ERROR,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_DEVICEDATA_WORKOUTS_PARSE_ERROR,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_WORKOUT_IS_NOT_MEASURED,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_RESOURCE_DUPLICATED,
  WebErrorCode.POST_DEVICEDATA_WORKOUTS_SMOOTHING_MODULE_OUTPUT_ERROR,
]
