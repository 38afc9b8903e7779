/*
 * Plays the watch screen against a simulated phone, watch and web: its menu, the handover of the
 * watch between this screen and background runs, and the release of a watch. A test pairs a model,
 * lets `init` read it and taps entries by name. Requests held back at the web keep a run in the
 * middle, so that taps can land there. Since much goes on in the background, results are mostly
 * waited for rather than read at once.
 */
import { expect, test, vi } from 'vitest'
import { BackgroundSyncPermissionState as Permission } from '@/domain/entity/backgroundSync/BackgroundDefine'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { categoryList } from './watchMenu'

const { its, datastore, main, web, shown, press, run, get, pair, opened } = withPairedWatch()

const service = () => get('watchUseCaseService')
const permission = () => get('backgroundSyncManagerService').getBackgroundSyncPermissionState()
const stored = () => main(datastore.getPairingDeviceInfo, web.user)

/**
 * Pairing comes first, because `init` is what makes the service take notice of the watch.
 */
async function show(name: string): Promise<void> {
  await pair(name)
  await run(() => service().init())
}
/**
 * Answers what `locate` does: true where a screen is opened, false for activity that is sent
 * without leaving this one.
 */
const tap = (view: string) => run(() => service().locate(view))
/**
 * The flag also falls when the work fails, so this ends after a refused release as well.
 */
const settle = () => vi.waitUntil(() => !service().isTransmitting())

/** A background run that waits for an answer of the web. */
async function startRun() {
  its.phone.watches.fill('week')
  // The hold has to be in place before the run starts, or the request could slip through. The
  // caller must release it for the run to go on.
  const upload = web.cloud.faults.hold('POST /1/halcyx')
  run(() => get('BackgroundSyncUiManagementService').start())
  await upload.isReady
  return upload
}
/**
 * Counted on the watch, not on the web: a workout is flagged there once it has been uploaded.
 */
const uploaded = () =>
  its.phone.watches.chosen.watch.workouts.filter(({ flag }) => flag === UploadFlagDefine.UPLOADED).length

test.each([
  ['T-400', 4, ['syncactivitydata', 'syncworkoutdata', 'agps', 'firmware', 'cancelpairing']],
  ['RK-200', 2, ['syncactivitydata', 'syncworkoutdata', 'agps', 'firmware', 'cancelpairing']],
  ['RK-700', 2, ['syncworkoutdata', 'agps', 'firmware', 'cancelpairing']],
])('a %s offers what it can do', async (name, editors, rows) => {
  await show(name)
  expect(service().enumerateSettingsMenu()).toHaveLength(editors)
  // Compared as one list, so the order of categories and of the entries within them counts too.
  expect(categoryList.flatMap((category) => service().enumerateMenu(category)).map(({ view }) => view)).toEqual(rows)
  expect(service()).toMatchObject({ modelName: name, firmwareVersion: its.phone.watches.chosen.model.firmwareVersion })
})

test('a screen gets the watch for itself, and what it has interrupted goes on afterwards', async () => {
  await show('T-60')
  expect(permission()).toBe(Permission.SYNC_START_OK)
  const upload = await startRun()
  expect(tap('agps')).toBe(true)
  // The tap is accepted, but the screen has to wait: stopping the run takes until the held request
  // is answered.
  expect([service().isTransmitting(), opened]).toEqual([true, []])
  upload.release()
  await settle()
  expect([opened, permission()]).toEqual([['/agps'], Permission.SYNC_START_NG])
  // Taken before `init`, which lets the interrupted run go on and raises the number.
  const before = uploaded()
  await run(() => service().init())
  await vi.waitFor(() => expect(uploaded()).toBe(its.phone.watches.chosen.watch.workouts.length))
  expect(before).toBeLessThan(uploaded())
})

test('a watch that is connected for each task anew opens its screens at once', async () => {
  await show('RK-750')
  // Without a lasting connection `abortBackgroundSync` returns at once, so there is no run to wait
  // for.
  for (const view of ['agps', 'syncactivitydata', 'firmware']) expect(tap(view)).toBe(true)
  await vi.waitFor(() => expect(opened).toHaveLength(3))
  // Sorted, as the order in which the three open doesn't matter here.
  expect(opened.toSorted()).toEqual(['/agps', '/firmware-information', '/watch-activity-upload'])
})

test('activity is fetched at once, without the workouts, and then the phone goes on by itself', async () => {
  await show('T-60')
  its.phone.watches.fill('week')
  expect(tap('syncactivitydata')).toBe(false)
  await settle()
  await vi.waitFor(() => expect(permission()).toBe(Permission.SYNC_START_OK))
  expect(web.cloud.journal.join()).toContain('POST /1/wellness')
  // No run was interrupted, so none is taken up afterwards, and the workouts stay unflagged on the
  // watch.
  expect([uploaded(), opened]).toEqual([0, []])
})

