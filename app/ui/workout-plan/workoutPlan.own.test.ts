/*
 * Tests the list and the editor of plans together, against the sandbox's web and phone. `list`,
 * `edit` and `fillNew` build on one another and take the path of a user, from the list to a form
 * that is filled in; `onWeb` and `onPhone` then read back what each side holds. Many tests let a
 * single call fail and save again, to see that both sides still agree and no plan is doubled or
 * lost.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { decideOnCloud, decideOnPage, once, type Fate } from '@sandbox/fates'
import { withApp } from '@sandbox/withApp'
import { WorkoutPlanEditController } from './WorkoutPlanEditController'
import { WorkoutPlanListController } from './WorkoutPlanListController'

const { its, call, web, of, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')

beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  // Two screens deep, so that leaving the editor comes back to the list and not to an empty
  // history.
  history().push('/target-settings')
  history().push('/workout-plan-list')
})

async function list(): Promise<WorkoutPlanListController> {
  const screen = run(() => of.registry.make(WorkoutPlanListController))
  // An empty list is truthy as well, so this also ends when there are no plans.
  await vi.waitUntil(() => screen.planList)
  return screen
}
async function edit(plan: string | null): Promise<WorkoutPlanEditController> {
  const plans = await list()
  // Notes the id and pushes the route; the controller of that route is then made by hand, as the
  // next screen.
  run(() => plans.edit(plan))
  const screen = run(() => of.registry.make(WorkoutPlanEditController))
  // The indicator goes off when loading is over, whether it worked or not.
  await vi.waitUntil(() => !screen.showIndicator)
  return screen
}
async function fillNew(name: string, distance: string): Promise<WorkoutPlanEditController> {
  const screen = await edit(null)
  screen.name = name
  // Sets the text and not the number, so that tests can also enter what is no number.
  screen.distance.typed = distance
  return screen
}
/**
 * Sorted, so that comparisons don't depend on the order in which web and phone give their plans.
 */
const namesOf = (plans: readonly { name?: string | null }[]) =>
  plans.map(({ name }) => name!).toSorted(Intl.Collator().compare)
const onWeb = async () => namesOf(await call(web.manager.getWorkoutPlans, web.user, null))
const onPhone = async () => namesOf((await list()).planList!)

test('a plan is made and changed, and its list opens again with it', async () => {
  const screen = await fillNew('A hundred', '100')
  await run(() => screen.complete())
  expect(history().currentRouteName()).toBe('/workout-plan-list')
  const [plan] = (await list()).planList!
  // 100 km are kept as 100,000 m; spread over the remaining 8 that makes 12,500 each.
  const begun = { name: 'A hundred', value: { target: 100_000, actual: 0 }, remaining: 8, requiredDistance: 12_500 }
  expect(plan).toMatchObject(begun)

  const again = await edit(plan.id)
  expect([again.name, again.distance.text]).toEqual(['A hundred', '100'])
  again.chooseEvent(WorkoutEvent.POOL_SWIM)
  // The unit of a pool swim is the metre, so the same distance now reads 100000.
  expect(again.distance.text).toBe('100000')
  again.distance.typed = '5000'
  await run(() => again.complete())
  expect((await list()).planList).toMatchObject([
    { id: plan.id, event: WorkoutEvent.POOL_SWIM, value: { target: 5000 } },
  ])
})

test('the longest plan that can be typed reaches the web', async () => {
  // The highest number the check lets through.
  const screen = await fillNew('To the moon and back', '999999')
  await run(() => screen.complete())
  expect(await onWeb()).toEqual(['To the moon and back'])
})

/** What becomes of the first call whose name has that part. */
function decideOnce(part: string, fate: Fate): void {
  // Web and phone share one decider, so the fate strikes once in all, on whichever side the
  // matching call comes first.
  const decide = once(part, fate)
  decideOnCloud(web.cloud, decide)
  decideOnPage(its.page, decide)
}

const synchronise = () => run(() => of.registry.get('dataSyncUseCaseService').syncWorkoutPlanData())

