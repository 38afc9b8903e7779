import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { withNewPhone, type Hand } from './newPhone'
import { withServices } from './services'

const open = useBrowser()

/** From the scan to the dashboard. */
async function pair({ page, app, tap, choose }: Hand): Promise<void> {
  await page.getByRole('button', { name: 'Start the app again' }).click()
  await tap('Pair now')
  await app.getByRole('button', { name: 'T-407' }).click()
  await tap('Search for the watch')
  await tap('Pair watch')
  await tap('OK')
  await tap('See what’s new')
  await choose('Continue')
}

/** When the newest workout began that the web has, too. */
const findNewest = ({ page }: Hand) =>
  withServices(
    page,
    `const { userId } = await ask('datastoreComponentService', 'getLoginInfo')
    const everything = { from: null, to: null, limit: null, offset: 0, order: 1 }
    const stored = await ask('datastoreComponentService', 'getAllWorkoutInfoList', userId, everything)
    return Math.max(...stored.filter(({ updateStatus }) => updateStatus === 0).map((one) => +one.startDateTime))`,
  ) as Promise<number>

test('what the watch holds comes by itself, and what is recorded later too', async () => {
  const hand = await withNewPhone(open)
  const { page, app } = hand
  await page.getByLabel('Model').selectOption('T-60')
  await page.getByLabel('Beside the phone').check()
  await pair(hand)
  await app.locator('#container_dashboard').waitFor()
  const widths: number[] = []
  const bar = app.locator('.sync-bar')
  await bar.waitFor()
  while (await bar.count()) {
    const width = await bar.evaluate((one) => parseFloat((one as HTMLElement).style.width)).catch(() => null)
    if (width !== null) widths.push(width)
  }
  expect(widths).toEqual(widths.toSorted((one, other) => one - other))
  const newest = await findNewest(hand)
  expect(newest).toBeGreaterThan(0)
  await page.getByLabel('Record').selectOption({ index: 1 })
  await expect.poll(() => findNewest(hand)).toBeGreaterThan(newest)
})
