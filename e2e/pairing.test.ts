/*
 * Walks through the pairing of a watch in the app, while the controls of the simulated phone
 * decide which model there is and whether it is near. withWatch prepares a signed-in person and
 * starts the app again, and both tests go on from its pairing button. One pairs successfully in
 * several languages; the other meets first an empty search and then a watch that vanishes.
 */
import { expect, test } from 'vitest'
import { startAgain, useBrowser } from './browser'
import { Person } from './Person'
import { signIn, withServices } from './services'

const open = useBrowser()

/** Somebody who has signed in, and has this watch beside a phone that knows none yet. */
async function withWatch(model: string, language = 'en'): Promise<Person> {
  const person = await Person.withNewPhone(await open(), 'pairing', language, language === 'en' ? 390 : 360)
  const { page } = person
  await signIn(page)
  // The account's own language counts, not the phone's.
  await withServices(
    page,
    `const settings = get('ApplicationSettingCallService')
    const { appConfig, ...others } = await settings.getApplicationSettings()
    await settings.setApplicationSettings({ ...others, appConfig: { ...appConfig, language: '${language}' } })`,
  )
  // Model and nearness are set before the app starts again, so it finds them from the beginning.
  await page.getByLabel('Model').selectOption(model)
  await page.getByLabel('Beside the phone').check()
  await startAgain(page)
  await person.see('STR_PAIRING-404')
  return person
}

test.each([
  ['en', 'T-400', '000304'],
  ['fr-CA', 'RK-700', '207'],
  ['ja', 'T-400', '000304'],
  ['zh-TW', 'RK-700', '207'],
])('whoever reads %s pairs a %s, and learns how its workouts come', async (language, model, number) => {
  const person = await withWatch(model, language)
  const { app } = person
  await person.tap('STR_PAIRING-404')
  await person.see('STR_PAIRING-002')
  // The model picked here is not the one beside the phone; the watch is found by its number all
  // the same.
  await app.getByRole('button', { name: 'RK-200' }).click()
  // Four pages go on with the same button, and the one after them has another.
  for (let page = 1; page < 5; page++) {
    await person.see('STR_PAIRING-013')
    await person.tap('STR_PAIRING-013')
  }
  await person.see('STR_PAIRING-014')
  await person.tap('STR_PAIRING-014')
  await app.getByText(number).waitFor()
  await person.see('STR_PAIRING-201')
  await app.getByText(number).click()
  // The phone asks for the number that these show.
  if (model === 'RK-700') await person.tap('BTN_OK')
  // The translated sentence holds a placeholder, which becomes for example 207 before the text is
  // looked for.
  await app.getByText(person.text('MSG_DONE_PAIR').replace('{{deviceName}}', number)).waitFor()
  await person.see('BTN_OK')
  await person.tap('BTN_OK')
  await person.see('STR_INITIAL_SETTINGS-621')
  const lesson = app.frameLocator('.local-page').locator('.guidance_item.cur p')
  // The lesson names the text of STR_MYDEV-102 only where workouts are fetched by hand, which is
  // expected of the RK-700 alone.
  const isByHand = (await lesson.innerText()).includes(person.text('STR_MYDEV-102'))
  expect(isByHand).toBe(model === 'RK-700')
})

test('whoever finds no watch is helped, and led back to the search', async () => {
  const person = await withWatch('T-400')
  const { app, page } = person
  const isBesidePhone = page.getByLabel('Beside the phone')
  await isBesidePhone.uncheck()
  await person.tap('STR_PAIRING-404')
  await app.getByRole('button', { name: 'T-407' }).click()
  await person.tap('STR_PAIRING-014', 'STR_PAIRING-201')
  await person.see('STR_PAIRING-SUPPORT-005')
  await app.getByText(person.text('STR_PAIRING-SUPPORT-003')).click()
  await person.see('STR_PAIRING-SUPPORT-004')
  await isBesidePhone.check()
  await person.tap('STR_PAIRING-501')
  const watch = app.getByText('000304')
  await watch.waitFor()
  // The watch is already listed when it goes out of reach, so the search succeeds and the pairing
  // itself fails.
  await isBesidePhone.uncheck()
  await watch.click()
  await app.getByText('40-0012-1103').waitFor()
  await person.see('BTN_SOLUTION')
  await person.tap('BTN_OK')
  await person.see('STR_PAIRING-002')
  expect(await app.getByRole('dialog').count()).toBe(0)
})
