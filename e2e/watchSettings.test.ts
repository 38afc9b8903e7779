/*
 * Changes the settings of a connected watch through the app's screens and reads them again after
 * leaving them. The T-400 is connected and saved through the app's services, so no pairing screen
 * is needed; everything after that goes through taps. One write sends the clock, a second the lap
 * setting and the way point. Both end on 'My watch', where the next choices start.
 */
import { expect, test } from 'vitest'
import { catalogue } from '@sandbox/watch/catalogue'
import { useBrowser } from './browser'
import { withNewPhone } from './newPhone'
import { goTo, lookAtDashboard, withServices } from './services'

const open = useBrowser()

test('the watch gets a new clock, a name for a lap setting and a way point, and shows them at the next visit', async () => {
  const { page, app, tap, choose, see } = await withNewPhone(open)
  await page.getByLabel('Model').selectOption('T-400')
  const { pairingId, advertisedName } = catalogue.find(({ name }) => name === 'T-400')!
  await withServices(
    page,
    `await ask('deviceManager', 'connect', '${pairingId}', '${advertisedName}')
    await ask('deviceManager', 'savePairing')`,
  )
  await lookAtDashboard(page)
  await goTo(page, '/watch')
  const back = async (toScreen: string) => {
    await page.getByRole('button', { name: 'Back key' }).click()
    await app.getByRole('heading', { name: toScreen, exact: true }).last().waitFor()
  }
  const confirm = async (text: string) => {
    await see(text)
    await tap('OK')
    // The question has to be gone before the next step, or the next 'OK' could meet a dialog that
    // is still closing.
    await app.getByText(text, { exact: true }).waitFor({ state: 'detached' })
  }
  const write = async () => {
    await tap('Write to watch')
    await confirm('Write these settings to your watch?')
    await confirm('Your watch has the new settings')
    await see('My watch')
  }

  await choose('General')
  await app.getByLabel('Clock').selectOption('12-hour')
  await write()

  await choose('Workouts')
  await choose('Run')
  await choose('All lap settings')
  await tap('Lap 1')
  // A locator searches anew at each use, so this one finds the lap's name here and the way point's
  // name further down.
  const name = app.getByRole('textbox')
  await name.fill('Track')
  await app.getByLabel('Type').selectOption('Programmable')
  await tap('Edit')
  await app.getByRole('checkbox').first().check()
  await tap('Delete')
  await tap('Done')
  await tap('Save')
  await see('Track')
  await back('Run')
  await choose('Waypoints')
  await tap('1. Empty')
  await name.fill('Old bridge')
  // A name alone doesn't make a way point: 'Save' stays disabled until a place has been tapped.
  expect(await app.getByRole('button', { name: 'Save' }).isDisabled()).toBe(true)
  await app.locator('.way-point-place').click()
  await tap('Save')
  await app.getByText('1. Old bridge').waitFor()
  await choose('All on one map')
  await app.locator('.all-way-points .map-pin').waitFor()
  await tap('Back')
  await app.locator('.all-way-points').waitFor({ state: 'detached' })
  await back('Run')
  await back('Workouts')
  await write()

  await choose('General')
  await see('12-hour')
  await back('My watch')
  await choose('Workouts')
  await choose('Run')
  await see('Track')
  await choose('Waypoints')
  await app.getByText('1. Old bridge').waitFor()
})
