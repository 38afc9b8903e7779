/*
 * Measures how soon a workout's name and totals stand after a tap on its row in the list. The
 * phone is first given its workouts by a synchronisation, and the list is opened before the
 * rounds, so that Back leads to it from each workout.
 */
import { chromium, type Page } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { measureTaps, openDashboard, quickest } from './builtApp'

const addYear = (phone: Page) => withServices(phone, `await get('dataSyncUseCaseService').syncData()`)

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, addYear)
    await withServices(page, `get('viewHistoryUseCaseService').push('/workout-list')`)
    // Two screens stand while one goes and the other comes.
    const back = page.locator('.view').last().getByLabel('Back', { exact: true })
    const open = ['name and totals stand', page.locator('.workout-row').nth(2), '.workout-tab .num'] as const
    // Round 0 finds the list open; later ones first have to tap Back. Rounds 0 to 11 are measured,
    // and at 12 the answer is false.
    const [opened] = await measureTaps('A workout', page, [open], quickest, 130, async (round) => {
      if (round) await back.tap()
      return round < 12
    })
    return [opened]
  } finally {
    await browser.close()
    await stop()
  }
}
