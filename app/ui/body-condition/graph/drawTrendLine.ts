/*
 * Draws the trends that are lines, body values and VO2max, and the parts of a card that other
 * trends share, its dates and today's mark. Both lines take the same path: measurements become
 * points by slot, a range is chosen, the frame with axes is drawn, then what lies behind the line,
 * and the line with today's mark at the end. The order matters because later shapes cover earlier
 * ones.
 */
import { currentLanguage } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import type { BodyTrend } from '@/domain/usecase/body-condition/Trends'
import { pointsOf, type TrendSlots } from '@/domain/usecase/body-condition/trendSlots'
import type { Vo2maxRating } from '@/domain/usecase/body-condition/vo2maxNorms'
import { decimalLabel } from '@/ui/shared/graph/decimalLabel'
import {
  addWipe,
  drawAxisBelow,
  drawAxisBeside,
  drawBand,
  drawDots,
  drawGoal,
  drawLine,
  drawPill,
  startGraph,
  type Graph,
} from '@/ui/shared/graph/draw'
import { linear, margins, slots as rangeOf, type Point, type Range } from '@/ui/shared/graph/plot'

const { roundFractionDigits } = UnitConvertUtil

/** A little more than the values and their goal reach over. */
export function getGraphBorder(values: readonly number[]): Range {
  // A reach of 2.4 from 70 to 72.4 gets 5% room, 0.12, and so 69.88 to 72.52. Up to a reach of 0.2
  // the room is fixed, as 5% of next to nothing would press the line flat against the edges: 65
  // alone gets 64.8 to 65.2.
  const [low, high] = [Math.min(...values), Math.max(...values)]
  const reach = roundFractionDigits(high - low, 1)
  const [room, digits] = reach > 0.2 ? [reach * 0.05, 3] : [reach ? 0.1 : 0.2, 1]
  return [roundFractionDigits(low - room, digits), roundFractionDigits(high + room, digits)]
}

/** Weight or body fat, and what it shall become. */
export function drawBodyTrend(host: HTMLElement, slots: TrendSlots, { values, shownGoal }: BodyTrend): void {
  const points = pointsOf(values, slots)
  // The goal counts in the range, or its line could fall outside the graph. Zero or less means
  // that no goal is shown.
  const range = getGraphBorder([...points.map(([, value]) => value), ...(shownGoal > 0 ? [shownGoal] : [])])
  const graph = start(host, slots, range, linear(range, [0, 1]).ticks(4))
  if (shownGoal > 0) drawGoal(graph, shownGoal)
  finish(graph, slots, points, 'var(--m-body)')
}

/** VO2max before the band in which the newest value lies. */
export function drawVo2maxTrend(
  host: HTMLElement,
  slots: TrendSlots,
  { values }: BodyTrend,
  { limits }: Vo2maxRating,
): void {
  const points = pointsOf(values, slots)
  const graph = start(host, slots, [limits[0], limits[5]], limits)
  const newest = points.at(-1)
  if (newest) {
    // Counts the inner limits that the newest value has reached, which gives 0 to 4. With limits
    // 20, 30, 40, 50, 60, 70 a value of 45 has reached 30 and 40, so band 2 is filled from 40 to
    // 49.9. A value right on a limit belongs to the band above it.
    const band = limits.slice(1, 5).filter((limit) => limit <= newest[1]).length
    // The line of the next band stays free.
    const top = limits[band + 1] - (band < 4 ? 0.1 : 0)
    drawBand(graph, [limits[band], top], { fill: `var(--v-${band + 1})`, opacity: 0.28 })
  }
  finish(graph, slots, points, '#404858')
}

/**
 * The frame comes first, so that the goal, the band and the line lie over it. The fixed top margin
 * replaces that of the bar cards.
 */
function start(host: HTMLElement, slots: TrendSlots, y: Range, ticks: readonly number[]): Graph {
  const margin = { ...margins.trends(host.clientWidth), top: 15 }
  const graph = startGraph(host, { margin, x: rangeOf(slots.room), y })
  drawAxisBeside(graph, { ticks, text: (value) => decimalLabel(value, currentLanguage()) })
  drawDates(graph, slots)
  return graph
}

/** Days and months without a measurement are bridged. */
function finish(graph: Graph, slots: TrendSlots, points: readonly Point[], stroke: string): void {
  const curve = { samples: points, x: ([slot]: Point) => slot, y: ([, value]: Point) => value }
  // One point alone makes no line and would stay unseen, so it is drawn as a dot.
  if (points.length > 1) drawLine(graph, curve, { 'clip-path': addWipe(graph, 300), style: `stroke: ${stroke}` })
  else drawDots(graph, curve, 3, { fill: stroke })
  drawToday(graph, slots)
}

/** Of three months only the days that are named have a tick. */
export function drawDates(graph: Graph, { labels }: TrendSlots): void {
  // Under 40 slots each has a tick, so the 31 days of a month do. Beyond that a slot needs at
  // least one label that isn't empty.
  const ticks = [...labels.keys()].filter((slot) => labels.length < 40 || labels[slot].some(Boolean))
  drawAxisBelow(graph, { ticks, text: (slot) => labels[slot] })
}

/** Over everything else. */
export function drawToday(graph: Graph, { now }: TrendSlots): void {
  const { width, height } = graph
  if (now >= 0) drawPill(graph, now, { width: width * 0.025, top: 0, height, class: 'over-today' })
}
