/*
 * Turns a workout into the texts that a frame shows: distance, time and, for most sports, a third
 * value with its icon. The sport decides which distance is read, how it is written and which third
 * value is taken; the system of units picks the key under which a unit is translated. Whether
 * there is a third value also decides which set of templates createFrames loads.
 */
import { translate } from '@/base/translation'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { Filters } from '@/filter/Filters'
import type { System } from '@/filter/measure'

/** As a frame writes it. */
export interface WorkoutDataDetail {
  readonly value: string
  readonly unit: string
}
export interface WorkoutData {
  readonly distance: WorkoutDataDetail
  readonly time: WorkoutDataDetail
  /** What counts most in the sport; sessions and their legs have none. */
  readonly other: (WorkoutDataDetail & { readonly icon: 'pace' | 'heart' }) | null
}

type Detail = WorkoutDetailInformationData | null
interface Third {
  readonly icon: 'pace' | 'heart'
  readonly units: Units
  /**
   * The detail may be null; the filter then gets undefined and has to write a missing value.
   */
  readonly write: (filters: Filters, detail: Detail) => string
}
/** The keys of the units end so. */
type Units = Readonly<Record<System, string>>

const thirds = {
  pace: {
    icon: 'pace',
    units: { METER: '053', MILE: '052' },
    write: (filters, detail) => filters.pace(detail?.avePace, true),
  },
  swimPace: {
    icon: 'pace',
    units: { METER: '440', MILE: '441' },
    write: (filters, detail) => filters.poolpace(detail?.swimPace, true),
  },
  speed: {
    icon: 'pace',
    units: { METER: '054', MILE: '068' },
    write: (filters, detail) => filters.speed(detail?.aveSpeed, true),
  },
  heartRate: {
    icon: 'heart',
    units: { METER: '016', MILE: '016' },
    write: (filters, detail) => filters.heartrate(detail?.avePulse, true),
  },
} satisfies Record<string, Third>

/**
 * Sessions and their legs are sorted out first, since the last line gives a pace to whatever is
 * left, an unknown sport included.
 */
function thirdOf(event: WorkoutEvent | null | undefined): Third | null {
  if (event === WorkoutEvent.MULTI_SPORTS || WorkoutInformationData.isChildWorkout(event)) return null
  if (event === WorkoutEvent.BIKE) return thirds.speed
  if (event === WorkoutEvent.INDOOR_BIKE) return thirds.heartRate
  return isSwimBasedEvent(event) ? thirds.swimPace : thirds.pace
}

/** Without a workout the values are those for missing ones. */
export function workoutValues(
  workout: WorkoutInformationData | null,
  detail: Detail,
  filters: Filters,
  system: System,
): WorkoutData {
  const time = { value: filters.laptime(workout?.measurementTime), unit: '' }
  if (!workout) return { distance: { value: filters.distance(null, 'day', 3, true), unit: '' }, time, other: null }
  // For a pace in METER the key is "STR_WORKOUT_DETAIL-053".
  const unitOf = (units: Units) => translate(`STR_WORKOUT_DETAIL-${units[system]}`)
  const { event, swimDistance } = workout
  const isInPool = event === WorkoutEvent.POOL_SWIM || event === WorkoutEvent.MULTI_POOL_SWIM
  // Swimming has a distance of its own; the general one steps in only where that is null or
  // undefined, so a swimDistance of 0 stays 0. A swim outside a pool takes swimDistance too, but
  // is written like any other distance.
  const metres = (isSwimBasedEvent(event) ? swimDistance : null) ?? workout.distance
  const third = thirdOf(event)
  return {
    distance: isInPool
      ? { value: filters.pooldistance(metres, 'day', true), unit: unitOf({ METER: '437', MILE: '438' }) }
      : { value: filters.distance(metres, 'day', 1, true), unit: unitOf({ METER: '051', MILE: '050' }) },
    time,
    other: third && { value: third.write(filters, detail), unit: unitOf(third.units), icon: third.icon },
  }
}
