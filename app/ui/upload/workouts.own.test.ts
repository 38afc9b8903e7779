/*
 * Plays the workout list screen through against a simulated watch, phone and web. A typical test
 * lists seven workouts, ticks some, uploads, answers the dialog and then compares the rows that
 * are left with the flags on the watch and the rows on the web. Faults are queued just before the
 * step that they are to hit, because a fault waits for the next matching request. The helpers
 * share screen and opened, so a test that opens the screen again empties opened first.
 */
import { expect, test, vi } from 'vitest'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { WatchWorkoutListController } from './WatchWorkoutListController'

const { its, main, datastore, web, run, get, of, shown, press, pair, opened } = withPairedWatch()

let screen: WatchWorkoutListController
const memory = () => its.phone.watches.chosen.watch
const link = () => its.phone.watches.link
const fault = (fault: (typeof its.phone.watches.link.faults)[number]) => link().faults.push(fault)
const uploaded = () => memory().workouts.filter(({ flag }) => flag === UploadFlagDefine.UPLOADED).length
const onWeb = () => web.cloud.look<string>('SELECT start_datetime FROM workout WHERE session IS NULL')

function open(): void {
  screen = run(() => of.registry.make(WatchWorkoutListController))
}
/**
 * Also waits for the listing to end and for dialogs to close, so the count is a final one.
 */
const expectRows = (count: number) =>
  vi.waitFor(() => expect([screen.dataList.length, screen.isListing, shown()]).toEqual([count, false, []]))

/** A week's workouts are on the screen. */
async function list(name: string): Promise<void> {
  await pair(name)
  its.phone.watches.fill('week')
  open()
  await expectRows(7)
}
/**
 * Ticks the rows by their place on the screen and starts the upload without waiting for it, since
 * a dialog has to be answered meanwhile. Without rows it tries an upload of whatever is ticked
 * already.
 */
function upload(...rows: number[]): void {
  for (const row of rows) screen.dataList[row].checked = true
  run(() => void screen.upload())
}

/** Whatever has happened, the user is back at the watch, and nothing stands in the way. */
async function expectReturn(): Promise<void> {
  await vi.waitFor(() => expect([opened, shown()]).toEqual([['/watch'], []]))
  // Some models stay connected after the screen is left, so the expected state comes from the
  // device manager.
  const isConnected = () => link().connections.has(its.phone.watches.chosen.model.pairingId)
  await vi.waitFor(() => expect(isConnected()).toBe(get('deviceManager').isSupportedPermanentConnection()))
}

/** However often she taps. */
async function goBack(): Promise<void> {
  // Repeated because going back can have no effect while the screen is busy.
  await vi.waitFor(() => {
    run(screen.back)
    expect(opened).toHaveLength(1)
  })
  // One tap too many on purpose: expectReturn accepts a single navigation.
  run(screen.back)
  await expectReturn()
}

test.each(['T-60', 'RK-700'])(
  'a %s gives the chosen workouts one after the other, and keeps the rest',
  async (name) => {
    await list(name)
    const dates = screen.dataList.map(({ originDate }) => originDate.toMillis())
    expect(dates).toEqual(dates.toSorted((a, b) => b - a))
    // With nothing ticked the upload must not even open a dialog.
    upload()
    expect(shown()).toEqual([])

    const next = vi.spyOn(get('modalDialogService'), 'setChangeProgressItem')
    upload(0, 2, 3)
    // Must not interrupt the upload or leave the screen.
    run(screen.back)
    expect(await press('OK')).toEqual(['Your workouts have been uploaded'])
    expect(next.mock.calls).toEqual([[1], [2], [3]])
    await expectRows(4)
    // uploadCount is back at 0 because the ticked rows have gone, and four rows remain, so the
    // screen stays open.
    expect([uploaded(), onWeb().length, screen.uploadCount, opened]).toEqual([3, 3, 0, []])
    await goBack()
  },
)

