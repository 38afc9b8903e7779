/*
 * Plays sign-up and log-in from the first screen to pairing, with a sandbox cloud, a phone and a
 * browser visitor. The app opens a page, which lands in `opened`; `comeBack` fills it in as the
 * user would and hands the returned address to the phone, and the flow goes on from there. Helpers
 * build on each other: `signUp` uses `goOutToSignUp`, and both ways end in a message that `goOn`
 * or `press` closes. Later tests break the way off by failures, foreign links or a closed app.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDate } from '@/base/dates'
import { changeLanguage } from '@/base/translation'
import { routeConfig } from '@/config/routeConfig'
import { SexId, UnitSystem } from '@/domain/entity/constant/settings'
import { AuthDeeplinkResultsType } from '@/gateway/appControl/AuthDeeplinkResultsType'
import { proofKey } from '@/gateway/web/proofKey'
import { HeightAndWeightInputController } from '@/ui/initial-setting/height-and-weight-input/HeightAndWeightInputController'
import { WizardDescription1Controller } from '@/ui/initial-setting/WizardDescription1Controller'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { WizardLoginUseCaseService } from './WizardLoginUseCaseService'

routeConfig(() => true)
const { its, datastore, main, web, of, shown, press } = withApp()
const newcomer = { mail: 'new@example.com', password: 'first-steps' }
const runner = { mail: 'runner@example.com', password: 'long-way-up' }

const opened: URL[] = []
beforeEach(async () => {
  opened.length = 0
  // No real browser opens. Each address is kept, so that `comeBack` can take it from here.
  vi.stubGlobal('window', { open: (address: string) => opened.push(new URL(address)) })
  // The usual user starts as registered with the service, and the phone starts with nobody signed
  // in. Tests that need something else change it themselves.
  await web.ask('PUT /1/~/service/registration_state/', { registration_state: true })
  await main(datastore.clearLoginInfo)
})

const flow = () => of.registry.get('wizardLoginUseCaseService')
const act = (step: () => unknown) => its.page.run(step)
const reach = (route: string) =>
  vi.waitFor(() => expect(of.registry.get('viewHistoryUseCaseService').currentRouteName()).toBe(route))
const loggedIn = async () => (await main(datastore.getLoginInfo))?.userId

/** What somebody does in the browser before the account platform sends them back. */
async function comeBack(form: Readonly<Record<string, string>>, otherPage?: 'login' | 'register'): Promise<string> {
  // Taking the page out of the list makes the next call wait for a new one. The failure inside
  // only makes `waitFor` try again until a page is there.
  const page = await vi.waitFor(() => opened.shift() ?? expect.fail('No page was opened'))
  // Stands for a user who changes from log-in to sign-up, or back, in the browser.
  if (otherPage) page.searchParams.set('prompt', otherPage)
  const visitor = new Visitor()
  await visitor.open(`${web.address}/account/login/${page.search}`)
  const returned = await visitor.send(form)
  // The address is also returned, so that a test can open it a second time.
  its.phone.links.open(returned)
  return returned
}
async function logIn(form = runner): Promise<void> {
  act(() => flow().toLoginView())
  await comeBack(form)
}
async function goOutToSignUp(): Promise<void> {
  act(() => flow().signUp())
  await reach('/service-registration')
  Object.assign(flow().serviceSetting!, { agreed: true, dateOfBirth: localDate('1990-02-28') })
  act(() => flow().serviceRegistration())
}
async function signUp(): Promise<void> {
  await goOutToSignUp()
  await comeBack(newcomer)
  await reach('/service-initial-setting')
  // Filled in only after the screen is reached, because the answer to the registration puts a new
  // `serviceSetting` in place of the old one.
  Object.assign(flow().serviceSetting!, { sex: SexId.FEMALE, height: 168, weight: 61.5 })
}
/** Closes the message and waits for the next screen. */
async function goOn(): Promise<void> {
  await press('OK')
  await vi.waitFor(() => expect(flow().inProcess).toBe(false))
}
const finish = () => act(() => flow().serviceInitialSettingDone())

