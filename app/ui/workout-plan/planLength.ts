import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Filters } from '@/filter/Filters'

/** A distance of a plan: in a pool in whole metres or yards. */
export const planLength = (
  filters: Filters,
  event: WorkoutEvent,
  meters: number | null,
  digits: number,
  round?: 'up' | 'down',
  isBare = false,
): string =>
  event === WorkoutEvent.POOL_SWIM
    ? filters.pooldistance(meters, 'total', isBare, round)
    : filters.distance(meters, 'total', digits, isBare, round)
