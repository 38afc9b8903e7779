import { WorkoutEvent as Sport } from '@/domain/entity/workout/workoutDefine'

/** What its title's key ends in, whether it goes anywhere, and its numbers: by itself and as a leg. */
const sports: readonly (readonly [title: string, hasMap: boolean, ...events: Sport[]])[] = [
  ['000', true, Sport.RUN, Sport.MULTI_RUN],
  ['001', true, Sport.TRAILRUN, Sport.MULTI_TRAILRUN],
  ['002', true, Sport.TREKKING, Sport.MULTI_TREKKING],
  ['003', true, Sport.WALK, Sport.MULTI_WALK],
  ['004', true, Sport.BIKE, Sport.MULTI_BIKE],
  ['005', true, Sport.SKI, Sport.MULTI_SKI],
  ['006', false, Sport.TREADMILL, Sport.MULTI_TREAMILL],
  ['007', true, Sport.OTHER1, Sport.MULTI_OTHER1],
  ['008', true, Sport.OTHER2, Sport.MULTI_OTHER2],
  ['023', false, Sport.POOL_SWIM, Sport.MULTI_POOL_SWIM],
  ['024', true, Sport.OPEN_WATER_SWIM, Sport.MULTI_OPEN_WATER_SWIM],
  ['025', true, Sport.TRANSITION, Sport.MULTI_TRANSITION],
  ['026', false, Sport.MULTI_SPORTS],
  ['027', false, Sport.INDOOR_RUN, Sport.MULTI_INDOOR_RUN],
  ['028', false, Sport.INDOOR_BIKE, Sport.MULTI_INDOOR_BIKE],
]
const byEvent = new Map(sports.flatMap((sport) => sport.slice(2).map((event) => [event, sport] as const)))

/** The legs that a triathlon has. Only they are listed on the page of their session. */
const legTitles: ReadonlyMap<unknown, string> = new Map([
  [Sport.MULTI_RUN, 'STR_WORKOUT_DETAIL-303'],
  [Sport.MULTI_BIKE, 'STR_WORKOUT_DETAIL-304'],
  [Sport.MULTI_OPEN_WATER_SWIM, 'STR_WORKOUT_DETAIL-305'],
  [Sport.MULTI_TRANSITION, 'STR_WORKOUT_DETAIL-306'],
])

type Event = Sport | null | undefined

/** The key of its name; nothing for a sport that nobody knows. */
export const getWorkoutTitle = (event: Event): string => {
  const [title] = byEvent.get(event!) ?? []
  return title ? `STR_WORKOUT_DETAIL_${title}` : ''
}
export const getMultiSportsEventTitle = (event: Event): string => legTitles.get(event) ?? ''
export const isShowMap = (event: Event): boolean => byEvent.get(event!)?.[1] ?? false
