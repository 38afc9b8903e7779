import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

const {
  RUN,
  TRAILRUN,
  TREKKING,
  WALK,
  BIKE,
  SKI,
  TREADMILL,
  OTHER1,
  OTHER2,
  POOL_SWIM,
  OPEN_WATER_SWIM,
  TRANSITION,
  MULTI_SPORTS,
  INDOOR_RUN,
  INDOOR_BIKE,
  MULTI_RUN,
  MULTI_TRAILRUN,
  MULTI_TREKKING,
  MULTI_WALK,
  MULTI_BIKE,
  MULTI_SKI,
  MULTI_TREAMILL,
  MULTI_OTHER1,
  MULTI_OTHER2,
  MULTI_POOL_SWIM,
  MULTI_OPEN_WATER_SWIM,
  MULTI_TRANSITION,
  MULTI_INDOOR_RUN,
  MULTI_INDOOR_BIKE,
} = WorkoutEvent

/** What its title's key ends in, whether it goes anywhere, and its numbers: by itself and as a leg. */
const sports: readonly (readonly [title: string, hasMap: boolean, ...events: WorkoutEvent[]])[] = [
  ['000', true, RUN, MULTI_RUN],
  ['001', true, TRAILRUN, MULTI_TRAILRUN],
  ['002', true, TREKKING, MULTI_TREKKING],
  ['003', true, WALK, MULTI_WALK],
  ['004', true, BIKE, MULTI_BIKE],
  ['005', true, SKI, MULTI_SKI],
  ['006', false, TREADMILL, MULTI_TREAMILL],
  ['007', true, OTHER1, MULTI_OTHER1],
  ['008', true, OTHER2, MULTI_OTHER2],
  ['023', false, POOL_SWIM, MULTI_POOL_SWIM],
  ['024', true, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM],
  ['025', true, TRANSITION, MULTI_TRANSITION],
  ['026', false, MULTI_SPORTS],
  ['027', false, INDOOR_RUN, MULTI_INDOOR_RUN],
  ['028', false, INDOOR_BIKE, MULTI_INDOOR_BIKE],
]
const byEvent = new Map(sports.flatMap((sport) => sport.slice(2).map((event) => [event, sport] as const)))

/** The legs that a triathlon has. Only they are listed on the page of their session. */
const legTitles: ReadonlyMap<unknown, string> = new Map([
  [MULTI_RUN, 'STR_WORKOUT_DETAIL-303'],
  [MULTI_BIKE, 'STR_WORKOUT_DETAIL-304'],
  [MULTI_OPEN_WATER_SWIM, 'STR_WORKOUT_DETAIL-305'],
  [MULTI_TRANSITION, 'STR_WORKOUT_DETAIL-306'],
])

type Event = WorkoutEvent | null | undefined

/** The key of its name; nothing for a sport that nobody knows. */
export const getWorkoutTitle = (event: Event): string => {
  const [title] = byEvent.get(event!) ?? []
  return title ? `STR_WORKOUT_DETAIL_${title}` : ''
}
export const getMultiSportsEventTitle = (event: Event): string => legTitles.get(event) ?? ''
export const isShowMap = (event: Event): boolean => byEvent.get(event!)?.[1] ?? false
