/*
 * Checks the map projection, the choice of a view for a route, and the grid of the app's own
 * ground. The route cases send places through viewOf and then pixelsIn, so they test the two
 * against each other and not against fixed zoom levels. The grid cases vary the zoom of one shared
 * view.
 */
import { expect, test } from 'vitest'
import { pixelsIn, viewOf, type LocationDetail } from './MapView'
import { gridOf } from './plainGround'

const view = { centre: { lat: 47.915, lon: 7.615 }, zoom: 14, width: 390, height: 800 }

test('places lie where every map of the web has them', () => {
  const toPixels = pixelsIn({ centre: { lat: 0, lon: 0 }, zoom: 1, width: 512, height: 512 })
  expect(toPixels({ lat: 0, lon: -180 })).toEqual({ x: 0, y: 256 })
  // The projection puts this latitude a quarter of the world above the equator. At zoom 1 the
  // world is 512 pixels high, so y is 256 - 128 = 128.
  const { x, y } = toPixels({ lat: 66.51326, lon: 90 })
  expect([x, y]).toEqual([384, expect.closeTo(128, 3)])
})

test.each<[name: string, width: number, height: number, pinHeight: number, places: LocationDetail[]]>([
  ['a wide picture', 342, 148, 39, [{ lat: 35, lon: 139 }, { lat: 35.1, lon: 139.05 }, { lat: 35.02, lon: 139.3 }]], // prettier-ignore
  ['a small one', 66, 50, 0, [{ lat: -35, lon: -70 }, { lat: -35.1, lon: -70.1 }]], // prettier-ignore
  ['a single place', 66, 50, 0, [{ lat: 35, lon: 139 }]],
])('a route fits into %s', (_, width, height, pinHeight, places) => {
  const found = viewOf(places, width, height, pinHeight)
  const points = places.map(pixelsIn(found))
  const room = Math.min(20, height / 5)
  expect(Math.min(...points.map(({ x }) => x))).toBeGreaterThan(room - 0.01)
  expect(Math.max(...points.map(({ x }) => x))).toBeLessThan(width - room + 0.01)
  expect(Math.min(...points.map(({ y }) => y))).toBeGreaterThan(Math.max(room, pinHeight) - 0.01)
  expect(Math.max(...points.map(({ y }) => y))).toBeLessThan(height - room + 0.01)
  // A single place has no extent, so the division by zero gives Infinity and the cap at level 17
  // decides.
  expect(found.zoom).toBeLessThan(17.01)
})

test.each([
  [2, 50, 0],
  [9.9, 0.2, 1],
  [14, 0.01, 2],
  [18, 0.001, 3],
])('at zoom level %d the grid has a main line every %d degrees', (zoom, step, digits) => {
  // At zoom 14, 100 pixels are about 0.0086 degrees; the next round step is 0.01, written with 2
  // digits.
  const grid = gridOf({ ...view, zoom }, 100)
  const main = grid.meridians.filter(({ isMain }) => isMain)
  expect(main.length).toBeGreaterThan(1)
  expect(main[1].degrees - main[0].degrees).toBeCloseTo(step, 6)
  expect(main[1].at - main[0].at).toBeGreaterThanOrEqual(100)
  expect(grid.digits).toBe(digits)
})
