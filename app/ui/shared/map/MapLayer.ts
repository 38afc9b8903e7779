import { divIcon, LayerGroup, marker, polyline, type Map as Leaflet } from 'leaflet'
import type { LocationDetail } from '@/domain/usecase/map/MapView'

/** A picture that stands on a place. */
export interface PushPin {
  readonly place: LocationDetail
  readonly icon: string
  /** The pixel of the picture that lies on the place, from its upper left corner. */
  readonly anchor: readonly [x: number, y: number]
  /** Written in the middle of the picture. */
  readonly text?: string
}

let count = 0

/** Pins and lines of a map that are shown and hidden together. */
export class MapLayer {
  private readonly group = new LayerGroup()
  private readonly name = `layer-${++count}`
  private readonly pane: HTMLElement

  constructor(map: Leaflet) {
    this.pane = map.createPane(this.name)
    this.group.addTo(map)
  }

  show(isShown = true): void {
    this.pane.style.display = isShown ? '' : 'none'
  }

  clear(): void {
    this.group.clearLayers()
  }

  /** Returns what moves it. */
  addPin({ place, icon, anchor, text }: PushPin): (place: LocationDetail) => void {
    const html = document.createElement('span')
    html.append(
      Object.assign(new Image(), { src: icon, alt: '' }),
      Object.assign(document.createElement('b'), { textContent: text }),
    )
    // The picture has a size of its own.
    const drawn = divIcon({ html, iconSize: undefined, iconAnchor: [...anchor], className: 'map-pin' })
    const pin = marker([place.lat, place.lon], { icon: drawn, pane: this.name, interactive: false, keyboard: false })
    this.group.addLayer(pin)
    return ({ lat, lon }) => void pin.setLatLng([lat, lon])
  }

  addLine(places: readonly LocationDetail[], colour: string): void {
    const points = places.map(({ lat, lon }): [number, number] => [lat, lon])
    const options = { pane: this.name, interactive: false, noClip: true }
    this.group.addLayer(polyline(points, { ...options, color: '#fff', weight: 8, opacity: 1 }))
    this.group.addLayer(polyline(points, { ...options, color: colour, weight: 4, opacity: 1 }))
  }
}
