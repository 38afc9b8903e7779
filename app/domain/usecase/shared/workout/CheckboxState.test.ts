/*
 * Checks how a selection counts, answers and lists its workouts, with and without a box for all.
 * The tests share a small builder for list entries and a helper that reads the count and the state
 * of the box together. Each starts from a fresh `CheckboxState` and then works on it step by step,
 * so the order of the calls within a test matters.
 */
import { expect, test } from 'vitest'
import { TimeStyle } from '@/domain/entity/constant/settings'
import { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import { AllboxState, CheckboxState } from './CheckboxState'

const { CHECKED, UNCHECKED, INDETERMINATE } = AllboxState
const { RUN } = WorkoutEvent
const ids = Array.from({ length: 10 }, (_, at) => `${at}`)
const entry = (id: string | null, type = WorkoutType.TRAINING) =>
  new WorkoutListEntry(0, { id, workoutId: 7, event: RUN, type }, undefined, TimeStyle.FULL_TENSE)
/**
 * Ten is the number of workouts the search is said to find; the state itself never learns it
 * otherwise.
 */
const look = (state: CheckboxState) => [state.checkCount(10), state.allboxState(10), state.isAllCheckboxChecked(10)]

test('all but some are chosen without a list of all', () => {
  const state = new CheckboxState(true)
  expect(look(state)).toEqual([0, UNCHECKED, false])
  for (const id of ids) state.check(id, 1, RUN)
  expect(look(state)).toEqual([10, CHECKED, true])
  state.unCheck('3', 1, RUN)
  expect(look(state)).toEqual([9, INDETERMINATE, false])

  state.checkAll()
  expect(look(state)).toEqual([10, CHECKED, true])
  state.unCheck('0', 1, RUN)
  // An id that is also the name of an object's built-in property must count like any other.
  state.unCheck('constructor', 1, RUN)
  expect(look(state)).toEqual([8, INDETERMINATE, false])
  expect(state.excluedIds()).toEqual(['0', 'constructor'])
  state.check('0', 1, RUN)
  // An id never seen before is chosen too, since after `checkAll` only the exceptions are known.
  expect([state.isChecked('0'), state.isChecked('constructor'), state.isChecked('new')]).toEqual([true, false, true])
  // These nine and "constructor" make ten exceptions, so 10 - 10 leaves none chosen.
  for (const id of ids.slice(1)) state.unCheck(id, 1, RUN)
  expect(look(state)).toEqual([0, UNCHECKED, false])
  state.unCheckAll()
  expect(state.isChecked('new')).toBe(false)
})

test('what only the phone has can’t be chosen, one by one or with all', () => {
  const state = new CheckboxState(true)
  for (const id of [null, undefined, '']) state.check(id, 1, RUN)
  state.check('1', null, RUN)
  state.check('1', 1, undefined)
  expect(state.checkCount(10)).toBe(0)

  state.checkAll()
  state.unCheck('b', 1, RUN)
  // Of the five, "b" was taken out and two have no id, which leaves "a" and "c".
  const { list, containRace } = state.createList(['a', null, 'b', '', 'c'].map((id) => entry(id)))
  expect(list.map(({ id }) => id)).toEqual(['a', 'c'])
  expect(containRace).toBe(false)
  expect(state.createList([entry('a', WorkoutType.RACE_FULL)]).containRace).toBe(true)
  expect(state.createList([entry('b', WorkoutType.RACE_FULL)]).containRace).toBe(false)
})

test('without a box for all only single ones are chosen', () => {
  const state = new CheckboxState(false)
  // Has no effect here, so the single tick below still lands among the included ones.
  state.checkAll()
  expect(state.isChecked('a')).toBe(false)
  state.check('a', 1, RUN)
  expect(state.checkboxDataList()).toEqual([{ id: 'a', workoutId: 1, isChecked: true, event: RUN }])
  expect([state.allboxState(1), state.createList([entry('a')]).list, state.includeIds()]).toEqual([UNCHECKED, [], []])
})
