import { followFingers, type Follower } from '@/base/events'
import { add, type Graph } from './draw'
import { finder, type Curve } from './plot'

/** Milliseconds between two taps that are one double tap. */
const DOUBLE_TAP = 250

export interface Reader {
  /** Takes the number of a sample, or nothing once none is read. The page isn't drawn anew for it. */
  readonly show: (index?: number) => void
  /** Whether a finger there reads nothing. */
  readonly isOutside: (x: number, hasMoved: boolean) => boolean
}

/** A finger that comes down reads the last sample before it, one that moves the nearest; a double tap ends it. */
export function readingOf<Sample>(
  { image, x }: Pick<Graph, 'image' | 'x'>,
  curve: Pick<Curve<Sample>, 'samples' | 'x'>,
  { show, isOutside }: Reader,
): Follower {
  let tapped = -Infinity
  let samples: ReturnType<typeof finder> | undefined
  const read = (finger: PointerEvent, hasMoved: boolean): void => {
    const at = finger.clientX - image.getBoundingClientRect().left
    if (isOutside(at, hasMoved)) return show()
    samples ??= finder(curve)
    show(samples[hasMoved ? 'nearest' : 'before'](x.invert(at)))
  }
  return {
    start([finger]) {
      const isSecond = finger.timeStamp - tapped < DOUBLE_TAP
      tapped = finger.timeStamp
      if (isSecond) show()
      else read(finger, false)
    },
    move: ([finger]) => read(finger, true),
  }
}

/** The page can be scrolled with the same finger. */
export const readByFinger = <Sample>(
  graph: Pick<Graph, 'image' | 'x'>,
  curve: Pick<Curve<Sample>, 'samples' | 'x'>,
  reader: Reader,
): (() => void) => followFingers(graph.image, readingOf(graph, curve, reader), 'pan-y')

/** Where a curve stands at a sample, in pixels. */
export interface Mark {
  readonly fill: string
  readonly class?: string
  readonly y: (index: number) => number | null
}

/** A line through the field with a dot on each curve. What this returns moves it to a sample, or hides it. */
export function addCursor(
  { image, top, base }: Pick<Graph, 'image' | 'top' | 'base'>,
  x: (index: number) => number,
  marks: readonly Mark[] = [],
): (index?: number) => void {
  const cursor = add(image, 'g', { class: 'hover-line', visibility: 'hidden' })
  add(cursor, 'line', { y1: top, y2: base })
  const dots = marks.map(({ fill, class: name }) => add(cursor, 'circle', { r: 4.5, fill, class: name }))
  return (index) => {
    cursor.setAttribute('visibility', index === undefined ? 'hidden' : 'visible')
    if (index === undefined) return
    cursor.setAttribute('transform', `translate(${x(index)},0)`)
    dots.forEach((dot, at) => {
      const height = marks[at].y(index)
      dot.setAttribute('display', height === null ? 'none' : 'inline')
      dot.setAttribute('cy', String(height ?? 0))
    })
  }
}
