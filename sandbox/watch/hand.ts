import type { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Contents } from './memory'
import type { Watches } from './Watches'

export type Overview = ReturnType<Watches['overview']>

/** What the panel beside the simulated phone can do with the watches. Each answers with what lies there now. */
export function handOn(watches: Watches) {
  // Somebody who opens the sandbox for the first time finds a watch that was worn for a week. The app, in English, has
  // it in its list.
  if (!watches.overview().name) {
    watches.choose('T-67')
    watches.fill('week')
  }
  const thenLook =
    <Value>(act: (value: Value) => void) =>
    (value: Value): Overview => {
      act(value)
      return watches.overview()
    }
  return {
    lookAtWatch: thenLook(() => {}),
    chooseWatch: thenLook((name: string) => watches.choose(name)),
    fillWatch: thenLook((contents: Contents) => watches.fill(contents)),
    recordWorkout: thenLook((sport: SmoothWorkoutEvent) => watches.record(sport)),
    placeWatch: thenLook((isInRange: boolean) => watches.setInRange(isInRange)),
    cradleWatch: thenLook((isOnCradle: boolean) => watches.setOnCradle(isOnCradle)),
  }
}
