/*
 * Checks synchronisation from outside, by the bar that the app draws, the workouts in its store
 * and the count beside the watch. One test starts with a phone that is set up and pairs a watch,
 * the other goes from log-in to log-out with a phone that answers in either of two ways. Both put
 * the watch beside the phone before they call `pair`, which stops at the last page before the
 * dashboard.
 */
import { expect, test } from 'vitest'
import { somebody } from '@sandbox/cloud/somebody'
import { inApp, startAgain, useBrowser } from './browser'
import { takeNewPhone, withNewPhone, type Hand } from './newPhone'
import { withServices } from './services'
import { enter } from './signUp'

const open = useBrowser()

/** From the scan to the last page before the dashboard. */
async function pair({ app, tap }: Hand): Promise<void> {
  await tap('Pair now')
  await app.getByRole('button', { name: 'T-407' }).click()
  await tap('Search for the watch')
  await tap('Pair watch')
  await tap('OK')
  await tap('See what’s new')
}

/** When the newest workout began that the web has, too. */
const findNewest = ({ page }: Hand) =>
  withServices(
    page,
    `const { userId } = await ask('datastoreComponentService', 'getLoginInfo')
    const everything = { from: null, to: null, limit: null, offset: 0, order: 1 }
    const stored = await ask('datastoreComponentService', 'getAllWorkoutInfoList', userId, everything)
    return Math.max(...stored.filter(({ updateStatus }) => updateStatus === 0).map((one) => +one.startDateTime))`,
  ) as Promise<number>

test('what the watch holds comes by itself, and what is recorded later too', async () => {
  const hand = await withNewPhone(open)
  const { page, app, tap, choose } = hand
  await page.getByLabel('Model').selectOption('T-60')
  await page.getByLabel('Beside the phone').check()
  await startAgain(page)
  await pair(hand)
  // It may come and go within a blink.
  await inApp(
    page,
    `window.widths = []
    new MutationObserver(() => {
      const bar = document.querySelector('.sync-bar')
      if (bar) widths.push(parseFloat(bar.style.width))
    }).observe(document.body, { subtree: true, childList: true, attributes: true })`,
  )
  await choose('Continue')
  // There is newer firmware. Until somebody has decided, nobody else asks the watch for anything.
  await tap('Cancel')
  // The bar must have been seen once before its absence means anything: it is absent before it
  // begins, too.
  await expect.poll(() => inApp(page, 'widths.length')).toBeGreaterThan(0)
  await app.locator('.sync-bar').waitFor({ state: 'detached' })
  const widths = (await inApp(page, 'widths')) as number[]
  // It only begins anew for the watch, where the web was asked before.
  expect(widths.filter((width, at) => width < widths[at - 1]).length).toBeLessThan(2)
  const newest = await findNewest(hand)
  await page.getByLabel('Record').selectOption({ index: 1 })
  await expect.poll(() => findNewest(hand)).toBeGreaterThan(newest)
})

test.each([
  { name: 'one by one', isTogether: false },
  { name: 'several at once', isTogether: true },
])('a phone that answers $name takes somebody from log-in to log-out', async ({ isTogether }) => {
  const hand = await takeNewPhone(open)
  const { page, app, tap, choose, see } = hand
  // Tells the desk how the phone is to answer before log-in begins, so that the whole way is gone
  // in that manner.
  await page.evaluate((body) => fetch('/desk/answerTogether', { method: 'POST', body }), String(isTogether))
  await page.getByLabel('Model').selectOption('T-60')
  await page.getByLabel('Beside the phone').check()
  await tap('Log in')
  const [tab] = await Promise.all([page.waitForEvent('popup'), tap('Agree')])
  await enter(tab, somebody.mailAddress, somebody.password)
  await see('You are logged in')
  await tap('OK')
  await pair(hand)
  await choose('Continue')
  await tap('Cancel')
  await page.getByLabel('Record').selectOption({ index: 1 })
  // None may be left, out of at least one. "0 of 0" doesn't match, so a watch without workouts
  // can't pass for one whose workouts were fetched.
  await expect.poll(() => page.getByText('New workouts').locator('output').textContent()).toMatch(/^0 of [1-9]/)
  await tap('Menu')
  await tap('Account')
  await tap('Log out')
  await see('Log out?')
  await tap('OK')
  await app.getByRole('button', { name: 'Sign up' }).waitFor()
})
