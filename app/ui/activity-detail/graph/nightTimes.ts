import type { HalcyxDate } from '@/domain/entity/graph/HalcyxDate'
import type { FillGraphData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import { hourOnDial, writeClock } from '@/filter/timeFilters'
import type { CurveSettings } from '@/ui/shared/graph/GraphSettings'

const MINUTE = 60_000

/** For nights from so many minutes on: those between two ticks, and between two that are written. */
const rulers: readonly { from: number; step: number; written: number; hasMinutes?: true }[] = [
  { from: 360, step: 60, written: 120 },
  { from: 180, step: 30, written: 60 },
  { from: 60, step: 15, written: 30, hasMinutes: true },
  { from: 0, step: 5, written: 30, hasMinutes: true },
]

/** The hours below the curve of a night, and in a second line bedtime and wake-up. */
export function timesOfNight(
  { domain, range, label }: Required<Pick<FillGraphData, 'domain' | 'range' | 'label'>>,
  is12Hours: boolean,
): Pick<CurveSettings, 'from' | 'to' | 'step' | 'writeDate' | 'edges'> {
  const [from, to] = [domain.startOf('hour'), range.endOf('hour')]
  const length = to.diff(from, 'minute')
  const { step, written, hasMinutes } = rulers.find((ruler) => length >= ruler.from)!
  const writeTick = (date: HalcyxDate): string =>
    String(is12Hours ? hourOnDial(date.hour()) : date.hour()) + (hasMinutes ? date.format(':mm') : '')
  const [bedtime, wakeUp] = label
  return {
    from,
    to,
    step,
    writeDate: (date) => (((Number(date) - Number(from)) / MINUTE) % written ? '·' : writeTick(date)),
    edges: {
      // Of a short nap among long ones the two would stand over each other.
      dates: wakeUp.diff(bedtime, 'minute') >= length / 6 ? [bedtime, wakeUp] : [bedtime],
      write: (date) => writeClock({ hour: date.hour(), minute: date.minute() }, is12Hours),
    },
  }
}
