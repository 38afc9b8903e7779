/*
 * Runs the home screen and its card editor against a simulated phone, database and web. A visit
 * makes a controller whose constructor starts the entry by itself, so the tests steer it by
 * holding, refusing or delaying answers and then wait for what appears. The start of
 * synchronisation is mocked and marks the end of an entry. Where a test makes a second screen it
 * often ends the first, which removes its listeners and closes its achievement cards.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isoDay, DateTime } from '@/base/dates'
import { Deferred } from '@/base/Deferred'
import { pageLocation } from '@/base/location'
import { openModals } from '@/base/modals'
import { Patience } from '@/base/requestSizes'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { StoreURL } from '@/domain/entity/constant/screens'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DashboardCardID } from '@/domain/usecase/dashboard/dashboardCards'
import { DashboardNoticeDisplayMethod } from '@/domain/usecase/dashboard/DashboardNoticeUseCaseServiceImplement'
import { promised } from '@/gateway/ask'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { DashboardEditController } from './dashboard-edit/DashboardEditController'
import { DashboardController } from './DashboardController'

const { its, datastore, main, web, of, shown, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const get = <Name extends Parameters<typeof of.registry.get>[0]>(name: Name) => run(() => of.registry.get(name))
const synchronise = vi.fn()
const openPage = vi.fn()
const scroller = { scrollTop: 0 }
/**
 * The extra argument becomes the last one of the constructor, after the injected services.
 */
const visit = () => run(() => of.registry.make(DashboardController, () => scroller as Element))
const today = isoDay(DateTime.local())
const { ALL_WORKOUT, DAILY_ACTIVITY } = DashboardCardID

/**
 * Both goals are exceeded, 9000 steps against 8000 and 2500 calories against 2000, so two
 * achievements are waiting.
 */
const goalsOfToday = async () => {
  const day = { date: today, steps: 9000, totalCalorieOut: 2500, serialNumber: 'a', hourItems: [] }
  await main(datastore.setSimpleActivityInfo, web.user, day)
  await main(datastore.setActivityGoalInfo, web.user, { date: today, goalSteps: 8000, goalCalorieOut: 2000 })
}
/** The entry is over once the phone may synchronise. */
async function isDone(): Promise<void> {
  // Starting the synchronisation is the last step of loadView, and it happens only if the web may
  // be asked. A test that forbids the web has to wait for something else. Clearing the calls lets
  // the same test await its next visit.
  await vi.waitFor(() => expect(synchronise).toHaveBeenCalled())
  synchronise.mockClear()
}

beforeEach(() => {
  // A real event target is needed because a test sends "resume" through the document.
  vi.stubGlobal('document', new EventTarget())
  vi.stubGlobal('window', { open: openPage })
  openPage.mockClear()
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  web.cloud.published.notices.length = 0
  // With this mark the user doesn't count as new, so an entry reads the cards at once instead of
  // loading everything first.
  get('browserStorageService').setItem('initial-web-sync', web.user)
  // The feature is loaded before one of the dashboard's services is fetched to be spied on.
  of.registry.load(DashboardController.feature)
  vi.spyOn(get('dashboardViewUseCaseService'), 'startSynchronisation').mockImplementation(synchronise)
  synchronise.mockClear()
  get('viewHistoryUseCaseService').replaceRootRoute('/dashboard')
})

test('who is new waits until everything has come, and who can’t have it now is told so and goes on', async () => {
  // Without the mark the entry takes the way of a new user, through loadDataForeground.
  get('browserStorageService').removeItem('initial-web-sync')
  web.cloud.faults.answer('/calc_workout_difference/', new Refusal(503, 'system_maintenance'))
  const screen = visit()
  await vi.waitUntil(() => screen.isLoading)
  // The failure is told after the loading has ended and the cards were read, and the entry goes on
  // once the dialog is answered.
  await press('OK')
  await isDone()
  // The first synchronisation is still required after the failure, which is why the next visit
  // tries it again.
  expect([screen.isLoading, screen.cards.length, get('dataSyncUseCaseService').requiresInitialSync()]).toEqual([
    false,
    4,
    true,
  ])
  screen.ended()
  const again = visit()
  await vi.waitUntil(() => !get('dataSyncUseCaseService').requiresInitialSync())
  await vi.waitUntil(() => !again.isLoading)
})

