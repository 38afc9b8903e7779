import type { HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { FillGraphData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { GraphSettings } from '@/ui/shared/graph/GraphsUtil'

const MINUTE = 60_000

/** For nights from so many minutes on: those between two ticks, and how many ticks are written with what. */
const rulers = [
  { from: 360, step: 60, written: 120, formats: ['H', 'h'] },
  { from: 180, step: 30, written: 60, formats: ['H', 'h'] },
  { from: 60, step: 15, written: 30, formats: ['H:mm', 'h:mm'] },
  { from: 0, step: 5, written: 30, formats: ['H:mm', 'h:mm'] },
] as const

/** The hours below the curve of a night, and in a second line bedtime and wake-up. */
export function timesOfNight(
  { domain, range, label }: Required<Pick<FillGraphData, 'domain' | 'range' | 'label'>>,
  is12Hours: boolean,
): Pick<GraphSettings, 'ticks' | 'xFormat'> & {
  readonly x: GraphSettings['range']['x']
  readonly edges: HalcyxDate[]
} {
  const x = { min: domain.startOf('hour'), max: range.endOf('hour') }
  const length = x.max.diff(x.min, 'minute')
  const { step, written, formats } = rulers.find(({ from }) => length >= from)!
  const style = is12Hours ? 1 : 0
  const [bedtime, wakeUp] = label
  return {
    x,
    ticks: Math.ceil(length / step),
    xFormat: [
      (date) => (((Number(date) - Number(x.min)) / MINUTE) % written ? '·' : date.format(formats[style])),
      (date) => date.format(['H:mm', 'h:mm A'][style]),
    ],
    // Of a short nap among long ones the two would stand over each other.
    edges: wakeUp.diff(bedtime, 'minute') >= length / 6 ? [bedtime, wakeUp] : [bedtime],
  }
}
