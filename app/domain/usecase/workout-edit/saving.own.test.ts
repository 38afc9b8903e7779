/*
 * Runs whole edits against a sandboxed web and phone, and breaks calls off on purpose. A test
 * stores or adds a workout, changes the view model of the one open edit, and completes it while
 * `decide` refuses a call or loses its answer. Then it completes again and compares what both
 * sides hold. What is at stake is that trying again neither doubles a workout nor overwrites a
 * foreign change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isoDay, localDate, parseDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import type { Registry } from '@/base/registry'
import { SettingErrorType } from '@/domain/entity/error/SettingSharedServiceError'
import type { AnyWorkoutData } from '@/domain/entity/workout/AnyWorkoutData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { SmoothWorkoutEvent, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { compareSides } from '@sandbox/cloud/compareSides'
import { decideOnCloud, decideOnPage, type Decide, type Fate } from '@sandbox/fates'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { withApp } from '@sandbox/withApp'
import { WorkoutEditMode } from './WorkoutEditUseCaseServiceImplement'

const { its, datastore, main, web, call, of } = withApp()
const get: Registry['get'] = (name) => of.registry.get(name)
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const { ADD_WORKOUT, UPDATE_WORKOUT, UPDATE_MULTI_SPORTS_SUMMARY } = WorkoutEditMode
const { RUN, TRAILRUN, POOL_SWIM, MULTI_SPORTS, MULTI_BIKE } = WorkoutEvent
const edit = () => get('workoutEditUseCaseService')
/**
 * What becomes of a call, asked anew at each one: 'refused', 'lost', or nothing for a call that
 * goes through. A test switches it by assignment in the middle of an edit.
 */
let decide: Decide

// Back to letting all through, so that a fate from one test doesn't reach into the next.
beforeEach(() => {
  decide = () => {}
  decideOnCloud(web.cloud, (asked) => decide(asked))
  decideOnPage(its.page, (asked) => decide(asked))
})

/**
 * Gives back the model of the edit itself, not a copy: what a test assigns to it is what
 * `complete` saves.
 */
const open = (mode: WorkoutEditMode, workoutIdOrMultiSportsId?: number) =>
  asMain(() => {
    // The sport only counts for a new workout, whose model is made right here; the other modes
    // read theirs in the next call.
    edit().setTransition(mode, { workoutIdOrMultiSportsId, workoutEvent: RUN })
    return edit().getWorkoutEditViewModelAsync()
  })
const complete = () => asMain(() => edit().complete())
/**
 * Day and clock are two fields of the model, and one text fills both.
 */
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
  // The web answers with its own id, but an edit is opened by that of the phone. So the run is
  // fetched from the web and stored, which gives the local id.
  const workouts = get('workoutDAOService')
  const [workoutId] = await asMain(async () => workouts.addWorkouts(await workouts.fetchWorkouts(RUN, [id!])))
  return workoutId
}
async function changeSport(start: string): Promise<void> {
  // The stored run has 5000 metres, so 8000 shows later that the change came through along with
  // the sport.
  const changes = { name: 'Hills', event: TRAILRUN, meterDistance: 8000 }
  Object.assign(await open(UPDATE_WORKOUT, await store(start)), changes)
}
async function renameSession(start: string): Promise<void> {
  const session = { startDateTime: parseDate(start), measurementTime: 5400, distance: 8000 }
  const given = Object.assign(new MultiSportsInformationData(), session)
  const { id } = await call(web.manager.registerMultiSportsWorkout, web.user, given)
  // Fetched from the web before it is stored, so that the phone holds the session as the web has
  // it.
  const [multisports] = await asMain(() => get('workoutDAOService').fetchWorkouts(MULTI_SPORTS, [id!]))
  const localId = await main(datastore.registerMultiSportsInfo, web.user, multisports)
  Object.assign(await open(UPDATE_MULTI_SPORTS_SUMMARY, localId), { name: 'Hills' })
}
/** What the phone has, which must be what the web has. */
async function stored(): Promise<(AnyWorkoutData | null)[]> {
  // The comparison is a check of its own: a test that calls this also fails when the two sides
  // differ.
  const { web: online, phone } = await asMain(() => compareSides(get))
  expect(phone.workouts).toEqual(online.workouts)
  const ids = await asMain(() => get('workoutDAOService').getIDList())
  const find = async (id: string) =>
    (await main(datastore.getWorkoutInfoWithId, id)) ?? (await main(datastore.getMultiSportsInfoWithId, id))
  return Promise.all(ids.map(find))
}
/**
 * Goes by the start of the name, so 'POST' hits every POST to the web, and it holds until `decide`
 * is set again.
 */
