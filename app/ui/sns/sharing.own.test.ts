import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import type { Registry } from '@/base/registry'
import { ServerSettings } from '@/base/ServerSettings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutEditMode } from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
import { decideOnCloud, type Decide } from '@sandbox/fates'
import type { MediaQuestion } from '@sandbox/phone/media/Media'
import { withApp } from '@sandbox/withApp'
import { SnsEditController } from './SnsEditController'

const { its, web, call, of, press } = withApp()
const get: Registry['get'] = (name) => of.registry.get(name)
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const { UPDATE_WORKOUT } = WorkoutEditMode
let screen: SnsEditController
let sheet: (question: MediaQuestion) => void
let decide: Decide

beforeEach(async () => {
  decide = () => {}
  decideOnCloud(web.cloud, (asked) => decide(asked))
  its.phone.media.askPerson = (question) => {
    sheet(question)
    return Promise.resolve({ succeeded: true })
  }
  const startDateTime = parseDate('2024-06-01T07:30:00+09:00')
  const run = { name: 'Round the lake', startDateTime, measurementTime: 1800, distance: 5000 }
  const record = Object.assign(new WorkoutInformationData(), run)
  const { id } = await call(web.manager.registerWorkout, web.user, WorkoutEvent.RUN, record)
  vi.stubGlobal('document', new EventTarget())
  await asMain(async () => {
    const workouts = get('workoutDAOService')
    const [workoutId] = await workouts.addWorkouts(await workouts.fetchWorkouts(WorkoutEvent.RUN, [id!]))
    get('WorkoutDetailSharedService').setTransition(null, workoutId)
    get('workoutEditUseCaseService').setTransition(UPDATE_WORKOUT, { workoutIdOrMultiSportsId: workoutId })
    screen = of.registry.make(SnsEditController)
  })
  await rest()
})
const rest = () => vi.waitUntil(() => !screen.showIndicator)
const post = async (): Promise<string> => {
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
  expect(its.phone.media.copied).not.toContain('http')
  expect(await find(open)).toBe(200)
  screen.share(false)
  expect(await laterPost()).toBe(`${text} #Orvanta`)
  expect(await find(open)).toBe(404)
})

test('a workout that could not be hidden is not posted, and the next tap tries to hide it again', async () => {
  screen.share(true)
  const open = await post()
  screen.share(false)
  decide = ({ name }) => (name.startsWith('PUT') ? 'refused' : undefined)
  sheet = () => expect.fail('It went out all the same')
  void asMain(() => screen.contribution())
  await press('OK')
  expect(screen.isTouched).toBe(true)
  decide = () => {}
  expect(await laterPost()).not.toContain('http')
  expect(await find(open)).toBe(404)
})

test('Done saves also when the workout could not be read again after a post', async () => {
  let reads = 0
  // The first one belongs to the saving.
  decide = ({ name }) => (name.startsWith('GET') && ++reads > 1 ? 'refused' : undefined)
  screen.share(true)
  void asMain(() => screen.contribution())
  await press('OK')
  expect(screen.isTouched).toBe(false)
  decide = () => {}
  screen.share(false)
  const left = vi.spyOn(get('viewHistoryUseCaseService'), 'pop')
  await asMain(() => screen.complete())
  expect(left).toHaveBeenCalled()
})
