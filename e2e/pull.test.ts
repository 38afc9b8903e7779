import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { withNewPhone } from './newPhone'
import { goTo } from './services'

const open = useBrowser()

test('the home screen is pulled down for a synchronisation, with a finger or the mouse', async () => {
  const { page, app, see } = await withNewPhone(open)
  await goTo(page, '/dashboard')
  const screen = app.locator('#container_dashboard')
  await screen.waitFor()
  const pulls = {
    async finger() {
      const finger = await putFinger(page, screen, 100, 100)
      await finger.move(200)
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
    const letGo = await pull()
    await see('Let go to synchronise')
    const isAsked = page.waitForRequest(/cloud/)
    await letGo()
    await isAsked
    await expect.poll(() => app.locator('.van-pull-refresh__head').innerText()).toBe('')
  }
})
