/*
 * Draws the bars of the activity cards into a given element. The graph of steps is put together
 * piece by piece by the graph service, while the stacked graphs only gather their limits, goals
 * and ways of writing here and leave the drawing to drawStackBarGraph. Bars and margins are
 * measured by the width of the element, which therefore has to be laid out before.
 */
import { clockNow, DateType, DateUtil } from '@/domain/entity/graph/forScreens'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import {
  activitySeries,
  getOffBelowGraph,
  leastReach,
  reachOf,
  type ActivityBar,
  type BarGraphId,
} from '@/ui/shared/graph/activityBars'
import type { ActivityDetailGraphUseCaseServiceImplement } from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { addImage } from '@/ui/shared/graph/draw'
import { drawStackBarGraph } from '@/ui/shared/graph/drawStackBarGraph'
import type { BarSettings } from '@/ui/shared/graph/GraphSettings'
import { margins } from '@/ui/shared/graph/plot'

type Graphs = ActivityDetailGraphUseCaseServiceImplement
type Goals = NonNullable<BarSettings['goals']>

/** The bars of a week are as wide as its few days let them be. */
const barWidth = (width: number, mode: ActivityDetailData['mode']): number => width * 0.0225 * (mode === 'week' ? 3 : 1)
/**
 * The mark for today or now: in an element 340 wide it takes 34 in a week and 10.88 otherwise.
 */
const pillWidth = (width: number, mode: ActivityDetailData['mode']): number => width * (mode === 'week' ? 0.1 : 0.032)

export function drawSteps(host: HTMLElement, graphs: Graphs, { mode, graphData, goalData }: ActivityDetailData): void {
  const { clientWidth: width, clientHeight: height } = host
  const margin = margins.activity(width)
  const image = addImage(host, { width, height })
  const points = graphs.getGraphData('step', graphData)
  // The goal line and the flag below are not given the goal, so the service has to be told of it
  // before they are drawn.
  graphs.setTargetValue('step', goalData)
  const x = graphs.getBarScaleX(margin, width, points)
  const y = graphs.getScaleY(margin.top, height, mode, points)
  graphs.createTodayBar(image, pillWidth(width, mode), margin.top, height, mode, x)
  graphs.createAxisX(image, 5, margin.top, height, mode, x)
  graphs.createAxisY(image, margin, width, y, mode, 'step')
  graphs.createBarGraph(image, barWidth(width, mode), x, y, points)
  // The goal is one for a whole day.
  if (mode === 'day') return
  graphs.createGoalLine(image, graphs.getLineScaleX(margin, width), y)
  graphs.createGoalFlag(image, margin, y)
}

export function drawStack(
  host: HTMLElement,
  graphs: Graphs,
  id: BarGraphId,
  data: ActivityDetailData,
  isGoalShown: boolean,
): void {
  const { mode, stackBarGraphData } = data
  const isDay = mode === 'day'
  const given: readonly ActivityBar[] = stackBarGraphData[id] ?? []
  const bars = id === 'exercise' && isGoalShown ? getOffBelowGraph(stackBarGraphData.exercise ?? []) : given
  // Without bars nothing is drawn, not even the axes.
  if (!bars.length) return
  const goals = isDay ? [] : goalsOf(id, data, isGoalShown)
  const reach = reachOf(id, bars)
  // The axis reaches at least as far as the highest goal, so that no goal falls outside. If the
  // bars reach 300 and the goal is 500, it ends at 500, unless the least reach of this graph is
  // greater. A missing goal counts as 0.
  const most = Math.max(...reach, leastReach[id], ...goals.map(({ goal }) => goal ?? 0))
  const { clientWidth: width } = host
  drawStackBarGraph(host, id === 'mind' || (id === 'calorie' && !isDay), bars, {
    margin: margins.activity(width),
    most,
    dateType: isDay ? DateType.HOUR : DateType.DAY,
    writeDate: (date) => graphs.setDateFormat(date, mode),
    // The last argument tells whether a bar reaches anywhere but 0.
    writeValue: (value) => graphs.setYAxisFormat(value, id, mode, reach.some(Boolean)),
    values: id === 'calorie' ? undefined : graphs.createTimeTickValue([0, most], id),
    unit: graphs.createAxisUnit(id, mode),
    now: { date: isDay ? clockNow() : DateUtil.now(), width: pillWidth(width, mode) },
    series: activitySeries[id],
    goals,
    barWidth: barWidth(width, mode),
  })
}

/**
 * Asked only for weeks and months, as drawStack gives a day no goals. Exercise has one while it is
 * shown, calories have two of which the second hangs, and the other graphs have none.
 */
function goalsOf(id: BarGraphId, { goalData }: ActivityDetailData, isGoalShown: boolean): Goals {
  if (id === 'exercise') return isGoalShown ? [{ goal: goalData.goalActivityTime }] : []
  if (id !== 'calorie') return []
  return [{ goal: goalData.goalCalorie }, { goal: goalData.goalCalorieIn, hangs: true }]
}
