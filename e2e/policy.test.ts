/*
 * Tries to run a script inside the app by an element, an address and an attribute, and expects a
 * policy error each time and an unchanged title.
 */
import { expect, test } from 'vitest'
import { inApp, useBrowser } from './browser'

const open = useBrowser()

test('a script that comes into the page with a text or an address doesn’t run', async () => {
  const page = await open()
  await page.frameLocator('#main').getByRole('button').first().waitFor()
  page.removeAllListeners('pageerror')
  const attempts = [
    `document.body.append(Object.assign(document.createElement('script'), { text: 'document.title = "hacked"' }))`,
    `Object.assign(document.createElement('a'), { href: 'javascript:document.title = "hacked"' }).click()`,
    `document.body.setAttribute('onclick', 'document.title = "hacked"'), document.body.click()`,
  ]
  for (const attempt of attempts) {
    // The wait begins before the attempt, or an error that comes at once would be missed.
    const [error] = await Promise.all([page.waitForEvent('pageerror'), inApp(page, attempt)])
    expect(error.message).toContain('policy forbids')
  }
  expect(await inApp(page, 'document.title')).toBe('Orvanta')
})
