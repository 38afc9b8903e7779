import { chromium } from 'playwright-core'
import { serveApp } from '../e2e/serveApp'
import { findBrowser } from '../tools/findBrowser.mjs'

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await browser.newPage()
    const start = performance.now()
    await page.goto(address)
    await page.frameLocator('#main').locator('.launch').waitFor()
    const launch = performance.now() - start
    const app = page.frames().find((frame) => frame.url().includes('/index.html'))!
    const calls = await app.evaluate(async () => {
      const call = (action: string) =>
        new Promise((resolve, reject) => nativeShell.exec(resolve, reject, 'DatastoreComponent', action, []))
      await call('openDatabase')
      const begin = performance.now()
      for (let count = 0; count < 500; count++) await call('isTermsAgreed')
      return (performance.now() - begin) / 500
    })
    return [
      ['Launch screen after opening the address', launch, 'ms', 3000],
      ['A call of the phone’s database and back', calls, 'ms', 3],
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
