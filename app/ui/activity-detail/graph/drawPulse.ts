import { DateType, DateUtil, type HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { ActivityDetailGraphUseCaseServiceImplement } from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { drawFillGraph } from '@/ui/shared/graph/drawFillGraph'
import { GraphsUtil, ValueType } from '@/ui/shared/graph/GraphsUtil'
import { margins } from '@/ui/shared/graph/plot'
import { timesOfNight } from './nightTimes'

/** The pulse of a night, or that of a day on which there was exercise or something moved the mind. */
export function drawPulse(
  host: HTMLElement,
  graphs: ActivityDetailGraphUseCaseServiceImplement,
  id: 'sleep' | 'exercise' | 'mind',
  { fillGraphData, exerciseLowerUpperLimit, isShowYTicks }: ActivityDetailData,
  is12Hours: boolean,
): void {
  const { domain, range, label, data, ...curves } = fillGraphData
  const points = (id === 'sleep' ? data : curves[id]) ?? []
  if (!points.length) return
  const { edges, x, ...times } =
    id === 'sleep' && domain && range && label
      ? timesOfNight({ domain, range, label }, is12Hours)
      : {
          x: { min: points[0].date, max: points.at(-1)!.date },
          ticks: 23,
          xFormat: (date: HalcyxDate) => graphs.setDateFormat(date, 'day'),
          edges: undefined,
        }
  const { lowerZoneLimit: lower, upperZoneLimit: upper } = id === 'exercise' ? exerciseLowerUpperLimit : {}
  const highest = points.reduce((most, { value }) => Math.max(most, value ?? 0), 0)
  const isWritten = highest > 0 && (id !== 'sleep' || isShowYTicks)
  const options = GraphsUtil.getOptions({
    ...times,
    valueType: ValueType.DATE,
    dateType: DateType.HOUR,
    margin: margins.activity(host.clientWidth),
    range: { x, y: { min: 0, max: Math.max(highest, (upper ?? 0) * 1.1, 5) } },
    tickValues: { x: edges, y: lower && upper ? [0, lower, upper] : [0, Math.max(highest, 3)] },
    summary: lower && upper ? { lower, upper } : undefined,
    yFormat: (value) => graphs.setYAxisFormat(value, id, 'day', isWritten),
    unit: graphs.createAxisUnit(id, 'day'),
    boundary: { date: DateUtil.now(), width: 8 },
  })
  drawFillGraph(host, points, options)
}
