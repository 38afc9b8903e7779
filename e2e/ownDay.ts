import { Settings } from 'luxon'
import type { Page } from 'playwright-core'

/**
 * Whose past the local servers hold has habits by weekday and by month, and roads lead through the latest of it. So
 * they always begin on the same Thursday at noon, and time goes on from there.
 */
const beginning = Date.parse('2026-11-19T12:00:00+09:00')

/** For the phone, the watches and the servers of this process. Answers by how much the day lies aside, for its pages. */
export function beginOwnDay(): number {
  const aside = beginning - Date.now()
  Settings.now = () => Date.now() + aside
  return aside
}

export const showOwnDay = (page: Page, aside: number): Promise<unknown> =>
  page.context().addInitScript((milliseconds) => {
    const Usual = Date
    const now = (): number => Usual.now() + milliseconds
    globalThis.Date = new Proxy(Usual, {
      construct: (_, given, target) => Reflect.construct(Usual, given.length ? given : [now()], target) as object,
      apply: () => new Usual(now()).toString(),
      get: (_, name) => (name === 'now' ? now : Reflect.get(Usual, name)),
    })
  }, aside)
