/*
 * Leads one person through the stations of every holder and collects what the Eye sees there at
 * each width. For a wanted station walk takes its steps, looks, and clears its obstacles away. A
 * step that fails doesn't end the walk but becomes a trouble, which the next look reports among
 * the flaws.
 */
import type { Page } from 'playwright-core'
import { patience } from '../../tools/patience'
import { Person } from '../Person'
import { withServices } from '../services'
import { widths, type Eye, type Sight } from './Eye'
import { holders, type Step } from './stations'

/** What a step waits for may never come. */
const losePatience = (): Promise<never> =>
  new Promise((_, fail) => setTimeout(fail, patience.event, new Error('what it waits for never came')))

/** Somebody who reads one language, goes to every station and looks around. */
export class Visitor {
  /**
   * Set by walk before any step runs, and replaced for each holder.
   */
  private person!: Person
  private count = 0

  constructor(
    private readonly page: Page,
    private readonly language: string,
    private readonly eye: Eye,
  ) {}

  async walk(isWanted: (station: string) => boolean): Promise<readonly Sight[]> {
    const sights: Sight[] = []
    for (const [holder, { before, stations }] of Object.entries(holders)) {
      const wanted = Object.entries(stations)
        .map(([name, steps]) => ({ station: `${holder}: ${name}`, steps }))
        .filter(({ station }) => isWanted(station))
      // A holder without wanted stations costs no new phone.
      if (!wanted.length) continue
      this.person = await Person.withNewPhone(this.page, 'screens', this.language)
      await before?.(this.person)
      for (const { station, steps } of wanted) {
        await this.go(steps)
        for (const width of widths) sights.push(await this.eye.look(station, width))
        await this.mend()
      }
    }
    return sights
  }

  private async go(steps: readonly Step[]): Promise<void> {
    try {
      for (const step of steps) {
        // The race only stops the waiting; a step that lost it isn't cancelled and may still act
        // later.
        await Promise.race([this.take(step), losePatience()])
        await this.eye.rest()
      }
    } catch (error) {
      // The first line is enough, and the look that follows shows where the walk got stuck.
      this.eye.troubles.add(`Not reached: ${(error as Error).message.split('\n')[0]}`)
    }
  }

  /**
   * A step is a function, a route that begins with a slash, or the key of a text to tap, be it
   * visible or a label.
   */
  private take(step: Step): Promise<unknown> {
    if (typeof step === 'function') return step(this.person)
    if (step.startsWith('/')) return this.open(step)
    const { app } = this.person
    const text = this.person.text(step)
    return app
      .getByText(text, { exact: true })
      .or(app.getByLabel(text, { exact: true }))
      .last()
      .click()
  }

  /** The same screen opened again is a new one. */
  private async open(route: string): Promise<void> {
    await this.closeDialogs()
    // The count never starts again, so addresses differ: /watch may become /watch?visit=1, and
    // /watch?a=1 then /watch?a=1&visit=2.
    const address = `${route}${route.includes('?') ? '&' : '?'}visit=${++this.count}`
    await withServices(this.page, `get('viewHistoryUseCaseService').replaceRootRoute('${address}')`)
  }

  /** The back key turns down what can be turned down, a button the rest. */
  private async closeDialogs(): Promise<void> {
    const dialogs = this.person.app.getByRole('dialog')
    for (let tries = 0; await dialogs.count(); tries++) {
      // Four rounds are allowed. The error ends up as a trouble of the station.
      if (tries > 3) throw new Error('a dialog stays open')
      await this.page.getByRole('button', { name: 'Back key' }).click()
      await this.eye.rest()
      // Counted again before the click, as the back key may already have closed the dialog.
      const button = dialogs.last().locator('button:not(.row)').last()
      if (await button.count()) await button.click()
      await this.eye.rest()
    }
  }

  /** The next station begins without the obstacles of this one. */
  private async mend(): Promise<void> {
    await this.page.unrouteAll()
    for (const name of ['Internet', 'Beside the phone']) await this.page.getByLabel(name).check()
  }
}
