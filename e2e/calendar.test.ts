/*
 * Walks through the workout calendar in a browser, with three workouts of last month put in
 * beforehand. The steps build on each other: the month is reached by pulling, a day in it is
 * opened, the figures are narrowed to one sport, and a workout is opened and left again. What was
 * chosen has to outlast that detour, until Today drops it.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { withNewPhone } from './newPhone'
import { goTo, withServices } from './services'

const open = useBrowser()

test('a finger pulls the month before, a day tells of its workouts, and who looks further comes back to it', async () => {
  const { page, app } = await withNewPhone(open)
  await withServices(
    page,
    `const month = (by) => { const now = new Date(); return new Date(Date.UTC(now.getFullYear(), now.getMonth() + by, 1)).toISOString().slice(0, 8) }
    const user = get('ApplicationSettingCallService').getUserId()
    const workouts = [
      { event: 0, name: 'Along the river', distance: 8420, startDateTime: month(-1) + '12T07:12:00+09:00' },
      { event: 10, name: 'Lengths', swimDistance: 1500, startDateTime: month(-1) + '12T19:00:00+09:00' },
      { event: 2, name: 'Hills', distance: 40000, startDateTime: month(-1) + '14T07:00:00+09:00' },
    ]
    for (const one of workouts) await ask('datastoreComponentService', 'registerWorkoutInfo', user, one)`,
  )
  await goTo(page, '/workout-calendar')
  const sum = app.locator('.calendar-sum .num')
  await expect.poll(() => sum.innerText()).toContain('0.0')

  const title = app.locator('.calendar-title')
  const latest = await title.innerText()
  // While a screen is new, the browser may keep a finger to itself.
  await expect
    .poll(async () => {
      // Looked at before each pull, so that no further pull follows once the title has changed.
      // Pulling down by 150 pixels leads to the month before.
      if ((await title.innerText()) !== latest) return true
      const finger = await putFinger(page, app.locator('.calendar-frame'), 100, 100)
      await finger.move(150)
      await finger.lift()
      return false
    })
    .toBe(true)
  // 8420 + 1500 + 40000 metres make 49.92 km; the 12th alone has 9.92, hence the 9.9 on its
  // button.
  await expect.poll(() => sum.innerText()).toContain('49.9')
  await app.getByRole('button', { name: /^12 .*9\.9/ }).click()
  const cards = app.locator('.calendar-workout')
  await expect.poll(() => cards.allInnerTexts()).toHaveLength(2)
  expect(await cards.first().innerText()).toContain('Along the river')

  await app.getByLabel('What the days show').selectOption('Pool swim')
  await expect.poll(() => sum.innerText()).toContain('1,500')
  // The pool swim is on the 12th, so the 14th must lose its mark.
  expect(await app.locator('.cell-content i').count()).toBe(1)

  await app.locator('.calendar-activity').click()
  await app.locator('.calendar-activity').waitFor({ state: 'detached' })
  await app.getByLabel('Back').click()
  // The chosen day is still open, and the sum below shows that month and sport were kept as well.
  await expect.poll(() => cards.allInnerTexts()).toHaveLength(2)
  await expect.poll(() => sum.innerText()).toContain('1,500')
  await app.getByRole('button', { name: 'Today' }).click()
  await expect.poll(() => cards.count()).toBe(0)
})
