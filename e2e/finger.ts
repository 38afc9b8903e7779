import type { Locator, Page } from 'playwright-core'

/** A finger on the glass; the browser itself only offers taps. Places are relative to an element. */
export async function putFinger(page: Page, on: Locator, x: number, y: number) {
  const session = await page.context().newCDPSession(page)
  const box = (await on.boundingBox())!
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  let height = y
  await touch('touchStart', [{ x: box.x + x, y: box.y + y }])
  return {
    async move(by: number): Promise<void> {
      for (let step = 1; step <= 10; step++) {
        await touch('touchMove', [{ x: box.x + x, y: box.y + height + (by * step) / 10 }])
      }
      height += by
    },
    lift: () => touch('touchEnd', []),
  }
}
