/*
 * Measures how long a slow phone would work for each step of a photo that follows one or two
 * fingers. Touches are sent to the photo editor at a steady pace while a function in the page
 * counts ten changes of the photo's place. The result rests on the page's processor time instead
 * of elapsed time, multiplied by the factor for a slow phone.
 */
import { chromium, type Page } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { goTo } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { openDashboard, quickest } from './builtApp'
import { slower } from './shared/untilShown'
import { workOf } from './shared/workOf'

/** Runs in the page: ends when a hand has moved the photo to ten places. */
function passTenPlaces(): Promise<void> {
  const photo = document.querySelector<HTMLElement>('.photo-layers img')!
  return new Promise((resolve) => {
    let places = 0
    let last = photo.style.transform
    requestAnimationFrame(function next() {
      // Looked at once a frame, so several touches between two frames count as one place.
      if (photo.style.transform !== last) places++
      last = photo.style.transform
      if (places < 10) requestAnimationFrame(next)
      else resolve()
    })
  })
}

/** Milliseconds for which a slow phone is busy with each place. Round and round, and for two fingers also apart and together; as often as a phone's glass tells of them. */
async function moveFingers(page: Page, count: 1 | 2): Promise<number> {
  const session = await page.context().newCDPSession(page)
  const { x, y, width } = (await page.locator('.photo-layers').boundingBox())!
  // At turn 0 on a photo 300 wide, two fingers lie 210 and 90 from the left and 170 from the top.
  // Their distance then swings between 90 and 150. One finger is the first of the two.
  const pointsAt = (turn: number) =>
    [1, -1].slice(0, count).map((side, id) => ({
      id,
      x: x + width / 2 + 20 * Math.sin(turn) + side * 60 * (1 + Math.sin(turn) / 4),
      y: y + width / 2 + 20 * Math.cos(turn),
    }))
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: ReturnType<typeof pointsAt>) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', pointsAt(0))
  const told: Promise<unknown>[] = []
  // The moves aren't awaited here, so a slow answer doesn't hold back the next. The number already
  // sent is also the angle: 0, 0.1, 0.2 and so on, a full circle after about 63.
  const glass = setInterval(() => told.push(touch('touchMove', pointsAt(told.length / 10))), 8)
  // 20 ms of work for ten places give 6 * 20 / 10 = 12 ms.
  const time = (slower * (await workOf(page, () => page.evaluate(passTenPlaces)))) / 10
  clearInterval(glass)
  // Moves still on their way have to arrive before the fingers lift.
  await Promise.all(told)
  await touch('touchMove', pointsAt(0))
  await touch('touchEnd', [])
  return time
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address)
    await goTo(page, '/photo-edit')
    await page.getByRole('button', { name: 'lake' }).click()
    await page.locator('.frame-row img').first().waitFor()
    // The editor's busy veil has to be gone before the first finger goes down.
    await page.locator('.busy-veil').waitFor({ state: 'detached' })
    const times: Record<1 | 2, number[]> = { 1: [], 2: [] }
    for (let round = 0; round < 20; round++)
      for (const count of [1, 2] as const) times[count].push(await moveFingers(page, count))
    // Sixty a second.
    return [
      ['Slow phone: a photo follows one finger, per place', quickest(times[1]), 'ms', 17],
      ['Slow phone: a photo follows two, per place', quickest(times[2]), 'ms', 17],
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
