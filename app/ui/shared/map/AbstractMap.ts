import { Map as Leaflet, tileLayer, type LeafletMouseEvent } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { door } from '@/base/redraw'
import { ServerSettings } from '@/base/ServerSettings'
import type { UnitSystem } from '@/domain/entity/constant/settings'
import type { LocationDetail, MapView } from '@/domain/usecase/map/MapView'
import type { Bounds } from '@/domain/usecase/map/track'
import './map.css'
import { drawGround } from './drawGround'
import { drawRulers } from './drawRulers'
import { MapLayer } from './MapLayer'
import { openCanvas } from './openCanvas'

export interface MapOptions {
  /** It moves and grows under the fingers. */
  readonly isMovable?: boolean
  /** Rulers show how long ways are, in these units, and where on earth one is. */
  readonly rulers?: UnitSystem
  readonly ground?: NonNullable<typeof ServerSettings.Map>['GROUND']
}

type Draw = (canvas: CanvasRenderingContext2D, view: MapView) => void

/** A map over Leaflet: whatever the app wants of such a control goes through here. */
export class AbstractMap {
  private readonly leaflet: Leaflet
  /** Shown whole, in whatever size the element has, until somebody moves the map. */
  private region: Bounds | null = null
  /** The view of it; null while the element has no size. A hidden one has none, and any aim would miss. */
  private aimed: string | null = null
  private readonly observer = new ResizeObserver(() => this.measure())

  constructor(
    private readonly element: HTMLElement,
    { isMovable = false, rulers, ground = ServerSettings.Map?.GROUND }: MapOptions = {},
  ) {
    this.leaflet = new Leaflet(element, {
      minZoom: 1,
      maxZoom: 18,
      // Tiles are only sharp at whole levels.
      zoomSnap: ground ? 1 : 0,
      zoomAnimation: Boolean(ground),
      zoomControl: false,
      attributionControl: Boolean(ground),
      trackResize: false,
      boxZoom: false,
      dragging: isMovable,
      touchZoom: isMovable,
      doubleClickZoom: isMovable,
      scrollWheelZoom: isMovable,
      keyboard: isMovable,
    })
    if (ground) {
      this.leaflet.attributionControl.setPrefix(false)
      tileLayer(ground.TILES, { attribution: ground.SOURCE }).addTo(this.leaflet)
    } else this.addSheet('map-ground', drawGround)
    if (rulers) this.addSheet('map-rulers', drawRulers(rulers, !ground))
    this.observer.observe(element)
  }

  get zoom(): number {
    return this.leaflet.getZoom()
  }

  /** As near as the whole region fits. */
  aim(bounds: Bounds): void {
    this.region = bounds
    this.aimed = null
    this.measure()
  }

  showDefaultView(): void {
    this.aim({ north: 60, south: -60, west: -60, east: 60 })
  }

  holds({ lat, lon }: LocationDetail): boolean {
    return !this.aimed || this.leaflet.getBounds().contains([lat, lon])
  }

  centreOn({ lat, lon }: LocationDetail): void {
    this.leaflet.panTo([lat, lon], { animate: false })
  }

  /** Above those that are there already. */
  addLayer(): MapLayer {
    return new MapLayer(this.leaflet)
  }

  onViewChangeEnd(act: () => void): void {
    this.leaflet.on('moveend', act)
  }

  /** Returns what stops it. */
  onClick(act: (place: LocationDetail) => void): () => void {
    const listener = door(({ latlng }: LeafletMouseEvent) => act({ lat: latlng.lat, lon: latlng.lng }))
    this.leaflet.on('click', listener)
    return () => void this.leaflet.off('click', listener)
  }

  dispose(): void {
    this.observer.disconnect()
    this.leaflet.remove()
  }

  private measure(): void {
    const { element, region, leaflet } = this
    const isMoved = this.aimed !== null && this.aimed !== this.describeView()
    leaflet.invalidateSize({ animate: false })
    if (!region || isMoved || !element.clientWidth || !element.clientHeight) return
    const corners: [number, number][] = [
      [region.south, region.west],
      [region.north, region.east],
    ]
    // Pins stand above their places.
    leaflet.fitBounds(corners, { animate: false, paddingTopLeft: [0, 30] })
    this.aimed = this.describeView()
  }

  private describeView(): string {
    const { lat, lng } = this.leaflet.getCenter()
    return [lat, lng, this.zoom].join()
  }

  /** A canvas as large as the map, which is drawn anew at every move. */
  private addSheet(name: string, draw: Draw): void {
    const canvas = document.createElement('canvas')
    canvas.className = name
    this.element.append(canvas)
    this.leaflet.on('move', () => {
      const { x: width, y: height } = this.leaflet.getSize()
      const { lat, lng } = this.leaflet.getCenter()
      draw(openCanvas(canvas, width, height), { centre: { lat, lon: lng }, zoom: this.zoom, width, height })
    })
  }
}
