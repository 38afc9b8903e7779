/*
 * Looks at the home screen with two workouts of today and with the cloud cut off after signing in.
 * First the cards are chosen and put in order on the editing screen. Then the home screen is left
 * by two buttons of a workout, one after the other, and has to come back scrolled to where it was.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { Person } from './Person'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

test('the home screen leads to everything that it shows, and back to the same place; its cards can be chosen', async () => {
  const person = await Person.withNewPhone(await open(), 'home')
  const { page, app } = person
  await signIn(page)
  // The 'sv' locale writes a day as 2024-05-01, the form that the start time needs in front of its
  // T.
  await withServices(
    page,
    `const user = get('ApplicationSettingCallService').getUserId()
    const day = new Date().toLocaleDateString('sv')
    for (const event of [0, 2]) {
      const workout = { event, distance: 8000 + event, startDateTime: day + 'T00:12:00+09:00', measurementTime: 2400 }
      await ask('datastoreComponentService', 'registerWorkoutInfo', user, workout)
    }`,
  )
  // Requests to the cloud fail from here on, so the home screen has to do with what the phone
  // holds.
  await page.route(/\/cloud\//, (route) => route.abort())
  await goTo(page, '/dashboard')
  await person.see('STR_DASHBOARD-032')

  await person.tap('STR_DASHBOARD-130')
  await person.see('STR_TRENDS_EDIT-001')
  const choice = (key: string) => app.getByRole('checkbox', { name: person.text(key), exact: true })
  for (const key of ['STR_CALENDAR_EVENT-000', 'STR_CALENDAR_EVENT-006']) await choice(key).check()
  await choice('STR_DASHBOARD-032').uncheck()
  await app.getByRole('slider', { name: person.text('STR_MEDAL-001') }).press('Home')
  await person.tap('STR_DASHBOARD-020')
  const titles = () => app.locator('#container_dashboard .card h2').allInnerTexts()
  const expected = ['STR_MEDAL-001', 'STR_DAILY_ACTIVITY-000', 'STR_CALENDAR_EVENT-000', 'STR_CALENDAR_EVENT-006']
  // Home on its slider put the medals first; the two checked cards are there, and the unchecked
  // one is gone.
  await expect.poll(titles).toEqual([...expected, 'STR_EDITTRAININGPLAN-000'].map((key) => person.text(key)))

  // A locator is looked up anew at each use, so this also finds the screen that is built on the
  // way back.
  const scroller = app.locator('.view-scroll').last()
  const bike = app.locator('.latest-workout').last()
  for (const way of ['STR_DASHBOARD-105', 'STR_DASHBOARD-106']) {
    await bike
      .getByRole('button', { name: person.text(way) })
      .last()
      .click()
    // The old screen must be gone first, or it would itself satisfy the wait for the return below.
    await expect.poll(() => app.locator('#container_dashboard').count()).toBe(0)
    const place = await withServices(page, `return get('dashboardViewUseCaseService').place`)
    // At 0 the comparison below would hold even if nothing were restored.
    expect(place).toBeGreaterThan(0)
    await withServices(page, `get('viewHistoryUseCaseService').pop()`)
    await app.locator('#container_dashboard').waitFor()
    await expect.poll(() => scroller.evaluate((one) => one.scrollTop)).toBe(place)
  }
})
