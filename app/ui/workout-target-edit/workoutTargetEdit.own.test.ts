/*
 * Drives the controller through the app's own services against a simulated phone and web, and
 * looks at what the screen shows, what the dialogs say and what both stores hold afterwards.
 * `open` makes a screen and waits for its goals, `type` fills it in, and `press` answers the
 * dialog that follows `done`. Several tests let the request fail or something else happen in the
 * middle of it, to see which goals are kept and for whom.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { decideOnCloud, once } from '@sandbox/fates'
import { withApp } from '@sandbox/withApp'
import { WorkoutTargetEditController } from './WorkoutTargetEditController'

const { its, call, datastore, main, web, of, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')

// The settings screen lies beneath the edited one, so leaving can be told by the route name: a pop
// must end at `/target-settings`.
beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  history().push('/target-settings')
  history().push('/workout-target-edit')
})

/**
 * Without an event the parameter becomes the text 'undefined', which matches no option, so the
 * screen opens for running.
 */
async function open(event?: number): Promise<WorkoutTargetEditController> {
  const screen = run(() => of.registry.make(WorkoutTargetEditController, { event: String(event) }))
  await vi.waitUntil(() => !screen.isTransmitting)
  return screen
}
const shownIn = ({ month, week, unit }: WorkoutTargetEditController) => [month.field.text, week.field.text, unit.name]
/**
 * Null switches a goal off, while an empty string leaves it on with nothing typed. `isOn` is set
 * directly because `switch` would toggle whatever stood there and clear the text.
 */
function type(screen: WorkoutTargetEditController, month: string | null, week: string | null): void {
  for (const [goal, text] of [
    [screen.month, month],
    [screen.week, week],
  ] as const) {
    goal.isOn = text !== null
    goal.field.typed = text ?? ''
  }
}

test('every sport keeps a goal of its own, and the calendar shows it', async () => {
  const { eventInput, eventOption } = await open(99)
  expect(eventInput).toBe(WorkoutEvent.RUN)
  const now = DateTime.local()
  const term = { from: isoDay(now.startOf('month')), to: isoDay(now.endOf('month')) }
  for (const [index, { value }] of eventOption.entries()) {
    const screen = await open(value)
    expect(shownIn(screen).slice(0, 2)).toEqual(['', ''])
    // The month differs from sport to sport, so a goal saved under the wrong one would show.
    // Walking, second in the options, gets 101 km and the calendar must answer 101,000 metres;
    // pool swimming is typed in metres and keeps its number.
    type(screen, String(100 + index), '10')
    void run(() => screen.done())
    expect(await press('OK')).toEqual(['Updated'])
    const calendar = of.registry.get('workoutCalendarTermsDataUseCaseService')
    const { goal } = await run(() => calendar.getMonthlyDistanceData(term, value))
    expect(goal).toBe((100 + index) * (value === WorkoutEvent.POOL_SWIM ? 1 : 1000))
  }
  expect(shownIn(await open(WorkoutEvent.WALK))).toEqual(['101', '10', 'STR_EDITTRAININGPLAN-UNIT-KM'])
})

test('miles and yards come back as they were typed', async () => {
  vi.spyOn(of.registry.get('ApplicationSettingCallService'), 'getUnitSystem').mockReturnValue(UnitSystem.YARDPOND)
  for (const event of [WorkoutEvent.RUN, WorkoutEvent.POOL_SWIM]) {
    const screen = await open(event)
    // The number goes to metres and back into whole units, so a conversion that rounds the wrong
    // way would show 1000 or 1002 here.
    type(screen, '1001', null)
    void run(() => screen.done())
    await press('OK')
    expect(shownIn(await open(event)).slice(0, 2)).toEqual(['1001', ''])
  }
})

