/*
 * Follows one detail service through a session, its legs and the way back. Each step builds on the
 * state that the one before left.
 */
import { expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutDetailSharedServiceImplement, WorkoutTransitionPattern } from './WorkoutDetailSharedServiceImplement'

const { CALENDAR, DASHBOARD, MULTI_SPORTS_SUMMARY } = WorkoutTransitionPattern

test('from leg to leg the way back to the summary, and on to where that was opened, is kept', () => {
  const detail = new WorkoutDetailSharedServiceImplement()
  const state = () => [
    detail.getTransition(),
    detail.getWorkoutId(),
    detail.getMultiSportsAllWorkoutId(),
    detail.getMultiSportsAllWorkoutTransition(),
    detail.getWorkoutEvent(),
  ]
  expect(state()).toEqual([DASHBOARD, null, null, null, null])
  detail.setTransition(CALENDAR, 12)
  detail.setTransition(MULTI_SPORTS_SUMMARY, 31, 30, WorkoutEvent.MULTI_RUN)
  expect(state()).toEqual([MULTI_SPORTS_SUMMARY, 31, 30, CALENDAR, WorkoutEvent.MULTI_RUN])
  // Even `false` announces a step between legs, as only `undefined` counts as none. Otherwise the
  // summary would replace CALENDAR as the session's origin.
  detail.setTransition(MULTI_SPORTS_SUMMARY, 32, 30, WorkoutEvent.MULTI_BIKE, false)
  expect(state()).toEqual([MULTI_SPORTS_SUMMARY, 32, 30, CALENDAR, WorkoutEvent.MULTI_BIKE])
  // Both arguments are read before the call clears them, so "back" reaches the session with its
  // first origin.
  detail.setTransition(detail.getMultiSportsAllWorkoutTransition(), detail.getMultiSportsAllWorkoutId())
  expect(state()).toEqual([CALENDAR, 30, null, null, null])
  // Without an origin the last one stays.
  detail.setTransition(null, 40)
  expect(state()).toEqual([CALENDAR, 40, null, null, null])
})
