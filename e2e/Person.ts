import { mkdirSync, readFileSync } from 'node:fs'
import type { FrameLocator, Locator, Page } from 'playwright-core'
import { inApp } from './browser'

type Texts = Readonly<Record<string, string>>
const album = '.sandbox/screens'

/** Somebody who holds the phone and reads one of the app's languages. Texts are named by their keys. */
export class Person {
  readonly app: FrameLocator
  private readonly texts: Texts
  private shots = 0

  private constructor(
    readonly page: Page,
    readonly language: string,
    private readonly road: string,
  ) {
    this.app = page.frameLocator('#main')
    this.texts = JSON.parse(readFileSync(`resource/i18n/${language}/locale.json`, 'utf8')) as Texts
  }

  /** With a phone on which the app has never been started. What is seen on the road is kept in `.sandbox/screens/`. */
  static async withNewPhone(page: Page, road: string, language = 'en', width: 360 | 390 | 430 = 390): Promise<Person> {
    const person = new Person(page, language, road)
    // Then a screen is gone as soon as the next one stands.
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await page.locator('#size').selectOption({ index: [390, 360, 430].indexOf(width) })
    await page.locator('#language').selectOption(language)
    await page.getByRole('button', { name: 'Install the app anew' }).click()
    await person.button('STR_INITIAL_SETTINGS-121').waitFor()
    return person
  }

  text(key: string): string {
    return this.texts[key]
  }

  /** The one on top, where a dialog has the same as the screen below it. */
  button(key: string): Locator {
    return this.app.getByRole('button', { name: this.text(key), exact: true }).last()
  }

  async tap(...keys: string[]): Promise<void> {
    for (const key of keys) await this.button(key).click()
  }

  /** Waits for it, and takes a picture of the whole phone once nothing moves any more. */
  async see(key: string): Promise<void> {
    await this.app.getByText(this.text(key), { exact: true }).first().waitFor()
    await inApp(
      this.page,
      `Promise.allSettled(document.getAnimations()
        .filter((one) => one.effect.getTiming().iterations !== Infinity)
        .map((one) => one.finished))`,
    )
    const folder = `${album}/${this.road}/${this.language}`
    mkdirSync(folder, { recursive: true })
    const number = String(++this.shots).padStart(2, '0')
    await this.page.locator('.phone').screenshot({ path: `${folder}/${number}-${key}.png` })
  }
}
