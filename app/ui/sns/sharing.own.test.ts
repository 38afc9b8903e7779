/*
 * Checks that a workout's post carries a web address only while others may see the workout, and
 * that the screen copes with refused or silent requests. The setup registers a run on the
 * sandboxed web, copies it to the phone and opens the screen on it. Two variables steer each test:
 * `decide` settles the fate of requests to the cloud, and `sheet` receives what the phone would
 * ask the user. post() goes through the controller and returns the message, whose address find()
 * then really fetches.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import type { Registry } from '@/base/registry'
import { ServerSettings } from '@/base/ServerSettings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutEditMode } from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
import { Refusal } from '@sandbox/cloud/Refusal'
import { decideOnCloud, type Decide } from '@sandbox/fates'
import type { MediaQuestion } from '@sandbox/phone/media/Media'
import { withApp } from '@sandbox/withApp'
import { SnsEditController } from './SnsEditController'

const { its, web, call, of, press, shown } = withApp()
const get: Registry['get'] = (name) => of.registry.get(name)
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const { UPDATE_WORKOUT } = WorkoutEditMode
let screen: SnsEditController
let sheet: (question: MediaQuestion) => void
let decide: Decide

beforeEach(async () => {
  decide = () => {}
  // Wrapped in a function so that a test can replace `decide` later; passing the variable itself
  // would fix its first value.
  decideOnCloud(web.cloud, (asked) => decide(asked))
  its.phone.media.askPerson = (question) => {
    sheet(question)
    return Promise.resolve({ succeeded: true })
  }
  // In UTC this is still 31 May, 22:30, while the post is expected to say 2024/06/01. The other
  // values show up there as well: 5000 metres as 3.107 mi and 1800 seconds as 0:30:00.
  const startDateTime = parseDate('2024-06-01T07:30:00+09:00')
  const run = { name: 'Round the lake', startDateTime, measurementTime: 1800, distance: 5000 }
  const record = Object.assign(new WorkoutInformationData(), run)
  const { id } = await call(web.manager.registerWorkout, web.user, WorkoutEvent.RUN, record)
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  for (const name of ['/workout-list', '/workout-detail', '/sns-edit']) get('viewHistoryUseCaseService').push(name)
  await asMain(async () => {
    const workouts = get('workoutDAOService')
    // The phone gives the workout an id of its own, and both transitions below need that one, not
    // the web's.
    const [workoutId] = await workouts.addWorkouts(await workouts.fetchWorkouts(WorkoutEvent.RUN, [id!]))
    get('WorkoutDetailSharedService').setTransition(null, workoutId)
    // Has to come before the controller is made, whose constructor already asks the editing
    // service and starts to read.
    get('workoutEditUseCaseService').setTransition(UPDATE_WORKOUT, { workoutIdOrMultiSportsId: workoutId })
    screen = of.registry.make(SnsEditController)
  })
  await rest()
})
const rest = () => vi.waitUntil(() => !screen.showIndicator)
const post = async (): Promise<string> => {
  // The promise's executor runs at once, so `sheet` is set before contribution() can open the
  // share sheet.
  const opened = new Promise<MediaQuestion>((resolve) => (sheet = resolve))
  void asMain(() => screen.contribution())
  const question = await opened
  return (question.kind === 'share' && question.message) || ''
}
/** As often as the phone allows. */
const laterPost = async (): Promise<string> => {
  await vi.waitUntil(() => !(get('socialsharing') as unknown as { processFlg: boolean }).processFlg)
  return post()
}
const find = async (message: string): Promise<number> => {
  // Takes everything from http up to the next space; a message without an address makes the test
  // fail here.
  const address = /http\S+/.exec(message)![0]
  expect(address).toContain(`${ServerSettings.Share.SERVER_PATH}/fb_shared_workouts/`)
  return (await fetch(address)).status
}

test('a workout goes out with its page once everybody may see it, and without it when nobody may any more', async () => {
  const text = 'Round the lake, 2024/06/01, 3.107 mi, 0:30:00'
  expect(await post()).toBe(`${text} #Orvanta`)
  expect(its.phone.media.copied).toBe(`${text} #Orvanta`)
  screen.share(true)
  const open = await laterPost()
  expect(open).toContain(`${text}, http`)
  // The copied text goes without the address even when the message has one.
  expect(its.phone.media.copied).not.toContain('http')
  expect(await find(open)).toBe(200)
  screen.share(false)
  expect(await laterPost()).toBe(`${text} #Orvanta`)
  // The address posted earlier must go dead too, not just be missing from the new message.
  expect(await find(open)).toBe(404)
})

test('a workout that could not be hidden is not posted, and the next tap tries to hide it again', async () => {
  screen.share(true)
  const open = await post()
  screen.share(false)
  // Only writing is refused: the workout can still be read, but the change to hidden does not
  // arrive.
  decide = ({ name }) => (name.startsWith('PUT') ? 'refused' : undefined)
  // Stays in force until laterPost() puts its own receiver in place.
  sheet = () => expect.fail('It went out all the same')
  void asMain(() => screen.contribution())
  await press('OK')
  expect(screen.isTouched).toBe(true)
  decide = () => {}
  expect(await laterPost()).not.toContain('http')
  expect(await find(open)).toBe(404)
})

test('who doesn’t wait for a silent web goes back once, and is told nothing on the next screen', async () => {
  // Holds the answer back, so that the user can leave while the screen is still reading; once
  // released, it is an error.
  const answer = web.cloud.faults.hold('GET /1/halcyx')
  web.cloud.faults.answer('GET /1/halcyx', new Refusal(500, 'internal_server_error'))
  const again = asMain(() => {
    get('workoutEditUseCaseService').setTransition(UPDATE_WORKOUT, {
      workoutIdOrMultiSportsId: get('WorkoutDetailSharedService').getWorkoutId()!,
    })
    return of.registry.make(SnsEditController)
  })
  await answer.isReady
  // Does nothing, since the indicator is still on; otherwise the screen could leave twice.
  void asMain(() => again.complete())
  document.dispatchEvent(new Event('backbutton'))
  await vi.waitFor(() => expect(get('viewHistoryUseCaseService').currentRouteName()).toBe('/workout-detail'))
  answer.release()
  await vi.waitUntil(() => !again.showIndicator)
  // A late cancel must not pop /workout-detail as well.
  asMain(again.cancel)
  expect([get('viewHistoryUseCaseService').currentRouteName(), shown()]).toEqual(['/workout-detail', []])
})

test('Done saves also when the workout could not be read again after a post', async () => {
  let reads = 0
  // The first one belongs to the saving.
  decide = ({ name }) => (name.startsWith('GET') && ++reads > 1 ? 'refused' : undefined)
  screen.share(true)
  void asMain(() => screen.contribution())
  await press('OK')
  // The choice has been stored, although the user was told of a failure.
  expect(screen.isTouched).toBe(false)
  decide = () => {}
  screen.share(false)
  // Works because saving fetches the model itself and does not need the reading that failed.
  await asMain(() => screen.complete())
  expect(get('viewHistoryUseCaseService').currentRouteName()).toBe('/workout-detail')
})