const registering = 'POST /1/halcyx'
test.each<[string, () => void]>([
  ['the answer of the web is lost', () => decideOnce(registering, 'lost')],
  ['the web never hears of it', () => decideOnce(registering, 'refused')],
  ['it can’t be read back', () => decideOnce('GET /1/halcyx', 'refused')],
  ['the phone can’t keep it', () => decideOnce('setWorkoutPlanInfo', 'refused')],
])('when %s, the next save still makes one plan', async (_, disturb) => {
  // A plan with the same name and distance is there already. What a failed save left behind
  // therefore can't be told by its content alone, and the twin must not be taken for it.
  const twin = await fillNew('Like the other', '50')
  await run(() => twin.complete())
  const screen = await fillNew('Like the other', '50')
  // Only now, or the calls that save the twin would use up the fate.
  disturb()
  await run(() => screen.complete())
  await press('OK')
  expect(history().currentRouteName()).toBe('/workout-plan-edit')
  // The second save differs from the first. If the first did reach the web, that plan has to be
  // renamed; a leftover "Like the other" would show up below as a third name.
  screen.name = 'Another'
  await run(() => screen.complete())
  expect([await onWeb(), await onPhone()]).toEqual([
    ['Another', 'Like the other'],
    ['Another', 'Like the other'],
  ])
})

// Each case gives the names expected on both sides, and a function that goes on after the failure
// and returns the screen to save from: the same one or a new one.
test.each<[string, readonly string[], (screen: WorkoutPlanEditController) => Promise<WorkoutPlanEditController>]>([
  [
    'saves again once a synchronisation has brought it, has one plan',
    ['Another'],
    async (screen) => {
      // The plan from the lost answer comes to the phone while its form is still open. The next
      // save has to change it and not add another.
      await synchronise()
      return screen
    },
  ],
  [
    'gives up and begins anew, has one plan',
    ['Another'],
    (screen) => {
      // Nothing was synchronised, so the user can't know that the first plan exists. The new form
      // then replaces it.
      run(screen.cancel)
      return edit(null)
    },
  ],
  [
    'gives up, finds it in the list and adds one more, has two',
    ['A hundred', 'Another'],
    async (screen) => {
      run(screen.cancel)
      // Here the first plan does arrive in the list before the new form is opened, so it is one
      // the user knows of and has to stay.
      await synchronise()
      return edit(null)
    },
  ],
])('who, after a lost answer, %s', async (_, expected, goOn) => {
  const screen = await fillNew('A hundred', '100')
  // The web keeps the plan, but the phone is never told.
  decideOnce(registering, 'lost')
  await run(() => screen.complete())
  await press('OK')
  const again = await goOn(screen)
  again.name = 'Another'
  again.distance.typed = '50'
  await run(() => again.complete())
  expect([await onWeb(), await onPhone()]).toEqual([expected, expected])
})

test.each([
  ['', '10', 'Name: from 1 to 50 characters'],
  ['x'.repeat(51), 'x', 'Name: from 1 to 50 characters'],
  ['Up 🏔', '10', 'Name: emoji can’t be used'],
  ['Up', '', 'Distance: please enter a value'],
  ['Up', 'x', 'Distance: please enter a number'],
  ['Up', '12.5', 'Distance: whole numbers only'],
  ['Up', '0', 'Distance: from 1 to 999999'],
])('"%s" over "%s" isn’t sent', async (name, distance, says) => {
  const screen = await fillNew(name, distance)
  await run(() => screen.complete())
  // `press` returns the texts of the dialog it closes: one message and no more.
  expect(await press('OK')).toEqual([says])
  expect(await onWeb()).toEqual([])
})

test('after a deletion that breaks off, what is left is still ticked', async () => {
  for (const name of ['One', 'Two', 'Three']) {
    const screen = await fillNew(name, '10')
    await run(() => screen.complete())
  }
  const plans = await list()
  const { deleteMode } = plans
  const ticked = () => plans.planList!.map(({ id }) => deleteMode.isTicked(id))
  deleteMode.start()
  for (const { id } of plans.planList!) deleteMode.tick(id)
  run(deleteMode.ask)
  await press('Cancel')
  // Cancel deletes nothing and leaves the ticks as they were.
  expect([deleteMode.isDeleting, ticked(), await onWeb()]).toEqual([false, [true, true, true], expect.any(Array)])

  let deletions = 0
  // Counts only deletions and refuses the second, so one plan goes and two are left.
  decideOnCloud(web.cloud, ({ name }) => (name.startsWith('DELETE') && ++deletions === 2 ? 'refused' : undefined))
  run(deleteMode.ask)
  await press('OK')
  // The first OK confirms the question, this one closes the dialog about the failure.
  await press('OK')
  await vi.waitUntil(() => plans.planList!.length < 3)
  expect([deleteMode.isOn, ticked(), (await onWeb()).length]).toEqual([true, [true, true], 2])

  // The counter has passed 2, so the remaining deletions get through, and with nothing left the
  // mode ends.
  run(deleteMode.ask)
  await press('OK')
  await vi.waitUntil(() => !deleteMode.isDeleting)
  expect([deleteMode.isOn, plans.planList, await onWeb()]).toEqual([false, [], []])
})

