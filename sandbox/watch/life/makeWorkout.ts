import type { DateTime } from '@/base/dates'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Recording } from '@sandbox/watch/codec/records'
import { Chance } from './Chance'
import { makeMovingWorkout } from './movingWorkout'
import { makePoolSwim } from './poolSwim'
import type { Terrain } from './route'
import { makeTriathlon } from './triathlon'

export interface Wish {
  readonly sport: SmoothWorkoutEvent
  /** Its offset is the one that the watch shows. */
  readonly start: DateTime
  readonly seed: number
  /** Metres; what is usual for the sport when absent. */
  readonly distance?: number
  /** Where it goes, instead of where one does this sport near home. */
  readonly terrain?: Terrain
  /** Seconds for which the watch was stopped. */
  readonly pause?: number
}

/** Somebody's training near home. The same wish gives the same workout; `MULTI_SPORTS` gives a triathlon. */
export function makeWorkout({ sport, start, seed, distance, terrain, pause = 0 }: Wish): Recording {
  const chance = new Chance(seed * 1000 + sport)
  if (sport === SmoothWorkoutEvent.MULTI_SPORTS) return makeTriathlon(start, chance, distance)
  if (sport === SmoothWorkoutEvent.POOL_SWIM) return makePoolSwim(start, chance)
  return makeMovingWorkout({ sport, start, chance, distance, terrain, pause })
}