test('news of the house that came out since is pointed out', async () => {
  await main(datastore.setPortalNotificationChecked, web.user, true)
  // The last check lies far back, so whatever was published after it counts as unseen.
  await main(datastore.setLastPortalCheckDatetime, web.user, DateTime.fromISO('2020-01-01'))
  const screen = visit()
  await vi.waitFor(() => expect(screen.outside.noticeFlag()).toBe(true))
})

test('cards stand before the web is asked; what it says late is shown late', async () => {
  const patience = vi.spyOn(Patience, 'START', 'get' as never)
  // Short patience lets the entry go on while the answer to the notices is still held.
  patience.mockReturnValue(20 as never)
  web.cloud.published.notices.push({ value: 'Hello', url: '/app/info', importance: 1, force_update_flag: false })
  const held = web.cloud.faults.hold('/notifications/')
  const screen = visit()
  await held.isReady
  // The notices haven't been answered yet, so these cards can't have waited for them: loadView
  // awaits displayCards before it asks for news.
  expect(screen.cards.map(({ card }) => card.id)).toEqual([DAILY_ACTIVITY, ALL_WORKOUT, 10, 11])
  await isDone()
  const message = () => screen.notices.getMessage(DashboardNoticeDisplayMethod.BANNER)
  expect(message()).toBeNull()
  held.release()
  // The late answer arrives through the callback given to news.load, after the entry is over.
  await vi.waitFor(() => expect(message()).toBe('Hello'))
})

test('news that the web failed to tell come with the next visit, and newer ones when home is pulled down', async () => {
  const publish = (value: string) => {
    // Writing to the first place replaces the former notice, so there is never more than one.
    web.cloud.published.notices[0] = { value, url: '/app/info', importance: 1, force_update_flag: false }
  }
  publish('Hello')
  web.cloud.faults.answer('/notifications/', new Refusal(503, 'system_maintenance'))
  const failed = visit()
  await isDone()
  run(() => failed.ended())
  const screen = visit()
  const message = () => screen.notices.getMessage(DashboardNoticeDisplayMethod.BANNER)
  await vi.waitFor(() => expect(message()).toBe('Hello'))
  await isDone()
  publish('Hello again')
  run(() => screen.sync.pullToRefresh())
  await vi.waitFor(() => expect(message()).toBe('Hello again'))
  web.cloud.isReachable = false
  // A failed load rejects but leaves the former message in place.
  await expect(run(() => screen.notices.loadNotice())).rejects.toBeDefined()
  expect(message()).toBe('Hello again')
})

/** Another phone brings a run to the web, the first of its user. */
async function winRecords(): Promise<void> {
  // This is reckoned before the run is sent, so its result can't include the run yet.
  await run(() => get('personalRecordsDAOService').calcPersonalRecordsAchievement())
  const measured = { start_datetime: '2024-05-06T07:00:00', measure_time: 3600, distance: 12_000 }
  await web.ask('POST /1/halcyx/~/run/workouts/', measured)
}

test('a record that came while another tab was shown is told at home, also a moment after that synchronisation', async () => {
  // Without the web the entry never starts a synchronisation, so this test waits for the dialog
  // instead of isDone.
  vi.spyOn(get('dataSyncUseCaseService'), 'getCanIos13WebSync').mockResolvedValue(false)
  await winRecords()
  visit()
  await vi.waitUntil(() => openModals.length)
})

test('whoever has a look elsewhere while the web is asked for records is told on the way back', async () => {
  await winRecords()
  vi.spyOn(Patience, 'START', 'get' as never).mockReturnValue(20 as never)
  const held = web.cloud.faults.hold('/calc_records_achievement/')
  const left = visit()
  await held.isReady
  await isDone()
  // The screen is left while the records are still unanswered; the answer is released only after
  // the second visit has finished its entry.
  run(left.calendarTabClickedAction)
  run(() => left.ended())
  run(() => get('viewHistoryUseCaseService').replaceRootRoute('/dashboard'))
  visit()
  await isDone()
  held.release()
  await vi.waitUntil(() => openModals.length)
})

