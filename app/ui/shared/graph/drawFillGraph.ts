import type { HalcyxDate } from '@/domain/entity/graph/forScreens'
import { addStripes, drawArea, drawAxisBelow, drawLevel, drawLine, drawPill, startGraph, type Graph } from './draw'
import { drawValues } from './drawValues'
import type { GraphOptions } from './GraphsUtil'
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
export function drawFillGraph(host: Element, response: readonly FillGraphPoint[], options: GraphOptions): void {
  const { range, margin, boundary, summary, tickValues } = options
  const [from, to, now] = [range.x.min, range.x.max, boundary?.date].map(Number)
  const graph = startGraph(host, { margin, x: [from, to], y: [range.y.min, range.y.max] })
  if (boundary && from <= now && now <= to) drawPill(graph, now, boundary)
  drawValues(graph, options, tickValues?.y ?? [])

  const [x, y] = [({ date }: FillGraphPoint) => Number(date), ({ value }: FillGraphPoint) => value]
  const curve = { samples: response, x, y }
  const limits = [summary?.upper, summary?.lower].filter((limit) => typeof limit === 'number')
  drawArea(graph, curve, { fill: limits.length ? fillByLimits(graph, limits) : fillByTypes(graph, response) })
  for (const limit of limits) drawLevel(graph, limit, 'limit')
  // Holds together what changes its colour from left to right.
  if (!limits.length) drawLine(graph, curve, { class: 'line thin' })

  drawTimes(graph, options)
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
function drawTimes(graph: Graph, { range, ticks, tickValues, xFormat, axis }: GraphOptions): void {
  const { left = 0, top = 0 } = axis.x.position
  const place = { ...graph, base: graph.base + top, x: (time: number) => graph.x(time) + left }
  const write = (dates: readonly HalcyxDate[], format = xFormat[0]) => ({
    ticks: dates.map(Number),
    text: (_: number, index: number) => format(dates[index]),
  })
  const length = (Number(range.x.max) - Number(range.x.min)) / MINUTE
  const step = [5, 15, 30].find((minutes) => length / ticks < minutes * 1.2) ?? 60
  const count = Math.floor(length / step) + 1
  drawAxisBelow(place, write(Array.from({ length: count }, (_, index) => range.x.min.add(index * step, 'minute'))))
  if (tickValues?.x) drawAxisBelow(place, { ...write(tickValues.x, xFormat[1]), gap: 18, class: 'edges' })
}
