import { pixelsIn, viewOf, type LocationDetail } from '@/domain/usecase/map/MapView'
import { groundStrokes, LAND } from '@/domain/usecase/map/plainGround'
import { Refusal } from '@sandbox/cloud/Refusal'
import { Reply, type CloudRequest, type Slice } from '@sandbox/cloud/resource'

/** The outside service for maps. It knows no streets: its ground is the app's own, with woods on it. */
export const maps: Slice = {
  schema: '',
  resources: {
    'GET /REST/v1/Session': withKey(({ query }) => ({ sessionKey: `session of ${query.get('key')!.slice(-8)}` })),
    'POST /REST/v1/Imagery/Map/Road': withKey(describePicture),
    'GET /REST/v1/Imagery/Map/Road/{place}/{zoom}': withKey(drawPicture),
    'GET /REST/v1/Locations/{place}': withKey(nameAddress),
  },
}

function withKey(resource: (request: CloudRequest) => unknown) {
  return (request: CloudRequest) => (request.query.get('key') ? resource(request) : new Refusal(401, 'unauthorized'))
}

const sizeIn = ({ query }: CloudRequest) => query.get('ms')!.split(',').map(Number) as [width: number, height: number]

function placeFrom(text: string): LocationDetail {
  const [lat, lon] = text.split(',').map(Number)
  return { lat, lon }
}

const resource = (content: unknown) => ({ resourceSets: [{ resources: [content] }] })

/** Where the corner of a pin's picture lies, seen from its place, by the number of the picture. */
const offsets: Readonly<Record<string, readonly [x: number, y: number]>> = { 46: [16, 39], 59: [4, 29], 37: [11, 16] }

/** Chooses the region that holds the given pins. It counts from the second one, and writes all numbers as texts. */
function describePicture(request: CloudRequest): unknown {
  const { mapData } = JSON.parse(request.body.toString()) as { mapData: string }
  const [, ...pins] = mapData.split('&').map((pin) => pin.replace('pp=', '').split(';'))
  const places = pins.map(([place]) => placeFrom(place))
  const [width, height] = sizeIn(request)
  const view = viewOf(places, width, height, pins[0][1] === '46' ? 39 : 0)
  const toPixels = pixelsIn(view)
  return resource({
    mapCenter: { type: 'Point', coordinates: [`${view.centre.lat}`, `${view.centre.lon}`] },
    zoom: `${view.zoom}`,
    imageWidth: `${width}`,
    imageHeight: `${height}`,
    pushpins: places.map((place, index) => {
      const { x, y } = toPixels(place)
      const [left, top] = offsets[pins[index][1]] ?? [0, 0]
      return { anchor: { x: `${Math.round(x)}`, y: `${Math.round(y)}` }, topLeftOffset: { x: `${left}`, y: `${top}` } }
    }),
  })
}

/** Without them the phone takes the picture for one that went wrong, and doesn't keep it. */
const woods = `<filter id="woods"><feTurbulence type="fractalNoise" baseFrequency=".05" numOctaves="5"/>
  <feColorMatrix values="0 0 0 0 .5  0 0 0 0 .65  0 0 0 0 .4  4 0 0 0 -1.9"/></filter>`

function drawPicture(request: CloudRequest): Reply {
  const [width, height] = sizeIn(request)
  const view = { centre: placeFrom(request.path.place), zoom: Number(request.path.zoom), width, height }
  const strokes = groundStrokes(view).map(
    (stroke) => `<path d="${stroke.path}" stroke="${stroke.colour}" stroke-width="${stroke.width}"/>`,
  )
  const size = `width="${width}" height="${height}"`
  return new Reply(
    `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${woods}<rect ${size} fill="${LAND}"/>
      <rect ${size} filter="url(#woods)"/>${strokes.join('')}</svg>`,
    { 'Content-Type': 'image/svg+xml' },
  )
}

function nameAddress({ path }: CloudRequest): unknown {
  const { lat, lon } = placeFrom(path.place)
  return resource({ address: { formattedAddress: `${lat.toFixed(3)}, ${lon.toFixed(3)}` } })
}
