/*
 * Measures a list of 10,000 workouts: how soon it stands in its middle, how long rows are lacking
 * while it is flicked through, and how many rows it holds at once. Opening is timed by
 * `untilShown`, which works out the slow phone itself. The flicking runs under the browser's own
 * throttling instead, because it is judged frame by frame.
 */
import { chromium, type Page } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { openDashboard, quickest } from './builtApp'
import { addWorkouts } from './calendar'
import { slower, untilShown } from './shared/untilShown'

const many = 10_000

/** Milliseconds from a tap until the rows around the kept place stand. */
async function open(page: Page, position: number): Promise<number> {
  await withServices(page, `get('viewHistoryUseCaseService').replaceRootRoute('/dashboard')`)
  await page.locator('#container_dashboard').waitFor()
  // A row of the old list would otherwise be found at once by the next measurement.
  await page.locator('.workout-table').waitFor({ state: 'detached' })
  // Position 0 counts as false in the page's script, so it leaves the kept place as it is.
  return untilShown(page, '.workout-row', 'click', () =>
    withServices(
      page,
      `document.body.click()
      if (${position}) get('workoutListStateService').setWorkoutListPositionIndex(${position})
      get('viewHistoryUseCaseService').push('/workout-list')`,
    ),
  )
}

/** Runs in the page: a finger flicks the list again and again, then somebody drags it to its middle and to its end. */
function flick(): Promise<{ gap: number; rows: number }> {
  const table = document.querySelector('.workout-table')!
  // Whether the rows cover what is visible. The first may begin up to 41 pixels below the table's
  // top, and the last must reach its bottom, or the list's end if that comes sooner.
  const isFull = (): boolean => {
    const rows = table.querySelectorAll('li')
    const { top, bottom } = table.getBoundingClientRect()
    const end = Math.min(bottom, table.querySelector('ol')!.getBoundingClientRect().bottom)
    return (
      rows[0].getBoundingClientRect().top <= top + 41 && rows[rows.length - 1].getBoundingClientRect().bottom >= end - 1
    )
  }
  return new Promise((resolve) => {
    const start = performance.now()
    const jumps = [table.scrollHeight / 2, table.scrollHeight]
    const most = { gap: 0, rows: 0 }
    let [before, lastFull] = [start, start]
    requestAnimationFrame(function next(now) {
      if (isFull()) lastFull = now
      // The time since the last full frame: full at 1000 and lacking at 1016 and 1033 makes a gap
      // of 33.
      most.gap = Math.max(most.gap, now - lastFull)
      most.rows = Math.max(most.rows, table.querySelectorAll('li').length)
      // Each of the first four seconds starts at 8 pixels a millisecond and slows to nothing,
      // about 4,000 pixels in all. The jump to the middle follows after 4 seconds and the one to
      // the end after 5.
      const time = now - start
      if (time > 6000) return resolve(most)
      // As fast as a strong flick begins, and slower until the next one.
      if (time < 4000) table.scrollTop += (now - before) * 8 * (1 - (time % 1000) / 1000)
      else if (time > 4000 + 1000 * (2 - jumps.length)) table.scrollTop = jumps.shift() ?? table.scrollTop
      before = now
      requestAnimationFrame(next)
    })
  })
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, addWorkouts)
    // The first time its scripts are read.
    await open(page, 0)
    const times: number[] = []
    for (let round = 0; round < 12; round++) times.push(await open(page, many / 2))
    const flicks: Awaited<ReturnType<typeof flick>>[] = []
    const tools = await page.context().newCDPSession(page)
    for (let round = 0; round < 3; round++) {
      // With 0 the list would open in its middle again, where the rounds above left it.
      await open(page, 1)
      await tools.send('Emulation.setCPUThrottlingRate', { rate: slower })
      flicks.push(await page.evaluate(flick))
      // Back to full speed, because the next `open` has to reach the list without the throttling.
      await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    }
    return [
      ['Slow phone: the list of 10,000 workouts stands', quickest(times), 'ms', 100],
      ['The longest gap while it is flicked through', quickest(flicks.map(({ gap }) => gap)), 'ms', 100],
      ['The most rows held meanwhile', Math.max(...flicks.map(({ rows }) => rows)), '', 100],
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
