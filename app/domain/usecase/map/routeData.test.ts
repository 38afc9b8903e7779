/*
 * Checks how the text of a track becomes points, which lap marks come out, and how large an area a
 * map shows.
 */
import { expect, test } from 'vitest'
import { createLapPoint, createLocations } from './routeData'
import { getBounds, getDistance } from './track'

// 572.957795 exceeds both angle limits, and a missing longitude turns into NaN, which fails the
// comparison. Either way the whole point is replaced, not just the bad half.
test.each([
  ['a gap', '35.1,572.957795,35.3', '139.1,139.2,139.3', ['35.1 139.1', '35.1 139.1', '35.3 139.3']],
  ['no position at the start', '0,-572.957795,35.2', '0,139.1,139.2', ['35.2 139.2', '35.2 139.2', '35.2 139.2']],
  ['a place on the equator', '0,1', '139.2,139.3', ['0 139.2', '1 139.3']],
  ['a longitude too few', '35.1,35.2', '139.1', ['35.1 139.1', '35.1 139.1']],
  ['never a position', '0,572957795', '0,572957795', []],
  ['no track', null, null, []],
])('a track with %s', (_, gpsLatitude, gpsLongitude, places) => {
  expect(createLocations({ gpsLatitude, gpsLongitude }).map(({ lat, lon }) => `${lat} ${lon}`)).toEqual(places)
})

test('laps end, and legs after the first begin, at points of the track', () => {
  expect(createLapPoint([{ endPoint: 120 }, { endPoint: 245 }])).toEqual([120, 245])
  // The first leg and the one without an index drop out. 999_999 stays, as createLapPoint doesn't
  // know how long the track is.
  expect(createLapPoint([{ index: 0 }, { index: null }, { index: 130 }, { index: 999_999 }])).toEqual([130, 999_999])
})

test('a map shows more than the route, and never less than some streets', () => {
  // The longitudes have no extent here, so they show the least range, while the latitudes grow by
  // a fifth.
  const { north, south, west, east } = getBounds([{ lat: 35, lon: 139 }, { lat: 36, lon: 139 }]) // prettier-ignore
  expect([north, south, west, east]).toEqual([36.1, 34.9, 138.99925, 139.00075].map((one) => expect.closeTo(one, 6)))
  expect(getDistance({ lat: 35, lon: 139 }, { lat: 36, lon: 139 })).toBeCloseTo(111_195, -1)
})
