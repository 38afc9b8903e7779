/*
 * Reads a workout's graph with a finger and watches the runner on the map follow, then throws a
 * graph that is wider than the screen. Both graphs are opened by `show`, which picks a workout by
 * its kind of sport and goes straight to its detail screen.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { Person } from './Person'
import { signIn, withServices } from './services'

const open = useBrowser()

test('a finger reads the graph and the map shows the same place; a wide graph can be thrown', async () => {
  const page = await open()
  const { app } = await Person.withNewPhone(page, 'graph')
  await signIn(page)
  await withServices(page, `await get('dataSyncUseCaseService').syncData()`)
  // Takes one workout of the given kind from the phone's store. It must be handed to the shared
  // service before the route is pushed, because the address carries just the kind.
  const show = (event: number) =>
    withServices(
      page,
      `const user = get('ApplicationSettingCallService').getUserId()
      const [{ workoutId }] = await ask('datastoreComponentService', 'getWorkoutInfoList', user, { event: ${event}, limit: 1, offset: 0 })
      get('WorkoutDetailSharedService').setTransition(2, workoutId)
      get('viewHistoryUseCaseService').push('/workout-detail?event=${event}')`,
    )
  const screen = app.locator('.view').last()
  const readOut = screen.locator('.read-out')

  await show(0)
  await readOut.waitFor()
  const plot = screen.locator('.plot')
  await plot.scrollIntoViewIfNeeded()
  const runner = screen.locator('.detail-map img[src*="small/run"]')
  const before = await runner.boundingBox()
  const finger = await putFinger(page, plot, 150, 180)
  await finger.move(0, 60)
  // A digit from 1 to 9 must stand before the point, so '0.000 km' at the start doesn't count and
  // '1.250 km' does.
  await expect.poll(() => readOut.innerText()).toMatch(/[1-9]\.\d{3} km/)
  expect(await runner.boundingBox()).not.toEqual(before)
  await finger.lift()

  // Whoever taps it away has seen enough of it.
  await expect.poll(async () => ((await readOut.count()) ? readOut.click() : 'gone')).toBe('gone')
  await screen.locator('.workout-tab button').nth(1).click()
  await screen.locator('.workout-tab .time.on').waitFor()
  // Choosing another value for the graph must not bring back a read-out that was tapped away.
  expect(await readOut.count()).toBe(0)

  await show(10)
  const wide = screen.locator('.wide-graph')
  await wide.waitFor()
  await wide.scrollIntoViewIfNeeded()
  const thrower = await putFinger(page, wide, 200, 180)
  await thrower.move(0, -100)
  await thrower.lift()
  // The finger moves 100 pixels, so a graph that just followed it would stop at 100. Going further
  // shows that it rolls on after the finger has left.
  await expect.poll(() => wide.evaluate((graph) => graph.scrollLeft)).toBeGreaterThan(100)
})
