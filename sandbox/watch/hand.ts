import type { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Contents } from './memory'
import type { Watches } from './Watches'

export type Overview = ReturnType<Watches['overview']>

/** What the panel beside the simulated phone can do with the watches. Each answers with what lies there now. */
export function handOn(watches: Watches) {
  if (!watches.overview().name) watches.beginAnew()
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