test('somebody new signs up, tells who they are, and goes on to pair a watch', async () => {
  await signUp()
  // The account exists on the web by now, but the phone stores the log-in only when
  // `afterLoginSuccess` has come to its end.
  expect(await loggedIn()).toBeUndefined()
  finish()
  await press('OK')
  await reach('/pairing')
  const userId = (await loggedIn())!
  // Nobody chose the units. They come from the defaults of the country.
  const user = { sex: SexId.FEMALE, dateOfBirth: '1990-02-28', unitSystem: UnitSystem.YARDPOND }
  expect(await main(datastore.getUserInfo, userId)).toMatchObject(user)
  expect(await main(datastore.getWellnessBasicInfo, userId)).toMatchObject({ height: 168 })
  expect(await main(datastore.getBodyConditionWeightList, userId, null, null)).toMatchObject([{ bodyWeight: 61.5 }])
})

test('who returns finds their data; the next user finds nothing of it', async () => {
  const weights = () => main(datastore.getBodyConditionWeightList, web.user, null, null)
  const logOut = () => act(() => of.registry.get('loginSharedService').logout())
  await logIn()
  await goOn()
  // This weight joins the one that the log-in brought from the web. Both are there after the same
  // user returns, as only a change of user clears the phone.
  await main(datastore.setBodyConditionWeight, web.user, { date: '2020-01-01', bodyWeight: 70 })
  await logOut()
  expect(await loggedIn()).toBeUndefined()
  expect(await main(datastore.getAccessTokenInfo, web.user)).toEqual({ userId: web.user, issueDate: null })
  await logIn()
  await goOn()
  expect(await weights()).toHaveLength(2)

  await logOut()
  await signUp()
  finish()
  await goOn()
  // A different user id makes `replaceLastUser` delete all that the former user left.
  expect(await weights()).toEqual([])
  expect(await main(datastore.getUserInfo, web.user)).toBeNull()
  expect(of.registry.get('ApplicationSettingCallService').getUserId()).toBe(await loggedIn())
})

test('an account that is new to this service is registered first, with what it knows already', async () => {
  await web.ask('PUT /1/~/service/registration_state/', { registration_state: false })
  await logIn()
  await press('OK')
  await reach('/service-registration')
  // What the account knows is filled in, but the terms of this service must still be agreed to.
  expect(flow().serviceSetting).toMatchObject({ sex: SexId.FEMALE, agreed: false })
  flow().serviceSetting!.agreed = true
  act(() => flow().serviceRegistration())
  await reach('/service-initial-setting')
  expect(flow().serviceSetting).toMatchObject({ sex: SexId.FEMALE })
  // Registration brings neither height nor weight, so the next screen has to ask for them.
  expect([flow().serviceSetting!.isHeightEmpty(), flow().serviceSetting!.isWeightEmpty()]).toEqual([true, true])
  Object.assign(flow().serviceSetting!, { height: 168, weight: 61.5 })
  finish()
  await press('OK')
  await reach('/pairing')
  expect(await web.ask('GET /1/~/service/registration_state/')).toEqual({ registration_state: true })
})

test('who finds out on the way to an account that they have one keeps all that it knows', async () => {
  const settings = () => Promise.all([web.ask('GET /1/~/'), web.ask('GET /1/halcyx/~/account/')])
  // Metric units and this country differ from what a plain sign-up would write, so an overwritten
  // setting would show below.
  await web.ask('PUT /1/~/', { unit_system: UnitSystem.METRIC })
  await web.ask('PUT /1/halcyx/~/account/', { country_code: 'JP' })
  const before = await settings()
  await goOutToSignUp()
  // The form already holds a birth date, but the user logs in to an old account instead. Nothing
  // from the form may reach that account.
  await comeBack(runner, 'login')
  await press('OK')
  await vi.waitFor(async () => expect(await loggedIn()).toBe(web.user))
  expect(await settings()).toEqual(before)
})

test('who opens an account where others log in keeps the language that they read, and its usual units', async () => {
  await changeLanguage('ja')
  act(() => flow().toLoginView())
  await comeBack(newcomer, 'register')
  await press('OK')
  await reach('/service-registration')
  // No country was chosen. The language leads to JP, and JP to metric units.
  expect(flow().serviceSetting).toMatchObject({ language: 'ja', countryCode: 'JP', unitSystem: UnitSystem.METRIC })
})

