/*
 * Measures how quickly the graphs of the built app follow a tap on another term. A phone is first
 * filled by a synchronisation, then the daily activity is tapped in seven rounds and the trends
 * after it. The browser and the server are closed even if a measurement fails.
 */
import { chromium } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { goTo, withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { measureTaps, openDashboard, quickest } from './builtApp'

/** A graph with so many dates or hours below. */
const graphOf = (least: number, most = least): string =>
  `.activity-card .x-axis > text:nth-of-type(${least}):nth-last-of-type(-n + ${most - least + 1})`

type Row = [what: string, measured: number, unit: string, limit: number]

export default async function measure(): Promise<Row[]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, (phone) =>
      withServices(phone, `await get('dataSyncUseCaseService').syncData()`),
    )
    await goTo(page, '/activity-detail')
    const named = (name: string) => page.getByRole('button', { name, exact: true })
    // The number of labels tells the graphs apart: `graphOf(4, 5)` wants a fourth label with at
    // most one after it, `graphOf(7)` a seventh that is the last.
    const taps = [
      ['a month', named('Month'), graphOf(4, 5)],
      ['a week', named('Week'), graphOf(7)],
      ['a day', named('Day'), graphOf(9)],
    ] as const
    const rows = new Map<string, number[]>()
    for (let round = 0; round < 7; round++) {
      for (const tap of taps) {
        // Somebody looks at it for a moment.
        await page.waitForTimeout(1500)
        // One tap a call, so the pause comes before each; the quickest is chosen from `rows` at
        // the end.
        const [[what, time]] = await measureTaps('Daily activity', page, [tap], quickest, 100, (count) => count < 1)
        rows.set(what, [...(rows.get(what) ?? []), time])
      }
    }
    await goTo(page, '/body-condition')
    const trends = [
      ['a year', named('1 year'), graphOf(12, 13)],
      ['a month', named('1 month'), graphOf(6, 8)],
    ] as const
    // Tapping the month only makes room for the next tap on the year; its row is dropped.
    const [year] = await measureTaps('Trends', page, trends, quickest, 1000, (round) => round < 7)
    return [...[...rows].map(([what, times]): Row => [what, quickest(times), 'ms', 100]), year]
  } finally {
    await browser.close()
    await stop()
  }
}
