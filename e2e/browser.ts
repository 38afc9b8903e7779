import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, beforeAll, inject } from 'vitest'
import { findBrowser } from '../tools/findBrowser.mjs'
import { patience } from '../tools/patience'

/** A browser for the tests of one file. Opens pages of the development server; an error on one fails its test. */
export function useBrowser(): (path?: string) => Promise<Page> {
  let browser: Browser
  beforeAll(async () => {
    browser = await chromium.launch({ executablePath: findBrowser() })
  })
  afterAll(() => browser.close())

  return async (path = '/') => {
    const page = await browser.newPage({ viewport: { width: 1000, height: 920 } })
    page.setDefaultTimeout(patience.screen)
    page.on('pageerror', (error) => {
      throw error
    })
    const address = inject('address')
    // The phone is the same for all roads, and each begins with an app that was never started.
    await page.request.post(`${address}/desk/reinstall`, { headers: { origin: address }, data: 'null' })
    await page.goto(address + path)
    return page
  }
}

/** Runs code in the app's own page, with the app's own modules. */
export const inApp = (page: Page, act: string) =>
  page
    .frames()
    .find((frame) => frame.url().includes('/index.html'))!
    .evaluate(act)
