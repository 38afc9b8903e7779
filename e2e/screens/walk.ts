import { chromium } from 'playwright-core'
import { findBrowser } from '../../tools/findBrowser.mjs'
import { patience } from '../../tools/patience'
import { beginOwnDay, showOwnDay } from '../ownDay'
import { serveBuiltApp } from '../serveBuiltApp'
import { Eye, type Sight } from './Eye'
import { Visitor } from './Visitor'

/** Everything that somebody who reads that language comes to see; with words, the stations that have one in their name. */
export async function walk(language: string, folder: string, words: readonly string[]): Promise<readonly Sight[]> {
  const aside = beginOwnDay()
  const { address, stop } = await serveBuiltApp(Number(process.env.PORT))
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await browser.newPage({ viewport: { width: 1000, height: 1000 }, reducedMotion: 'reduce' })
    await showOwnDay(page, aside)
    await page.addInitScript(() => {
      const usual = setTimeout
      // The launch screen stands for a second; nobody wants to wait for that at each start.
      Object.assign(globalThis, {
        setTimeout: (act: () => void, pause?: number, ...given: []) => usual(act, pause === 1000 ? 0 : pause, ...given),
      })
    })
    page.setDefaultTimeout(patience.event)
    await page.goto(address)
    await page.addStyleTag({ content: '#notifications { display: none }' })
    const isWanted = (station: string) => !words.length || words.some((word) => station.includes(word))
    return await new Visitor(page, language, new Eye(page, language, folder)).walk(isWanted)
  } finally {
    await browser.close()
    await stop()
  }
}
