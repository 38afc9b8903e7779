/*
 * Draws the curve of a single day for sleep, exercise or mind. The id decides which points are
 * taken; their highest value sets the scale and whether a unit is written. Sleep gets its hours
 * from timesOfNight, the others run from their first point to their last.
 */
import { clockNow, type HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { ActivityDetailGraphUseCaseServiceImplement } from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { drawFillGraph } from '@/ui/shared/graph/drawFillGraph'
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
  // A point without a value counts as 0, so 0 means that there is no pulse to write.
  const highest = points.reduce((most, { value }) => Math.max(most, value ?? 0), 0)
  const isWritten = highest > 0 && (id !== 'sleep' || isShowYTicks)
  const { lowerZoneLimit: lower, upperZoneLimit: upper } = id === 'exercise' ? exerciseLowerUpperLimit : {}
  // Limits are drawn only as a pair; if either is missing or 0, both are left out.
  const limits = lower && upper ? { lower, upper } : undefined
  const wholeDay = {
    from: points[0].date,
    to: points.at(-1)!.date,
    step: 60,
    writeDate: (date: HalcyxDate) => graphs.setDateFormat(date, 'day'),
  }
  // With an upper limit of 150 and a highest pulse of 140 the scale ends at about 165, which
  // leaves room above the limit. Without any pulse or limits it ends at 5.
  drawFillGraph(host, points, {
    ...(id === 'sleep' && domain && range && label ? timesOfNight({ domain, range, label }, is12Hours) : wholeDay),
    margin: {
      ...margins.activity(host.clientWidth),
      // "11:59 PM" reaches far beyond its tick.
      ...(id === 'sleep' && is12Hours && { right: host.clientWidth * 0.07 }),
    },
    most: Math.max(highest, (upper ?? 0) * 1.1, 5),
    values: limits ? [0, limits.lower, limits.upper] : [0, Math.max(highest, 3)],
    limits,
    writeValue: (value) => graphs.setYAxisFormat(value, id, 'day', isWritten),
    unit: isWritten ? graphs.createAxisUnit(id, 'day') : '',
    now: { date: clockNow(), width: 8 },
  })
}