test('goals of the day are praised one by one, and each only once', async () => {
  await goalsOfToday()
  const screen = visit()
  const cards = () => openModals.map(({ values }) => values as { clickAction: () => void })
  await vi.waitUntil(() => cards().length === 2)
  // Only the second card is clicked. The first is closed by ended without having been clicked, so
  // it must come back on the next visit.
  run(cards()[1].clickAction)
  // Whoever leaves finds the other one again.
  run(() => screen.ended())
  expect(cards()).toEqual([])
  const again = visit()
  await vi.waitUntil(() => cards().length === 1)
  run(cards()[0].clickAction)
  await isDone()
  run(() => again.ended())
  visit()
  await isDone()
  expect(cards()).toEqual([])
})

test.each([
  [
    'reached goals',
    async () => {
      // The goals have to be stored first, or there would be no achievement to ask about.
      await goalsOfToday()
      return vi.spyOn(get('activityEditDataService'), 'canNotifyAchievement')
    },
  ],
  ['new firmware', () => vi.spyOn(get('firmwareUpdateService'), 'isShowFirmWareUpdateDialog')],
])('whoever leaves while the phone looks for %s is told nothing on the next screen', async (_, prepare) => {
  // The check stays open until the test resolves it, which leaves time to change the screen in
  // between.
  const found = new Deferred<boolean>()
  const look = (await prepare()).mockReturnValueOnce(found.promise)
  const screen = visit()
  await vi.waitFor(() => expect(look).toHaveBeenCalled())
  run(screen.calendarTabClickedAction)
  // The answer is yes, but by now isHere no longer holds for the dashboard, so nothing may open.
  // The entry still runs to its end, which isDone relies on.
  found.resolve(true)
  await isDone()
  expect(openModals).toEqual([])
})

test.each([
  ['T-60', 'Would you like to update your watch now?'],
  ['RK-700', 'You need a computer to update this watch. Would you like to see how?'],
])('the question for new firmware says how a %s is updated', async (name, says) => {
  const { pairingId, advertisedName } = its.phone.watches.choose(name)
  const watch = promised(get('deviceManager'))
  await run(() => watch.connect(pairingId, advertisedName))
  // The pairing is saved before the visit, so that the question can depend on which watch is
  // paired.
  await run(() => watch.savePairing())
  vi.spyOn(get('firmwareUpdateService'), 'isShowFirmWareUpdateDialog').mockResolvedValueOnce(true)
  visit()
  expect(await press('Cancel')).toEqual([says])
})

test('what the background page has given up is told once', async () => {
  await main(datastore.setWorkoutDataBrokenErrorInfo, web.user, 1, DateTime.now())
  visit()
  expect(await press('OK')).toEqual([expect.stringContaining('couldn’t be uploaded')])
  // The second visit finds nothing to tell, so the first one has used up the stored error.
  visit()
  await isDone()
  expect(shown()).toEqual([])
})

test('an update is demanded each time, and leads to the store', async () => {
  web.cloud.published.notices.push({ value: 'Update!', url: '', importance: 1, force_update_flag: true })
  visit()
  expect(await press('OK')).toEqual(['Update!'])
  await isDone()
  expect(openPage).toHaveBeenCalledWith(StoreURL.iOS, '_external_browser', '')
  expect(shown()).toEqual([])
})

test('nothing stands below the cards until they do, and also where they can’t be read', async () => {
  const read = new Deferred<never>()
  const reading = vi.spyOn(get('dashboardDisplayUseCaseService'), 'getCardData').mockReturnValueOnce(read.promise)
  const screen = visit()
  await vi.waitFor(() => expect(reading).toHaveBeenCalled())
  // There were no cards from before, so this starts as false. It turns true after the try block,
  // whether the read succeeded or not.
  expect(screen.areCardsKnown).toBe(false)
  read.reject(new DatastoreComponentServiceError())
  await vi.waitFor(() => expect(screen.areCardsKnown).toBe(true))
})