// Each text matches one request on the way through a log-in. Whichever fails, the temporary log-in
// is dropped and nothing is committed.
test.each(['/oauth2/', 'GET /1/users/', 'registration_state', 'GET /1/halcyx/', 'wellness_basic_info', 'body_weights'])(
  'a login that fails at %s says so, leaves nobody signed in, and can be tried again',
  async (request) => {
    web.cloud.faults.answer(request, new Refusal(500, 'internal_server_error'))
    await logIn()
    await press('OK')
    expect(await loggedIn()).toBeUndefined()
    expect(flow()).toMatchObject({ inProcess: false, dialogDisplaying: false })
    // The refusal was good for one request, so the same way now succeeds.
    await logIn()
    await press('OK')
    await vi.waitFor(async () => expect(await loggedIn()).toBe(web.user))
  },
)

test('a moment without network doesn’t lock a new user in the first settings', async () => {
  await signUp()
  web.cloud.isReachable = false
  finish()
  // There is a message, and the user stays on the form and can send it again.
  expect(await press('OK')).not.toHaveLength(0)
  await reach('/service-initial-setting')
  web.cloud.isReachable = true

  // Everything is written, but the login can't be completed, and it is gone.
  web.cloud.faults.answer('GET /1/halcyx/', new Refusal(500, 'internal_server_error'))
  finish()
  await press('OK')
  await reach('/wizard-description1')
  // The settings were written before the failure, so this log-in goes straight to pairing and asks
  // for nothing.
  await logIn(newcomer)
  await press('OK')
  await reach('/pairing')
  expect(await main(datastore.getUserInfo, (await loggedIn())!)).toMatchObject({ sex: SexId.FEMALE })
})

test('who broke off their sign-up is asked for all that the watch must know, and is nobody before', async () => {
  await goOutToSignUp()
  await comeBack(newcomer)
  await reach('/service-initial-setting')
  // The account is registered by now, but sex, height and weight were never sent.
  act(() => flow().reset())
  await logIn(newcomer)
  await press('OK')
  await reach('/height-and-weight-input')
  const form = its.page.run(() => of.registry.make(HeightAndWeightInputController))
  await vi.waitFor(() => expect(form.inProcess).toBe(false))
  act(form.ok)
  // The form names what is lacking and stays open. The empty height and weight are not filled with
  // made-up values.
  expect(await press('OK')).toEqual([expect.stringContaining('Sex')])
  expect([form.heightInput, form.weightInput]).toEqual([null, null])
  form.chooseSex(SexId.FEMALE)
  form.heightChanged(168)
  form.weightChanged(61.5)
  act(form.ok)
  await reach('/pairing')
  expect(await main(datastore.getUserInfo, (await loggedIn())!)).toMatchObject({ sex: SexId.FEMALE })
})

test('who comes from the sibling service gets the units of their country, and is asked who they are', async () => {
  const sibling = { mail: 'sibling@example.com', password: 'known-elsewhere' }
  web.cloud.addPerson(sibling.mail, sibling.password)
  // The sibling's user counts as registered here without having an account record of this service,
  // and that is how the app recognises them.
  web.cloud.faults.answer('registration_state', { registration_state: true })
  await logIn(sibling)
  await press('OK')
  await reach('/height-and-weight-input')
  const userId = (await loggedIn())!
  const units = { unitSystem: UnitSystem.YARDPOND, dateTimeFormat: 'mm/dd/yyyy', timeStyle: '12' }
  expect(await main(datastore.getUserInfo, userId)).toMatchObject(units)
  const form = its.page.run(() => of.registry.make(HeightAndWeightInputController))
  expect(form).toMatchObject({ asksSex: true, asksBirthDate: true })
  // From here on only the requests of `locate` are in the journal. Finding the next screen must
  // not write to the web.
  web.cloud.journal.length = 0
  await its.page.run(() => of.registry.get('initialLocateUseCaseService').locate())
  expect(web.cloud.journal.filter((asked) => asked.startsWith('PUT'))).toEqual([])
})

test.each([
  ['their log-in has ended', new Refusal(401, 'access_token_verification_failed')],
  ['they have left the service elsewhere', new Refusal(404, 'user_not_found')],
])('who is asked for their height while %s can log in again', async (_, refusal) => {
  await logIn()
  await goOn()
  // Set after the log-in, so it meets the request that the height form makes when it is built.
  web.cloud.faults.answer('wellness_basic_info', refusal)
  its.page.run(() => of.registry.make(HeightAndWeightInputController))
  await press('OK')
  await reach('/wizard-description1')
  expect(await loggedIn()).toBeUndefined()
})

