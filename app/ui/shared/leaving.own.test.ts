/*
 * Checks what happens when somebody leaves a screen while its work is still under way: storing,
 * loading or opening another screen. The controllers run against a sandboxed app and web, and
 * three routes are put into the history beforehand, so the route at the end tells how many steps
 * back were taken. Typically a test starts slow work without waiting for it, leaves, lets the work
 * end, and then looks at the route and at the messages shown.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutTransitionPattern } from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import { VIEW } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import { WorkoutEditMode } from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
import { AchievementController } from '@/ui/achievement/AchievementController'
import { BodyConditionEditController } from '@/ui/body-condition/body-condition-edit/BodyConditionEditController'
import { DashboardEditController } from '@/ui/dashboard/dashboard-edit/DashboardEditController'
import type { CopyScreen } from '@/ui/export-data/CopyScreen'
import { CopyToAnotherStatusController } from '@/ui/export-data/CopyToAnotherStatusController'
import { ExportDataController } from '@/ui/export-data/ExportDataController'
import { WorkoutDetailController } from '@/ui/workout-detail/WorkoutDetailController'
import { WorkoutEditController } from '@/ui/workout-edit/WorkoutEditController'
import { SearchConditionEditController } from '@/ui/workout-list/SearchConditionEditController'
import { WorkoutListIndexEditController } from '@/ui/workout-list/WorkoutListIndexEditController'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'

const { its, datastore, main, web, call, of, shown } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const get: typeof of.registry.get = (name) => run(() => of.registry.get(name))
const route = () => get('viewHistoryUseCaseService').currentRouteName()

beforeEach(() => {
  // The last test sends its back button through this; a bare EventTarget is enough for that.
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  // One step back from '/form' ends at '/second'; a step too many would show as '/first'.
  for (const name of ['/first', '/second', '/form']) get('viewHistoryUseCaseService').push(name)
})

test.each([
  [
    'cards at home',
    async () => {
      const screen = run(() => of.registry.make(DashboardEditController))
      await vi.waitUntil(() => screen.displayInformation)
      return [screen.onDonePressed, screen.leave] as const
    },
  ],
  [
    'trends',
    async () => {
      const screen = run(() => of.registry.make(BodyConditionEditController))
      await vi.waitUntil(() => screen.displayInformation)
      return [screen.onDonePressed, screen.leave] as const
    },
  ],
  [
    'columns of the list',
    async () => {
      const screen = run(() => of.registry.make(WorkoutListIndexEditController))
      await vi.waitUntil(() => screen.indexInformationList)
      return [screen.onDonePressed, screen.exitView] as const
    },
  ],
])('who goes back while the order of the %s is being stored leaves one screen', async (_, open) => {
  const [done, back] = await open()
  // Not awaited yet, so that the finished order and the way back both want to leave the same
  // screen.
  const storing = run(done)
  run(back)
  await storing
  expect(route()).toBe('/second')
})

test.each<[string, () => CopyScreen]>([
  ['/copy-to-another-status', () => of.registry.make(CopyToAnotherStatusController, {})],
  ['/export-data', () => of.registry.make(ExportDataController)],
])('who has left %s on a silent web is neither told of it on the next screen nor moved from there', async (_, make) => {
  const answer = web.cloud.faults.hold('GET /')
  // The refusal is prepared now but held back until the release, so the screen is left between its
  // request and the failure.
  web.cloud.faults.answer('GET /', new Refusal(500, 'internal_server_error'))
  const screen = run(make)
  await answer.isReady
  run(screen.back)
  answer.release()
  // Once the indicator is gone the failure has been dealt with; a check before that could pass too
  // early.
  await vi.waitUntil(() => !screen.showIndicator)
  expect([route(), shown()]).toEqual(['/second', []])
})

test('a second tap leaves no second screen', async () => {
  const search = run(() => of.registry.make(SearchConditionEditController))
  run(search.search)
  run(search.search)
  expect(route()).toBe('/second')
})

test('a workout doesn’t open behind who has gone back from its medal', async () => {
  const screen = run(() => of.registry.make(AchievementController))
  // Kept as a promise, so that going back falls into the middle of opening.
  const opening = run(() => screen.medalClick({}))
  run(screen.back)
  await opening
  // From this screen the way back leads to '/dashboard' and not to the route before.
  expect([route(), shown()]).toEqual(['/dashboard', []])
})

test('a form that is opened on the way back from a workout stays, and who doesn’t wait for it is told nothing', async () => {
  const given = Object.assign(new WorkoutInformationData(), {
    startDateTime: parseDate('2024-05-01T07:00:00+09:00'),
    measurementTime: 1800,
  })
  const { id } = await call(web.manager.registerWorkout, web.user, WorkoutEvent.RUN, given)
  // The app's own copy has the id that the web gave and the event, without start or duration.
  const local = Object.assign(new WorkoutInformationData(), { id, event: WorkoutEvent.RUN })
  const workoutId = await main(datastore.registerWorkoutInfo, web.user, local)
  run(() => get('WorkoutDetailSharedService').setTransition(WorkoutTransitionPattern.WORKOUTLIST, workoutId))
  const workout = run(() => of.registry.make(WorkoutDetailController, false))
  await vi.waitUntil(() => workout.workout)
  const placing = vi.spyOn(get('workoutListUseCaseService'), 'setWorkoutListPositionIndexWithWorkoutId')
  run(workout.back)
  await run(() => workout.onClickMenuItem(VIEW.EDIT))
  // The way back has set the position in the list by now. A step back that still followed would
  // close the form that was opened meanwhile.
  await placing.mock.results[0].value
  expect(route()).toBe('/workout-edit')

  const answer = web.cloud.faults.hold('GET /1/halcyx')
  web.cloud.faults.answer('GET /1/halcyx', new Refusal(500, 'internal_server_error'))
  const form = run(() => of.registry.make(WorkoutEditController, {}))
  await answer.isReady
  document.dispatchEvent(new Event('backbutton'))
  await vi.waitFor(() => expect(route()).toBe('/form'))
  // Another form is set up before the refusal for the old one arrives. That late failure must not
  // clear the new one's model, which the last line checks.
  run(() => get('workoutEditUseCaseService').setTransition(WorkoutEditMode.ADD_WORKOUT, {}))
  answer.release()
  await vi.waitUntil(() => !form.showIndicator)
  expect([shown(), route()]).toEqual([[], '/form'])
  expect(get('workoutEditUseCaseService').workoutEditViewModel).not.toBeNull()
})
