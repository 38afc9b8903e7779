/** Degrees. */
export interface LocationDetail {
  readonly lat: number
  readonly lon: number
}

/** What a picture of the ground shows; its size counts in pixels. */
export interface MapView {
  readonly centre: LocationDetail
  /** One level more shows everything twice as large. At 0 the whole world is 256 pixels wide. */
  readonly zoom: number
  readonly width: number
  readonly height: number
}

interface Point {
  readonly x: number
  readonly y: number
}

/** Where maps end: beyond it the poles would be infinitely far away. */
const LAST_LATITUDE = 85.0511

export const worldWidth = (zoom: number): number => 256 * 2 ** zoom

/** The place on a picture of the whole world that is one pixel wide and high; all maps of the web show it so. */
export function project({ lat, lon }: LocationDetail): Point {
  const kept = Math.max(-LAST_LATITUDE, Math.min(LAST_LATITUDE, lat))
  const sine = Math.sin((kept * Math.PI) / 180)
  return { x: lon / 360 + 0.5, y: 0.5 - Math.atanh(sine) / (2 * Math.PI) }
}

export const unproject = ({ x, y }: Point): LocationDetail => ({
  lat: (Math.asin(Math.tanh((0.5 - y) * 2 * Math.PI)) * 180) / Math.PI,
  lon: (x - 0.5) * 360,
})

/** Pixels from the upper left corner of the picture. */
export function pixelsIn({ centre, zoom, width, height }: MapView): (place: LocationDetail) => Point {
  const [scale, { x: middleX, y: middleY }] = [worldWidth(zoom), project(centre)]
  return (place) => {
    const { x, y } = project(place)
    return { x: (x - middleX) * scale + width / 2, y: (y - middleY) * scale + height / 2 }
  }
}

/** Nearer than this there is nothing to see. */
const NEAREST = 17

/** Shows all of the places as large as they fit, with some room around them, and above them for pins. */
export function viewOf(places: readonly LocationDetail[], width: number, height: number, pinHeight = 0): MapView {
  let [left, right, top, bottom] = [Infinity, -Infinity, Infinity, -Infinity]
  for (const { x, y } of places.map(project)) {
    left = Math.min(left, x)
    right = Math.max(right, x)
    top = Math.min(top, y)
    bottom = Math.max(bottom, y)
  }
  const room = Math.min(20, Math.min(width, height) / 5)
  const above = Math.max(room, pinHeight)
  const free = { x: width - 2 * room, y: height - room - above }
  const scale = Math.min(worldWidth(NEAREST), free.x / (right - left), free.y / (bottom - top))
  const centre = unproject({ x: (left + right) / 2, y: (top + bottom - (above - room) / scale) / 2 })
  return { centre, zoom: Math.log2(scale / worldWidth(0)), width, height }
}