test('a run that gave way to activity data, and then to a screen, goes on after both', async () => {
  await show('T-60')
  const upload = await startRun()
  const sending = web.cloud.faults.hold('POST /1/wellness')
  tap('syncactivitydata')
  upload.release()
  await sending.isReady
  // Has to land while activity is still being sent. `WatchHandover` then stops that without asking
  // for a restart of its own, and the run from the beginning stays the one to be taken up.
  tap('agps')
  sending.release()
  await settle()
  expect(opened).toEqual(['/agps'])
  await run(() => service().init())
  await vi.waitFor(() => expect(uploaded()).toBe(its.phone.watches.chosen.watch.workouts.length))
})

test.each(['T-60', 'RK-750'])('a %s is released, and another watch takes its place', async (name) => {
  await show(name)
  // Gives the cache something to lose; otherwise the empty list further down would prove nothing.
  get('CacheDataStroeService').keepInStep([{ classId: 0x2805, index: 0, body: new Uint8Array(1) }])
  tap('cancelpairing')
  await press('Cancel')
  expect(service().isPairing()).toBe(true)
  tap('cancelpairing')
  expect(await press('OK')).toEqual([
    'Unpair the watch?',
    'After that, forget it in the phone’s Bluetooth settings too.',
  ])
  await settle()
  expect([service().isPairing(), await stored(), shown()]).toEqual([false, null, []])
  expect(get('CacheDataStroeService').getSyncList()).toEqual([])
  // Has to be checked before the next pairing, which changes the chosen watch.
  expect(its.phone.watches.link.connections.has(its.phone.watches.chosen.model.pairingId)).toBe(false)
  expect(tap('pairing')).toBe(true)
  expect(opened).toEqual(['/pairing-select-Model'])
  await pair('N-450')
  its.phone.watches.fill('week')
  await run(() => service().init())
  expect(service()).toMatchObject({ modelName: 'N-450' })
  await vi.waitFor(() => expect(uploaded()).toBe(its.phone.watches.chosen.watch.workouts.length))
})

const sync = () => get('BackgroundSyncUiManagementService')

// Each case gives a way to lose touch with the watch and the call that should send the data
// without it.
test.each<[what: string, part: () => Promise<void>, synchronise: () => void]>([
  [
    'the user has another one',
    async () => {
      tap('cancelpairing')
      await press('OK')
      await settle()
      await pair('RK-700')
    },
    () => sync().startWithoutDevice(),
  ],
  ['it lies in a drawer', async () => its.phone.watches.setInRange(false), () => sync().pullToRefresh()],
])('what was taken from a watch without a network comes to the web when %s', async (_, part, synchronise) => {
  await show('T-60')
  its.phone.watches.fill('week')
  web.cloud.isReachable = false
  const waiting = () => main(datastore.getWorkoutLocalIdList, web.user, [UpdateStatus.NOT_UPLOAD], -1, -1, null)
  run(() => sync().start())
  await vi.waitFor(async () => expect(await waiting()).toHaveLength(6))
  // Picked out now, because in the first case the chosen watch is another one by the time they are
  // compared.
  const { measurements, sleeps } = its.phone.watches.chosen.watch
  // Workouts alone aren't enough to wait for: sleep must have reached the phone as well before the
  // watch goes.
  await vi.waitFor(async () =>
    expect(await main(datastore.getSleepInfoList, web.user, null, -1, 0)).toHaveLength(sleeps.length),
  )
  // Forgets what the run without a network has marked. In the first case the release has to set
  // the mark again.
  get('dataSyncUseCaseService').clearNeedDataSync()
  await part()
  web.cloud.isReachable = true
  run(synchronise)
  await vi.waitFor(async () => expect(await waiting()).toEqual([]))
  await vi.waitFor(() => expect(sync().isSynchronising).toBe(false))
  const onWeb = ['workout WHERE session IS NULL', 'pulse', 'sleep'].map((rows) =>
    web.cloud.look(`SELECT 1 FROM ${rows}`),
  )
  expect(onWeb.map(({ length }) => length)).toEqual([7, measurements.length, sleeps.length])
  expect(uploaded()).toBe(0)
})

test('a watch that can’t be released stays, and the user can go on', async () => {
  await show('T-60')
  // The watch refuses to be disconnected, so the release fails after the background run has
  // already been stopped.
  its.phone.watches.link.faults.push({ action: 'disconnect', times: 3, effect: { fail: 4008 } })
  tap('cancelpairing')
  await press('OK')
  expect(await press('OK')).toEqual(['The watch is busy', 'Wait until it has finished and try again.'])
  await settle()
  // The pairing is untouched, but background runs stay barred until the screen's next `init`
  // permits them again.
  expect([service().isPairing(), permission()]).toEqual([true, Permission.SYNC_START_NG])
  await run(() => service().init())
  await vi.waitFor(() => expect(permission()).toBe(Permission.SYNC_START_OK))
})

test('a phone whose database fails shows no watch', async () => {
  await show('T-60')
  const error = Object.assign(new DatastoreComponentServiceError(), { errorCode: 0x900002 })
  // Replaced only after `show` has found the watch, so the last expectation proves that a failed
  // reading takes it off the screen again.
  vi.spyOn(get('deviceManager'), 'getPairingInformation').mockImplementation((_, failure) => failure?.(error, null))
  await run(() => service().init())
  expect((await press('OK'))[1]).toContain('The phone is full')
  expect(service().isPairing()).toBe(false)
})
