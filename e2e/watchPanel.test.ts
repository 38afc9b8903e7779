/*
 * Tests the controls that the page has around the app: the watch with its model, memory and
 * nearness to the phone, and the button that logs in and pairs at once.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const open = useBrowser()

test('a person changes the watch beside the phone, fills it, records on it and carries it away', async () => {
  const page = await open()
  const workouts = page.getByText('New workouts').locator('output')
  const [model, range] = [page.getByLabel('Model'), page.getByLabel('Beside the phone')]
  await expect.poll(() => workouts.textContent()).toMatch(/\d of \d/)
  await model.selectOption('T-400')
  await page.getByLabel('Memory').selectOption('A week')
  await expect.poll(() => workouts.textContent()).toBe('7 of 7')
  await page.getByLabel('Record').selectOption('Pool swim')
  // The recorded swim adds one both to what is new and to the whole: 7 becomes 8.
  await expect.poll(() => workouts.textContent()).toBe('8 of 8')
  await range.uncheck()
  await page.reload()
  // Model and nearness are read after a reload, so they have to be kept outside the page's memory.
  await expect.poll(() => model.inputValue()).toBe('T-400')
  expect(await range.isChecked()).toBe(false)
  await model.selectOption('T-67')
})

test('one button spares the way from the introduction to the home screen', async () => {
  const page = await open()
  const app = page.frameLocator('#main')
  await page.getByRole('button', { name: 'Log in and pair' }).click()
  await app.locator('#container_dashboard').waitFor()
})