test.each(['before', 'while'])(
  'what was uploaded %s the web’s data come is on the phone without a visit to home',
  async (when) => {
    await list('T-60')
    const sync = get('BackgroundSyncUiManagementService')
    // For "while" the sync is stopped at this request and the upload happens in between. For
    // "before" it is let go at once, and the sync isn't started here.
    const plans = web.cloud.faults.hold('/workout_plans')
    if (when === 'while') {
      run(() => void sync.startWebSync())
      await plans.isReady
    } else plans.release()
    upload(0)
    await press('OK')
    await expectRows(6)
    await goBack()
    plans.release()
    await vi.waitFor(async () => expect(await main(datastore.getWorkoutInfoCount, web.user, {})).toBe(1))
  },
)

test('what a background run has left half way is uploaded by hand, and the next run has nothing to do', async () => {
  await pair('T-60')
  const watch = get('watchUseCaseService')
  await run(() => watch.init())
  its.phone.watches.fill('week')
  // Holds the background run at its upload, so that the user can ask for the list in the middle of
  // it.
  const upload = web.cloud.faults.hold('POST /1/halcyx')
  run(() => get('BackgroundSyncUiManagementService').start())
  await upload.isReady
  run(() => watch.locate('syncworkoutdata'))
  upload.release()
  await vi.waitFor(() => expect(opened).toEqual(['/watch-workout-list']))
  opened.length = 0

  open()
  // Six of seven: the held workout was finished before the list opened.
  await expectRows(6)
  screen.dataList.forEach((item) => (item.checked = true))
  run(() => void screen.upload())
  await press('OK')
  // No goBack is needed, because the screen leaves by itself when its last row is settled.
  await expectReturn()
  const waiting = () => main(datastore.getWorkoutLocalIdList, web.user, [UpdateStatus.NOT_UPLOAD], -1, -1, null)
  expect([uploaded(), onWeb().length, await waiting()]).toEqual([7, 7, []])

  // From here on the journal holds just what the next run sends.
  web.cloud.journal.length = 0
  const runs = () => main(datastore.getSyncResultInfoList, web.user, null, -1, null)
  const before = (await runs()).length
  await run(() => watch.init())
  // Waits for a new entry in the sync results; without it the check for no requests could pass
  // before the run had done anything.
  await vi.waitFor(async () => expect((await runs()).length).toBeGreaterThan(before))
  expect(web.cloud.journal.filter((request) => request.includes('devicedata/workouts'))).toEqual([])
})

const refuse = (status: number, code: string) =>
  web.cloud.faults.answer('devicedata/workouts', new Refusal(status, code))

test('a workout that was damaged on its way is read anew; one that the web refuses again isn’t offered any more', async () => {
  await list('RK-700')
  // The watch's order differs from the screen's, so the newest workout is found by its index.
  const newest = memory().workouts.find(({ index }) => index === screen.dataList[0].workout.index)!
  // Overwrites the first 200 bytes and keeps the length, so the damage shows in the content alone.
  const bytes = Buffer.from(newest.bytes, 'base64').fill(0, 0, 200)
  const effect = { answer: JSON.stringify({ byteData: bytes.toString('base64') }), succeeded: true }
  fault({ action: 'getGPSMeasurementAll', after: { replies: 1 }, effect })
  upload(0, 1)
  expect(await press('OK')).toEqual(['Your workouts have been uploaded'])
  await expectRows(5)
  expect([uploaded(), onWeb().length]).toEqual([2, 2])
  // Three answers for the first two workouts: one is taken as a duplicate, the other is refused,
  // read anew and refused again. Both are flagged without a new row on the web, the other three
  // arrive: 2 + 5 flags, 2 + 3 rows.
  refuse(400, 'resource_duplicated')
  refuse(400, 'smoothing_module_output_error')
  refuse(400, 'smoothing_module_output_error')
  upload(0, 1, 2, 3, 4)
  expect(await press('OK')).toEqual([expect.stringContaining('Some of what your watch recorded couldn’t be uploaded')])
  await expectReturn()
  expect([uploaded(), onWeb().length]).toEqual([7, 5])
  expect(await main(datastore.getWorkoutDataBrokenErrorInfoCount, web.user)).toBe(0)
})

