import type { HalcyxDate } from '@/domain/entity/graph/forScreens'
import { addStripes, drawArea, drawAxisBelow, drawLevel, drawLine, drawPill, startGraph, type Graph } from './draw'
import { drawValues } from './drawValues'
import type { CurveSettings } from './GraphSettings'
import type { Value } from './plot'
import { curveColours, seriesColours } from './seriesColours'

const MINUTE = 60_000

export interface FillGraphPoint {
  readonly date: HalcyxDate
  readonly value: Value
  /** The name of a series, or any other where nothing was told apart. */
  readonly type: string
}

/** The pulse of a day or a night. It changes its colour at the two limits where it has some, else with its types. */
export function drawFillGraph(host: Element, points: readonly FillGraphPoint[], settings: CurveSettings): void {
  const { margin, most, values = [] } = settings
  const [from, to, now] = [settings.from, settings.to, settings.now?.date].map(Number)
  const graph = startGraph(host, { margin, x: [from, to], y: [0, most] })
  if (settings.now && from <= now && now <= to) drawPill(graph, now, settings.now)
  drawValues(graph, settings, values)

  const [x, y] = [({ date }: FillGraphPoint) => Number(date), ({ value }: FillGraphPoint) => value]
  const curve = { samples: points, x, y }
  const limits = settings.limits ? [settings.limits.upper, settings.limits.lower] : []
  drawArea(graph, curve, { fill: limits.length ? fillByLimits(graph, limits) : fillByTypes(graph, points) })
  for (const limit of limits) drawLevel(graph, limit, 'limit')
  // Holds together what changes its colour from left to right.
  if (!limits.length) drawLine(graph, curve, { class: 'line thin' })

  drawTimes(graph, settings)
}

const fillByLimits = (graph: Graph, limits: readonly number[]): string =>
  addStripes(
    graph,
    'y',
    (['max', 'fat_burn', 'below'] as const).map((name, index) => ({
      from: index ? graph.y(limits[index - 1]) : 0,
      fill: seriesColours[name],
    })),
  )

const fillByTypes = (graph: Graph, points: readonly FillGraphPoint[]): string =>
  addStripes(
    graph,
    'x',
    points
      .filter(({ type }, index) => type !== points[index - 1]?.type)
      .map(({ date, type }) => ({
        from: graph.x(Number(date)),
        fill: curveColours[type] ?? 'var(--soft)',
      })),
  )

/** Regular ones, and in a second line those that matter. */
function drawTimes(graph: Graph, { from, to, step, writeDate, edges }: CurveSettings): void {
  const count = Math.floor((Number(to) - Number(from)) / MINUTE / step) + 1
  const dates = Array.from({ length: count }, (_, index) => from.add(index * step, 'minute'))
  drawAxisBelow(graph, { ticks: dates.map(Number), text: (_, index) => writeDate(dates[index]) })
  if (!edges) return
  const text = (_: number, index: number) => edges.write(edges.dates[index])
  drawAxisBelow(graph, { ticks: edges.dates.map(Number), text, gap: 18, class: 'edges' })
}
