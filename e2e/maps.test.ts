/*
 * Tests the maps by hand, in the showcase and in the app itself: dragging, zooming, a map created
 * out of sight, and the way from a workout to the large map and back. Positions are compared
 * through the goal's marker, and zooming through the lap numbers that stay visible.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { goTo, openLargeMap, signIn } from './services'

const open = useBrowser()
/** The numbers of laps that stand on a map. */
const numbers = (page: Page, map: string) =>
  expect.poll(async () => (await page.locator(map).locator('.map-pin b:visible').allInnerTexts()).join(''))

test('a large map moves under the hand, and shows fewer numbers the more it holds', async () => {
  const page = await open('/sandbox/showcase/?part=maps')
  await page.getByText('Large map').click()
  // The visible labels are joined in document order, so this stands for the pins 1 to 8.
  await numbers(page, '.large-map').toBe('12345678')
  const goal = page.locator('.large-map [src*=goal]')
  const before = (await goal.boundingBox())!
  await page.mouse.move(500, 500)
  await page.mouse.down()
  await page.mouse.move(440, 530, { steps: 5 })
  const { x, y } = (await goal.boundingBox())!
  // From 500, 500 to 440, 530 the hand moves by -60 and 30, and the goal by the same. It is
  // measured with the button still down.
  expect([x - before.x, y - before.y]).toEqual([-60, 30])
  await page.mouse.up()
  await page.mouse.wheel(0, 1000)
  await numbers(page, '.large-map').toBe('5')
})

test('a map that is made while nobody sees it shows its region once somebody does', async () => {
  const page = await open('/sandbox/showcase/?part=maps')
  const zooms = await page.evaluate(`(async () => {
    const { AbstractMap } = await import('/app/ui/shared/map/AbstractMap.ts')
    const place = document.createElement('div')
    place.style = 'height: 300px; width: 300px; display: none'
    document.body.append(place)
    const map = new AbstractMap(place)
    map.aim({ north: 35.01, south: 35, west: 139, east: 139.01 })
    const before = map.zoom
    const shown = new Promise((end) => map.onViewChangeEnd(end))
    place.style.display = ''
    await shown
    return [before, Math.round(map.zoom)]
  })()`)
  // Without a size no zoom can be worked out, so it is undefined until the place is displayed and
  // the view has settled.
  expect(zooms).toEqual([undefined, 15])
})

test('a workout opens on the large map, and from there it goes back', async () => {
  const page = await open()
  const app = page.frameLocator('#main')
  await app.getByRole('button').first().waitFor()
  await signIn(page)
  await goTo(page, '/watch')
  await openLargeMap(page)
  await app.locator('.zoom-map [src*=goal]').waitFor()
  await app.locator('.zoom-map button').click()
  // Detached means that the large map leaves the document and isn't merely hidden.
  await app.locator('.zoom-map').waitFor({ state: 'detached' })
})
