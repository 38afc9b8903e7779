/*
 * Tests the controllers behind the workout list in the sandbox app: what stays chosen after a
 * search, workouts that are only on the phone, and texts that follow the language. Each test
 * starts with two runs and a ride on three successive days, and with the state service moved to
 * UN_DEFINE. Controllers are made inside `its.page.run`; lists load afterwards, so their counts
 * are awaited.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { Scope } from '@/base/Scope'
import { changeLanguage } from '@/base/translation'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { DistanceSearchOption } from '@/domain/usecase/workout-list/searchOptions'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { CopyToAnotherSelectWorkoutController } from '@/ui/export-data/CopyToAnotherSelectWorkoutController'
import { withApp } from '@sandbox/withApp'
import { SearchConditionEditController } from './SearchConditionEditController'
import { workoutCount } from './SearchedListScreen'
import { WorkoutListController } from './WorkoutListController'

const { its, datastore, main, web, of, shown, press } = withApp()
const { RUN, BIKE, UN_DEFINE } = WorkoutEvent

/**
 * `day` is also the id and must be a single digit, as the date puts a 0 before it. `members` is
 * assigned last and can replace any of this, the id too.
 */
const add = (day: number, event: WorkoutEvent, members: Partial<WorkoutInformationData> = {}) => {
  const startDateTime = parseDate(`2024-05-0${day}T07:00:00+09:00`)
  const workout = Object.assign(new WorkoutInformationData(), { event, startDateTime, id: `${day}` }, members)
  return main(datastore.registerWorkoutInfo, web.user, workout)
}
beforeEach(async () => {
  vi.stubGlobal('document', new EventTarget())
  // `entries` counts from 0, hence `day + 1`: the runs get ids 1 and 2, the ride gets 3.
  for (const [day, event] of [RUN, RUN, BIKE].entries()) await add(day + 1, event)
  of.registry.get('workoutListStateService').transite(UN_DEFINE)
})

const openToDelete = () =>
  its.page.run(() => of.registry.make(WorkoutListController, new Scope(), { isInitialDeleteMode: 'true' }))
const openToCopy = () => its.page.run(() => of.registry.make(CopyToAnotherSelectWorkoutController, new Scope()))

test.each([
  ['deletes', openToDelete],
  ['copies', openToCopy],
])('who %s and takes a search back has nothing chosen', async (_, open) => {
  const state = of.registry.get('workoutListStateService')
  // Set before the screen is opened, so that it starts with the search on: one ride found among
  // three workouts.
  state.getSearchSetting()!.event = BIKE
  const screen = open()
  await vi.waitFor(() => expect([screen.searchResultCount, screen.allWorkoutCount]).toEqual([1, 3]))
  screen.allCheckboxTapped()
  expect(screen.checkCount).toBe(1)
  its.page.run(screen.resetSearchCondition)
  // Checked before the full list is awaited: the choice has to be gone at once, not only when the
  // three rows are back.
  expect(screen.isZero()).toBe(true)
  await vi.waitFor(() => expect(screen.searchResultCount).toBe(3))
})

test('what is only on the phone can’t be chosen, and isn’t deleted with all others', async () => {
  // Clears away the three uploaded workouts, so that the one added next, without an id, is the
  // only row.
  for (const day of [1, 2, 3])
    await main(datastore.deleteWorkouts, web.user, [`${day}`], null, new BaseOfWorkoutSearchData())
  await add(4, RUN, { id: null, updateStatus: UpdateStatus.NOT_UPLOAD })
  const screen = openToDelete()
  await vi.waitFor(() => expect(screen.searchResultCount).toBe(1))
  const [row] = (await its.page.run(() => of.registry.get('workoutListUseCaseService').getSum(1, 1))) as [
    WorkoutListEntry,
  ]
  screen.checkboxTapped(1, row)
  // Tapping the single row brings up a dialog that says why it can't be chosen.
  expect(await press('OK')).toEqual([expect.stringContaining('isn’t online yet'), expect.any(String)])
  screen.allCheckboxTapped()
  // The checkbox for all does count as a choice, even with nothing online. The explanation then
  // comes with the deletion.
  expect(screen.isZero()).toBe(false)
  await its.page.run(screen.deleteWorkout)
  expect(shown()[0].lines[0]).toContain('isn’t online yet')
})

test.each([
  ['en', ['0 workouts', '1 workout', '1,200 workouts']],
  ['fr-CA', ['0 entraînement', '1 entraînement', '1\u00a0200 entraînements']],
] as const)('workouts are counted as one does in %s', async (language, texts) => {
  await changeLanguage(language)
  // The language outlives a test, so it is put back even when the expectation below fails.
  onTestFinished(() => changeLanguage('en'))
  expect([0, 1, 1200].map(workoutCount)).toEqual(texts)
})

test('a range to search for is written as one does in French', async () => {
  await changeLanguage('fr-CA')
  onTestFinished(() => changeLanguage('en'))
  const screen = its.page.run(() => of.registry.make(SearchConditionEditController))
  const range = { distance: DistanceSearchOption.CUSTOM, customMinDistance: 2.5, customMaxDistance: 10.25 }
  Object.assign(screen.searchSetting, range)
  // The decimal comma applies to both ends of the range; the third condition is the distance.
  expect(screen.conditions[2].text).toBe('2,5 - 10,25 mi')
})
