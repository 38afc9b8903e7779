/*
 * Runs `MapProvider` against a local cloud that is started before each test and stopped after it,
 * so pictures and addresses come back over HTTP. The last two tests need no answer: they call
 * `addMapWayPointWithRest` directly and take its text apart, entry by entry.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveCloud } from '@sandbox/cloud/serveCloud'
import { localServerSettings } from '@sandbox/cloud/serverSettings'
import { addMapWayPointWithRest, MapProvider } from './MapProvider'
import { pixelsIn } from './MapView'

vi.stubGlobal('nativeShell', { platform: 'iOS' })

let served: Awaited<ReturnType<typeof serveCloud>>
let provider: MapProvider
beforeEach(async () => {
  served = await serveCloud()
  provider = new MapProvider(localServerSettings(served.address).Map)
})
afterEach(() => served.stop())

/**
 * The longitude holds the index: point 249 lies at 139.249, and `pointOf` below reckons back from
 * that.
 */
const track = (count: number) => Array.from({ length: count }, (_, index) => ({ lat: 35, lon: 139 + index / 1000 }))

test('the service gives a picture that holds the whole track, and any page may read it', async () => {
  const locations = track(250)
  const { view, address } = await provider.createMapWithRest(
    { locations, width: 342.4, height: 148, thumbnal: false },
    'ja',
    'key',
  )
  expect([view.width, view.height]).toEqual([342, 148])
  for (const { x, y } of [locations[0], locations[249]].map(pixelsIn(view))) {
    // Both ends must lie more than 33 pixels below the upper edge, but merely inside the other
    // three.
    expect(Math.min(x, 342 - x, y - 33, 148 - y)).toBeGreaterThan(0)
  }
  const picture = await fetch(address)
  expect(picture.headers.get('access-control-allow-origin')).toBe('*')
  expect(await picture.text()).toMatch(/^<svg [^>]*width="342" height="148"/)
})

test('a place has an address, and nothing where nobody knows one', async () => {
  const place = { lat: 35.68123, lon: 139.76712 }
  expect(await provider.address(place, 'en')).toBe('35.681, 139.767')
  served.cloud.isReachable = false
  expect(await provider.address(place, 'en')).toBeNull()
  // Without an address path it answers null before any request; above, the request itself failed.
  expect(await new MapProvider({}).address(place, 'en')).toBeNull()
})

// The first point is told twice, as the service drops one entry, and the label after 0 is 2.
test.each([
  [1, 'dmy 0 1', '0 0 0'],
  [2, 'dmy 0 2', '0 0 1'],
  [4, 'dmy 0 2 3 4', '0 0 1 2 3'],
])('%i points are told one by one', (count, labels, points) => {
  const entries = addMapWayPointWithRest(track(count), false).split('&')
  expect(entries.map((entry) => entry.split(';')[2]).join(' ')).toBe(labels)
  const pointOf = (entry: string) => Math.round((Number(/,([\d.]+);/.exec(entry)![1]) - 139) * 1000)
  expect(entries.map(pointOf).join(' ')).toBe(points)
})

// With 250 points the step is 2.5: labels 2 to 98 take the points 3, 5, 8 and so on up to 243, and
// the goal gets 99. With 100 points only point 98 drops out.
test.each([
  [99, 100, 98],
  [100, 100, 99],
  [250, 100, 249],
])('of %i points the service takes %i, with the last one', (count, taken, last) => {
  const entries = addMapWayPointWithRest(track(count), true).split('&')
  expect(entries).toHaveLength(taken)
  expect(entries.at(-1)).toBe(`pp=35,${139 + last / 1000};37;99`)
})
