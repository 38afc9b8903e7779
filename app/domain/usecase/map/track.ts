/*
 * Measures places on the ground: the box around them, a wider box for a map, and the distance
 * between two of them.
 */
import type { LocationDetail } from './MapView'

/** Degrees. */
export interface Bounds {
  readonly north: number
  readonly south: number
  readonly west: number
  readonly east: number
}

export function rangeOf(locations: readonly LocationDetail[]): Bounds {
  // Without places the loop would leave infinities, and getBounds would compute NaN from them.
  if (!locations.length) return { north: 0, south: 0, west: 0, east: 0 }
  let [north, south, west, east] = [-Infinity, Infinity, Infinity, -Infinity]
  for (const { lat, lon } of locations) {
    north = Math.max(north, lat)
    south = Math.min(south, lat)
    west = Math.min(west, lon)
    east = Math.max(east, lon)
  }
  return { north, south, west, east }
}

const MIN_RANGE = 0.0015

/** What a map of these places shows: all of them and some ground around them. */
export function getBounds(locations: readonly LocationDetail[]): Bounds {
  const { north, south, west, east } = rangeOf(locations)
  const widen = (least: number, most: number) => {
    // The middle stays where it was. From 139 to 139.01 the range becomes 0.012, so the result is
    // 138.999 to 139.011; a single place gets 0.00075 on either side.
    const [middle, half] = [(least + most) / 2, Math.max((most - least) * 1.2, MIN_RANGE) / 2]
    return [middle - half, middle + half]
  }
  const [newSouth, newNorth] = widen(south, north)
  const [newWest, newEast] = widen(west, east)
  return { north: newNorth, south: newSouth, west: newWest, east: newEast }
}

const EARTH_RADIUS = 6_371_000
const radians = (degrees: number): number => (degrees * Math.PI) / 180

/** Metres. */
export function getDistance(from: LocationDetail, to: LocationDetail): number {
  const sine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2
  const slope = Math.cos(radians(from.lat)) * Math.cos(radians(to.lat))
  // This is the haversine formula on a sphere, where sine gives the squared sine of half an angle.
  // Along a meridian the second term is 0, and one degree comes to about 111,195 metres.
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(sine(to.lat - from.lat) + slope * sine(to.lon - from.lon)))
}
