/*
 * Checks what the app does with maps when their service fails, and that a drawn map is kept on the
 * phone. The first test answers the service's requests in three bad ways, then walks from the
 * dashboard through the calendar to the large map and back by the app's own buttons. The second
 * leaves the service alone and asks the app's data store for kept pictures.
 */
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { Person } from './Person'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

/** Ten seconds are as much as somebody waits for a map. Here they pass in one. */
const hurry = `
  const { prototype } = XMLHttpRequest
  const { set, ...rest } = Object.getOwnPropertyDescriptor(prototype, 'timeout')
  Object.defineProperty(prototype, 'timeout', {
    ...rest,
    set(milliseconds) { set.call(this, milliseconds === 10000 ? 1000 : milliseconds) },
  })`

// The first entry names the case, the second handles each matching request. An empty handler
// leaves a request open, so that only its timeout ends it.
test.each([
  ['refuses', (route: Route) => route.fulfill({ status: 503 })],
  ['never answers', () => {}],
  // Who has asked has given up by then.
  ['answers late', (route: Route) => void setTimeout(() => void route.continue().catch(() => {}), 2500)],
])('where the map service %s, each screen shows the route, says what is missing and can be left', async (_, answer) => {
  const person = await Person.withNewPhone(await open(), 'maps')
  const { page, app } = person
  // Such a script runs only in documents loaded after it was added, hence the reload that follows.
  await page.addInitScript(hurry)
  await page.reload()
  await person.button('STR_INITIAL_SETTINGS-121').waitFor()
  // In place before the sign-in and the synchronisation, so no map of this user arrives
  // unhindered. With the timeout cut from 10000 to 1000 ms, an answer after 2500 comes too late.
  await page.route('**/REST/v1/**', answer)
  await signIn(page)
  await withServices(page, `await get('dataSyncUseCaseService').syncData()`)

  const isMissing = app.getByText(person.text('STR_MAPCOMMON-002')).first()
  await goTo(page, '/dashboard')
  await isMissing.waitFor()
  await app.getByRole('tab', { name: person.text('STR_TAB-002') }).click()
  await app.locator('.calendar-cell:has(i)').last().click()
  await app.locator('.calendar-workout .static-map').first().waitFor()
  await isMissing.waitFor()

  // Maps that move have a ground of their own.
  await app.locator('.calendar-workout:has(canvas)').first().click()
  // The goal belongs to the route, which must be drawn even without a map beneath it.
  await app.locator('.detail-map [src*=goal]').first().waitFor()
  await app.getByLabel(person.text('STR_MAPCOMMON-003')).click()
  await app.locator('.zoom-map [src*=goal]').waitFor()
  await app.getByLabel(person.text('BTN_CLOSE')).click()
  await app.locator('.detail-map').waitFor()
  await app.getByLabel(person.text('BTN_BACK')).click()
  await app.locator('.calendar-workout').first().waitFor()
  // Back in the calendar, the day chosen before is still selected.
  await expect.poll(() => app.locator('.calendar-cell-select').count()).toBe(1)
})

test('the phone keeps the picture of a map for the next time', async () => {
  const { page, app } = await Person.withNewPhone(await open(), 'maps')
  await signIn(page)
  await withServices(page, `await get('dataSyncUseCaseService').syncData()`)
  await goTo(page, '/workout-calendar')
  await app.locator('.calendar-cell:has(i)').last().click()
  await app.locator('.calendar-workout .static-map').first().waitFor()
  // Counts how many of up to three workouts have a kept calendar picture. Missing ones are
  // filtered out.
  const countKept = () =>
    withServices(
      page,
      `const user = get('ApplicationSettingCallService').getUserId()
      const latest = await ask('datastoreComponentService', 'getAllWorkoutInfoList', user, { limit: 3, offset: 0 })
      const read = ({ workoutId }) => ask('datastoreComponentService', 'getCachedMap', 1, workoutId, 'map_calendar')
      return (await Promise.all(latest.map(read))).filter(Boolean).length`,
    )
  await expect.poll(countKept).toBeGreaterThan(0)
})
