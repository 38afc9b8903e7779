/*
 * Follows people from the first screen to a usable account: signing up, logging in and logging
 * out, also with interruptions. Logging in happens in a tab of its own beside the app: goOut hands
 * that tab over, enter fills it in, and the app then goes on with the outcome. Each test starts on
 * a new phone of its own.
 */
import { expect, test } from 'vitest'
import { somebody } from '@sandbox/cloud/somebody'
import { startAgain, useBrowser } from './browser'
import { Person } from './Person'
import { goTo, signIn } from './services'
import {
  enter,
  fillInMeasures,
  getAccount,
  goOut,
  newAddress,
  pairLater,
  password,
  register,
  signUp,
  tellMeasures,
} from './signUp'

const open = useBrowser()

test.each(['en', 'fr-CA', 'ja', 'zh-TW'])(
  'somebody who reads %s signs up and comes to the dashboard',
  async (language) => {
    const person = await Person.withNewPhone(await open(), 'sign-up', language, language === 'en' ? 430 : 360)
    await person.see('STR_INITIAL_SETTINGS-121')
    await person.tap('STR_INITIAL_SETTINGS-121')
    await person.see('MSG_EULA_AGREE')
    await person.tap('BTN_DETAIL')
    await person.see('STR_INITIAL_SETTINGS-001')
    await person.app.getByRole('button', { name: person.text('BTN_BACK') }).click()
    await signUp(person)
  },
)

test('somebody logs in after a slip, a closed window and a closed app, and stays logged in', async () => {
  const person = await Person.withNewPhone(await open(), 'log-in')
  // Whoever taps twice is told and asked once.
  await person.button('STR_INITIAL_SETTINGS-122').dblclick()
  // One tap has to clear everything: a second window would lie over the button that is pressed
  // next.
  await person.tap('BTN_OK')
  await person.button('STR_INITIAL_SETTINGS-120').dblclick()
  const closed = await goOut(person, 'BTN_AGREE')
  // The wrong password is answered by an alert in the tab itself.
  await enter(closed, somebody.mailAddress, 'round-the-block')
  await closed.getByRole('alert').waitFor()
  await closed.close()
  // Agreeing was asked the first time; now the button for logging in leads straight to the tab.
  const tab = await goOut(person, 'STR_INITIAL_SETTINGS-120')
  // The app starts anew while the tab stays open, so the outcome has to reach an app that did not
  // itself open this tab since its start.
  await startAgain(person.page)
  await enter(tab, somebody.mailAddress, somebody.password)
  await person.see('MSG_DONE_LOGIN')
  await person.tap('BTN_OK')
  await pairLater(person)
  await startAgain(person.page)
  await person.see('STR_DASHBOARD-001')
})

test('who logs out leaves nothing to the next user', async () => {
  const person = await Person.withNewPhone(await open(), 'log-out')
  await signIn(person.page)
  await goTo(person.page, '/dashboard')
  await person.tap('STR_MENU-000')
  await person.see('STR_MENU-004')
  await person.tap('STR_MENU-004')
  await person.see('STR_ACCOUNT-006')
  await person.tap('STR_ACCOUNT-008')
  await person.see('MSG_LOGOUT')
  await person.tap('BTN_OK')
  const mailAddress = newAddress()
  await getAccount(person, mailAddress)
  await person.see('STR_PAIRING-405')
  await goTo(person.page, '/service-withdrawal')
  // The field has to hold the second user's address, not that of the one who logged out. It may be
  // filled after the screen appears, hence the poll.
  await expect.poll(() => person.app.getByRole('textbox').first().inputValue()).toBe(mailAddress)
  await person.see('STR_SERVICE_WITHDRAWAL_SUBMSG-003')
})

test('without a network every step says so, and goes on when it is back', async () => {
  const person = await Person.withNewPhone(await open(), 'no-network')
  const { page } = person
  // Concerns this page alone: the tab for logging in still gets through, and it is the app that
  // fails.
  const cut = () => page.route(/\/cloud\//, (route) => route.abort())
  // Playwright finds the route by the pattern's source and flags, so this must stay the same
  // expression as in cut.
  const restore = () => page.unroute(/\/cloud\//)
  const noNetwork = async () => {
    await person.see('GMSG_CHECK_NETWORK_CONNECTION')
    await person.tap('BTN_OK')
  }

  await person.tap('STR_INITIAL_SETTINGS-120')
  const tab = await goOut(person, 'BTN_AGREE')
  await cut()
  await enter(tab, somebody.mailAddress, somebody.password)
  await noNetwork()
  await restore()

  await person.tap('STR_INITIAL_SETTINGS-121')
  await register(person)
  await cut()
  await tellMeasures(person)
  await noNetwork()
  await restore()
  // Nothing is typed in again after the failure: one tap goes on from where it stopped.
  await person.tap('STR_INITIAL_SETTINGS-590')
  await person.see('MSG_DONE_SERVICE_REGIST')
  await cut()
  await person.tap('BTN_OK')
  // The phone knows enough by now.
  await person.see('STR_PAIRING-405')
})

test('who breaks off in the middle of signing up finishes after logging in', async () => {
  const person = await Person.withNewPhone(await open(), 'broken-off')
  // Kept in a variable because logging in below has to use the address registered here.
  const mailAddress = newAddress()
  await person.tap('STR_INITIAL_SETTINGS-121', 'BTN_AGREE')
  await register(person, mailAddress)
  await startAgain(person.page)
  await enter(await goOut(person, 'STR_INITIAL_SETTINGS-120'), mailAddress, password)
  await person.see('MSG_DONE_LOGIN')
  await person.tap('BTN_OK')
  // The account exists but its measures are missing, so the app asks for them before it comes to
  // pairing.
  await person.see('STR_INITIAL_SETTINGS-910')
  await fillInMeasures(person)
  await person.tap('STR_INITIAL_SETTINGS-909')
  await person.see('STR_PAIRING-405')
})