test('what the web has is not offered again, though the watch couldn’t note it', async () => {
  await list('RK-700')
  fault({ action: 'updateGPSMeasurementAllUploadFlag', times: 3, effect: { fail: 4006 } })
  upload(0)
  expect(await press('OK')).toContain('The watch couldn’t note the upload')
  // The row goes although the flag failed, because the web has the workout.
  await expectRows(6)
  await goBack()
  opened.length = 0
  open()
  await expectRows(6)
  // By now the flag has reached the watch after all.
  expect(uploaded()).toBe(1)
})

test('an upload may begin before the watch has told of everything', async () => {
  await pair('RK-700')
  its.phone.watches.fill('week')
  // The watch falls silent after four replies, so the listing hangs with a part of the rows on the
  // screen.
  fault({ action: 'getGPSMeasurementSplitLap', after: { replies: 4 }, effect: 'silence' })
  open()
  await vi.waitFor(() => expect(screen.dataList).not.toEqual([]))
  expect(screen.isListing).toBe(true)
  // Noted before the upload, since the test doesn't fix how many rows have come by then.
  const listed = screen.dataList.length
  upload(0)
  expect(await press('OK')).toEqual(['Your workouts have been uploaded'])
  await expectRows(listed - 1)
  expect(uploaded()).toBe(1)
})

const away = { fail: 3101 } as const
const always = { times: 3 }

test.each<[what: string, happen: () => void, says: string]>([
  ['it has nothing new', () => its.phone.watches.fill('new'), 'The watch has nothing new'],
  ['it is far away', () => its.phone.watches.setInRange(false), 'The watch isn’t answering'],
  ['Bluetooth is off', () => link().switchBluetooth(false), 'Turn on or allow Bluetooth to find your watch'],
  [
    'it goes away while it is being set up',
    () => fault({ action: 'setBioInfo', ...always, effect: away }),
    'The connection to the watch was lost',
  ],
  [
    'it goes away while it tells of its workouts',
    () => fault({ action: 'getGPSMeasurementSplitLap', ...always, after: { replies: 4 }, effect: away }),
    'The connection to the watch was lost',
  ],
])('who wants workouts from a watch and %s hears so and can go on', async (_, happen, says) => {
  await pair('RK-700')
  its.phone.watches.fill('week')
  happen()
  open()
  // A dialog without buttons may come first; the one that can be answered is awaited.
  await vi.waitFor(() => expect(shown().some(({ buttons }) => buttons.length)).toBe(true))
  run(screen.back)
  expect(opened).toEqual([])
  expect(await press('OK')).toContain(says)
  await expectReturn()
})

// The last column is how many of the seven rows stay. A workout that the web has already taken is
// gone even if the watch couldn't note it, hence 6 there, whereas a refusal of the first one
// leaves 7.
test.each<[what: string, happen: () => void, says: string, rows: number]>([
  [
    'the watch goes away',
    () => fault({ action: 'getGPSMeasurementAll', skip: 1, ...always, effect: away }),
    'The connection to the watch was lost',
    6,
  ],
  [
    'the watch takes no mark',
    () => fault({ action: 'updateGPSMeasurementAllUploadFlag', ...always, effect: { fail: 4006 } }),
    'The watch couldn’t note the upload',
    6,
  ],
  ['the service is closed', () => refuse(503, 'system_maintenance'), 'The service is down for maintenance', 7],
  [
    'a workout never arrives whole',
    () => {
      // Still valid JSON, but with just the first 400 characters of the workout's text.
      const answer = JSON.stringify({ byteData: memory().workouts[0].bytes.slice(0, 400) })
      const effect = { answer, succeeded: true }
      fault({ action: 'getGPSMeasurementAll', ...always, after: { replies: 1 }, effect })
    },
    'The watch isn’t answering',
    5,
  ],
  ['the web is full', () => refuse(400, 'workout_count_limit_exceeded'), 'Your online storage is full', 7],
  ['there is no network', () => (web.cloud.isReachable = false), 'No internet connection', 7],
])('when %s during an upload the user is told and keeps the rest', async (_, happen, says, rows) => {
  await list('RK-700')
  // Comes after the listing, so the fault meets the upload and not the list.
  happen()
  upload(0, 1, 2)
  expect(await press('OK')).toContain(says)
  await expectRows(rows)
  expect(opened).toEqual([])
  await goBack()
})

