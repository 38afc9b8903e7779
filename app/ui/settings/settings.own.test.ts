/*
 * Tests the screens for app settings, profile and linked services against a sandbox of phone and
 * web. Four numbered routes are put on the history before each test, so the current route's number
 * tells how many screens have been left since. The tests open a screen, change something, hold or
 * refuse the web's answer where timing matters, and compare the language, the dialogs and that
 * number. The back key is pressed as a real event, which shows when a screen holds it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { Deferred } from '@/base/Deferred'
import { pageLocation } from '@/base/location'
import { openModals } from '@/base/modals'
import { currentLanguage } from '@/base/translation'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { ApplicationSettingController } from './ApplicationSettingController'
import { LinkApplicationSettingController } from './LinkApplicationSettingController'
import { ProfileSettingController } from './ProfileSettingController'

const { its, datastore, main, web, of, shown, press } = withApp()
/** How many screens the user has left. */
const left = () => Number(of.registry.get('viewHistoryUseCaseService').currentRouteName()!.slice(1))

// Route 0 is pushed last and is the current one; a single pop leads to route 1, so left() goes
// from 0 to 1. Dialogs still open from an earlier test are closed, and the new document hears none
// of the earlier key events.
beforeEach(async () => {
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  for (const screen of ['/3', '/2', '/1', '/0']) of.registry.get('viewHistoryUseCaseService').push(screen)
  openModals.forEach((modal) => modal.close())
  vi.stubGlobal('document', new EventTarget())
  await main(datastore.setLastLoginUserId, web.user)
  await web.ask('PUT /1/~/', { language: 'en', country: 'JP' })
  await web.ask('PUT /1/halcyx/~/account/', { country_code: 'JP' })
  await web.ask('PUT /1/halcyx/~/application_config/', { language: 'en-US' })
})

const run = <Result>(act: () => Result): Result => its.page.run(act)
const isLeft = () => vi.waitFor(() => expect(left()).toBe(1))

/** A screen once it has loaded. */
async function open<Screen extends { showIndicator: boolean }>(make: () => Screen): Promise<Screen> {
  const screen = run(make)
  await vi.waitUntil(() => !screen.showIndicator)
  return screen
}

/** As the phone's own key does, which may have nothing to do now. */
async function pressBackKey(): Promise<void> {
  document.dispatchEvent(new Event('backbutton'))
  // One turn of the event loop, so that whatever the key sets off has begun before anything is
  // expected.
  await new Promise((resolve) => setTimeout(resolve))
}

test('a chosen language shows at once, and lasts only if it is stored', async () => {
  const screen = await open(() => of.registry.make(ApplicationSettingController))
  expect(screen.serviceSetting).toMatchObject({ timeStyle: '24', unitSystem: 'metric_system' })
  // Shown before anything is stored. Going back without complete puts English in its place again.
  run(() => screen.choose('language', 'ja'))
  expect(currentLanguage()).toBe('ja')
  await pressBackKey()
  expect([currentLanguage(), left()]).toEqual(['en', 1])

  const again = await open(() => of.registry.make(ApplicationSettingController))
  run(() => again.choose('language', 'ja'))
  await run(() => again.complete())
  // The second visit started at route 1, so completing it leads to route 2, this time with the new
  // language kept.
  expect([currentLanguage(), left()]).toEqual(['ja', 2])
  expect(of.registry.get('ApplicationSettingCallService').getLanguage()).toBe('ja')
})

test('who confirms a language and leaves before the web has it sees it change once, or back when it is refused', async () => {
  // The refused case comes first, while English is still the stored language; after the other one
  // it would be Japanese.
  for (const [isRefused, last] of [
    [true, 'en'],
    [false, 'ja'],
  ]) {
    const screen = await open(() => of.registry.make(ApplicationSettingController))
    run(() => screen.choose('language', 'ja'))
    const answer = web.cloud.faults.hold('PUT /1/users/')
    if (isRefused) web.cloud.faults.answer('/application_config/', new Refusal(500, 'internal_server_error'))
    const saving = run(() => screen.complete())
    await answer.isReady
    // Called directly, while the answer is still held back. The language stays as chosen until the
    // web has decided.
    run(() => screen.back())
    expect(currentLanguage()).toBe('ja')
    answer.release()
    await saving
    expect(currentLanguage()).toBe(last)
  }
})

test('settings that can’t be stored are lost, and the screen with them', async () => {
  const screen = await open(() => of.registry.make(ApplicationSettingController))
  run(() => screen.choose('language', 'ja'))
  web.cloud.faults.answer('/application_config/', new Refusal(503, 'system_maintenance'))
  await run(() => screen.complete())
  expect([currentLanguage(), shown()[0].code?.slice(0, 7)]).toEqual(['en', '61-0120'])
  // The key does nothing while the failure dialog is open. Only OK leaves the screen, and the
  // count goes from 0 to 1.
  await pressBackKey()
  expect(left()).toBe(0)
  await press('OK')
  expect(left()).toBe(1)
})

