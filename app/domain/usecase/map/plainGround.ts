import { pixelsIn, project, unproject, worldWidth, type MapView } from './MapView'

/** The app's own ground, for where no map is to be had: land, and a grid of round degrees that follows the zoom. */
export const LAND = '#eeefe9'

interface GridLine {
  /** Pixels from the left, or from the top. */
  readonly at: number
  readonly degrees: number
  /** Every fifth line; the others divide what lies between. */
  readonly isMain: boolean
}

export interface Grid {
  readonly meridians: readonly GridLine[]
  readonly parallels: readonly GridLine[]
  /** After the point, to write the degrees of a main line. */
  readonly digits: number
}

/** Main lines are at least that many pixels apart: by 1, 2 or 5 degrees, or by tens or tenths of that. */
export function gridOf(view: MapView, distance: number): Grid {
  const { centre, zoom, width, height } = view
  const scale = worldWidth(zoom)
  const least = (distance / scale) * 360
  const power = Math.floor(Math.log10(least))
  const step = [1, 2, 5, 10].find((factor) => factor * 10 ** power >= least)! * 10 ** power

  const lines = (from: number, to: number, at: (degrees: number) => number): GridLine[] => {
    const found: GridLine[] = []
    for (let count = Math.ceil((from / step) * 5); count <= (to / step) * 5; count++) {
      const degrees = (count * step) / 5
      found.push({ at: at(degrees), degrees, isMain: count % 5 === 0 })
    }
    return found
  }
  const { x, y } = project(centre)
  const corner = (side: 1 | -1) => unproject({ x: x + (side * width) / 2 / scale, y: y + (side * height) / 2 / scale })
  const [northWest, southEast] = [corner(-1), corner(1)]
  const toPixels = pixelsIn(view)
  return {
    meridians: lines(northWest.lon, southEast.lon, (lon) => toPixels({ lat: 0, lon }).x),
    parallels: lines(southEast.lat, northWest.lat, (lat) => toPixels({ lat, lon: 0 }).y),
    digits: Math.max(0, Math.ceil(-Math.log10(step) - 1e-9)),
  }
}

interface Stroke {
  /** As an SVG path has it. */
  readonly path: string
  readonly colour: string
  readonly width: number
}

/** What lies on the land, in the order of drawing. */
export function groundStrokes(view: MapView): readonly Stroke[] {
  const { width, height } = view
  // A small picture would else have no main line at all.
  const { meridians, parallels } = gridOf(view, Math.min(100, width / 2))
  const pathOf = (isMain: boolean) =>
    [
      ...meridians.filter((line) => line.isMain === isMain).map(({ at }) => `M${at.toFixed(1)} 0V${height}`),
      ...parallels.filter((line) => line.isMain === isMain).map(({ at }) => `M0 ${at.toFixed(1)}H${width}`),
    ].join('')
  return [
    { path: pathOf(false), colour: '#f4f5f1', width: 1 },
    { path: pathOf(true), colour: '#fff', width: 2.5 },
  ]
}
