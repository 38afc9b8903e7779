/*
 * Drives the controller of the detail screen inside the app that withApp sets up, and judges it by
 * what is left on the phone, on the web and in the view history. Before each test three runs and a
 * session of two legs are stored. A test then sets a transition, which says what is opened and
 * from where, makes a controller through open, and answers its dialogs with press.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { translate } from '@/base/translation'
import { PFDateTimeFormat } from '@/domain/entity/constant/settings'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutTransitionPattern } from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import { VIEW } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import type { WorkoutSearchData } from '@/gateway/datastore/WorkoutSearchData'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { WorkoutDetailController } from './WorkoutDetailController'

const { its, datastore, main, web, call, of, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const shared = () => of.registry.get('WorkoutDetailSharedService')
const history = () => of.registry.get('viewHistoryUseCaseService')
const { RUN, TRAILRUN, MULTI_RUN, MULTI_BIKE, MULTI_SPORTS } = WorkoutEvent
const { CALENDAR, WORKOUTLIST, DASHBOARD, ACHIEVEMENT } = WorkoutTransitionPattern

/** The phone's own numbers. */
let runs: number[]
/**
 * The whole multi-sport workout; legs holds its bike part first and its run second.
 */
let session: number
let legs: number[]

/**
 * Equal but for the day, so the order of a list follows from the days alone.
 */
const on = (day: string) => ({
  startDateTime: parseDate(`${day}T07:00:00+09:00`),
  measurementTime: 1800,
  distance: 5000,
})
const store = (members: Partial<WorkoutInformationData>) =>
  main(datastore.registerWorkoutInfo, web.user, Object.assign(new WorkoutInformationData(), members))

// The web comes first, because the phone's copy carries the id that the web gives out. The legs
// are stored on the phone alone, as children, so the web counts four workouts. Newest first, the
// phone lists runs[2], session, runs[1], runs[0].
beforeEach(async () => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  vi.spyOn(of.registry.get('ApplicationSettingCallService'), 'getDateTimeFormat').mockReturnValue(
    PFDateTimeFormat.YMD_SLASH,
  )
  runs = []
  for (const day of ['2024-05-01', '2024-05-03', '2024-05-05']) {
    const workout = Object.assign(new WorkoutInformationData(), { event: RUN, ...on(day) })
    const { id } = await call(web.manager.registerWorkout, web.user, RUN, workout)
    runs.push(await store({ id, event: RUN, ...on(day) }))
  }
  const whole = Object.assign(new MultiSportsInformationData(), { name: 'Lake', ...on('2024-05-04') })
  const { id } = await call(web.manager.registerMultiSportsWorkout, web.user, whole)
  session = await main(datastore.registerMultiSportsInfo, web.user, Object.assign(whole, { id }))
  legs = []
  for (const event of [MULTI_BIKE, MULTI_RUN])
    legs.push(await store({ event, isChildWorkout: true, ...on('2024-05-04') }))
  await main(datastore.setMultiSportsChildWorkoutIdList, session, legs)
})

async function open(isSession = false): Promise<WorkoutDetailController> {
  const screen = run(() => of.registry.make(WorkoutDetailController, isSession))
  // Ready when the workout turns out to be missing or a neighbour is known. A workout without
  // neighbours on either side would wait here until the time runs out.
  await vi.waitUntil(() => screen.workout === null || screen.prev || screen.next)
  return screen
}
const search = { limit: -1, offset: 0 } as WorkoutSearchData
/**
 * Newest first and without the legs, which the expected lists below rely on.
 */
const onPhone = async () =>
  (await main(datastore.getAllWorkoutInfoList, web.user, search)).map(({ workoutId }) => workoutId)
const countOnWeb = async () => (await call(web.manager.getWorkoutCount, web.user)).total

/** As the user does: says yes when asked. */
async function remove(screen: WorkoutDetailController): Promise<void> {
  // Not awaited, since the deletion goes on only after press has answered its question.
  void run(() => screen.onClickMenuItem(VIEW.DELETE))
  expect(await press('OK')).toEqual(['Delete this workout?'])
}

// The first screen shows runs[1]. Going to the next one and making a second controller changes the
// shared state under it, yet runs[1] must be the one that goes: the other three stay, and the web
// falls from four to three.
test('what is deleted is what the screen shows, even if another one is opened meanwhile', async () => {
  shared().setTransition(DASHBOARD, runs[1])
  const screen = await open()
  run(() => screen.onChangeWorkoutButtonPressed('next'))
  await open(true)
  await remove(screen)
  await vi.waitUntil(() => !screen.isDeleting)
  expect(await onPhone()).toEqual([runs[2], session, runs[0]])
  expect(await countOnWeb()).toBe(3)
})

test('a workout is read before its screen stands, but anew for whoever comes back from changing it', async () => {
  const details = run(() => of.registry.get('WorkoutDetailUseCaseService'))
  const read = vi.spyOn(details, 'getRecordedWorkout')
  // Looks at the workout right after the controller is made, before a read of its own could end.
  // An id therefore means that it was read ahead, undefined that it is still to come.
  const make = () => run(() => of.registry.make(WorkoutDetailController, false)).workout?.workoutId
  run(() => shared().setTransition(DASHBOARD, runs[1]))
  // The transition itself has begun this read, so its promise is there before a controller exists.
  await read.mock.results[0].value
  // What was read ahead serves one controller; the second has to read again.
  expect([make(), make()]).toEqual([runs[1], undefined])
  // Too late for its screen.
  run(() => shared().setTransition(DASHBOARD, runs[0]))
  // This time nobody has waited for the read that the transition began.
  expect(make()).toBeUndefined()
  await Promise.all(read.mock.results.map(({ value }) => value as unknown))
  // Though that read has ended by now, its result is not kept for a later controller.
  expect(make()).toBeUndefined()
})