// In the second row both numbers are too high, and the month is named because its checks come
// first. '5.0' fails although its value is whole, and the last row passes each range but not the
// comparison.
test.each([
  ['', null, 'Month: from 1 to 99999'],
  ['100000', '10000', 'Month: from 1 to 99999'],
  [null, '10000', 'Week: from 1 to 9999'],
  [null, '5.0', 'Week: whole numbers only'],
  ['x', null, 'Month: please enter a number'],
  ['40', '50', 'The goal for the week is higher than the one for the month'],
])('%s a month and %s a week can’t be saved', async (month, week, says) => {
  const screen = await open()
  type(screen, month, week)
  void run(() => screen.done())
  expect(await press('OK')).toEqual([says])
  // With both off again nothing differs from what was loaded, so `done` simply leaves. It gets
  // that far only because closing the dialog has reset `isSaving`.
  type(screen, null, null)
  void run(() => screen.done())
  expect(history().currentRouteName()).toBe('/target-settings')
})

test('what the web doesn’t take can be sent again', async () => {
  const screen = await open()
  type(screen, '50', null)
  web.cloud.isReachable = false
  await run(() => screen.done())
  expect(await press('OK')).toContain('No internet connection')
  // The failed goal wasn't kept on the phone either: a screen opened afresh shows an empty month,
  // while the first one still holds its 50 for the next try.
  expect([history().currentRouteName(), shownIn(await open())[0]]).toEqual(['/workout-target-edit', ''])
  web.cloud.isReachable = true
  void run(() => screen.done())
  expect(await press('OK')).toEqual(['Updated'])
})

test.each([
  [{ goalDistanceMonth: 80_000, goalDistanceWeek: 20_000 }, { goalDistanceMonth: 80_000 }],
  [{ goalDistanceMonth: 0, goalDistanceWeek: 0 }, { goalDistanceMonth: 0 }],
])('what another phone has made of the month, %j, stays when the week is set here', async (elsewhere, stays) => {
  const date = isoDay(DateTime.local())
  const setElsewhere = (goal: object) => call(web.manager.setWorkoutGoal, web.user, WorkoutEvent.RUN, { date, ...goal })
  // Web and phone start with the same 100 km and 20 km. The other phone changes the web's goals
  // only after this screen has loaded, so the month shown here is out of date and must not be
  // sent.
  const before = await setElsewhere({ goalDistanceMonth: 100_000, goalDistanceWeek: 20_000 })
  await main(datastore.setWorkoutGoalInfo, web.user, before)
  const screen = await open()
  await setElsewhere(elsewhere)
  screen.week.field.typed = '30'
  decideOnCloud(web.cloud, once('POST', 'lost'))
  await run(() => screen.done())
  await press('OK')
  // The web has it nevertheless; whoever thinks better of it is heard.
  screen.week.field.typed = '20'
  // 20 is also what was loaded at the start. Had `forget` not run after the lost answer, this
  // would count as unchanged and the web would keep 30.
  void run(() => screen.done())
  await press('OK')
  const wanted = { ...stays, goalDistanceWeek: 20_000 }
  const today = { from: date, to: date }
  expect(await call(web.manager.getWorkoutGoals, web.user, WorkoutEvent.RUN, today)).toMatchObject([wanted])
  expect(await main(datastore.getWorkoutGoalInfo, web.user, WorkoutEvent.RUN, date)).toMatchObject(wanted)
})

test('a goal that is still being saved when somebody else signs in stays its owner’s', async () => {
  const screen = await open()
  type(screen, '50', null)
  const settings = of.registry.get('ApplicationSettingCallService')
  // The user changes while the request is on its way, so the goal must be stored under the id that
  // held when saving began, not the one found afterwards.
  const signIn = () => void vi.spyOn(settings, 'getUserId').mockReturnValue('next')
  decideOnCloud(web.cloud, once('POST', signIn))
  await run(() => screen.done())
  const goalOf = (user: string) => main(datastore.getWorkoutGoalInfo, user, WorkoutEvent.RUN, isoDay(DateTime.local()))
  expect([await goalOf('next'), await goalOf(web.user)]).toMatchObject([null, { goalDistanceMonth: 50_000 }])
})