test.each(['iOS', 'Android'])('on %s the password goes into the phone’s own browser', async (platform) => {
  Object.assign(its.page, { platform })
  const open = vi.fn()
  vi.stubGlobal('window', { open })
  act(() => flow().toLoginView())
  // The target '_system' hands the page to the phone's browser instead of a view inside the app.
  await vi.waitFor(() => expect(open.mock.lastCall?.[1]).toBe('_system'))
})

test('other apps and second thoughts end no log-in, and who was sent out comes in once', async () => {
  act(() => flow().toLoginView())
  await vi.waitFor(() => expect(opened).toHaveLength(1))
  // The state belongs to no log-in of this app, so the code is ignored. The refusal after it
  // doesn't end the waiting either, and the page that is open still works.
  its.phone.links.open('orvanta://login?code=stolen&state=somebody-elses')
  its.phone.links.open('orvanta://login?error=access_denied')
  const returned = await comeBack(runner)
  await goOn()
  expect(await loggedIn()).toBe(web.user)
  // The same address once more starts nothing: no process, no user and no message.
  its.phone.links.open(returned)
  expect(flow()).toMatchObject({ inProcess: false, loginUserId: null })
  expect(shown()).toEqual([])
})

test('a return that nobody awaited spoils no later log-in, though the phone hands it over at once', async () => {
  // This return comes before any log-in has begun, and must not be taken for the answer to the one
  // below.
  its.phone.links.open('orvanta://login?code=late&state=former')
  its.phone.answersTogether = true
  await logIn()
  await goOn()
  expect(await loggedIn()).toBe(web.user)
})

/** The phone closes the app behind the browser. Whoever comes back opens it, and is there before it asks. */
async function comeBackToClosedApp(form: Readonly<Record<string, string>>): Promise<string> {
  await vi.waitFor(() => expect(opened).toHaveLength(1))
  // Closing the app has to come after the page is open and before the return, so that the address
  // waits on the phone until the app asks for it.
  its.phone.links.pageGone('main')
  const returned = await comeBack(form)
  startAnew()
  return returned
}
/**
 * Plays a fresh start of the app: a new service, and the first screen built again.
 */
function startAnew(): void {
  // The verifier in memory would be gone with the app. The log-in can now succeed only with what
  // was stored outside the page.
  proofKey.verifier = null
  of.registry.put('wizardLoginUseCaseService', of.registry.make(WizardLoginUseCaseService))
  act(() => of.registry.make(WizardDescription1Controller))
}

test('a log-in outlives the app, and opens no other start', async () => {
  act(() => flow().toLoginView())
  const returned = await comeBackToClosedApp(runner)
  await goOn()
  expect(await loggedIn()).toBe(web.user)

  await main(datastore.clearLoginInfo)
  its.phone.links.pageGone('main')
  its.phone.links.open(returned)
  startAnew()
  // The stored start was used up by the first log-in, so the old address finds nothing that waits
  // for it.
  expect(flow().redirectReceivable).toBe(false)
})

test('who turns back into a closed app may still log in on the same page, also when the phone hands over all at once', async () => {
  act(() => flow().toLoginView())
  await vi.waitFor(() => expect(opened).toHaveLength(1))
  its.phone.links.pageGone('main')
  its.phone.answersTogether = true
  its.phone.links.open('orvanta://login?error=access_denied')
  startAnew()
  // No second page is opened. The one from before the app closed is still in `opened`, and its
  // return is accepted in spite of the refusal.
  await comeBack(runner)
  await goOn()
  expect(await loggedIn()).toBe(web.user)
})

test('a sign-up outlives the app, with what was told before', async () => {
  await goOutToSignUp()
  await comeBackToClosedApp(newcomer)
  await reach('/service-initial-setting')
  // The birth date was typed before the app closed, and the new service has it again.
  expect(flow().serviceSetting!.dateOfBirth!.toISODate()).toBe('1990-02-28')
})

test('a phone that can’t bring anybody back is an error that can be closed', async () => {
  const refuse = vi.spyOn(of.registry.get('authDeeplinkComponentService'), 'setDeeplink')
  // The phone reports that it can't register the app's address, so nobody could return from the
  // browser.
  refuse.mockImplementation((tell) => tell({}, AuthDeeplinkResultsType.SYSTEM_ERROR))
  act(() => flow().toLoginView())
  await press('OK')
  expect(flow()).toMatchObject({ inProcess: false, dialogDisplaying: false })
  // Without a way back the app opens no page at all.
  expect(opened).toEqual([])
})
