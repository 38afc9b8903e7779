/*
 * Paints a route with its start and goal onto a canvas, over a given map picture or a ground drawn
 * here, and can export the result as a JPEG. The size is read once at construction, and the height
 * decides between the small and the large look. Both drawing methods load their pictures first and
 * only then open the canvas, which empties it. Opening throws if the canvas has meanwhile gone to
 * another drawing, so a slow load cannot paint over a newer one.
 */
import { loadPicture } from '@/base/loadPicture'
import type { MapData } from '@/domain/usecase/map/MapDataDefinitions'
import type { StillMap } from '@/domain/usecase/map/MapProvider'
import type { RouteCanvas } from '@/domain/usecase/map/MapUseCaseServiceImplement'
import { pixelsIn, viewOf } from '@/domain/usecase/map/MapView'
import { drawGround } from './drawGround'
import { openCanvas } from './openCanvas'

/**
 * Of the two widths the first is the white border and the second the coloured line: 7 and 4 leave
 * 1.5 pixels of white on each side. The anchor is the pixel of the pin that lies on the place.
 */
const looks = {
  small: { widths: [4, 2.5], pins: ['mini_start', 'mini_goal'], anchor: [6, 6], pinHeight: 0 },
  large: { widths: [7, 4], pins: ['start', 'goal'], anchor: [12, 33], pinHeight: 39 },
} as const
const loadPin = (name: string) => loadPicture(`./resource/img/mapIcon/common/i_map_${name}.svg`)

/** A still picture of a route, as large as its canvas. */
export class RoutePicture implements RouteCanvas {
  /**
   * These initialisers read the constructor's parameter properties, so those have to be assigned
   * first.
   */
  readonly locations = this.route.locationsList
  readonly width = this.canvas.clientWidth
  readonly height = this.canvas.clientHeight
  readonly thumbnal = this.height < 100

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly route: MapData,
    readonly isInUse: () => boolean = () => true,
  ) {}

  async drawPicture(url: string): Promise<void> {
    const picture = await loadPicture(url)
    this.open().drawImage(picture, 0, 0, this.width, this.height)
  }

  /**
   * Needs at least one place, because both ends are read without a check; `StaticMapController`
   * stops earlier when a route is empty.
   */
  async drawRoute(map?: StillMap): Promise<void> {
    const { widths, pins, anchor, pinHeight } = looks[this.thumbnal ? 'small' : 'large']
    // Without a map the third entry is undefined, and the ground is drawn instead. Nothing is
    // awaited after this line, so the check in `open` holds until the drawing is done.
    const [start, goal, ground] = await Promise.all([...pins.map(loadPin), map && loadPicture(map.address)])
    const view = map?.view ?? viewOf(this.locations, this.width, this.height, pinHeight)

    const context = this.open()
    // Multiplies the pixel ratio set by `openCanvas`. A view 600 wide on a canvas 300 wide gives
    // 0.5, which shrinks lines and pins too.
    context.scale(this.width / view.width, this.height / view.height)
    if (ground) context.drawImage(ground, 0, 0, view.width, view.height)
    else drawGround(context, view)

    const style = getComputedStyle(this.canvas)
    const places = this.locations.map(pixelsIn(view))
    context.lineJoin = context.lineCap = 'round'
    context.beginPath()
    // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
    for (const { x, y } of places) context.lineTo(x, y)
    for (const [index, colour] of ['#fff', style.getPropertyValue('--s-run')].entries()) {
      context.strokeStyle = colour
      context.lineWidth = widths[index]
      context.stroke()
    }
    if (!this.thumbnal) {
      context.strokeStyle = style.getPropertyValue('--s-run-ink')
      context.fillStyle = '#fff'
      context.lineWidth = 1.4
      // The last lap ends at the goal.
      for (const point of this.route.lapPoint.filter((end) => end < places.length - 1)) {
        context.beginPath()
        context.arc(places[point].x, places[point].y, 3, 0, 2 * Math.PI)
        context.fill()
        context.stroke()
      }
    }
    // The goal is drawn first, so the start lies on top where both share a place.
    for (const [picture, { x, y }] of [[goal!, places.at(-1)!] as const, [start!, places[0]] as const]) {
      context.drawImage(picture, x - anchor[0], y - anchor[1])
    }
  }

  toJPEG(quality: number): string {
    return this.canvas.toDataURL('image/jpeg', quality)
  }

  private open(): CanvasRenderingContext2D {
    if (!this.isInUse()) throw new Error('The canvas shows something else by now')
    return openCanvas(this.canvas, this.width, this.height)
  }
}
