import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, beforeAll, inject, onTestFinished } from 'vitest'
import { findBrowser } from '../tools/findBrowser.mjs'
import { patience } from '../tools/patience'
import { showOwnDay } from './ownDay'

/** A browser for the tests of one file. Opens pages of the development server; an error on one fails its test. */
export function useBrowser(): (path?: string) => Promise<Page> {
  let browser: Browser
  beforeAll(async () => {
    browser = await chromium.launch({ executablePath: findBrowser() })
  })
  afterAll(() => browser.close())

  return async (path = '/') => {
    const page = await browser.newPage({ viewport: { width: 1000, height: 920 } })
    onTestFinished(async ({ task }) => {
      if (task.result?.state === 'fail') await keepLastSight(page, task.name)
      // The phone has room for one app.
      await page.close()
    })
    page.setDefaultTimeout(patience.screen)
    await showOwnDay(page, inject('aside'))
    page.on('pageerror', (error) => {
      throw error
    })
    const address = inject('address')
    // Phone, watches and servers are the same for all roads, and know nothing of the one before.
    await page.request.post(`${address}/desk/beginAnew`, { headers: { origin: address }, data: 'null' })
    await page.goto(address + path)
    return page
  }
}

/** Where a road ended too early: a picture, and the words for those who only have what was printed. */
async function keepLastSight(page: Page, road: string): Promise<void> {
  const path = `.sandbox/failed/${road.replace(/\W+/g, '-').slice(0, 60)}.png`
  await page.screenshot({ path })
  const words = await Promise.all(page.frames().map((frame) => frame.locator('body').innerText()))
  console.log(`Shown at the end (${path}):\n${words.join('\n').replace(/\n+/g, ' | ')}`)
}

/** Runs code in the app's own page, with the app's own modules. */
export const inApp = (page: Page, act: string) =>
  page
    .frames()
    .find((frame) => frame.url().includes('/index.html'))!
    .evaluate(act)

/** Ends when the phone shows another page than before. */
export async function load(page: Page, act: () => Promise<unknown>): Promise<void> {
  const frame = page.locator('#main')
  const loaded = frame.evaluate((one) => new Promise((done) => one.addEventListener('load', done, { once: true })))
  await act()
  await loaded
}

/** As the phone does with an app that nobody has looked at for long. */
export const startAgain = (page: Page): Promise<void> =>
  load(page, () => page.getByRole('button', { name: 'Start the app again' }).click())