const loseAnswerTo = (method: string) => {
  decide = ({ name }) => (name.startsWith(method) ? 'lost' : undefined)
}

// One undisturbed save first notes which calls are made. Then the save is repeated once for each
// way in which one of them can fail.
test.each([
  ['a new workout', addByHand],
  ['a changed sport', changeSport],
  ['a session', renameSession],
])('wherever saving %s breaks off, Done tapped again brings it to its end', async (_, prepare) => {
  const calls: string[] = []
  await prepare('2024-01-01')
  // Set only after the preparation, so that just the calls of the save are noted. `void` makes the
  // answer `undefined`, which lets them through.
  decide = ({ name }) => void calls.push(name)
  await complete()
  // What only asks leaves nothing behind.
  const fatesOf = (name: string): Fate[] => (/^GET |\.get/.test(name) ? ['refused'] : ['refused', 'lost'])
  // A name counts at its first place only: of A, B, A the third is left out, while A is broken off
  // at 0 and B at 1.
  const cases = calls.flatMap((name, at) =>
    calls.indexOf(name) < at ? [] : fatesOf(name).map((fate) => ({ at, fate })),
  )
  for (const [index, { at, fate }] of cases.entries()) {
    decide = () => {}
    // Each case has a day of its own, from January 2nd on, as two workouts of one time would be
    // refused as duplicates.
    await prepare(isoDay(localDate('2024-01-02')!.plus({ days: index })))
    let count = 0
    decide = () => (count++ === at ? fate : undefined)
    // A save can succeed in spite of the fate, as when only the medals fail, which is merely
    // logged. The edit is over then, and completing it again would reject.
    const isSaved = await complete().then(
      () => true,
      () => false,
    )
    decide = () => {}
    if (!isSaved) await complete()
  }
  const workouts = await stored()
  // One for each case and one for the undisturbed save: more would be doubles, fewer would be
  // losses.
  expect(workouts).toHaveLength(cases.length + 1)
  for (const workout of workouts) expect(workout).toMatchObject({ name: 'Hills', distance: 8000 })
})

// The first try reaches the web at 7:00 and only its answer is lost. Changed to 9:00, the second
// try must find that workout by what was sent and not by what the form says now. A synchronisation
// in between mustn't make it look like an older one; the ids known before the first sending see to
// that.
test.each([
  ['at another time', 9, false],
  ['at another time, once a synchronisation has brought it', 9, true],
  ['once a synchronisation has brought it', 7, true],
])('a workout whose answer got lost is the same one %s, and two taps add one', async (_, hour, isSynchronised) => {
  await addByHand('2024-03-10T07:00')
  loseAnswerTo('POST')
  await expect(complete()).rejects.toBeDefined()
  decide = () => {}
  if (isSynchronised) await asMain(() => get('dataSyncUseCaseService').syncWorkoutData())
  Object.assign(edit().workoutEditViewModel!, startAt(`2024-03-10T0${hour}:00`))
  // The second call gets the promise of the save that is under way, so nothing is sent twice.
  await Promise.all([complete(), complete()])
  expect((await stored()).map((workout) => workout!.startDateTime!.hour)).toEqual([hour])
})

