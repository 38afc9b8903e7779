/*
 * Opens workouts out of a synchronised year and moves between them, by quick steps to older ones
 * and along the legs of a session. `openList` signs in, fetches the data and leaves a person at
 * the list, where both tests begin. The first also tells a finger on the graph from one beside it;
 * the second enters a session directly through the app's services.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { Person } from './Person'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

/** Somebody who has trained for a year looks at the workouts. */
async function openList(): Promise<Person> {
  const page = await open()
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const person = await Person.withNewPhone(page, 'workouts')
  await signIn(page)
  await withServices(page, `await get('dataSyncUseCaseService').syncData()`)
  await goTo(page, '/workout-list')
  return person
}
/**
 * More than one view can match while screens lie on top of each other, so the heading is taken
 * from the last one.
 */
const heading = (app: FrameLocator) => app.locator('.view').last().locator('.workout-heading')
/**
 * Takes the number in front of 'km', so '8.42 km' gives 8.42. A text without a distance in
 * kilometres makes it throw, which fails the test.
 */
const kilometres = async (text: Promise<string>): Promise<number> => parseFloat(/([\d.]+)\s*km/.exec(await text)![1])

test('ten quick steps lead to a workout with its own graph; a finger reads it, or scrolls the page beside it', async () => {
  const person = await openList()
  const { page, app } = person
  await app.locator('.workout-row').first().click()
  // Each round notes the heading, steps on and waits for one that hasn't been seen. A step that
  // does nothing, or leads back to a former workout, never gets past the poll.
  const seen = new Set<string>()
  for (let step = 0; step < 10; step++) {
    seen.add(await heading(app).innerText())
    await person.tap('workoutDetail.older')
    await expect.poll(async () => seen.has(await heading(app).innerText())).toBe(false)
  }
  // Takes the start out of the heading, '7:05' from '7:05 - 7:45', to find this workout's row in
  // the list later.
  const [, start] = /(\d+:\d\d) -/.exec(await heading(app).innerText())!

  const plot = app.locator('.workout-graph .plot')
  const scrolled = () => app.locator('.view-scroll').evaluate((screen) => screen.scrollTop)
  await plot.locator('.read-out').waitFor()
  // The finger goes down 45 pixels before the right edge of the plot, near the end of the workout,
  // where the distance read should be close to the total.
  const end = (await plot.boundingBox())!.width - 45
  const finger = await putFinger(page, plot, end, 200)
  const before = await scrolled()
  await finger.move(-150)
  await finger.lift()
  // A move of 150 pixels upwards on the plot must leave the page where it was. The same move on
  // the panel below has to scroll it.
  expect(await scrolled()).toBe(before)
  const total = await kilometres(app.locator('.workout-tab').innerText())
  // With 0 digits the two distances may differ by less than half a kilometre, as the finger isn't
  // exactly at the end.
  expect(await kilometres(plot.locator('.read-out').innerText())).toBeCloseTo(total, 0)
  const other = await putFinger(page, app.locator('.workout-panel'), 100, 20)
  await other.move(-150)
  await other.lift()
  await expect.poll(scrolled).toBeGreaterThan(50)

  await person.tap('BTN_BACK')
  const row = app.locator('.workout-row', { hasText: start }).first()
  const table = (await app.locator('.workout-table').boundingBox())!
  // The list opened at its first row, yet it must now show the workout reached by stepping, less
  // than 100 pixels below the table's top.
  await expect.poll(async () => (await row.boundingBox())!.y - table.y).toBeLessThan(100)
})

test('from a session through its legs and back to the calendar', async () => {
  const person = await openList()
  const { page, app } = person
  // The session to show has to be set before the route is replaced, since the route itself doesn't
  // say which one is meant.
  await withServices(
    page,
    `const user = get('ApplicationSettingCallService').getUserId()
    const [{ multiSportsId }] = await ask('datastoreComponentService', 'getMultiSportsInfoList', user, { limit: 1, offset: 0 })
    get('WorkoutDetailSharedService').setTransition(0, multiSportsId)
    get('viewHistoryUseCaseService').replaceRootRoute('/workout-detail?isMultiSportsAll=true')`,
  )
  await app.locator('.session-legs button', { hasText: 'Bike' }).click()
  await expect.poll(() => heading(app).innerText()).toContain('Bike')
  await person.tap('STR_WORKOUT_DETAIL_025', 'STR_WORKOUT_DETAIL_000')
  await expect.poll(() => heading(app).innerText()).toContain('Run')
  expect(await heading(app).getByRole('button').count()).toBe(1)
  // Two legs have been looked at, but one step back leads to the session: going from leg to leg
  // adds nothing to the way back.
  await person.tap('BTN_BACK')
  await app.locator('.session-legs').waitFor()
  await person.tap('BTN_BACK')
  await app.locator('.calendar-frame').waitFor()
})
