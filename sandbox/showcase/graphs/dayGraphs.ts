import { DateType } from '@/domain/entity/graph/forScreens'
import type {
  ActivityDetailGraphUseCaseServiceImplement,
  GraphId,
  GraphMode,
} from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { addImage } from '@/ui/shared/graph/draw'
import { drawFillGraph } from '@/ui/shared/graph/drawFillGraph'
import { drawStackBarGraph, type BarRecord } from '@/ui/shared/graph/drawStackBarGraph'
import { GraphsUtil, ValueType, type GraphSettings } from '@/ui/shared/graph/GraphsUtil'
import { margins } from '@/ui/shared/graph/plot'
import type { SeriesName } from '@/ui/shared/graph/seriesColours'
import { list, now, random, today, type Samples } from './sample'

const any = random(31)
const stepsOfHours = [0, 0, 0, 0, 0, 0, 96, 7480, 640, 212, 388, 146, 902, 268, 180, 334, 258, 566, 400, 0, 0, 0, 0, 0]
const stepsOfDays = [9240, 12_480, 7460, 10_820, 8350, 12_950, 11_870]

/** The days up to today, or its hours. */
const datesOf = (mode: GraphMode, count: number) =>
  list(count, (index) => (mode === 'day' ? today.add(index, 'hour') : today.subtract(count - 1 - index, 'day')))
const barWidth = (width: number, mode: GraphMode): number => width * 0.0225 * (mode === 'week' ? 3 : 1)
const pillWidth = (width: number, mode: GraphMode): number => width * (mode === 'week' ? 0.1 : 0.032)