// Name and rank were sent, so both leave `opened` and are sent again, even the name that now
// equals the stored one. The note was never changed here and stays out, so that of the other phone
// survives.
test('after a failure only what was changed here goes to the web, also when it is changed back', async () => {
  const workoutId = await store('2024-03-10T07:00')
  const { id } = (await main(datastore.getWorkoutInfoWithWorkoutId, workoutId))!
  Object.assign(await open(UPDATE_WORKOUT, workoutId), { name: 'Hills', rank: 3 })
  loseAnswerTo('PUT')
  await expect(complete()).rejects.toBeDefined()
  decide = () => {}
  await web.ask(`PUT /1/halcyx/~/run/workouts/${id}/`, { note: 'From the other phone' })
  edit().workoutEditViewModel!.name = 'Along the river'
  await complete()
  expect(await stored()).toMatchObject([{ name: 'Along the river', rank: 3, note: 'From the other phone' }])
})

// Name, duration and minute are those of the stored run, and only the distance tells them apart.
// As the POST was refused, taking that run for the one sent would overwrite its 5000 metres; its
// id is among the older ones, so the second try adds another.
test('a workout that never arrived is no older one of that minute', async () => {
  await store('2024-03-10T07:00:20')
  await addByHand('2024-03-10T07:00')
  Object.assign(edit().workoutEditViewModel!, { name: 'Along the river', measurementTime: 1800 })
  decide = ({ name }) => (name.startsWith('POST') ? 'refused' : undefined)
  await expect(complete()).rejects.toBeDefined()
  decide = () => {}
  await complete()
  expect((await stored()).map((workout) => workout!.distance)).toEqual([5000, 8000])
})

test('a workout that arrived as a run, and was a swim, is there once', async () => {
  await addByHand('2024-03-10T07:00')
  // The first round leaves a run on the web that the form doesn't know of. The second, now as a
  // swim, gets as far as the DELETE and loses that answer. The last save has to cope with what
  // both left behind.
  for (const method of ['POST', 'DELETE']) {
    loseAnswerTo(method)
    await expect(complete()).rejects.toBeDefined()
    edit().workoutEditViewModel!.event = POOL_SWIM
  }
  decide = () => {}
  await complete()
  expect(await stored()).toMatchObject([{ name: 'Hills', event: POOL_SWIM, distance: 8000 }])
})

test('what was changed or deleted elsewhere is said to be so, and a synchronisation mends it', async () => {
  const [changed, deleted] = [await store('2024-03-10T07:00'), await store('2024-03-11T07:00')]
  const idOf = async (workoutId: number) => (await main(datastore.getWorkoutInfoWithWorkoutId, workoutId))!.id
  await web.ask(`PUT /1/halcyx/~/run/workouts/${await idOf(changed)}/`, { event: TRAILRUN })
  await web.ask(`DELETE /1/halcyx/~/run/workouts/${await idOf(deleted)}/`)
  await renameSession('2024-03-12')
  const [session] = await main(datastore.getMultiSportsInfoList, web.user, {
    limit: -1,
    offset: 0,
  })
  await web.ask(`DELETE /1/halcyx/~/multisports/workouts/${session.id}/`)
  const sync = get('dataSyncUseCaseService')
  for (const [mode, id] of [
    [UPDATE_WORKOUT, changed],
    [UPDATE_WORKOUT, deleted],
    [UPDATE_MULTI_SPORTS_SUMMARY, session.multiSportsId!],
  ]) {
    // Cleared before each try, so that the flag is proven to come from this very failure.
    sync.clearNeedDataSync()
    await expect(open(mode, id)).rejects.toMatchObject({ type: SettingErrorType.WEB_CHANGED_ELSEWHERE })
    expect(sync.getNeedDataSync()).toBe(true)
  }
  await asMain(() => sync.syncWorkoutData())
  expect(await open(UPDATE_WORKOUT, changed)).toMatchObject({ event: TRAILRUN })
  // Of the three, only the run that became a trail run is left; the deleted run and the session
  // are gone from the phone too.
  expect(await stored()).toHaveLength(1)
})