test('only what is changed here goes to the web, also when it is changed back after a lost answer', async () => {
  const first = await fillNew('A hundred', '100')
  await run(() => first.complete())
  const [{ id }] = (await list()).planList!
  const screen = await edit(id)
  const elsewhere = { name: 'By the river', start_date: '2030-01-01', end_date: '2030-02-01' }
  // Goes straight to the web, past the app: the open form still has the old name and days.
  await web.ask(`PUT /1/halcyx/~/workout_plans/${id}/`, elsewhere)
  screen.distance.typed = '120'
  // Set after the request above, which is a PUT too and must not be the one that is hit. The web
  // takes the 120, but the form sees a failure.
  decideOnce('PUT', 'lost')
  await run(() => screen.complete())
  await press('OK')
  // Back to the value the form was opened with. Compared with that alone nothing has changed, yet
  // the web holds 120, so the distance must be sent again, and the name and days from elsewhere
  // must survive.
  screen.distance.typed = '100'
  await run(() => screen.complete())
  const kept = { name: 'By the river', startDate: '2030-01-01', endDate: '2030-02-01', distance: 100_000 }
  expect(await call(web.manager.getWorkoutPlans, web.user, null)).toMatchObject([kept])
  expect((await list()).planList).toMatchObject([{ name: 'By the river', value: { target: 100_000 } }])
})

test('a plan in kilometres keeps its distance when only its sport is changed in miles', async () => {
  const first = await fillNew('A hundred', '100')
  await run(() => first.complete())
  const [{ id }] = (await list()).planList!
  // Switched to miles only after the plan was saved in kilometres.
  vi.spyOn(of.registry.get('ApplicationSettingCallService'), 'getUnitSystem').mockReturnValue(UnitSystem.YARDPOND)
  const screen = await edit(id)
  // 100,000 m are 62.14 miles, shown as 62.
  expect(screen.distance.text).toBe('62')
  // Two changes in a row: each has to pass on the exact meters, as a conversion from the rounded
  // number would show up in the distance below.
  for (const event of [WorkoutEvent.BIKE, WorkoutEvent.OPEN_WATER_SWIM]) screen.chooseEvent(event)
  await run(() => screen.complete())
  const kept = { event: WorkoutEvent.OPEN_WATER_SWIM, distance: 100_000 }
  expect(await call(web.manager.getWorkoutPlans, web.user, null)).toMatchObject([kept])
})

test('another sport can be chosen below a distance that is no number', async () => {
  // The space makes this no number, so there is nothing to convert and the text has to stay as
  // typed.
  const screen = await fillNew('A hundred', '10 000')
  screen.chooseEvent(WorkoutEvent.BIKE)
  expect([screen.event, screen.distance.text]).toEqual([WorkoutEvent.BIKE, '10 000'])
})

test('a plan that was deleted elsewhere goes with the synchronisation that its editing orders', async () => {
  const first = await fillNew('A hundred', '100')
  await run(() => first.complete())
  const [{ id }] = (await list()).planList!
  const screen = await edit(id)
  // Deleted on the web alone; the phone still has the plan.
  await call(web.manager.deleteWorkoutPlan, web.user, id)
  const sync = of.registry.get('dataSyncUseCaseService')
  // Cleared first, so that the flag found set below can only come from the failed save.
  sync.clearNeedDataSync()
  await run(() => screen.complete())
  expect(await press('OK')).toContain('This was changed or deleted elsewhere')
  expect(sync.getNeedDataSync()).toBe(true)
  await run(() => sync.syncData())
  expect(await onPhone()).toEqual([])
})

test('a plan that is gone meanwhile leads back', async () => {
  // Not awaited yet: the dialog has to be answered first, as the screen is left only after that.
  const screen = edit('gone')
  expect(await press('OK')).toContain('This was changed or deleted elsewhere')
  await screen
  expect(history().currentRouteName()).toBe('/workout-plan-list')
})
