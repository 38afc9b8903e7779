/*
 * Sorts the wanted values into those that fit above zero and those that fit below, and draws an
 * axis text for both sides with the sign taken off.
 */
import { drawAxisBeside, type Graph } from './draw'
import type { GraphSettings } from './GraphSettings'

/** What stands beside a graph. Below zero it reads as above. */
export function drawValues(graph: Graph, { unit, writeValue }: GraphSettings, values: readonly number[]): void {
  const [low, high] = [graph.base, graph.top].map(graph.y.invert)
  const text = (value: number) => writeValue(Math.abs(value))
  const above = values.filter((value) => value <= high)
  // 0 is left out, since it stands above already.
  const below = values.flatMap((value) => (value && -value >= low ? [-value] : []))
  drawAxisBeside(graph, { ticks: above, text, unit, class: low < 0 ? 'upperYAxis' : 'yAxisText' })
  if (below.length) drawAxisBeside(graph, { ticks: below, text, class: 'lowerYAxis' })
}
