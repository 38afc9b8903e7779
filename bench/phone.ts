/*
 * Times how soon the launch screen stands after the address is opened, and how long a database
 * call takes from the page and back. Each of three rounds has its own server and page and yields
 * one launch time and five averages of a hundred calls, so 3 and 15 numbers are left to choose
 * from.
 */
import { chromium } from 'playwright-core'
import { serveApp } from '../e2e/serveApp'
import { findBrowser } from '../tools/findBrowser.mjs'
import { quickest } from './builtApp'

/** Runs in the app's page: milliseconds for each of a hundred calls. */
async function timeCalls(): Promise<number> {
  // This function is sent to the page as text, so it can't use anything from this module.
  const call = (action: string) =>
    new Promise((resolve, reject) => nativeShell.exec(resolve, reject, 'DatastoreComponent', action, []))
  // Opened before the clock starts, so that its time isn't spread over the hundred calls.
  await call('openDatabase')
  const start = performance.now()
  // Each call waits for the one before.
  for (let count = 0; count < 100; count++) await call('isTermsAgreed')
  return (performance.now() - start) / 100
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const [launches, calls]: number[][] = [[], []]
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    // The first page that a server gives takes longest, so each time it is another one.
    for (let round = 0; round < 3; round++) {
      const { address, stop } = await serveApp()
      const page = await browser.newPage()
      const start = performance.now()
      await page.goto(address)
      await page.frameLocator('#main').locator('.launch').waitFor()
      launches.push(performance.now() - start)
      const app = page.frames().find((frame) => frame.url().includes('/index.html'))!
      for (let count = 0; count < 5; count++) calls.push(await app.evaluate(timeCalls))
      await page.close()
      await stop()
    }
    return [
      ['Launch screen after opening the address', quickest(launches), 'ms', 3000],
      ['A call of the phone’s database and back', quickest(calls), 'ms', 3],
    ]
  } finally {
    await browser.close()
  }
}