test.each([
  ['settings', () => of.registry.make(ApplicationSettingController)],
  ['profile', () => of.registry.make(ProfileSettingController)],
])('who doesn’t wait until the web has stored the %s is out at once, and hears no more of it', async (_, make) => {
  const { faults } = web.cloud
  // The count goes on from round to round, so each one compares with the number it began with.
  for (const isRefused of [true, false]) {
    const before = left()
    const screen = await open<ApplicationSettingController | ProfileSettingController>(make)
    const answer = faults.hold('PUT /1/users/')
    web.cloud.journal.length = 0
    // Both calls come in the same turn. The first has turned the indicator on by the time the
    // second looks at it, so the second returns without a request.
    const saving = run(() => Promise.all([screen.complete(), screen.complete()]))
    await answer.isReady
    // The screen's own method, since the key rests while the form is busy.
    run(() => screen.back())
    expect(left()).toBe(before + 1)
    if (isRefused) faults.answer('/account/', new Refusal(500, 'internal_server_error'))
    answer.release()
    await saving
    // Still one screen further and not two: what comes of the saving after the user has gone
    // neither opens a dialog nor takes another screen away.
    expect([shown(), left()]).toEqual([[], before + 1])
    // Two taps that came together are one.
    expect(web.cloud.journal.filter((request) => request.startsWith('PUT /1/users/'))).toHaveLength(1)
  }
})

test('a height that its row objects to is not stored; a good one is there the next time', async () => {
  const screen = await open(() => of.registry.make(ProfileSettingController))
  expect(screen.heightInput).toBe(168.5)
  // Set by hand here, as the message of a row that objects. With it, complete opens a dialog and
  // sends nothing, and the back key rests until OK.
  screen.heightValidateResult = 'Height: please enter a value'
  await run(() => screen.complete())
  await pressBackKey()
  expect(await press('OK')).toEqual(['Height: please enter a value'])
  expect(left()).toBe(0)

  screen.heightValidateResult = null
  screen.heightChanged(171)
  await run(() => screen.complete())
  await isLeft()
  // A new screen reads the height from the web again, so 171 shows that it was really stored
  // there.
  const again = await open(() => of.registry.make(ProfileSettingController))
  expect(again.heightInput).toBe(171)
})

async function openLinks(): Promise<LinkApplicationSettingController> {
  const screen = run(() => of.registry.make(LinkApplicationSettingController))
  // Both reads must be done, but the one for the switch is not waited for. A test can therefore
  // hold that one back.
  await vi.waitUntil(() => screen.isHealthAvailable && !screen.isLoading)
  return screen
}

test('the health store is linked once the user has agreed twice, and the app fetches what it has', async () => {
  its.phone.health.measure('weight', 61.5, DateTime.local())
  const screen = await openLinks()
  run(() => screen.healthCooperationCheck())
  // Has no effect while the question is open; Cancel then closes it with the screen still there.
  await pressBackKey()
  await press('Cancel')
  expect(left()).toBe(0)
  its.phone.health.askPerson = () => Promise.resolve(false)
  // Goes past the app's question, straight to the phone's. A no there is not an error: no dialog
  // is shown, and the back key works at once.
  await run(() => screen.toggleHealthCooperationEnabled())
  await pressBackKey()
  expect([screen.isCooperationEnabled, shown(), left()]).toEqual([false, [], 1])

  its.phone.health.askPerson = () => Promise.resolve(true)
  run(() => screen.healthCooperationCheck())
  await press('OK')
  await vi.waitUntil(() => screen.isCooperationEnabled)
  // The progress dialog is gone by now, because it is closed before the switch is read again.
  expect(shown()).toEqual([])

  // With the switch on, the same tap unlinks without a question. The OK below closes the message
  // about it.
  run(() => screen.healthCooperationCheck())
  expect(await press('OK')).toEqual([expect.stringContaining('no longer')])
  expect(screen.isCooperationEnabled).toBe(false)
})

test('agreeing to link ends no link that only shows after the question', async () => {
  await its.page.run(() => of.registry.get('healthPlatformUseCase').beginCooperation(true))
  const isEnabled = vi.spyOn(of.registry.get('healthPlatformUseCase'), 'isCooperationEnabled')
  const answer = new Deferred<boolean>()
  // Holds back just the screen's first read. The store is linked already, but the switch still
  // shows that it isn't, so the tap asks about linking.
  isEnabled.mockReturnValueOnce(answer.promise)
  const screen = await openLinks()
  run(() => screen.healthCooperationCheck())
  // The switch turns on while the question is open. OK must still mean linking, as decided at the
  // tap; taken from the switch now, it would unlink.
  answer.resolve(true)
  await press('OK')
  await vi.waitUntil(() => isEnabled.mock.calls.length > 1)
  // The second read says what is stored after the answer.
  expect(await isEnabled.mock.results[1].value).toBe(true)
})

test('a health store that fails leaves the row and says why, with the back key free again', async () => {
  const screen = await openLinks()
  its.phone.health.failNext(HealthError.NETWORK_ERROR)
  await run(() => screen.toggleHealthCooperationEnabled())
  expect(shown()[0].code).toBe('91-0140-0003')
  // Held while the failure is on show; after OK the same key leaves the screen, and the count goes
  // from 0 to 1.
  await pressBackKey()
  expect(left()).toBe(0)
  await press('OK')
  await pressBackKey()
  expect([screen.isCooperationEnabled, left()]).toEqual([false, 1])
})
