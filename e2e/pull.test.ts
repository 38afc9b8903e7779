/*
 * Pulls the home screen down by finger and by mouse, and checks the hint, the request to the cloud
 * and the return to rest. Both ways share one loop, which holds the pull, reads the hint and only
 * then lets go.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { withNewPhone } from './newPhone'
import { goTo, withServices } from './services'

const open = useBrowser()

test('the home screen is pulled down for a synchronisation, with a finger or the mouse', async () => {
  const { page, app, see } = await withNewPhone(open)
  await goTo(page, '/dashboard')
  const screen = app.locator('#container_dashboard')
  await screen.waitFor()
  // Each function ends with the finger or button still down and returns what lifts it.
  const pulls = {
    async finger() {
      const finger = await putFinger(page, screen, 100, 100)
      await finger.move(30)
      // An earlier question is answered meanwhile, and the card under the finger is drawn anew.
      const former = await app.locator('.activity-today').elementHandle()
      await withServices(
        page,
        `const user = get('ApplicationSettingCallService').getUserId()
        const date = new Date().toLocaleDateString('sv')
        await ask('datastoreComponentService', 'setActivityGoalInfo', user, { date, goalCalorieOut: 3000 })
        document.dispatchEvent(new Event('resume'))`,
      )
      // The finger goes on only once the card it touched has left the document, so the pull must
      // outlive the element where it began.
      await expect.poll(() => former.evaluate((card) => card.isConnected)).toBe(false)
      await finger.move(170)
      return () => finger.lift()
    },
    async mouse() {
      await screen.hover({ position: { x: 100, y: 100 } })
      const { x, y } = (await screen.boundingBox())!
      await page.mouse.down()
      await page.mouse.move(x + 100, y + 300, { steps: 5 })
      return () => page.mouse.up()
    },
  }
  for (const pull of Object.values(pulls)) {
    // Whoever reaches for something that is still covered scrolls, and only the top can be pulled.
    await app.getByRole('button', { name: 'Menu', exact: true }).click({ trial: true })
    const letGo = await pull()
    await see('Let go to synchronise')
    // Not awaited yet: the request follows the release, so waiting here would never end.
    const isAsked = page.waitForRequest(/cloud/)
    await letGo()
    await isAsked
    // The next pull must not begin before this one's hint is gone.
    await expect.poll(() => app.locator('.van-pull-refresh__head').innerText()).toBe('')
  }
})
