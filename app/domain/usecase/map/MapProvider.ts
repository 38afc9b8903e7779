import { request } from '@/base/http'
import { Patience } from '@/base/requestSizes'
import { ServerSettings, type MapSettings } from '@/base/ServerSettings'
import { isPhone } from '@/base/shell'
import type { LocationDetail, MapView } from './MapView'

declare module '@/base/registry' {
  interface Services {
    mapProvider: MapProvider
  }
}

/** A map without a route, and where on it places are. */
export interface StillMap {
  readonly view: MapView
  readonly address: string
}

/** The places that a map must show, and how large it is. */
interface Region {
  readonly locations: readonly LocationDetail[]
  readonly width: number
  readonly height: number
  readonly thumbnal: boolean
}

interface Found<Content> {
  readonly resourceSets?: readonly { readonly resources?: readonly Content[] }[]
}

interface PictureAnswer {
  /** Numbers may come as texts. */
  readonly mapCenter: { readonly coordinates: readonly (number | string)[] }
  readonly zoom: number | string
  readonly imageWidth: number | string
  readonly imageHeight: number | string
}

/** The outside service for maps, as far as this build has one. Its requests carry a key: nothing here may be logged whole. */
export class MapProvider {
  constructor(private readonly settings: MapSettings = ServerSettings.Map ?? {}) {}

  /** The app's own key on this phone; never empty. */
  get licenceKey(): string {
    return this.settings.KEYS?.[isPhone('iOS') ? 'iOS' : 'Android'] ?? 'none'
  }

  get opensSessions(): boolean {
    return Boolean(this.settings.SESSION_PATH)
  }

  get hasPictures(): boolean {
    return Boolean(this.settings.PICTURE_PATH)
  }

  /** The key of a new session. */
  async prepare(): Promise<string> {
    const params = { key: this.licenceKey }
    const url = this.settings.SESSION_PATH!
    const { data } = await request<{ sessionKey: string }>({ url, params, timeout: Patience.MAP_SESSION })
    return data.sessionKey || Promise.reject(new Error('The map service gave no key'))
  }

  /** Lets the service choose the region that holds the places. */
  async createMapWithRest(region: Region, country: string, sessionKey: string): Promise<StillMap> {
    const path = `${this.settings.PICTURE_PATH}/REST/v1/Imagery/Map/Road`
    const end = `&c=${country}&key=${sessionKey}`
    const { data } = await request<Found<PictureAnswer>>({
      method: 'POST',
      url: `${path}?dcl=0&o=json&mmd=1&ms=${pixels(region.width)},${pixels(region.height)}${end}`,
      headers: { 'Content-Type': 'text/plain;charset=utf-8' },
      data: { mapData: addMapWayPointWithRest(region.locations, region.thumbnal) },
      timeout: Patience.MAP,
    })
    const { mapCenter, zoom, imageWidth, imageHeight } = data.resourceSets![0].resources![0]
    const [lat, lon] = mapCenter.coordinates.map(Number)
    const view = { centre: { lat, lon }, zoom: Number(zoom), width: Number(imageWidth), height: Number(imageHeight) }
    const size = `${imageWidth},${imageHeight}`
    return { view, address: `${path}/${lat},${lon}/${zoom}?dcl=0&mmd=0&ms=${size}${end}` }
  }

  /** Null where it isn't known. */
  async address({ lat, lon }: LocationDetail, language: string): Promise<string | null> {
    if (!this.settings.ADDRESS_PATH) return null
    const url = `${this.settings.ADDRESS_PATH}/REST/v1/Locations/${lat},${lon}`
    const params = { o: 'json', c: language, key: this.licenceKey }
    const answer = await request<Found<{ address: { formattedAddress: string } }>>({ url, params }).catch(() => null)
    return answer?.data.resourceSets?.[0]?.resources?.[0]?.address.formattedAddress ?? null
  }
}

/** The service draws nothing smaller. */
const pixels = (length: number): number => Math.max(50, Math.round(length))

/** The places that tell the service the region: all, or 99 of a long track. */
export function addMapWayPointWithRest(locations: readonly LocationDetail[], thumbnal: boolean): string {
  const count = locations.length
  const [start, goal] = thumbnal ? [37, 37] : [46, 59]
  const entry = (index: number, icon: number, label: number | string) =>
    `pp=${locations[index].lat},${locations[index].lon};${icon};${label}`
  // The service leaves out the first one.
  const entries = [entry(0, start, 'dmy'), entry(0, start, 0)]
  if (count === 1) return [...entries, entry(0, goal, 1)].join('&')
  const step = Math.max(1, count / 100)
  let label = 2
  for (let index = Math.ceil(step); label < 99 && index < count - 1; index = Math.ceil((label - 1) * step)) {
    entries.push(entry(index, 0, label++))
  }
  return [...entries, entry(count - 1, goal, label)].join('&')
}
