import type { Locator, Page } from 'playwright-core'

/**
 * A finger on the glass; the browser itself only offers taps. Places are relative to an element, and it waits for what still
 * lies above them.
 */
export async function putFinger(page: Page, on: Locator, x: number, y: number) {
  await on.click({ trial: true, position: { x, y } })
  const session = await page.context().newCDPSession(page)
  const box = (await on.boundingBox())!
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  let at = { x: box.x + x, y: box.y + y }
  await touch('touchStart', [at])
  return {
    async move(down: number, aside = 0): Promise<void> {
      const from = at
      for (let step = 1; step <= 10; step++) {
        at = { x: from.x + (aside * step) / 10, y: from.y + (down * step) / 10 }
        await touch('touchMove', [at])
      }
    },
    lift: () => touch('touchEnd', []),
  }
}
