/*
 * Copies workouts to Strava from a new phone, from the refusal without a link to the finished
 * transfer. The phone first gets a few workouts to choose from. The same entry of the management
 * menu is tapped before and after linking, and a second entry there later tells how far the copy
 * has come.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { Person } from './Person'
import { linkStrava, signIn, withServices } from './services'

const open = useBrowser()

test('whoever has linked a service chooses workouts, copies them there and sees them arrive', async () => {
  const person = await Person.withNewPhone(await open(), 'copies')
  const { page, app } = person
  // Those who come home may be told of a medal first.
  const window = app.locator('.content-window')
  // Playwright runs this whenever the window shows up before a later action, so it is set up ahead
  // of signing in; without a medal it does nothing.
  await page.addLocatorHandler(window, () => window.getByLabel(person.text('BTN_CLOSE')).click())
  await signIn(page)
  await withServices(
    page,
    `const user = get('ApplicationSettingCallService').getUserId()
    const found = await ask('webManagerService', 'getWorkouts', user, 0, { limit: 3 })
    const workouts = await get('workoutDAOService').fetchWorkouts(0, found.map(({ id }) => id))
    await get('workoutDAOService').addWorkouts(workouts)
    get('viewHistoryUseCaseService').replaceRootRoute('/dashboard')`,
  )
  await person.tap('STR_MENU-000', 'common.managementMenu')
  const copy = app.locator('.data-way').first()
  await copy.click()
  await app.getByText('Strava is not linked').waitFor()
  await person.tap('common.button.cancel')

  await linkStrava(page)
  await copy.click()
  await app.getByText(person.text('workoutList.transfer.message')).waitFor()
  await person.tap('BTN_OK')
  // The first and the third row are ticked and the one between them is left out, which gives the 2
  // of '2 / 2'.
  for (const place of [0, 2]) await app.locator('.workout-row input').nth(place).click()
  await person.see('workoutList.checkboxModeButton.copy')
  await person.tap('workoutList.checkboxModeButton.copy', 'common.button.ok')
  await person.see('copyApp.title.start')
  await person.tap('common.button.ok', 'STR_MENU-000', 'common.managementMenu')
  await app.locator('.data-way').nth(1).click()
  await person.see('copyApp.title.progress')
  // Reloads before each look, so the count does not rest on the screen renewing itself.
  const arrived = async () => {
    await withServices(page, `get('viewHistoryUseCaseService').reload()`)
    return app.locator('.copy-state').innerText()
  }
  await expect.poll(arrived, { interval: 500 }).toContain('2 / 2 workouts')
})
