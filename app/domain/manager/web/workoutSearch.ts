import { WebComponentName } from '@/domain/entity/error/WebComponentName'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { isUndefined } from '@/gateway/web/values'

/** As what a request for a sport fails; null where the web has none. Legs go by the name of their sessions. */
export function componentOf(
  verb: 'GET' | 'POST' | 'PUT' | 'DELETE',
  event: WorkoutEvent,
  subject: 'WORKOUT' | 'GOALS' = 'WORKOUT',
): WebComponentName | null {
  const sport = WorkoutEvent[event]?.replace(/^MULTI_/, 'MULTISPORTS_')
  return WebComponentName[`${verb}_${sport}_${subject}` as keyof typeof WebComponentName] ?? null
}

/** Sessions and the pauses in them are found too. */
const isSearchable = (event: WorkoutEvent): boolean =>
  event === WorkoutEvent.MULTI_SPORTS || event === WorkoutEvent.TRANSITION || componentOf('GET', event) !== null

/** A second less than a thousand hours. */
const mostSeconds = 3_599_999

/** Whether the web would take it. What isn't given restricts nothing. */
export function isValidSearch(search: BaseOfWorkoutSearchData | null, mostMetres: number): boolean {
  const { event, minDistance, maxDistance, minTime, maxTime } = search ?? {}
  const isWithin = (value: number | null | undefined, most: number) =>
    isUndefined(value) || (value >= 0 && value <= most)
  return (
    (isUndefined(event) || isSearchable(event)) &&
    [minDistance, maxDistance].every((distance) => isWithin(distance, mostMetres)) &&
    [minTime, maxTime].every((time) => isWithin(time, mostSeconds))
  )
}
