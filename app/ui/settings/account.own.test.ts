/*
 * Runs the screens for logging out and for leaving the service against a sandbox of phone, web and
 * database. Every test starts with one user and one stored weight, makes a screen from the
 * registry, answers its dialogs by their button texts, and then looks at what is stored and where
 * the user is. Several tests step in at a named datastore call, to refuse it or to act in the
 * middle of a synchronisation. Calls into the app go through run, so that they happen within the
 * sandbox's page.
 */
import { join } from 'node:path'
import Sqlite from 'better-sqlite3'
import { beforeEach, expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { after } from '@/base/timers'
import { routeConfig } from '@/config/routeConfig'
import { Refusal } from '@sandbox/cloud/Refusal'
import { decideOnPage } from '@sandbox/fates'
import { withApp } from '@sandbox/withApp'
import { LoginController } from './LoginController'
import { ServiceWithdrawalController } from './ServiceWithdrawalController'

routeConfig(() => true)
const { its, datastore, main, web, of, shown, press } = withApp()
const password = 'long-way-up'

// The stubbed document is a bare EventTarget, enough to send the back key's event to. The one
// weight is what the tests later count as kept or deleted.
beforeEach(async () => {
  vi.stubGlobal('document', new EventTarget())
  await web.ask('PUT /1/halcyx/~/account/', { country_code: 'JP' })
  await main(datastore.setLastLoginUserId, web.user)
  await main(datastore.setBodyConditionWeight, web.user, { date: '2024-05-01', bodyWeight: 60 })
})

const run = <Result>(act: () => Result): Result => its.page.run(act)
/**
 * Polled, because the route changes only after several awaited steps that the pressed button
 * doesn't wait for.
 */
const isAtIntroduction = () =>
  vi.waitFor(() => expect(of.registry.get('viewHistoryUseCaseService').currentRouteName()).toBe('/wizard-description1'))
/**
 * The weights are looked up by the web's user ID and not by the login, so they are found after a
 * logout too.
 */
const stored = async () => ({
  user: (await main(datastore.getLoginInfo))?.userId,
  weights: (await main(datastore.getBodyConditionWeightList, web.user, null, null)).length,
})

// Cancel comes first and changes nothing, which shows that the tap alone doesn't log out. After OK
// the login is gone and the weight still counts 1.
test('who logs out is asked first, and keeps their data on the phone', async () => {
  const screen = run(() => of.registry.make(LoginController))
  run(screen.logout)
  await press('Cancel')
  expect(await stored()).toEqual({ user: web.user, weights: 1 })
  run(screen.logout)
  await press('OK')
  await isAtIntroduction()
  expect(await stored()).toEqual({ user: undefined, weights: 1 })
})

test('who can’t be logged out on a full phone hears of it, and is still there', async () => {
  await web.ask('PUT /1/halcyx/~/application_config/', { language: 'en-US' })
  await run(() => of.registry.get('ApplicationSettingCallService').update())
  // Refusing this one call makes the logout throw, so the settings are not cleared after it.
  decideOnPage(its.page, ({ name }) => (name === 'DatastoreComponent.clearLoginInfo' ? 'refused' : undefined))
  const screen = run(() => of.registry.make(LoginController))
  run(screen.logout)
  await press('OK')
  // The first OK answered the question; this one closes the failure dialog and returns its text.
  expect((await press('OK')).join()).toContain('The phone is full')
  expect(await stored()).toEqual({ user: web.user, weights: 1 })
  expect(of.registry.get('ApplicationSettingCallService').getUserId()).toBe(web.user)
})

test('home asks the watch once for each log-in', async () => {
  const get = of.registry.get.bind(of.registry)
  vi.spyOn(get('deviceManager'), 'isSupportedPermanentConnection').mockReturnValue(true)
  const start = vi.spyOn(get('backgroundSyncUseCaseService'), 'startSynchronize').mockReturnValue()
  vi.spyOn(get('backgroundSyncUseCaseService'), 'endSynchronize').mockResolvedValue()
  // Gives each visit 500 ms on the page's timers before the starts are counted.
  const visitHome = async () => {
    run(() => get('dashboardViewUseCaseService').startSynchronisation())
    await new Promise((resolve) => run(() => after(500, () => resolve(null))))
    return start.mock.calls.length
  }
  // The array's items are awaited in order. Two visits leave the count at 1; after a logout the
  // next visit makes it 2, and the fourth adds nothing.
  expect([await visitHome(), await visitHome()]).toEqual([1, 1])
  await run(() => get('loginSharedService').logout())
  expect([await visitHome(), await visitHome()]).toEqual([2, 2])
})

/** While the web's data are being stored. */
async function syncUntil(call: string, act: () => void): Promise<void> {
  // All in one unit, which is open for a while.
  for (const day of [11, 12, 13, 14, 15, 16, 17, 18, 19]) {
    // Nine workouts, from the 11th to the 19th, so there is something to store when the call is
    // reached.
    await web.ask('POST /1/halcyx/~/run/workouts/', { start_datetime: `2024-05-${day}T07:00:00`, distance: 5000 })
  }
  // The call comes more than once, and the act may happen only at the first.
  let isReached = false
  decideOnPage(its.page, ({ name }) => {
    if (isReached || name !== `DatastoreComponent.${call}`) return
    isReached = true
    return act
  })
  // The synchronisation may fail once its user is gone, so a rejection is swallowed. The check
  // after it makes sure that the act took place at all.
  await run(() => of.registry.get('dataSyncUseCaseService').syncData()).then(null, () => {})
  expect(isReached).toBe(true)
}

test('who logs out while the web’s data are being stored stays logged out', async () => {
  const screen = run(() => of.registry.make(LoginController))
  run(screen.logout)
  // The question is already open, so OK falls exactly while a workout is being registered. Storing
  // that goes on afterwards must not bring the login back.
  await syncUntil('registerWorkoutInfo', () => void press('OK'))
  await isAtIntroduction()
  expect((await stored()).user).toBeUndefined()
})

/**
 * Waits for the address, because withdrawal does nothing until it has been read.
 */
async function openWithdrawal(): Promise<ServiceWithdrawalController> {
  const screen = run(() => of.registry.make(ServiceWithdrawalController))
  await vi.waitFor(() => expect(screen.mailAddress).toBe('runner@example.com'))
  return screen
}

test('who won’t wait for a silent web before they leave the service goes back, and hears no more of it', async () => {
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  const history = of.registry.get('viewHistoryUseCaseService')
  // Two screens lie under the current one, so the back key has somewhere to go and the test can
  // tell where it went.
  for (const name of ['/first', '/login', '/service-withdrawal']) run(() => history.push(name))
  // Holds the request for the address until release, and the refusal below is what it gets then.
  // The user has left by that time.
  const answer = web.cloud.faults.hold('GET /')
  web.cloud.faults.answer('GET /', new Refusal(500, 'internal_server_error'))
  const screen = run(() => of.registry.make(ServiceWithdrawalController))
  await answer.isReady
  document.dispatchEvent(new Event('backbutton'))
  await vi.waitFor(() => expect(history.currentRouteName()).toBe('/login'))
  answer.release()
  // The reading ends even though it failed. That no dialog is shown depends on the screen's check
  // that it is still the current one.
  await vi.waitUntil(() => !screen.isReading)
  expect(shown()).toEqual([])
})

test('a password that can’t be right never leaves the phone; a wrong one is refused there', async () => {
  const screen = await openWithdrawal()
  // Too short with 7 characters, too long with 61, one with spaces, and one equal to the address:
  // a case for each rule of the screen's check.
  for (const impossible of ['seven-7', 'x'.repeat(61), 'long way up', screen.mailAddress]) {
    screen.password = impossible
    await run(screen.withdrawal)
    // A refusal of the web has a code.
    expect(shown()).toMatchObject([{ code: null }])
    await press('OK')
  }
  screen.password = 'long-way-down'
  // This one passes the screen's own check, so the refusal comes from the web, and the dialog has
  // a code.
  await run(screen.withdrawal)
  expect(shown()[0].code).toMatch(/^70-0132-/)
  await press('OK')
  expect(screen.showIndicator).toBe(false)
})

test('who leaves the service confirms it, twice while workouts are being copied, and nothing of theirs is left', async () => {
  const screen = await openWithdrawal()
  screen.password = password
  // One copy still under way brings up the second question, hence the two presses of the same
  // button.
  web.cloud.faults.answer('/workout_cooperation/', { total: 1, items: [{ status: 1 }] })
  await run(screen.withdrawal)
  await press('Leave')
  await press('Leave')
  await isAtIntroduction()
  expect((await press('OK'))[0]).toContain('deleted')
  expect(await stored()).toEqual({ user: undefined, weights: 0 })
  expect(await web.ask('GET /1/~/service/registration_state/')).toEqual({ registration_state: false })
})

test('of who leaves while the web’s data are being stored nothing is left either', async () => {
  const screen = await openWithdrawal()
  screen.password = password
  await run(screen.withdrawal)
  // The web is quick.
  vi.spyOn(screen['copies'], 'getCopyRequestStatus').mockResolvedValue(false)
  vi.spyOn(screen['login'], 'temporaryLoginCommonPFWithPassword').mockResolvedValue(web.user)
  vi.spyOn(screen['login'], 'accountWithdraw').mockResolvedValue()
  await syncUntil('registerWorkoutInfo', () => void press('Leave'))
  await isAtIntroduction()
  const database = new Sqlite(join(its.folder, 'phone.sqlite'), { readonly: true })
  // Looks for tables by their definition and not by a fixed list, so a new table with such a user
  // column is checked too.
  const tables = database.prepare<[], string>(`SELECT name FROM sqlite_schema WHERE sql LIKE '%user TEXT%'`).pluck()
  const find = (table: string) => database.prepare(`SELECT * FROM ${table} WHERE user = ?`).all(web.user)
  expect(tables.all().flatMap(find)).toEqual([])
})

test('who has left on the web can only start anew, whatever fails on the phone', async () => {
  const screen = await openWithdrawal()
  screen.password = password
  // Fails after the account is gone and the login cleared. OK closes the failure dialog, and the
  // introduction must follow all the same.
  vi.spyOn(of.registry.get('loginSharedService'), 'deleteUserAllInfo').mockRejectedValue({ errorCode: '9437185' })
  await run(screen.withdrawal)
  await press('Leave')
  await press('OK')
  await isAtIntroduction()
})
