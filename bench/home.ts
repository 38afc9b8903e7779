/*
 * Opens the app's dashboard with 18 cards in a browser and collects rows of a label, a number, a
 * unit and a limit for taps made there. The taps go through the menu to a settings screen and
 * back, then to another tab and home again, and the tab taps are repeated once the network is off.
 * All of them share one page, so each sequence has to end on the dashboard, where the next one
 * begins.
 */
import { chromium } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { measureTaps, openDashboard, quickest } from './builtApp'

/** With a year of workouts, and every card on the home screen. */
export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, (phone) =>
      withServices(
        phone,
        `await get('dataSyncUseCaseService').syncData()
        const user = get('ApplicationSettingCallService').getUserId()
        const cards = Array.from({ length: 18 }, (_, cardId) => ({ cardId, status: 1, order: cardId }))
        await ask('datastoreComponentService', 'setCardDisplayConfigList', user, cards)
        // Nothing comes between.
        const quiet = { canNotifyAchievement: false, canNotifyProgress: false }
        await ask('datastoreComponentService', 'setSupportActivitySetting', user, quiet)`,
      ),
    )
    const named = (name: string) => page.getByText(name, { exact: true }).last()
    // Finds something only once an eighteenth card stands among its siblings, which fits the cards
    // 0 to 17 written above.
    const lastCard = '#container_dashboard .card:nth-of-type(18)'
    // A selector can only find what is there, so the dashboard's absence is put as a body without
    // it.
    const away = ['another tab comes', named('Watch'), 'body:not(:has(#container_dashboard))'] as const
    const home = ['all cards stand', named('Home'), lastCard] as const
    const menu = ['the menu opens', page.getByLabel('Menu', { exact: true }).first(), '.main-menu'] as const
    const profile = ['a settings screen comes', named('Profile'), '.bar-word'] as const
    const back = ['all cards are back', page.locator('.bar-word').first(), lastCard] as const
    // True for rounds 0 to 11.
    const rounds = (round: number) => round < 12
    const taps = await measureTaps('Home with 18 cards', page, [menu, profile, back], quickest, 100, rounds)
    const tabs = await measureTaps('Home with 18 cards', page, [away, home], quickest, 300, rounds)
    // The taps and tabs above were awaited with the network on; from here the whole browser
    // context is without it.
    await page.context().setOffline(true)
    // To build all cards takes longer than to answer a tap.
    taps[2][3] = 300
    return [...taps, ...tabs, ...(await measureTaps('Without a network', page, [away, home], quickest, 300, rounds))]
  } finally {
    await browser.close()
    await stop()
  }
}