test('a session goes as a whole', async () => {
  shared().setTransition(DASHBOARD, session)
  const screen = await open(true)
  await remove(screen)
  await vi.waitUntil(() => !screen.isDeleting)
  expect(await onPhone()).toEqual(runs.toReversed())
  // The phone's list leaves legs out, so one has to be looked up by its own number.
  expect(await main(datastore.getWorkoutInfoWithWorkoutId, legs[0])).toBeNull()
  expect(history().currentRouteName()).toBe('/dashboard')
})

test('what is another sport on the web by now is deleted there too', async () => {
  const { id } = (await main(datastore.getWorkoutInfoWithWorkoutId, runs[0]))!
  // Changes the sport on the web alone; the phone still has a RUN. The count of 3 at the end shows
  // that the deletion found it all the same.
  await web.ask(`PUT /1/halcyx/~/run/workouts/${id}/`, { event: TRAILRUN })
  shared().setTransition(DASHBOARD, runs[0])
  const screen = await open()
  await remove(screen)
  await vi.waitUntil(() => !screen.isDeleting)
  expect([await onPhone(), await countOnWeb()]).toEqual([[runs[2], session, runs[1]], 3])
})

test('when the web refuses, nothing is gone, and the screen says so and can be left', async () => {
  shared().setTransition(DASHBOARD, runs[0])
  const screen = await open()
  web.cloud.faults.answer('DELETE', new Refusal(503, 'system_maintenance'))
  await remove(screen)
  // The first OK agreed to the deletion, this one closes the message about the refusal.
  expect(await press('OK')).toContain(translate('EMSG_MAINTENANCE'))
  expect([screen.isDeleting, screen.loadingFlag]).toEqual([false, false])
  expect(await onPhone()).toContain(runs[0])
  expect(await countOnWeb()).toBe(4)
})

// The run is stored on the phone only, as not uploaded. Whichever item is chosen, one message
// appears, and neither a deletion nor a way to another screen begins.
test.each([VIEW.DELETE, VIEW.EDIT, VIEW.MEMO])('before it is on the web, "%s" only says so', async (view) => {
  const workoutId = await store({ event: RUN, updateStatus: UpdateStatus.NOT_UPLOAD, ...on('2024-05-02') })
  shared().setTransition(DASHBOARD, workoutId)
  const screen = await open()
  void run(() => screen.onClickMenuItem(view))
  expect(await press('OK')).toContain(translate('EMSG_DATA_IS_LOCAL_ONLY'))
  expect([screen.isDeleting, history().currentRouteName()]).toEqual([false, undefined])
})

test('what has reached the web while its screen was open can be edited and deleted', async () => {
  const workout = await main(datastore.getWorkoutInfoWithWorkoutId, runs[0])
  const become = (updateStatus: UpdateStatus) =>
    main(datastore.updateWorkoutInfo, Object.assign(workout!, { updateStatus }))
  // The web has had this run since beforeEach; for a while the phone's record says otherwise.
  await become(UpdateStatus.NOT_UPLOAD)
  shared().setTransition(DASHBOARD, runs[0])
  const screen = await open()
  // Changed behind the open screen, so the clicks below succeed only if they don't go by the
  // status it was opened with.
  await become(UpdateStatus.SYNCED)
  await run(() => screen.onClickMenuItem(VIEW.EDIT))
  expect(history().currentRouteName()).toBe('/workout-edit')
  await remove(screen)
  await vi.waitUntil(() => !screen.isDeleting)
  expect([await onPhone(), await countOnWeb()]).toEqual([[runs[2], session, runs[1]], 3])
})

test.each([
  [CALENDAR, '/workout-calendar'],
  [WORKOUTLIST, '/workout-list'],
  [DASHBOARD, '/dashboard'],
  [ACHIEVEMENT, '/achievement'],
])('from leg to leg and back to the session, and from there to where that was opened (%i)', async (origin, path) => {
  // Nothing here follows the route by itself: each step makes the next controller, and the shared
  // state carries over what the step before has chosen.
  shared().setTransition(origin, session)
  const whole = await open(true)
  run(() => whole.pushChildSportDetailView({ workoutId: legs[0], eventId: MULTI_BIKE }))
  const first = await open()
  expect([first.heading.title, first.prev, first.next]).toEqual([
    'Lake',
    undefined,
    { workoutId: legs[1], eventId: MULTI_RUN },
  ])
  run(() => first.onChangeWorkoutButtonPressed('next'))
  const last = await open()
  expect([last.prev?.workoutId, last.next]).toEqual([legs[0], undefined])
  run(() => last.back())
  // The route names the leg that was left, while the controller made for it shows the session.
  expect(history().currentRouteName()).toBe(`/workout-detail?workoutId=${legs[1]}&isMultiSportsAll=true`)
  const again = await open(true)
  expect(again.workout).toMatchObject({ workoutId: session, event: MULTI_SPORTS })
  run(() => again.back())
  await vi.waitFor(() => expect(history().currentRouteName()).toBe(path))
})
