import { DateType, DateUtil, type HalcyxDate } from '@/domain/entity/graph/forScreens'
import { drawAxisBelow, drawBars, drawGoal, drawLevel, drawPill, startGraph } from './draw'
import { drawValues } from './drawValues'
import type { GraphOptions } from './GraphsUtil'
import { linear, slots, type Value } from './plot'
import { seriesColours, type SeriesName } from './seriesColours'

const HOUR = 3_600_000
const DAY = 24 * HOUR
const lengths: { readonly [Type in DateType]?: number } = {
  [DateType.HOUR]: HOUR,
  [DateType.DAY]: DAY,
  [DateType.WEEK_SUNDAY]: 7 * DAY,
  [DateType.WEEK_MONDAY]: 7 * DAY,
  [DateType.MONTH]: 30.4 * DAY,
}

/** Holds each series in the field of its name. */
export type BarRecord = { readonly date: HalcyxDate } & { readonly [Name in SeriesName]?: Value }

/** The bars are hours, days, weeks or months without a gap, the oldest first; room for later ones stays free. */
export function drawStackBarGraph(
  host: Element,
  isTwoSided: boolean,
  response: readonly BarRecord[],
  options: GraphOptions,
): void {
  const { range, dateType, margin, boundary, barWidth = 8 } = options
  const { max, upper = max, lower = max } = range.y
  const count = Math.round((Number(range.x.max) - Number(range.x.min)) / lengths[dateType]!)
  const graph = startGraph(host, { margin, x: slots(count), y: [isTwoSided ? -lower : 0, upper] })

  const now = response.findIndex(({ date }) => DateUtil.isMatchedDate(date, boundary?.date, dateType))
  if (boundary && now >= 0) drawPill(graph, now, boundary)
  drawValues(graph, options, options.tickValues?.y ?? linear([0, max], [0, 1]).ticks(isTwoSided ? 2 : 4))
  const { left = barWidth / 2, top = 0 } = options.axis.x.position
  drawAxisBelow(
    { ...graph, base: graph.base + top, x: (index) => graph.x(index) - barWidth / 2 + left },
    {
      ticks: [...response.keys()],
      text: (index) => options.xFormat[0](response[index].date),
      now: count === 7 ? now : undefined,
    },
  )

  const signOf = (direction?: string | null): number => (isTwoSided && direction === 'lower' ? -1 : 1)
  const series = (options.colors ?? []).map(({ name, direction }) => ({
    fill: seriesColours[name],
    values: response.map((record) => signOf(direction) * (record[name] ?? 0)),
  }))
  drawBars(graph, series, { width: barWidth })
  if (isTwoSided) drawLevel(graph, 0, 'zero')
  for (const { goal, direction } of options.goals ?? []) if (goal) drawGoal(graph, goal * signOf(direction))
}
