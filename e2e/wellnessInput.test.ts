/*
 * Enters a weight, a meal and a nap by hand, with wrong input among them. A weight outside 30 to
 * 180 is refused and the field gets the focus back, while a right one is still there after a
 * change of tabs.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { withNewPhone } from './newPhone'
import { goTo } from './services'

const open = useBrowser()

test('weight, a meal and a nap are entered in a few taps', async () => {
  const { page, app, tap, see } = await withNewPhone(open)
  await goTo(page, '/dashboard')
  await app.getByRole('tab', { name: 'Meals' }).click()
  const weight = app.getByRole('textbox', { name: 'Weight' })
  await weight.fill('500')
  await weight.press('Enter')
  await see('Weight: from 30 to 180')
  await tap('OK')
  await expect.poll(() => weight.evaluate((field) => field === document.activeElement)).toBe(true)
  await weight.fill('72.5')
  await weight.press('Enter')
  // The tabs come back when the keyboard has gone.
  await app.getByRole('tab', { name: 'Home' }).click()
  await app.getByRole('tab', { name: 'Meals' }).click()
  await expect.poll(() => weight.inputValue()).toBe('72.5')

  await app.locator('.tab-strip').getByRole('button', { name: 'Meals' }).click()
  await tap('Add a meal')
  await app.getByRole('textbox').fill('1240')
  await tap('OK')
  // The meal typed as 1240 is listed with a separator for thousands, as '1,240'.
  await app.locator('.meal', { hasText: '1,240' }).waitFor()

  await goTo(page, '/sleep-input')
  await tap('Add')
  // Both times are confirmed just as they are offered, so the nap would end when it starts. That
  // brings the message expected after 'Done'.
  for (const time of ['Fell asleep', 'Woke up']) {
    await app.getByRole('button', { name: time }).click()
    await tap('OK')
  }
  await tap('Done')
  await see('Falling asleep and waking up can’t be at the same time')
})
