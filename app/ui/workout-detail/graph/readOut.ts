/*
 * Turns one point of a graph into the lines of text that its read-out shows. `linesOfAxis`
 * describes where the point lies on the lower axis, `linesOfSeries` the values drawn there. Both
 * take the same `Read`, of which each uses its own part, and get numbers formatted by the filters
 * and units from `unitOf`. Neither keeps any state, so the result depends on the arguments and the
 * current settings and language.
 */
import { translate } from '@/base/translation'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { SwimKind, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { isMeasuredCold } from '@/domain/usecase/workout-detail/graph/recordedKinds'
import type { GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import { partsOf, type XKind, type YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import { convertSwimStyleData } from '@/domain/usecase/workout-detail/swimStyle'
import type { Filters } from '@/filter/Filters'

export interface ReadOutLine {
  /** Whose colour it has; the lower axis has none. */
  readonly kind?: YKind | 'maxHr'
  readonly title?: string
  readonly value: string
  readonly unit?: string
}

/** One point of a graph, in stored units. */
interface Read {
  readonly event: WorkoutEvent
  readonly axis: XKind
  /**
   * Its order is the order of the lines in the read-out.
   */
  readonly series: readonly YKind[]
  readonly point: GraphPoint
}

const { POOL_SWIM } = WorkoutEvent

/** What the lower axis says of a point. */
export function linesOfAxis(
  filters: Filters,
  unitOf: (kind: XKind | YKind) => string,
  { event, axis, point }: Read,
): ReadOutLine[] {
  const isPool = event === POOL_SWIM
  const isRest = isPool && point.swimKind === SwimKind.REST
  if (axis === 'lap') {
    // A rest has no length number, so a letter stands in its place.
    if (isRest) return [{ value: 'R' }]
    // In a pool `lap` counts rests too, so the number shown is `swimLap`: after one rest, lap 3 is
    // length 2.
    const [title, value] = isPool ? ['LENGTH', point.swimLap] : ['LAP', point.lap]
    return [{ title: translate(`STR_WORKOUT_DETAIL-${title}`), value: String(value ?? '') }]
  }
  // On any axis but laps, the read-out goes through the sport's tabs, not just the chosen one. The
  // sport must have parts here, or this throws.
  return partsOf(event)!.tabs.flatMap((kind): ReadOutLine[] => {
    if (kind === 'poolSize' || kind === 'lap') return []
    // What remains besides distance is a time and is written in hours, minutes and seconds.
    if (kind !== 'distance') return [{ value: filters.laptime(point[kind], 'hms') }]
    if (isRest) return [{ value: 'R' }]
    const distance = isPool
      ? filters.pooldistance(point.distance, 'day', true)
      : filters.distance(point.distance, 'day', 3, true)
    return [{ value: distance, unit: unitOf('distance') }]
  })
}

/** What is drawn at a point. */
export function linesOfSeries(
  filters: Filters,
  unitOf: (kind: XKind | YKind) => string,
  { event, series, point }: Read,
): ReadOutLine[] {
  const pulse = (rate: GraphPoint['hr']): string => filters.heartrate(rate, true)
  // Functions, so that only the kinds in `series` are formatted.
  const texts: Readonly<Record<YKind, () => string>> = {
    pace: () => (isSwimBasedEvent(event) ? filters.poolpace(point.pace, true) : filters.pace(point.pace, true)),
    speed: () => filters.speed(point.speed, true),
    time: () => filters.laptime(point.time, 'hms'),
    cadence: () => filters.pitch(point.cadence, true),
    stride: () => filters.stride(point.stride, true),
    altitude: () => filters.altitude(point.altitude, 'normal', true),
    strokes: () => filters.strokecount(point.strokes, true),
    swolf: () => filters.swolf(point.swolf, true),
    // The translated words go before the pulse when the point was measured cold.
    hr: () => (isMeasuredCold(point) ? translate('STR_WORKOUT_DETAIL-554') : '') + pulse(point.hr),
  }
  return series.flatMap((kind): ReadOutLine[] => {
    const unit = unitOf(kind)
    // Pool lengths carry two pulses, the highest and the average. The highest comes first and has
    // a kind of its own, hence its own colour.
    if (kind === 'hr' && event === POOL_SWIM) {
      return [
        { kind: 'maxHr', title: translate('STR_WORKOUT_DETAIL-481'), value: pulse(point.maxHr), unit },
        { kind, title: translate('STR_WORKOUT_DETAIL-482'), value: pulse(point.hr), unit },
      ]
    }
    const line = { kind, value: texts[kind](), unit }
    // The swimming style follows the strokes as a second line without a kind, so it takes no
    // colour of a series.
    return kind === 'strokes' ? [line, { value: convertSwimStyleData(point.style) }] : [line]
  })
}
