/*
 * Adds a workout by hand, changes its type where it is shown and compares the result with what the
 * web has. Fields and buttons are found by the keys of their texts, which `person` turns into the
 * words on the screen. The last check asks the web and not the app, so it fails if a change was
 * shown but not sent.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { Person } from './Person'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

test('a workout is added by hand, and put right where it is shown', async () => {
  const person = await Person.withNewPhone(await open(), 'edit')
  const { page, app } = person
  const field = (title: string) => app.getByRole('textbox', { name: person.text(title) })
  const row = (title: string) => app.locator('.van-cell', { hasText: person.text(title) })
  await signIn(page)
  await goTo(page, '/workout-list')
  await person.tap('workoutList.menu.add')
  await field('STR_WORKOUT_LIST-020').fill('Round the lake')
  // An iPhone's keypad for numbers has no minus.
  expect(await field('STR_WORKOUT_LIST-030').getAttribute('inputmode')).toBe('text')
  // '8.4x' is no distance, so saving brings up a dialog in place of the list. 'BTN_OK' closes it
  // and the form stays open for another try.
  await field('STR_WORKOUT_LIST-025').fill('8.4x')
  await person.tap('STR_APP-010', 'BTN_OK')
  // Nothing can be typed below a dialog that is still there.
  await field('STR_WORKOUT_LIST-025').click()
  await field('STR_WORKOUT_LIST-025').fill('8.42')
  await row('STR_WORKOUT_LIST-032').click()
  await field('STR_WORKOUT_LIST-032').fill('New shoes')
  await person.tap('STR_APP-010')
  // The same button text closes the note and saves the workout. The note must be in its row and
  // the form's title back before the second tap, or that tap could hit the wrong screen.
  await expect.poll(() => row('STR_WORKOUT_LIST-032').innerText()).toContain('New shoes')
  await person.see('workoutEdit.title.new')
  await person.tap('STR_APP-010')

  await app.locator('.workout-row', { hasText: 'Round the lake' }).click()
  await person.tap('workoutDetail.edit')
  await app.getByRole('menuitem', { name: person.text('STR_WORKOUT_DETAIL-037') }).click()
  await app.getByRole('combobox', { name: person.text('STR_SEARCH_006') }).selectOption('Walk')
  await person.tap('STR_APP-010')
  await app.locator('.workout-heading', { hasText: 'Walk' }).waitFor()
  const online = `await ask('webManagerService', 'getWorkouts', get('ApplicationSettingCallService').getUserId(), 1, { limit: 1 })`
  // The 8.42 kilometres typed arrive as 8420 metres. The name and the note must also have outlived
  // the change to 'Walk'.
  expect(
    await withServices(page, `const [{ name, distance, note }] = ${online}; return { name, distance, note }`),
  ).toEqual({ name: 'Round the lake', distance: 8420, note: 'New shoes' })
})
