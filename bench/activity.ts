import { chromium } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { goTo, withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { measureTaps, openDashboard, quickest } from './builtApp'

/** A graph with so many places for bars. */
const graphOf = (count: string): string => `.activity-card .x-axis .tick:nth-child(${count}):last-child`

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, (phone) =>
      withServices(phone, `await get('dataSyncUseCaseService').syncData()`),
    )
    await goTo(page, '/activity-detail')
    const named = (name: string) => page.getByRole('button', { name, exact: true })
    const taps = [
      ['a month', named('Month'), graphOf('n + 29')],
      ['a week', named('Week'), graphOf('8')],
      ['a day', named('Day'), graphOf('25')],
    ] as const
    const rows = new Map<string, number[]>()
    for (let round = 0; round < 7; round++) {
      for (const tap of taps) {
        // Somebody looks at it for a moment.
        await page.waitForTimeout(1500)
        const [[what, time]] = await measureTaps('Daily activity', page, [tap], quickest, 100, (count) => count < 1)
        rows.set(what, [...(rows.get(what) ?? []), time])
      }
    }
    return [...rows].map(([what, times]) => [what, quickest(times), 'ms', 100])
  } finally {
    await browser.close()
    await stop()
  }
}
