/*
 * Turns the days of an activity into bars and draws them as a card of the trends. The first step
 * needs no page: it adds the days up into the slots of the period and gives back series, range and
 * whether there is anything to see. The second step takes that result and draws it in layers, from
 * today's mark at the back to the zero line in front. Both must be given the same slots, because
 * the values are matched to them by position.
 */
import type { HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import { addUp, type TrendSlots } from '@/domain/usecase/body-condition/trendSlots'
import { activitySeries, leastReach, reachOf, type ActivityBar } from '@/ui/shared/graph/activityBars'
import type {
  ActivityDetailGraphUseCaseServiceImplement,
  GraphId,
} from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { drawAxisBeside, drawBars, drawLevel, drawPill, startGraph, type Series } from '@/ui/shared/graph/draw'
import { linear, margins, slots as rangeOf, type Range } from '@/ui/shared/graph/plot'
import { seriesColours } from '@/ui/shared/graph/seriesColours'
import { drawDates } from './drawTrendLine'

/** What the bars of a card are made of. */
export interface ActivityTrend {
  readonly series: readonly Series[]
  /** Down to less than zero where some hang down. */
  readonly range: Range
  readonly isEmpty: boolean
}

/** The cards of a year share its days, and to write a day takes long. */
const keys = new WeakMap<HalcyxDate, string>()
/**
 * A key is held by the date object, not by the day it stands for, so a second object for the same
 * day is written once more. The weak map lets a key go together with its date.
 */
function keyOf(date: HalcyxDate): string {
  const key = keys.get(date) ?? date.format('YYYY-MM-DD')
  keys.set(date, key)
  return key
}

/** Adds up the days of each bar. With the goal of exercise the time of warming up isn't counted. */
export function trendOf(
  id: GraphId,
  data: Pick<ActivityDetailData, 'graphData' | 'stackBarGraphData'>,
  slots: TrendSlots,
  isGoalShown = false,
): ActivityTrend {
  if (id === 'step') {
    const days = data.graphData
    // The first ten characters of the time are the day, as in "2024-06-09", which is what the
    // slots are matched by.
    const values = addUp(days, (index) => days[index].time.slice(0, 10), ['step'], slots).map(({ step }) => step)
    // The top lies 5% above the highest bar but not under 5: 10000 steps reach to 10500, while 4
    // steps would give 4.2 and so get 5.
    const most = Math.max(...values)
    return { series: [{ values, fill: 'var(--fill)' }], range: [0, Math.max(most * 1.05, 5)], isEmpty: !most }
  }
  const parts = activitySeries[id].filter(({ name }) => !isGoalShown || name !== 'below')
  const days: readonly ActivityBar[] = data.stackBarGraphData[id] ?? []
  const names = parts.map(({ name }) => name)
  // The total is made anew from the parts that are left, so a part filtered out above counts
  // neither in the bar nor in the range.
  const sums = addUp(days, (index) => keyOf(days[index].date), names, slots).map((sum) =>
    Object.assign(sum, { value: names.reduce((total, name) => total + sum[name], 0) }),
  )
  const reach = reachOf(id, sums)
  const max = Math.max(...reach, leastReach[id])
  const series = parts.map(({ name, hangs }) => ({
    fill: seriesColours[name],
    values: sums.map((sum) => (hangs ? -sum[name] : sum[name])),
  }))
  // Hanging parts were turned negative, so the range is made equally long on both sides of zero.
  // With none of them it starts at 0.
  return { series, range: [parts.some(({ hangs }) => hangs) ? -max : 0, max], isEmpty: !reach.some(Boolean) }
}

export function drawActivityTrend(
  host: HTMLElement,
  graphs: ActivityDetailGraphUseCaseServiceImplement,
  id: GraphId,
  slots: TrendSlots,
  { series, range, isEmpty }: ActivityTrend,
): void {
  const [low, high] = range
  const graph = startGraph(host, { margin: margins.trends(host.clientWidth), x: rangeOf(slots.room), y: range })
  // The narrower of two widths wins: a share of the whole graph where bars are few, three quarters
  // of a slot where they are many, so that neighbours don't touch.
  const width = Math.min(graph.width * 0.0225, (graph.x(1) - graph.x(0)) * 0.75)
  // Drawn before the bars, which then stand on it. A negative slot means that today isn't in the
  // period.
  if (slots.now >= 0) drawPill(graph, slots.now, { width: graph.width * 0.032 })
  const isTime = id !== 'step' && id !== 'calorie'
  const above = isTime ? graphs.createTimeTickValue([0, high], id) : linear([0, high], [0, 1]).ticks(low ? 2 : 4)
  // Ticks under zero mirror those above, without a second zero: 0, 500, 1000 give -500, -1000,
  // which are reversed below to keep the axis rising.
  const below = low ? above.filter(Boolean).map((value) => -value) : []
  drawAxisBeside(graph, {
    ticks: [...below.toReversed(), ...above],
    // The sign only says on which side a bar lies, so it isn't written.
    text: (value) => graphs.setYAxisFormat(Math.abs(value), id, '1month', !isEmpty),
    unit: isEmpty ? '' : graphs.createAxisUnit(id, '1month'),
  })
  drawDates(graph, slots)
  drawBars(graph, series, { width })
  if (low) drawLevel(graph, 0, 'zero')
}
