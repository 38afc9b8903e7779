/*
 * Pairs watches through the app's own screens, then updates, unpairs and synchronises them.
 * `start` opens the watch's screen for somebody without a watch and adds `pair` and `confirm` to
 * the helpers of the phone. `pair` begins at that screen and ends when the model is shown, which
 * is why a watch has to be unpaired before it can be called again. What the watch meets, such as
 * its cradle or the internet, is set on the page around the app.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { withNewPhone } from './newPhone'
import { goTo, lookAtDashboard, withServices } from './services'

const open = useBrowser()

/** Somebody who looks at the screen of her watch, and has none yet. */
async function start() {
  const hand = await withNewPhone(open)
  const { page, app, tap, choose, see } = hand
  await goTo(page, '/watch')

  /** Reads what the dialog says. */
  async function confirm(text: string): Promise<void> {
    await see(text)
    await tap('OK')
  }

  /** From the screen without a watch to the one with it. */
  async function pair(model: string, name: string, serial: string): Promise<void> {
    await page.getByLabel('Model').selectOption(model)
    await tap('Pair a watch')
    await tap(name)
    await app.getByRole('button', { name: /^(Next|Search for the watch)$/ }).waitFor()
    // Models differ in how many pages of instructions they have. `count` doesn't wait, so the line
    // above makes sure that one of the two buttons is there. Otherwise a count of 0 could skip
    // pages that were about to come.
    while (await app.getByRole('button', { name: 'Next', exact: true }).count()) await tap('Next')
    await tap('Search for the watch')
    await choose(serial)
    if (model.startsWith('RK')) {
      await confirm('Your phone is about to ask for a number. Enter the one that the watch shows.')
    }
    await confirm(`Paired with ${serial}`)
    await see(model)
  }
  return { ...hand, confirm, pair }
}

test('a new watch gets firmware and satellite data, and makes room for another one', async () => {
  const { page, app, tap, choose, see, confirm, pair } = await start()
  const cradle = page.getByLabel('On its cradle')
  const refreshSatellites = async () => {
    await choose('Satellite data')
    await tap('Update')
    await confirm('Updated')
  }
  await pair('T-400', 'T-407', '000304')
  await lookAtDashboard(page)
  await app.getByRole('button', { name: /^Version New/ }).click()
  await see('New firmware is ready')
  // Off its cradle the watch refuses the update. The same taps then succeed on the cradle, so the
  // refusal has left nothing behind that blocks a second try.
  await cradle.uncheck()
  await tap('Update')
  await tap('OK')
  await confirm('The watch isn’t on its cradle')
  await cradle.check()
  await tap('Update')
  await tap('OK')
  await confirm('The watch now runs version 2.00')
  await see('Your watch is up to date')
  await tap('Back')
  await refreshSatellites()
  await choose('Unpair')
  await confirm('Unpair the watch?')

  // The second watch can be paired and updated just like the first, which shows that nothing of
  // the old pairing stands in its way.
  await pair('RK-700', 'RK-700', '207')
  await refreshSatellites()
  await see('RK-700')
})

test('the history tells what became of each synchronisation', async () => {
  const { page, app, see, pair } = await start()
  const countEntries = () =>
    withServices(
      page,
      `const user = get('ApplicationSettingCallService').getUserId()
      return (await ask('datastoreComponentService', 'getSyncResultInfoList', user, null, 20, 0)).length`,
    )
  await pair('T-400', 'T-407', '000304')
  await lookAtDashboard(page)
  // The first synchronisation has to be in the history before the internet goes, or it could fail
  // as well.
  await expect.poll(countEntries).toBe(1)
  await page.getByLabel('Internet').uncheck()
  // The watch calls the phone by itself.
  await page.getByLabel('Record').selectOption('Pool swim')
  await expect.poll(countEntries).toBe(2)
  await page.getByLabel('Internet').check()
  await goTo(page, '/sync-info')
  await see('Complete')
  const rows = await app.getByRole('row').allInnerTexts()
  // The first three lines of a row are left out. Nothing remains of the top row then, and the
  // later, failed synchronisation stands above the earlier, complete one.
  expect(rows.map((row) => row.split('\n').slice(3))).toEqual([
    [],
    ['Sending workouts', 'No answer from the service', '50-9000-0001'],
    ['Complete'],
  ])
})
