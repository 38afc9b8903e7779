import { beforeEach, expect, test, vi } from 'vitest'
import { isoDay, localDate, parseDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import type { Registry } from '@/base/registry'
import { SettingErrorType } from '@/domain/entity/error/SettingSharedServiceError'
import type { AnyWorkoutData } from '@/domain/entity/workout/AnyWorkoutData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { compareSides } from '@sandbox/cloud/compareSides'
import { decideOnCloud, decideOnPage, type Decide, type Fate } from '@sandbox/fates'
import { withApp } from '@sandbox/withApp'
import { WorkoutEditMode } from './WorkoutEditUseCaseServiceImplement'

const { its, datastore, main, web, call, of } = withApp()
const get: Registry['get'] = (name) => of.registry.get(name)
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const { ADD_WORKOUT, UPDATE_WORKOUT, UPDATE_MULTI_SPORTS_SUMMARY } = WorkoutEditMode
const { RUN, TRAILRUN, MULTI_SPORTS } = WorkoutEvent
const edit = () => get('workoutEditUseCaseService')
let decide: Decide

beforeEach(() => {
  decide = () => {}
  decideOnCloud(web.cloud, (asked) => decide(asked))
  decideOnPage(its.page, (asked) => decide(asked))
})

const open = (mode: WorkoutEditMode, workoutIdOrMultiSportsId?: number) =>
  asMain(() => {
    edit().setTransition(mode, { workoutIdOrMultiSportsId, workoutEvent: RUN })
    return edit().getWorkoutEditViewModelAsync()
  })
const complete = () => asMain(() => edit().complete())
const startAt = (text: string) => ({ startDate: localDate(text), startTime: localDate(text) })
async function addByHand(start: string): Promise<void> {
  Object.assign(await open(ADD_WORKOUT), { name: 'Hills', meterDistance: 8000, ...startAt(start) })
}
/** On the web and on the phone. */
async function store(start: string): Promise<number> {
  const run = { startDateTime: parseDate(start), measurementTime: 1800, distance: 5000, name: 'Along the river' }
  const { id } = await call(
    web.manager.registerWorkout,
    web.user,
    RUN,
    Object.assign(new WorkoutInformationData(), run),
  )
  const workouts = get('workoutDAOService')
  const [workoutId] = await asMain(async () => workouts.addWorkouts(await workouts.fetchWorkouts(RUN, [id!])))
  return workoutId
}
async function changeSport(start: string): Promise<void> {
  const changes = { name: 'Hills', event: TRAILRUN, meterDistance: 8000 }
  Object.assign(await open(UPDATE_WORKOUT, await store(start)), changes)
}
async function renameSession(start: string): Promise<void> {
  const session = { startDateTime: parseDate(start), measurementTime: 5400, distance: 8000 }
  const given = Object.assign(new MultiSportsInformationData(), session)
  const { id } = await call(web.manager.registerMultiSportsWorkout, web.user, given)
  const [multisports] = await asMain(() => get('workoutDAOService').fetchWorkouts(MULTI_SPORTS, [id!]))
  const localId = await main(datastore.registerMultiSportsInfo, web.user, multisports)
  Object.assign(await open(UPDATE_MULTI_SPORTS_SUMMARY, localId), { name: 'Hills' })
}
/** What the phone has, which must be what the web has. */
async function stored(): Promise<(AnyWorkoutData | null)[]> {
  const { web: online, phone } = await asMain(() => compareSides(get))
  expect(phone.workouts).toEqual(online.workouts)
  const ids = await asMain(() => get('workoutDAOService').getIDList())
  const find = async (id: string) =>
    (await main(datastore.getWorkoutInfoWithId, id)) ?? (await main(datastore.getMultiSportsInfoWithId, id))
  return Promise.all(ids.map(find))
}
const loseAnswerTo = (method: string) => {
  decide = ({ name }) => (name.startsWith(method) ? 'lost' : undefined)
}

test.each([
  ['a new workout', addByHand],
  ['a changed sport', changeSport],
  ['a session', renameSession],
])('wherever saving %s breaks off, Done tapped again brings it to its end', async (_, prepare) => {
  const calls: string[] = []
  await prepare('2024-01-01')
  decide = ({ name }) => void calls.push(name)
  await complete()
  // What only asks leaves nothing behind.
  const fatesOf = (name: string): Fate[] => (/^GET |\.get/.test(name) ? ['refused'] : ['refused', 'lost'])
  const cases = calls.flatMap((name, at) =>
    calls.indexOf(name) < at ? [] : fatesOf(name).map((fate) => ({ at, fate })),
  )
  for (const [index, { at, fate }] of cases.entries()) {
    decide = () => {}
    await prepare(isoDay(localDate('2024-01-02')!.plus({ days: index })))
    let count = 0
    decide = () => (count++ === at ? fate : undefined)
    const isSaved = await complete().then(
      () => true,
      () => false,
    )
    decide = () => {}
    if (!isSaved) await complete()
  }
  const workouts = await stored()
  expect(workouts).toHaveLength(cases.length + 1)
  for (const workout of workouts) expect(workout).toMatchObject({ name: 'Hills', distance: 8000 })
})

test('a workout whose answer got lost is the same one at another time, and two taps add one', async () => {
  await addByHand('2024-03-10T07:00')
  loseAnswerTo('POST')
  await expect(complete()).rejects.toBeDefined()
  decide = () => {}
  Object.assign(edit().workoutEditViewModel!, startAt('2024-03-10T09:30'))
  await Promise.all([complete(), complete()])
  expect((await stored()).map((workout) => workout!.startDateTime!.hour)).toEqual([9])
})

test('a new workout never takes the place of another one of that time', async () => {
  await addByHand('2024-03-10T07:00')
  await complete()
  await addByHand('2024-03-10T07:00')
  await expect(complete()).rejects.toMatchObject({ type: SettingErrorType.WEB_RESOURCE_DUPLICATED })
  Object.assign(edit().workoutEditViewModel!, { name: 'Once more', ...startAt('2024-03-10T09:30') })
  await complete()
  expect(new Set((await stored()).map((workout) => workout!.name))).toEqual(new Set(['Hills', 'Once more']))
})

test('a workout whose new sport the phone couldn’t store can be opened again', async () => {
  await changeSport('2024-03-10T07:00')
  decide = ({ name }) => (name.endsWith('updateWorkoutInfo') ? 'refused' : undefined)
  await expect(complete()).rejects.toMatchObject({ type: SettingErrorType.DB_WRITE })
  decide = () => {}
  await asMain(() => edit().cancel())
  const [workout] = await asMain(() => get('workoutDAOService').getWorkouts())
  expect(await open(UPDATE_WORKOUT, workout.workoutId!)).toMatchObject({ name: 'Hills', event: TRAILRUN })
})

test('what isn’t on the web, or no longer on the phone, opens no other workout', async () => {
  await store('2024-03-10T07:00')
  const local = Object.assign(new WorkoutInformationData(), {
    event: RUN,
    startDateTime: parseDate('2024-03-11T07:00'),
  })
  const workoutId = await main(datastore.registerWorkoutInfo, web.user, local)
  for (const id of [workoutId, 999]) {
    await expect(open(UPDATE_WORKOUT, id)).rejects.toMatchObject({ type: SettingErrorType.WEB_OTHER })
  }
})

test('the list comes back to a workout that was added from it', async () => {
  for (const day of ['08', '10', '11']) await store(`2024-03-${day}T07:00`)
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  const list = get('workoutListStateService')
  list.transite(RUN)
  asMain(() => get('workoutListLocationUseCaseService').locate('/workout-edit'))
  Object.assign(edit().workoutEditViewModel!, startAt('2024-03-09T07:00'))
  await complete()
  expect(list.getWorkoutListPositionIndex()).toBe(3)
})
