import { currentLanguage } from '@/base/translation'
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
import { linear, margins, slots, type Range } from '@/ui/shared/graph/plot'
import type { VerticalGraphSharedServiceImplement } from '@/ui/shared/graph/VerticalGraphSharedServiceImplement'
import { VerticalGraphUtil } from '@/ui/shared/graph/VerticalGraphUtil'
import { random, today, type Samples } from './sample'

const any = random(77)
const days = [...Array(31).keys()]

/** Two lines below a month: every fifth day, and where a month begins. */
function textOf(day: number): [string, string] {
  const date = today.subtract(30 - day, 'day')
  const isNamed = date.date() === 1 || (!day && date.date() < 21)
  return [date.date() % 5 ? '·' : String(date.date()), isNamed ? date.format('MMM') : '']
}

function startMonth(host: HTMLElement, y: Range, ticks: readonly number[]): Graph {
  const graph = startGraph(host, { margin: margins.trends(host.clientWidth), x: slots(31), y })
  drawAxisBeside(graph, { ticks, text: (value) => decimalLabel(value, currentLanguage()) })
  drawAxisBelow(graph, { ticks: days, text: textOf })
  return graph
}

/** Days without a measurement are bridged. */
function endMonth(graph: Graph, measured: readonly (readonly [number, number])[], stroke: string): void {
  const style = `stroke: ${stroke}`
  const curve = { samples: measured, x: ([day]: Range) => day, y: ([, value]: Range) => value }
  if (measured.length > 1) drawLine(graph, curve, { 'clip-path': addWipe(graph, 300), style })
  else drawDots(graph, curve, 3, { fill: stroke })
  drawPill(graph, 30, { width: graph.width * 0.025, top: 0, height: graph.height, class: 'over-today' })
}

const drawWeight = (weighed: readonly number[]) => (host: HTMLElement) => {
  const range: Range = [67.6, 75]
  const graph = startMonth(host, range, linear(range, [0, 1]).ticks(4))
  drawGoal(graph, 68)
  endMonth(
    graph,
    weighed.map((day) => [day, 74 - day * 0.05 + any(0.6)] as const),
    '#20B0A6',
  )
}

function drawFitness(host: HTMLElement): void {
  const graph = startMonth(host, [29.5, 64.6], [29.5, 42.2, 45.7, 51.1, 56.2, 64.6])
  drawBand(graph, [45.7, 51], { fill: 'var(--v-3)', opacity: 0.28 })
  endMonth(
    graph,
    [1, 5, 9, 12, 16, 19, 22, 27, 30].map((day) => [day, 47 + day * 0.05] as const),
    '#404858',
  )
}

const drawWorkouts = (service: VerticalGraphSharedServiceImplement) => (host: HTMLElement) => {
  host.id = 'workouts'
  const option = service.getGraphOptionInstance()
  const { clientWidth: width, clientHeight: height } = host
  const { left, right, top, bottom } = margins.trends(width)
  const sports = ['run', 'bike', 'swim', 'other']
  const graphData = sports.map((_, rare) => days.map((x) => ({ x, y: any(1) * (rare + 2) < 0.8 ? any(20) : null })))
  Object.assign(option, { id: host.id, svgId: 'workouts-image', width, height, graphData })
  Object.assign(option.margin, { left, right, top, bottom })
  Object.assign(option.scale.domain, { x: slots(31), y: [0, 40] })
  Object.assign(option.scale.range.x, { left, right: width - right })
  Object.assign(option.scale.range.y, { top, bottom: height - bottom })
  Object.assign(option.axis.x, { innerTickSize: 0, outerTickSize: 0, tickPadding: 5, tickValues: days })
  option.axis.x.tickFormat = (day) => textOf(day)[0]
  const grid = { innerTickSize: left + right - width, outerTickSize: 0, tickPadding: 13 }
  Object.assign(option.axis.y.left, { ...grid, ticks: 4, tickFormat: String })
  Object.assign(option.graph, { animationTime: 800, animationDelay: 0 })
  const color = sports.map((sport) => `var(--s-${sport})`)
  Object.assign(option.graph.stack, { width: 5, class: 'distance', color })
  option.scale.x = VerticalGraphUtil.getScaleX(option)
  option.scale.y = VerticalGraphUtil.getScaleY(option)
  const pill = { x: option.scale.x(30) - 4.5, y: 0, width: 9, height, rx: 4.5, ry: 4.5 }
  Object.assign(option.todayBar, { ...pill, fill: '#404858', opacity: 0.3 })
  option.svg = VerticalGraphUtil.drawSvg(option)
  VerticalGraphUtil.drawAxisX('x', option)
  VerticalGraphUtil.drawAxisY('distance', 'left', option)
  VerticalGraphUtil.drawStackedBarGraph(option)
  VerticalGraphUtil.drawTodayBar(option)
}

export const trendGraphs = (service: VerticalGraphSharedServiceImplement): Samples => ({
  weight: { tone: 'body', draw: drawWeight(days.filter((day) => ![3, 4, 11, 17, 24].includes(day))) },
  'weight, once': { tone: 'body', draw: drawWeight([12]) },
  VO2max: { tone: 'plain', draw: drawFitness },
  workouts: { tone: 'distance', draw: drawWorkouts(service) },
})
