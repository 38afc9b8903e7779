import { range as countUp, ticks } from 'd3-array'
import type { XKind, YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import type { Range } from '@/ui/shared/graph/plot'
import { TimeTickValuesUtil } from '@/ui/shared/graph/TimeTickValuesUtil'

const isTime = new Set<XKind | YKind>(['time', 'multiTime', 'splitTime', 'pace'])

/** Round seconds, minutes or hours, so that about `count` of them fit. */
const spanOf = ([low, high]: Range, count: number): number =>
  Math.round(TimeTickValuesUtil.graphTickValuesSpan((((high - low) / 60) * 6) / count)! * 60)
const multiplesOf = (span: number, [low, high]: Range): number[] =>
  countUp(Math.ceil(low / span) * span, high + span / 100, span)

export const ticksBeside = (kind: YKind, range: Range): number[] =>
  isTime.has(kind) ? multiplesOf(spanOf(range, 6), range) : ticks(...range, 6)

/** As on a ruler, with shorter ticks between those that have a label. */
export function ticksBelow(kind: XKind, range: Range, count = 4): { ticks: number[]; labelled: ReadonlySet<number> } {
  if (!isTime.has(kind)) return { ticks: ticks(...range, count * 5), labelled: new Set(ticks(...range, count)) }
  const span = spanOf(range, count)
  return { ticks: multiplesOf(span / 5, range), labelled: new Set(multiplesOf(span, range)) }
}