test('a watch that was away while the user chose is connected anew', async () => {
  await list('RK-700')
  its.phone.watches.setInRange(false)
  upload(0)
  await press('OK')
  await expectRows(7)
  its.phone.watches.setInRange(true)
  await vi.waitFor(() => {
    // Row 0 kept its tick from the failed attempt, so upload is called directly. It is repeated
    // because a call does nothing while the screen isn't free.
    run(() => void screen.upload())
    expect(shown()).not.toEqual([])
  })
  expect(await press('OK')).toEqual(['Your workouts have been uploaded'])
  await expectRows(6)
  await goBack()
})

test('a cancel stops the watch at once, and keeps what is done', async () => {
  await list('T-60')
  fault({ action: 'getGPSMeasurementAll', skip: 1, effect: 'silence' })
  upload(0, 1, 2)
  // The fault has struck and the dialog counts 2 of 3: the first workout is done, the second
  // hangs.
  await vi.waitFor(() => expect([link().faults, shown()[0]?.count]).toEqual([[], { item: 2, of: 3 }]))
  await press('Cancel')
  await expectRows(6)
  // The two workouts that weren't uploaded are still ticked, so there is time left to show.
  expect([uploaded(), screen.uploadCount > 0]).toEqual([1, true])
  await goBack()
})

test('what is on its way to the web when the user cancels is settled, and nothing else', async () => {
  await list('RK-700')
  const sending = web.cloud.faults.hold('devicedata/workouts')
  upload(0, 1)
  await sending.isReady
  await press('Cancel')
  // No buttons while the web's answer is outstanding; the second workout isn't begun.
  expect(shown()).toMatchObject([{ buttons: [] }])
  sending.release()
  await expectRows(6)
  expect([uploaded(), onWeb().length]).toEqual([1, 1])
  await goBack()
})

test('who is tired of waiting for the list goes back at once', async () => {
  await pair('T-60')
  its.phone.watches.fill('week')
  fault({ action: 'getGPSMeasurementSplitLap', after: { replies: 4 }, effect: 'silence' })
  open()
  await vi.waitFor(() => expect(screen.isListing).toBe(true))
  await goBack()
})

test.each(['connect', 'getGPSMeasurementSplitLap'])(
  'when somebody else cancels "%s" the user gets away without a word',
  async (action) => {
    await pair('RK-700')
    fault({ action, effect: 'silence' })
    open()
    // An empty fault list means that the silent request is under way, so the cancel meets it.
    await vi.waitFor(() => expect(link().faults).toEqual([]))
    run(() => get('deviceManager').cancel())
    await expectReturn()
  },
)

test("somebody else's watch is left alone", async () => {
  await pair('T-60')
  memory().userID = 'somebody else'
  open()
  expect(await press('Cancel')).toEqual([expect.stringContaining('The other person can no longer use it')])
  // Only the navigation and the dialogs are checked here; the point is that the owner stays as it
  // was.
  await vi.waitFor(() => expect([opened, shown()]).toEqual([['/watch'], []]))
  expect(memory().userID).toBe('somebody else')
})

test('an Android phone turns Bluetooth on by itself, unless its user refuses or it stays off', async () => {
  Object.assign(its.page, { platform: 'Android' })
  await pair('RK-700')
  its.phone.watches.fill('week')
  link().switchBluetooth(false)
  open()
  await expectRows(7)
  await goBack()

  // First the request to turn Bluetooth on fails; then it reports success, but the fault answers
  // in its place and Bluetooth stays off. Both lead back without a dialog.
  for (const effect of [{ fail: 4006 }, { answer: null, succeeded: true }]) {
    opened.length = 0
    link().switchBluetooth(false)
    fault({ action: 'setBluetoothEnabled', effect })
    open()
    await expectReturn()
  }
})

test('who has no watch any more is led back', async () => {
  // No pair() beforehand, so there is no watch to list from.
  open()
  await vi.waitFor(() => expect([opened, shown()]).toEqual([['/watch'], []]))
})
