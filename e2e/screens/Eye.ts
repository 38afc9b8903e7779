import axe from 'axe-core'
import type { Frame, Page } from 'playwright-core'
import { findFlaws } from './findFlaws'
import { findWrongTexts } from './findWrongTexts'
import { stillness } from './stillness'

/** In the order in which the simulated phone offers them. */
const phoneSizes = [390, 360, 430]
export const widths = [360, 430] as const

/** What there is to see on one phone, and what is wrong with it. */
export interface Sight {
  readonly station: string
  readonly language: string
  readonly width: number
  /** More than one where the screen is longer than the phone. */
  readonly pictures: readonly string[]
  readonly flaws: readonly string[]
}

// Large letters must be as easy to read as small ones.
const contrast = { normal: { expected: 4.5 }, large: { expected: 4.5 } }
const rules: axe.Spec = { checks: [{ id: 'color-contrast', options: { contrastRatio: contrast } }] }
const axeScript = `${axe.source}; axe.configure(${JSON.stringify(rules)})`
const axeOptions: axe.RunOptions = { resultTypes: ['violations'], iframes: false, preload: false }

/** Looks at what the simulated phone shows: the app's own page and the pages that it shows in frames. */
export class Eye {
  /** What has gone wrong since the last look. */
  readonly troubles = new Set<string>()

  constructor(
    private readonly page: Page,
    private readonly language: string,
    private readonly folder: string,
  ) {
    page.on('pageerror', ({ message }) => this.troubles.add(`Error: ${message}`))
    // Where somebody taps, Vue keeps an error of the built app to the console.
    page.on('console', (line) => {
      if (line.type() === 'error' && /^\w*Error:/.test(line.text())) this.troubles.add(line.text().split('\n')[0])
    })
    page.on('response', (response) => {
      const isPart = ['document', 'image', 'font', 'stylesheet', 'script'].includes(response.request().resourceType())
      if (isPart && response.status() >= 400) this.troubles.add(`Not found: ${response.url()}`)
    })
  }

  /** Ends when nothing moves any more. */
  async rest(): Promise<void> {
    await this.ask((frame) => frame.evaluate(stillness))
  }

  async look(station: string, width: (typeof widths)[number]): Promise<Sight> {
    await this.page.locator('#size').selectOption({ index: phoneSizes.indexOf(width) })
    await this.rest()
    const name = `${this.language}-${width}-${station.replace(/\W+/g, '-')}`
    const pictures: string[] = []
    const flaws = [...this.troubles]
    this.troubles.clear()
    do {
      const file = `${name}-${pictures.length + 1}.png`
      await this.page.locator('.phone').screenshot({ path: `${this.folder}/${file}` })
      pictures.push(file)
      flaws.push(...(await this.ask((frame) => this.judge(frame))).flat())
    } while (pictures.length < 6 && (await this.scroll(0.7)))
    // The rest doesn't depend on the width.
    if (width === widths[0]) flaws.push(...(await this.ask(askAxe)).flat())
    // The next phone shows it from the top.
    if (pictures.length > 1) await this.scroll(-pictures.length)
    return { station, language: this.language, width, pictures, flaws: [...new Set(flaws)] }
  }

  /** Of each frame; one that the app takes away meanwhile has nothing to say. */
  private async ask<Answer>(question: (frame: Frame) => Promise<Answer>): Promise<Answer[]> {
    const app = this.page.frames().find((frame) => frame.url().includes('/index.html'))!
    const inside = app.childFrames().map((frame) =>
      question(frame)
        .then((answer) => [answer])
        .catch(() => []),
    )
    return [await question(app), ...(await Promise.all(inside)).flat()]
  }

  private async judge(frame: Frame): Promise<readonly string[]> {
    const { texts, flaws } = await frame.evaluate(findFlaws)
    // Licences hold as they were written.
    if (frame.url().includes('open-source')) return flaws
    return [...flaws, ...findWrongTexts(texts, this.language)]
  }

  /** By so many times of what is in sight. Answers whether there was more to see below. */
  private async scroll(times: number): Promise<boolean> {
    const moves = await this.ask((frame) =>
      frame.evaluate((times) => {
        const page = document.querySelector('.view-scroll') ?? document.scrollingElement!
        const before = page.scrollTop
        if (!document.querySelector('dialog[open]')) {
          page.scrollBy({ top: page.clientHeight * times, behavior: 'instant' })
        }
        return page.scrollTop > before + 4
      }, times),
    )
    return moves.includes(true)
  }
}

async function askAxe(frame: Frame): Promise<string[]> {
  if (!(await frame.evaluate('Boolean(globalThis.axe)'))) await frame.evaluate(axeScript)
  const { violations } = await frame.evaluate(
    (options) => (globalThis as unknown as { axe: typeof axe }).axe.run(document, options),
    axeOptions,
  )
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `axe ${id}: ${html.slice(0, 120)}`))
}
