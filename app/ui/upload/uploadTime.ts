/** A watch needs a minute for a workout, and one more for as much training. */
const TRAINING_PER_MINUTE = 20 * 60
/** More doesn't fit the place where it is shown. */
const MOST_MINUTES = 5999

/** Seconds that it takes to upload workouts of so many seconds. */
export function uploadTime(times: readonly number[]): number {
  const minutes = times.reduce((sum, time) => sum + 1 + Math.floor(time / TRAINING_PER_MINUTE), 0)
  return Math.min(minutes, MOST_MINUTES) * 60
}
