/*
 * Measures how long a slow phone works for each move of a finger over a workout's graph, once with
 * 300 samples and once with 40,000. Both runs are stored through the app's services first, and
 * their numbers then open the detail screens one after the other. Each drag is counted as
 * processor time and multiplied by the factor for a slow phone.
 */
import { chromium, type Page } from 'playwright-core'
import { putFinger } from '../e2e/finger'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { openDashboard, quickest } from './builtApp'
import { slower } from './shared/untilShown'
import { workOf } from './shared/workOf'

/** With a route, and with so many samples for three hours. Returns its number on the phone. */
const addRun = (phone: Page, count: number) =>
  withServices(
    phone,
    `const list = (size, valueOf) => Array.from({ length: size }, (_, at) => valueOf(at / size)).join()
    const user = get('ApplicationSettingCallService').getUserId()
    const run = { event: 0, distance: 30000, measurementTime: 10800, startDateTime: '2026-05-01T07:00:00+09:00' }
    const id = await ask('datastoreComponentService', 'registerWorkoutInfo', user, run)
    await ask('datastoreComponentService', 'setWorkoutGraphData', id, {
      distances: list(${count}, (part) => Math.round(part * 30000)),
      times: list(${count}, (part) => Math.round(part * 10800)),
      pace: list(${count}, (part) => Math.round(360 + 40 * Math.sin(part * 90))),
      heartRates: list(${count}, (part) => Math.round(150 + 20 * Math.sin(part * 70))),
    })
    await ask('datastoreComponentService', 'setWorkoutGpsSummaryData', id, {
      gpsLatitude: list(300, (part) => 35 + part / 9),
      gpsLongitude: list(300, (part) => 139 + Math.sin(part * 9) / 20),
    })
    return id`,
  )

/** Milliseconds for which a slow phone is busy with each move of a finger, the marker on the map included. */
async function measureMoves(page: Page, id: number): Promise<number> {
  await withServices(
    page,
    `get('WorkoutDetailSharedService').setTransition(2, ${id})
    get('viewHistoryUseCaseService').push('/workout-detail?workoutId=${id}')`,
  )
  // The newest screen is the last child, so an older one that still stands isn't taken.
  const plot = page.locator('.view:last-child .plot')
  await plot.locator('.read-out').waitFor()
  const heart = page.locator('.view:last-child .workout-panel .hr')
  // Clicked only if it is off, since a click on a pressed button would take the heart rate away
  // again.
  if ((await heart.getAttribute('aria-pressed')) === 'false') await heart.click()
  // Two numbers side by side show that the second curve is read as well.
  await plot.locator('.read-out .num + .num').waitFor()
  // The map belongs to the work measured, so its images have to be in the page before the first
  // drag.
  await page.locator('.view:last-child .detail-map img').first().waitFor({ state: 'attached' })

  const times: number[] = []
  for (let round = 0; round < 12; round++) {
    const finger = await putFinger(page, plot, 60, 180)
    const read = await plot.locator('.read-out').innerText()
    // The drag is counted as ten moves: 30 ms of work give 6 * 30 / 10 = 18 ms.
    times.push((slower * (await workOf(page, () => finger.move(0, 200)))) / 10)
    // An unchanged read-out means that the drag had no effect, and its small time would look like
    // a good result.
    if ((await plot.locator('.read-out').innerText()) === read) throw new Error('The finger reads nothing')
    await finger.lift()
    // Another touch at once would be a double tap.
    await page.waitForTimeout(400)
  }
  // Whoever looks for the next graph mustn't find this one.
  await withServices(page, `get('viewHistoryUseCaseService').pop()`)
  await plot.waitFor({ state: 'detached' })
  return quickest(times)
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const runs: number[] = []
    const page = await openDashboard(browser, address, async (phone) => {
      // Three hours in 300 samples are one every 36 seconds. In 40,000 they are 0.27 seconds
      // apart, so the rounded times repeat. The numbers are kept in this order for `runs[0]` and
      // `runs[1]`.
      for (const count of [300, 40_000]) runs.push((await addRun(phone, count)) as number)
    })
    // The second waits for the first, so the two never compete for the processor.
    const [usual, long] = [await measureMoves(page, runs[0]), await measureMoves(page, runs[1])]
    return [
      ['Slow phone: a move on the graph of three hours', usual, 'ms', 24],
      ['The same with 40,000 samples', long, 'ms', 32],
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
