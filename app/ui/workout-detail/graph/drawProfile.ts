import { extent } from 'd3-array'
import { drawArea, startGraph } from '@/ui/shared/graph/draw'
import type { Points } from './axisRanges'

/** Hills and valleys from the first sample to the last, without their measures. */
export function drawProfile(host: HTMLElement, points: Points): void {
  const [low = 0, high = 0] = extent(points, ({ altitude }) => altitude)
  // A flat way looks flat.
  const room = Math.max(high - low, 50)
  const margin = { left: 0, right: 0, top: 2, bottom: 0 }
  const graph = startGraph(host, { margin, x: [0, points.length - 1], y: [low - room / 3, low + room] })
  const curve = {
    samples: points,
    x: (_: unknown, index: number) => index,
    y: ({ altitude }: Points[number]) => altitude,
  }
  drawArea(graph, curve, { fill: 'var(--m-altitude)', opacity: 0.45 })
}
