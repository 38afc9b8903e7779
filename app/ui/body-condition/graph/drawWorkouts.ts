import type { TrendSlots } from '@/domain/usecase/body-condition/trendSlots'
import { decimalLabel } from '@/ui/shared/graph/decimalLabel'
import { drawAxisBeside, drawBars, startGraph, type Graph, type Series } from '@/ui/shared/graph/draw'
import { GraphLabelFormatUtil } from '@/ui/shared/graph/GraphLabelFormatUtil'
import { linear, margins, slots as rangeOf } from '@/ui/shared/graph/plot'
import { addCursor, readByFinger } from '@/ui/shared/graph/readByFinger'
import { TimeTickValuesUtil } from '@/ui/shared/graph/TimeTickValuesUtil'
import { drawDates, drawToday } from './drawTrendLine'
import type { SummaryGraph } from './workoutSums'

/** Kilometres or miles, and seconds that a graph has room for at least. */
const leastTop = { distance: 0.6, time: 6 }

/** The highest bar reaches the top. Without any bar there are lines without values. */
export function scaleOf(series: readonly Series[], graph: SummaryGraph): { top: number; ticks: readonly number[] } {
  const sums = series[0].values.map((_, slot) => series.reduce((sum, { values }) => sum + (values[slot] ?? 0), 0))
  const most = Math.max(0, ...sums)
  if (!most) return { top: 4, ticks: [0, 1, 2, 3, 4] }
  const top = Math.max(most, leastTop[graph])
  if (graph === 'distance') return { top, ticks: linear([0, top], [0, 1]).ticks(4) }
  const span = TimeTickValuesUtil.graphTickValuesSpan(top / 60)!
  const count = TimeTickValuesUtil.graphTickValueCount(top / 60, span)!
  return { top, ticks: Array.from({ length: count }, (_, index) => Math.round(index * span * 60)) }
}

/** A finger picks a bar, which `pick` is told; a double tap or a way out of the field lets it go. */
export function drawWorkouts(
  host: HTMLElement,
  slots: TrendSlots,
  series: readonly Series[],
  kind: SummaryGraph,
  language: string,
  picked: number | undefined,
  pick: (slot?: number) => void,
): void {
  const margin = margins.trends(host.clientWidth)
  const { top, ticks } = scaleOf(series, kind)
  const isEmpty = !series.some(({ values }) => values.some(Boolean))
  const graph = startGraph(host, { margin, x: rangeOf(slots.room), y: [0, top] })
  const textOf = (value: number): string =>
    kind === 'distance'
      ? decimalLabel(value, language)
      : GraphLabelFormatUtil.setTimeFormat(value, true, false, true, language)
  // Hours with their seconds need the room up to the field.
  drawAxisBeside(graph, {
    ticks,
    text: (value) => (isEmpty ? '' : textOf(value)),
    gap: kind === 'time' ? 5 : undefined,
  })
  drawDates(graph, slots)
  drawBars(graph, series, { width: widthOfBars(graph), time: 800, apart: 0 })
  drawToday(graph, slots)

  const moveCursor = addCursor(graph, graph.x)
  moveCursor(picked)
  readByFinger(
    graph,
    { samples: slots.days, x: (_, slot) => slot },
    {
      isOutside: (x, hasMoved) => hasMoved && (x >= graph.right || x <= margin.right),
      show(slot) {
        moveCursor(slot)
        pick(slot)
      },
    },
  )
}

/** As wide as their places let them be, but some of today's mark stays in sight. */
function widthOfBars({ width, x }: Graph): number {
  const today = width * 0.025
  const bar = (x(1) - x(0)) * 0.4
  return today - bar < 2 ? today - 2 : bar
}
