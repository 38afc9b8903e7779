import type { FrameLocator, Page } from 'playwright-core'
import { signIn } from './services'

/** Somebody who holds the phone and reads English. */
export interface Hand {
  readonly page: Page
  readonly app: FrameLocator
  readonly tap: (button: string) => Promise<void>
  readonly choose: (row: string) => Promise<void>
  readonly see: (text: string) => Promise<void>
}

/** The app was just installed, and nobody has signed in. For one test. */
export async function takeNewPhone(open: () => Promise<Page>): Promise<Hand> {
  const page = await open()
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const app = page.frameLocator('#main')
  // Other roads leave a watch behind.
  await page.getByRole('button', { name: 'Install the app anew' }).click()
  await app.getByRole('button', { name: 'Sign up' }).waitFor()
  return {
    page,
    app,
    // While screens change, the one that comes.
    tap: (button) => app.getByRole('button', { name: button, exact: true }).last().click(),
    choose: (row) => app.getByText(row, { exact: true }).click(),
    see: (text) => app.getByText(text, { exact: true }).first().waitFor(),
  }
}

/** Its user has signed in, but has no watch yet. */
export async function withNewPhone(open: () => Promise<Page>): Promise<Hand> {
  const hand = await takeNewPhone(open)
  await signIn(hand.page)
  return hand
}