// A leg is edited like a single workout, by its local id. It must keep its id on the web and its
// distance, and so its place as the last one of the session.
test('a leg that was taken for a run becomes a ride', async () => {
  const start = parseDate('2024-03-10T07:00:00+09:00')!
  const race = makeWorkout({ sport: SmoothWorkoutEvent.MULTI_SPORTS, start, seed: 1 })
  const data = Buffer.from(writeWorkout(race)).toString('base64')
  const { id } = await web.ask<{ id: string }>('POST /1/halcyx/~/devicedata/workouts/', { data })
  await asMain(() => get('dataSyncUseCaseService').syncWorkoutData())
  const readLegs = () => asMain(() => get('workoutDAOService').getMultiSportsChildWorkoutAllInfoList(id))
  const run = (await readLegs()).at(-1)!
  Object.assign(await open(UPDATE_WORKOUT, run.workoutId!), { event: MULTI_BIKE })
  await complete()
  expect((await readLegs()).at(-1)).toMatchObject({ id: run.id, event: MULTI_BIKE, distance: run.distance })
})

test('a new workout never takes the place of another one of that time', async () => {
  await addByHand('2024-03-10T07:00')
  await complete()
  await addByHand('2024-03-10T07:00')
  // The edit stays open after this, and what was refused as a duplicate no longer counts as sent.
  // Otherwise the next try could take the first workout for its own and rename it.
  await expect(complete()).rejects.toMatchObject({ type: SettingErrorType.WEB_RESOURCE_DUPLICATED })
  Object.assign(edit().workoutEditViewModel!, { name: 'Once more', ...startAt('2024-03-10T09:30') })
  await complete()
  expect(new Set((await stored()).map((workout) => workout!.name))).toEqual(new Set(['Hills', 'Once more']))
})

// The web has the trail run already when the phone fails to write it. Opening it after the cancel
// has to work from what the phone holds and still arrive at the new sport.
test('a workout whose new sport the phone couldn’t store can be opened again', async () => {
  await changeSport('2024-03-10T07:00')
  decide = ({ name }) => (name.endsWith('updateWorkoutInfo') ? 'refused' : undefined)
  await expect(complete()).rejects.toMatchObject({ type: SettingErrorType.DB_WRITE })
  decide = () => {}
  await asMain(() => edit().cancel())
  const [workout] = await asMain(() => get('workoutDAOService').getWorkouts())
  expect(await open(UPDATE_WORKOUT, workout.workoutId!)).toMatchObject({ name: 'Hills', event: TRAILRUN })
})

// The run of March 10th is on both sides and must not be opened in place of the one that only the
// phone has, nor for 999, which the phone doesn't have.
test('what isn’t on the web, or no longer on the phone, opens no other workout', async () => {
  await store('2024-03-10T07:00')
  const local = Object.assign(new WorkoutInformationData(), {
    event: RUN,
    startDateTime: parseDate('2024-03-11T07:00'),
  })
  const workoutId = await main(datastore.registerWorkoutInfo, web.user, local)
  for (const id of [workoutId, 999]) {
    const { WEB_CHANGED_ELSEWHERE } = SettingErrorType
    await expect(open(UPDATE_WORKOUT, id)).rejects.toMatchObject({ type: WEB_CHANGED_ELSEWHERE })
  }
})

test('the list comes back to a workout that was added from it', async () => {
  for (const day of ['08', '10', '11']) await store(`2024-03-${day}T07:00`)
  // Keeps the page from being left when the location is replaced.
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  const list = get('workoutListStateService')
  list.transite(RUN)
  // This begins the edit by itself, as the list would, so the model is there without `open`.
  asMain(() => get('workoutListLocationUseCaseService').locate('/workout-edit'))
  // The 9th lies between the stored days, so the position can't be right just by pointing at
  // either end.
  Object.assign(edit().workoutEditViewModel!, startAt('2024-03-09T07:00'))
  await complete()
  expect(list.getWorkoutListPositionIndex()).toBe(3)
})
