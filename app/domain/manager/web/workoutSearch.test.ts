/*
 * Pins down which sports each verb has a request for, how a sport's name turns into that of a
 * component, and where the limits of a search lie.
 */
import { expect, test } from 'vitest'
import { WebComponentName } from '@/domain/entity/error/WebComponentName'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { componentOf, isValidSearch } from './workoutSearch'

test.each<[verb: 'GET' | 'POST' | 'PUT' | 'DELETE', sports: number]>([
  ['GET', 17],
  ['PUT', 17],
  ['POST', 13],
  ['DELETE', 13],
])('%s serves %i sports', (verb, sports) => {
  // The object of a numeric enum holds its names as values too; only the numbers are sports.
  const events = Object.values(WorkoutEvent).filter((event) => typeof event === 'number')
  expect(events.filter((event) => componentOf(verb, event) !== null)).toHaveLength(sports)
})

test('legs go by the name of their sessions, and have no goals', () => {
  // MULTI_TRANSITION turns into MULTISPORTS_TRANSITION before the name is looked up. With GOALS as
  // the subject a leg finds no such name and gets null.
  expect(componentOf('PUT', WorkoutEvent.MULTI_TRANSITION)).toBe(WebComponentName.PUT_MULTISPORTS_TRANSITION_WORKOUT)
  expect(componentOf('POST', WorkoutEvent.OTHER1, 'GOALS')).toBe(WebComponentName.POST_OTHER1_GOALS)
  expect(componentOf('GET', WorkoutEvent.MULTI_RUN, 'GOALS')).toBeNull()
})

// Limits are inclusive: 999,999 metres pass and 0.0001 more fails. NaN fails because neither
// comparison with it is true.
test.each<[search: BaseOfWorkoutSearchData | null, isValid: boolean]>([
  [null, true],
  [{ event: null, minDistance: null, maxTime: undefined }, true],
  [{ event: WorkoutEvent.RUN, minDistance: 0, maxDistance: 999_999, minTime: 0, maxTime: 3_599_999 }, true],
  [{ event: WorkoutEvent.MULTI_SPORTS }, true],
  [{ event: WorkoutEvent.TRANSITION }, true],
  [{ event: WorkoutEvent.MULTI_WALK }, false],
  [{ event: WorkoutEvent.UN_DEFINE }, false],
  [{ minDistance: -0.0001 }, false],
  [{ maxDistance: 999_999.0001 }, false],
  [{ minTime: Number.NaN }, false],
  [{ maxTime: 3_600_000 }, false],
])('a search for %j: %s', (search, isValid) => {
  expect(isValidSearch(search, 999_999)).toBe(isValid)
})
