/*
 * Uploads workouts and activity by hand from the watch's screen and follows them to the web, the
 * list and the medals. `start` serves the tests for somebody who is set up already: it has
 * `takeWatch` pair a watch through the services, then opens the watch's screen. The last test
 * signs somebody up first and calls `takeWatch` itself, so that the records are those of a first
 * week.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { catalogue } from '@sandbox/watch/catalogue'
import { useBrowser } from './browser'
import { withNewPhone } from './newPhone'
import { Person } from './Person'
import { goTo, withServices } from './services'
import { signUp } from './signUp'

const open = useBrowser()

/** Somebody who looks at the screen of her watch, and has trained a lot. */
async function start(name: string, memory: string) {
  const hand = await withNewPhone(open)
  await takeWatch(hand.page, name, memory)
  await goTo(hand.page, '/watch')
  return hand
}

/**
 * Pairs without the screens for it. The model is selected on the page first, so that the watch
 * beside the phone is the one to connect to. The name has to be in the catalogue, since its ids
 * are read from there. A watch that doesn't support a permanent connection is disconnected again
 * once the pairing is saved.
 */
async function takeWatch(page: Page, name: string, memory: string): Promise<void> {
  await page.getByLabel('Model').selectOption(name)
  await page.getByLabel('Memory').selectOption(memory)
  const { pairingId, advertisedName } = catalogue.find((model) => model.name === name)!
  await withServices(
    page,
    `await ask('deviceManager', 'connect', '${pairingId}', '${advertisedName}')
    await ask('deviceManager', 'savePairing')
    if (!get('deviceManager').isSupportedPermanentConnection()) await ask('deviceManager', 'disconnect')`,
  )
}

test('while the phone synchronises, somebody uploads two workouts at once', async () => {
  const { page, app, tap, choose, see } = await start('T-60', 'Full')
  // Waits for the second event of `initializeSync` before it starts the synchronisation, and
  // doesn't wait for that to end: the upload has to happen meanwhile.
  await withServices(
    page,
    `const sync = get('BackgroundSyncUiManagementService')
    let events = 0
    await new Promise((done) => get('backgroundSyncUseCaseService').initializeSync(() => ++events === 2 && done()))
    sync.start()`,
  )
  await choose('Workout data')
  const rows = app.getByRole('checkbox')
  await rows.nth(2).waitFor()
  // The list grows while the search goes on, and the count below is good for comparison only once
  // it has ended.
  await app.getByText('Searching for more').waitFor({ state: 'detached' })
  await rows.nth(0).check()
  await rows.nth(2).check()
  const listed = await rows.count()
  await tap('Upload')
  await see('Your workouts have been uploaded')
  await tap('OK')
  // Two rows were ticked, the first and the third, so just two have to go: of ten, eight would
  // stay.
  await expect.poll(() => rows.count()).toBe(listed - 2)
  await tap('Back')
  await see('Unpair')
})

test.each(['RK-620', 'RK-750'])('the activity of a %s goes to the web', async (name) => {
  const { tap, choose, see } = await start(name, 'A week')
  await choose('Activity data')
  // The other one has too much to show, and begins by itself.
  if (name === 'RK-620') await tap('Upload')
  await see('Your activity has been uploaded')
  await tap('OK')
  await see('Unpair')
})

test('whoever uploads a first week by hand is told of the records at home, and finds them all among the medals', async () => {
  const person = await Person.withNewPhone(await open(), 'first-week')
  await signUp(person)
  const { app, page } = person
  const openTab = (name: string) => app.getByRole('tab', { name }).click()
  // Nothing is due any more once all that the web had has come.
  await app.getByText('Last update:').waitFor()
  await takeWatch(page, 'RK-700', 'A week')
  await openTab('Watch')
  await app.getByText('Workout data', { exact: true }).click()
  // `all` doesn't wait for rows to come, so the seventh has to be there before they are gone
  // through and ticked.
  await app.getByRole('checkbox').nth(6).waitFor()
  for (const row of await app.getByRole('checkbox').all()) await row.check()
  await app.getByRole('button', { name: 'Upload', exact: true }).click()
  await app.getByText('Your workouts have been uploaded').waitFor()
  await person.tap('BTN_OK')
  await openTab('Home')
  const window = app.getByRole('dialog', { name: 'New record!' })
  await window.waitFor()
  // Read while the window is open, to be compared with the medals after it has been closed.
  const won = await window.locator('.num').allTextContents()
  expect(won.length).toBeGreaterThan(1)
  await window.getByRole('button', { name: 'Close' }).click()
  // New firmware.
  await person.tap('BTN_CANCEL')
  await app.getByRole('button', { name: 'All medals' }).click()
  const kept = async () => (await app.locator('.medal-slot .num').allTextContents()).toSorted()
  // Both sides are sorted, since the window and the medals may list the same records in different
  // orders.
  await expect.poll(kept).toEqual(won.toSorted())
})