/** Bars, curves and stacks of a day, a week or a month, as the daily activity shows them. */
export function dayGraphs(graphs: ActivityDetailGraphUseCaseServiceImplement): Samples {
  const steps = (mode: GraphMode, values: readonly number[], goalSteps = 0) => ({
    tone: 'steps',
    draw(host: HTMLElement): void {
      const { clientWidth: width, clientHeight: height } = host
      const margin = margins.activity(width)
      const image = addImage(host, { width, height })
      const dates = datesOf(mode, values.length).map((date) => date.format('YYYY-MM-DDTHH:mm:ss'))
      const points = values.map((value, index) => ({ time: dates[index], value }))
      graphs.setTargetValue('step', { goalSteps })
      const x = graphs.getBarScaleX(margin, width, points)
      const y = graphs.getScaleY(margin.top, height, mode, points)
      graphs.createTodayBar(image, pillWidth(width, mode), margin.top, height, mode, x)
      graphs.createAxisX(image, 5, margin.top, height, mode, x)
      graphs.createAxisY(image, margin, width, y, mode, 'step')
      graphs.createBarGraph(image, barWidth(width, mode), x, y, points)
      graphs.createGoalLine(image, graphs.getLineScaleX(margin, width), y)
      graphs.createGoalFlag(image, margin, y)
    },
  })

  const settings = (host: HTMLElement, id: GraphId, mode: GraphMode, most: number, isShown = true) => ({
    valueType: ValueType.DATE,
    dateType: mode === 'day' ? DateType.HOUR : DateType.DAY,
    margin: margins.activity(host.clientWidth),
    ticks: 23,
    range: { x: { min: today, max: today.endOf('day') }, y: { min: 0, max: most } },
    xFormat: (date: typeof today) => graphs.setDateFormat(date, mode),
    yFormat: (value: number) => graphs.setYAxisFormat(value, id, mode, isShown),
    unit: graphs.createAxisUnit(id, mode),
  })

  const stack = (
    [tone, id, mode]: readonly [string, GraphId, GraphMode],
    names: readonly SeriesName[],
    values: readonly (readonly number[])[],
    most: number,
    { below, goals }: { below?: SeriesName; goals?: GraphSettings['goals'] } = {},
  ) => ({
    tone,
    height: below ? 220 : 150,
    draw(host: HTMLElement): void {
      const dates = datesOf(mode, values.length)
      const record = (row: readonly number[], index: number): BarRecord =>
        Object.assign({ date: dates[index] }, ...names.map((name, at) => ({ [name]: row[at] })))
      const options = GraphsUtil.getOptions({
        ...settings(host, id, mode, most, values.flat().some(Boolean)),
        range: {
          x: { min: dates[0], max: dates.at(-1)!.endOf(mode === 'day' ? 'hour' : 'day') },
          y: { min: 0, max: most },
        },
        tickValues: { y: id === 'calorie' ? undefined : graphs.createTimeTickValue([0, most], id) },
        boundary: { date: now, width: pillWidth(host.clientWidth, mode) },
        colors: names.map((name) => ({ name, direction: name === below ? 'lower' : 'upper' })),
        goals,
        barWidth: barWidth(host.clientWidth, mode),
      })
      drawStackBarGraph(host, Boolean(below), values.map(record), options)
    },
  })

  const curve = (
    [tone, id]: readonly [string, GraphId],
    [from, to]: readonly [hour: number, hour: number],
    typeOf: (minutes: number) => string,
    more: Partial<GraphSettings>,
  ) => ({
    tone,
    draw(host: HTMLElement): void {
      const points = list((to - from) * 12, (index) => ({
        date: today.add(from * 60 + index * 5, 'minute'),
        value: pulse(from + index / 12),
        type: typeOf(index * 5),
      }))
      const boundary = { date: now, width: 8 }
      drawFillGraph(host, points, GraphsUtil.getOptions({ ...settings(host, id, 'day', 180), boundary, ...more }))
    },
  })

  const calories = list(7, () => [1580, 300 + any(120), any(800), 1500 + any(1200)])
  const night = { min: today.subtract(1, 'hour'), max: today.add(7, 'hour') }
  return {
    'steps, day': steps('day', stepsOfHours),
    'steps, week': steps('week', stepsOfDays, 10_000),
    'steps, month': steps(
      'month',
      list(30, () => any(9000) + 4500),
      10_000,
    ),
    'exercise, day': curve(['heart', 'exercise'], [0, 18.7], () => 'none', {
      summary: { lower: 101, upper: 121 },
      tickValues: { y: [0, 101, 121, 180] },
    }),
    'exercise, week': stack(
      ['heart', 'exercise', 'week'],
      ['max', 'fat_burn'],
      list(7, () => [any(4000), any(1800)]),
      6000,
      { goals: [{ goal: 2600 }] },
    ),
    'exercise, nothing': stack(
      ['heart', 'exercise', 'week'],
      ['max', 'fat_burn'],
      list(7, () => [0, 0]),
      360,
    ),
    'calories, day': stack(
      ['calories', 'calorie', 'day'],
      ['rest', 'active', 'other'],
      stepsOfHours.map((taken, hour) => (hour > 18 ? [] : [66, taken * 0.04, hour === 7 ? 210 : 0])),
      600,
    ),
    'calories, week': stack(['calories', 'calorie', 'week'], ['rest', 'active', 'other', 'intake'], calories, 3200, {
      below: 'intake',
      goals: [{ goal: 2600 }, { goal: 2200, direction: 'lower' }],
    }),
    'sleep, night': curve(
      ['sleep', 'sleep'],
      [-1, 7],
      (minutes) => ['deep', 'light', 'light', 'other', 'light'][Math.floor(minutes / 40) % 5],
      {
        ticks: 8,
        range: { x: night, y: { min: 0, max: 80 } },
        tickValues: { x: [night.min.add(18, 'minute'), night.max.subtract(10, 'minute')], y: [0, 80] },
        xFormat: [(date) => (date.hour() % 2 ? '·' : date.format('H')), (date) => date.format('H:mm')],
      },
    ),
    'sleep, month': stack(
      ['sleep', 'sleep', 'month'],
      ['deep', 'light'],
      list(30, () => [5000 + any(4000), 14_000 + any(9000)]),
      34_000,
    ),
    'mind, day': curve(
      ['mind', 'mind'],
      [0, 18.7],
      (minutes) => ['relax', 'none', 'elevate', 'none'][Math.floor(minutes / 70) % 4],
      { tickValues: { y: [0, 180] } },
    ),
    'mind, week': stack(
      ['mind', 'mind', 'week'],
      ['elevate', 'relax'],
      list(7, () => [any(9000), any(18_000)]),
      18_000,
      { below: 'elevate' },
    ),
  }
}

/** Of somebody who runs in the morning. */
const pulse = (hour: number): number =>
  62 +
  10 * Math.sin(hour) +
  any(5) +
  88 * Math.max(0, 1 - ((hour - 7.6) / 0.6) ** 4) +
  (Math.abs(hour - 17) < 0.3 ? 48 : 0)