test('a database that can’t be read is told, and the former cards stay', async () => {
  const screen = visit()
  await isDone()
  const { cards } = screen
  vi.spyOn(get('workoutDAOService'), 'getWorkouts').mockRejectedValue(new DatastoreComponentServiceError())
  // A report of changes leads through hearOfSync to refresh, and so to the read that now fails.
  run(() => get('BackgroundSyncUiManagementService')['tellScreen'](true))
  await press('OK')
  // It must be the very same array, since displayCards assigns only after a successful read.
  expect(screen.cards).toBe(cards)
})

test('a phone without Bluetooth says so as long as there is a watch, and can switch it on', async () => {
  const watch = get('deviceManager')
  // Any pairing information at all makes the phone count as one that has a watch.
  vi.spyOn(watch, 'getPairingInformation').mockImplementation((success) => success?.({} as never))
  its.phone.watches.link.switchBluetooth(false)
  const screen = visit()
  await vi.waitFor(() => expect(screen.lastUpdate?.text).toBe('STR_DASHBOARD-110'))
  Object.assign(its.page, { platform: 'Android' })
  // While the Bluetooth message stands, this press asks for Bluetooth instead of opening the
  // synchronisation details.
  run(() => screen.onUpdateInformationPressed())
  await vi.waitFor(() => expect(screen.lastUpdate?.text).not.toBe('STR_DASHBOARD-110'))
})

test('whoever comes back to the app finds this day, and how long ago the last synchronisation was', async () => {
  const syncEndDatetime = DateTime.now().minus({ hours: 2 })
  await main(datastore.setSyncResultInfo, web.user, Object.assign(new SyncResultInformationData(), { syncEndDatetime }))
  const screen = visit()
  await isDone()
  // Stored after the entry has read its cards, so the 9000 steps can only appear if "resume" makes
  // the screen read again.
  await goalsOfToday()
  run(() => document.dispatchEvent(new Event('resume')))
  await vi.waitFor(() => expect(screen.cards[0]).toMatchObject({ day: { steps: [9000] } }))
  await vi.waitFor(() => expect(screen.lastUpdate?.date).toBe('2 hours ago'))
})

test('what the watch brings by itself is shown at once, also when the last synchronisation was a moment ago', async () => {
  vi.spyOn(get('dataSyncUseCaseService'), 'getCanIos13WebSync').mockResolvedValue(false)
  const sync = get('BackgroundSyncUiManagementService')
  const listen = vi.spyOn(sync, 'setPostSyncAction')
  const screen = visit()
  // The listener is set partway through the entry; a report before that wouldn't reach this
  // screen.
  await vi.waitFor(() => expect(listen).toHaveBeenCalled())
  await goalsOfToday()
  run(() => sync['tellScreen'](true))
  await vi.waitFor(() => expect(screen.cards[0]).toMatchObject({ day: { steps: [9000] } }))
})

test('the chosen cards come in their order; a choice that isn’t kept is told', async () => {
  const history = get('viewHistoryUseCaseService')
  const edit = async () => {
    history.push('/dashboard-edit')
    const screen = run(() => of.registry.make(DashboardEditController))
    await vi.waitUntil(() => screen.displayInformation)
    return screen
  }
  const screen = await edit()
  // The medal row goes from place 17 to the top and pushes the daily activity to place 1, so the
  // next click switches that one off.
  run(() => screen.move(17, 0))
  run(() => screen.onClickItem(1))
  await run(screen.onDonePressed)
  const cards = await run(() => get('dashboardDisplayUseCaseService').getCardData())
  expect(cards.map(({ card }) => card.id)).toEqual([DashboardCardID.MEDAL, ALL_WORKOUT, DashboardCardID.WORKOUT_PLAN])

  vi.spyOn(get('cardDisplayConfigListDAOService'), 'setList').mockRejectedValue(new DatastoreComponentServiceError())
  // This isn't awaited yet, because it stays pending until the dialog is answered.
  const stored = run((await edit()).onDonePressed)
  await vi.waitUntil(() => shown().length)
  // The editor has already gone while the failure is being told, as onDonePressed leaves before it
  // opens the dialog.
  expect(history.currentRouteName()).not.toBe('/dashboard-edit')
  await press('OK')
  await stored
})
