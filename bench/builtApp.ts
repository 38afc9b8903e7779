import { chromium, type Browser, type BrowserContext, type Locator, type Page } from 'playwright-core'
import { Person } from '../e2e/Person'
import { holders } from '../e2e/screens/stations'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { untilShown } from './shared/untilShown'

type Row = [what: string, measured: number, unit: string, limit: number]
type StorageState = Awaited<ReturnType<BrowserContext['storageState']>>
type Tap = readonly [what: string, target: Locator, effect: string]

/** For what is the same each time: the others were disturbed. */
export const quickest = (times: readonly number[]): number => Math.min(...times)
const middle = (times: readonly number[]): number => times.toSorted((one, other) => one - other)[times.length >> 1]

/** Whoever measures an app that fails measures nothing. */
const failWith = (page: Page): Page =>
  page.on('pageerror', (error) => {
    throw error
  })

/** As in a phone's web view the app has a page of its own. */
async function openApp(
  browser: Browser,
  address: string,
  storageState?: StorageState,
): Promise<{ page: Page; launch: number }> {
  const page = failWith(await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true, storageState }))
  const launch = await untilShown(page, '.launch', 'load', () => page.goto(`${address}/index.html?language=en`))
  return { page, launch }
}

/** Kilobytes, compressed, of all the app's scripts so far: those that hold texts, which grow with every screen, and the others. */
const scriptSizes = (page: Page): Promise<{ texts: number; code: number }> =>
  page.evaluate(() => {
    const sizes = { texts: 0, code: 0 }
    for (const { name, encodedBodySize } of performance.getEntriesByType('resource') as PerformanceResourceTiming[]) {
      if (!name.endsWith('.js') || name.includes('nativeShell')) continue
      sizes[name.includes('/locale-') ? 'texts' : 'code'] += encodedBodySize / 1000
    }
    return sizes
  })

/** Milliseconds for which somebody looks before they touch again. */
export const GLANCE = 300

/** Again and again, each in its turn. */
export async function measureTaps(
  when: string,
  page: Page,
  taps: readonly Tap[],
  choose: (times: readonly number[]) => number,
  limit: number,
  goesOn: (round: number) => unknown,
): Promise<Row[]> {
  const times = taps.map((): number[] => [])
  for (let round = 0; await goesOn(round); round++) {
    for (const [index, [, target, effect]] of taps.entries()) {
      // Once the screen has come in and somebody has looked at it.
      await target.tap({ trial: true })
      await page.waitForTimeout(GLANCE)
      times[index].push(await untilShown(page, effect, 'click', () => target.tap({ force: true })))
    }
  }
  return taps.map(([what], index) => [`${when}: ${what}`, choose(times[index]), 'ms', limit])
}

export async function openDashboard(
  browser: Browser,
  address: string,
  prepare?: (phone: Page) => Promise<unknown>,
): Promise<Page> {
  const phone = failWith(await browser.newPage())
  await phone.goto(address)
  await holders['runner with a T-400'].before!(await Person.withNewPhone(phone, 'bench'))
  // Once it is known what an update has brought, a start leads to the dashboard. Nobody is congratulated while they tap.
  await withServices(
    phone,
    `await get('VersionService').fetchVersion()
    get('VersionService').updatePrevious()
    const goals = get('activityAchievementModelFactory').create(get('ApplicationSettingCallService').getUserId())
    for (const category of [0, 1, 2]) goals.setCheckedCategory(category)`,
  )
  await prepare?.(phone)
  const storageState = await phone.context().storageState()
  await phone.close()
  const { page } = await openApp(browser, address, storageState)
  await page.locator('#container_dashboard').waitFor()
  // The week that the watch brings would win records, and a window would lie over what is tapped.
  await withServices(page, `get('dashboardPersonalRecordUseCaseService').showMedalNotice = async () => false`)
  return page
}

export default async function measure(): Promise<Row[]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const launches: number[] = []
    for (let count = 0; count < 9; count++) {
      const { page, launch } = await openApp(browser, address)
      launches.push(launch)
      await page.context().close()
    }
    const page = await openDashboard(browser, address)
    const { texts, code } = await scriptSizes(page)

    const named = (name: string) => page.getByText(name, { exact: true }).last()
    const throughSettings: Tap[] = [
      ['the menu opens', page.getByLabel('Menu', { exact: true }).first(), '.main-menu'],
      ['a settings screen comes', named('Profile'), '.bar-word'],
      ['the dashboard comes back', page.locator('.bar-word').first(), '#container_dashboard'],
    ]
    const others: Tap[] = [
      ['wheels open', named('Date of birth'), 'dialog'],
      ['a dialog closes', page.getByRole('dialog').getByText('Cancel'), 'body:not(:has(dialog))'],
      ['another tab comes', named('Watch'), 'body:not(:has(#container_dashboard))'],
      ['the first tab comes', named('Home'), '#container_dashboard'],
    ]
    const [menu, settings, back] = throughSettings
    const [wheels, close, tab, home] = others
    const all = [menu, settings, wheels, close, back, tab, home]
    const quiet = await measureTaps('Slow phone', page, all, quickest, 100, (round) => round < 12)

    // The watch has waited for the second page, which a phone keeps in a process of its own.
    const background = failWith(await browser.newPage())
    await background.goto(`${address}/background.html`)
    await page.locator('.sync-bar').waitFor()
    const busy = await measureTaps('While a week comes from the watch', page, throughSettings, middle, 150, () =>
      page.locator('.sync-bar').count(),
    )
    return [
      ['Slow phone: launch screen', quickest(launches), 'ms', 1000],
      ['Scripts until the dashboard stands, compressed', code, 'kB', 260],
      ['The texts of one language, compressed', texts, 'kB', 30],
      ...quiet,
      ...busy,
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
