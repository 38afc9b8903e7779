/*
 * Stores three workouts and a weight through the services, then reads the trends screen against
 * sums known in advance. The data have to be there before the screen is opened. The totals are
 * read for the span first shown, for one day under a finger and for a year, and at last the cards
 * are rearranged.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { withNewPhone } from './newPhone'
import { goTo, withServices } from './services'

const open = useBrowser()

test('the trends tell how far somebody has come, a finger on a bar tells of its day, and their cards can be moved', async () => {
  const { page, app } = await withNewPhone(open)
  // Each workout lasts a quarter as many seconds as it has metres, so distances and times can both
  // be foretold. The Swedish locale writes a day as yyyy-mm-dd, the form that is put before the
  // time.
  await withServices(
    page,
    `const day = (ago) => new Date(Date.now() - ago * 864e5).toLocaleDateString('sv')
    const user = get('ApplicationSettingCallService').getUserId()
    for (const [ago, distance] of [[0, 8000], [1, 5000], [40, 42000]]) {
      const startDateTime = day(ago) + 'T00:12:00+09:00'
      await ask('datastoreComponentService', 'registerWorkoutInfo', user, { event: 0, distance, startDateTime, measurementTime: distance / 4 })
    }
    await ask('datastoreComponentService', 'setBodyConditionWeight', user, { date: day(3), bodyWeight: 62.5 })`,
  )
  await goTo(page, '/body-condition')
  const cards = app.locator('.activity-card')
  await expect.poll(() => cards.first().innerText()).toContain('62.5')

  const totals = app.locator('.totals .num')
  // Today and yesterday: 8000 and 5000 metres make 13.0 km, and 2000 and 1250 seconds make 3250,
  // which is 0:54:10. The workout of 40 days ago is not in this span.
  await expect.poll(() => totals.allInnerTexts()).toEqual(['13.0km', '0:54:10'])
  // Left of the middle of today's bar is that of yesterday.
  const today = app.locator('.activity-card', { has: app.locator('.totals') }).locator('.over-today')
  await today.scrollIntoViewIfNeeded()
  // While the cards are new, a graph may be drawn once more and forget the tap. Two in quick succession end the reading.
  const readYesterday = async (): Promise<string> => {
    const finger = await putFinger(page, today, 1, 60)
    await finger.lift()
    return totals.first().innerText()
  }
  await expect.poll(readYesterday, { interval: 400 }).toBe('5.0km')
  await app.getByRole('button', { name: '1 year' }).click()
  // The year takes in the older workout as well: 13 and 42 km.
  await expect.poll(() => totals.first().innerText()).toBe('55.0km')

  await app.getByRole('button', { name: 'Edit' }).click()
  // Home moves the card to the very front, where the one with the weight stood before.
  await app.getByRole('slider', { name: 'Workouts' }).press('Home')
  await app.getByRole('checkbox', { name: 'Weight' }).uncheck()
  await app.getByRole('button', { name: 'Done' }).click()
  await expect.poll(() => cards.first().innerText()).toContain('Workouts')
  expect(await cards.getByText('Weight', { exact: true }).count()).toBe(0)
})
