/*
 * Turns records of named values into a stacked bar graph with a scale beside it, dates below it,
 * goals and a mark for the present. The steps share the graph that startGraph returns, and bars
 * are placed by their index in the list. In a two-sided graph the hanging series and goals are
 * negated before they are drawn, so one y scale serves both halves.
 */
import { DateUtil, type HalcyxDate } from '@/domain/entity/graph/forScreens'
import { drawAxisBelow, drawBars, drawGoal, drawLevel, drawPill, startGraph } from './draw'
import { drawValues } from './drawValues'
import type { BarSettings } from './GraphSettings'
import { linear, slots, type Value } from './plot'
import { seriesColours, type SeriesName } from './seriesColours'

/** Holds each series in the field of its name. */
export type BarRecord = { readonly date: HalcyxDate } & { readonly [Name in SeriesName]?: Value }

/** The bars are the hours of a day, or days, without a gap and the oldest first. */
export function drawStackBarGraph(
  host: Element,
  isTwoSided: boolean,
  bars: readonly BarRecord[],
  settings: BarSettings,
): void {
  const { margin, most, dateType, barWidth, goals = [] } = settings
  const graph = startGraph(host, { margin, x: slots(bars.length), y: [isTwoSided ? -most : 0, most] })

  // -1 when no bar matches, and then no mark is drawn.
  const now = bars.findIndex(({ date }) => DateUtil.isMatchedDate(date, settings.now?.date, dateType))
  if (settings.now && now >= 0) drawPill(graph, now, settings.now)
  drawValues(graph, settings, settings.values ?? linear([0, most], [0, 1]).ticks(isTwoSided ? 2 : 4))
  drawAxisBelow(graph, {
    ticks: [...bars.keys()],
    text: (index) => settings.writeDate(bars[index].date),
    now: bars.length === 7 ? now : undefined,
  })

  // Hanging counts in a two-sided graph alone: an intake of 2200 becomes -2200 there and stays
  // 2200 otherwise.
  const signOf = (hangs?: boolean): number => (isTwoSided && hangs ? -1 : 1)
  const series = settings.series.map(({ name, hangs }) => ({
    fill: seriesColours[name],
    values: bars.map((bar) => signOf(hangs) * (bar[name] ?? 0)),
  }))
  drawBars(graph, series, { width: barWidth })
  if (isTwoSided) drawLevel(graph, 0, 'zero')
  for (const { goal, hangs } of goals) if (goal) drawGoal(graph, goal * signOf(hangs))
}
