import { expect, test } from 'vitest'
import { catalogue } from '@sandbox/watch/catalogue'
import { useBrowser } from './browser'
import { withNewPhone } from './newPhone'
import { goTo, withServices } from './services'

const open = useBrowser()

/** Somebody who looks at the screen of her watch, and has trained a lot. */
async function start(name: string, memory: string) {
  const hand = await withNewPhone(open)
  const { page } = hand
  await page.getByLabel('Model').selectOption(name)
  await page.getByLabel('Memory').selectOption(memory)
  const { pairingId, advertisedName } = catalogue.find((model) => model.name === name)!
  await withServices(
    page,
    `await ask('deviceManager', 'connect', '${pairingId}', '${advertisedName}')
    await ask('deviceManager', 'savePairing')
    if (!get('deviceManager').isSupportedPermanentConnection()) await ask('deviceManager', 'disconnect')`,
  )
  await goTo(page, '/watch')
  return hand
}

test('while the phone synchronises, somebody uploads two workouts at once', async () => {
  const { page, app, tap, choose, see } = await start('T-60', 'Full')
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
  await app.getByText('Searching for more').waitFor({ state: 'detached' })
  await rows.nth(0).check()
  await rows.nth(2).check()
  const listed = await rows.count()
  await tap('Upload')
  await see('Your workouts have been uploaded')
  await tap('OK')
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
