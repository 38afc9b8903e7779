/*
 * Measures the calendar of a phone with 10,000 workouts, which at two a day reach back 5,000 days.
 * `addWorkouts` fills the store before the dashboard opens; then the tab is tapped, and the months
 * are pulled with a finger. The three measurements build on each other, as each starts on the
 * screen that the one before has left.
 */
import { chromium, type Page } from 'playwright-core'
import { putFinger } from '../e2e/finger'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { GLANCE, measureTaps, openDashboard, quickest } from './builtApp'
import { untilShown } from './shared/untilShown'

/** Two a day, from today back. */
export const addWorkouts = (phone: Page) =>
  withServices(
    phone,
    `const user = get('ApplicationSettingCallService').getUserId()
    const rows = Array.from({ length: 10000 }, (_, count) => {
      const startDateTime = new Date(Date.now() - count * 43200000).toISOString().slice(0, 19) + '+09:00'
      return { event: count % 4, name: 'Run ' + count, startDateTime, measurementTime: 3000, distance: 8000 + count }
    })
    await ask('datastoreComponentService', 'beginTransaction')
    for (const row of rows) await ask('datastoreComponentService', 'registerWorkoutInfo', user, row)
    await ask('datastoreComponentService', 'setTransactionSuccessful')
    await ask('datastoreComponentService', 'endTransaction')`,
  )

async function measurePulls(page: Page): Promise<number> {
  const times: number[] = []
  const months = page.locator('.calendar-frame')
  for (let round = 0; round < 12; round++) {
    // A pull while the months still slide is none.
    await page.waitForTimeout(GLANCE)
    // Read anew before each pull, because the class to wait for depends on the month that stands
    // now.
    const shown = Number(/month-(\d)/.exec((await months.getAttribute('class'))!)![1])
    const pull = async () => {
      const finger = await putFinger(page, months, 100, 100)
      await finger.move(150)
      await finger.lift()
    }
    // The frames form a ring of three and a pull goes one back: from 0 to 2, from 2 to 1, from 1
    // to 0. Adding 2 instead of taking 1 away keeps the remainder from being negative.
    times.push(await untilShown(page, `.calendar-frame.month-${(shown + 2) % 3}`, 'pointerup', pull))
  }
  return quickest(times)
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, addWorkouts)
    const named = (name: string) => page.getByText(name, { exact: true }).last()
    const home = ['home again', named('Home'), '#container_dashboard'] as const
    const month = ['the month stands', named('Calendar'), '.calendar-cell'] as const
    const figures = ['its figures', named('Calendar'), '.calendar-sum small'] as const
    const when = 'Calendar of 10,000 workouts'
    // The order matters. The first taps end on the dashboard, so the one for the figures really
    // opens the calendar, and it stays open for the pulls.
    return [
      ...(await measureTaps(when, page, [month, home], quickest, 100, (round) => round < 12)),
      ...(await measureTaps(when, page, [figures], quickest, 1000, (round) => round < 1)),
      [`${when}: the next month`, await measurePulls(page), 'ms', 130],
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
