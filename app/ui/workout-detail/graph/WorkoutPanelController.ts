/*
 * Turns the averages of a workout into tiles, one for each panel that its sport has, in the same
 * order. Nothing is kept between two readings: the getter builds the tiles anew from the bindings
 * it was given, so it follows what they hold at that moment. A tile says whether its series is
 * drawn and whether it can be, but nothing is switched here.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { RecordedKinds } from '@/domain/usecase/workout-detail/graph/recordedKinds'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import { partsOf, type XKind, type YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import type { WorkoutDetailDataUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailDataUseCaseServiceImplement'

export interface PanelBindings {
  readonly workout: WorkoutInformationData
  readonly detail: WorkoutDetailInformationData | null
  readonly axis?: XKind
  /** What is drawn, and what could be. */
  readonly series: readonly YKind[]
  readonly recorded: RecordedKinds
  /** Draws what the tile of the altitude shows in place of an average. */
  readonly profile?: (host: HTMLElement) => void
}

/**
 * The type asks for a title for each kind, so a new kind doesn't compile without one.
 */
const titles: Readonly<Record<YKind, string>> = {
  pace: 'STR_WORKOUT_DETAIL-004',
  speed: 'STR_WORKOUT_DETAIL-005',
  time: 'STR_WORKOUT_DETAIL-478',
  cadence: 'STR_WORKOUT_DETAIL-007',
  stride: 'STR_WORKOUT_DETAIL-009',
  altitude: 'STR_WORKOUT_DETAIL-058',
  strokes: 'STR_WORKOUT_DETAIL-416',
  swolf: 'STR_WORKOUT_DETAIL-414',
  hr: 'STR_WORKOUT_DETAIL-015',
}

type Averages = ReturnType<WorkoutDetailDataUseCaseServiceImplement['getPanelData']>

/** One figure of a tile. */
interface TileValue {
  /**
   * Set only where a tile has two figures, the heart rates of a pool swim.
   */
  readonly title?: string
  readonly value: string
  /** From the lowest to the highest, or "-" where neither is known. */
  readonly range?: string
}

/** The averages of a workout. Each switches its series in the graph on and off. */
export class WorkoutPanelController {
  static readonly feature = workoutDetail
  static readonly inject = ['WorkoutDetailDataUseCaseService'] as const

  constructor(
    private readonly data: WorkoutDetailDataUseCaseServiceImplement,
    private readonly given: PanelBindings,
  ) {}

  get tiles() {
    const { workout, detail, series, recorded, axis } = this.given
    const event = workout.event ?? WorkoutEvent.UN_DEFINE
    const units: { readonly [Kind in YKind]?: string } = this.data.getUnitData(event)
    const averages = this.data.getPanelData(detail, event)
    // A sport without known parts has no tiles at all.
    return (partsOf(event)?.panels ?? []).map((kind) => ({
      kind,
      title: kind === 'hr' && event === WorkoutEvent.POOL_SWIM ? 'STR_WORKOUT_DETAIL-480' : titles[kind],
      values: this.valuesOf(kind, event, averages),
      unit: units[kind],
      isLit: series.includes(kind),
      // Laps have no altitude of their own.
      isOffered: recorded.has(kind) && (kind !== 'altitude' || axis !== 'lap'),
    }))
  }

  private valuesOf(kind: YKind, event: WorkoutEvent, averages: Averages): readonly TileValue[] {
    const { aveHr, minHr, maxHr } = averages
    if (kind === 'altitude') return []
    // Comes from the workout itself, so it is there even while `detail` is null.
    if (kind === 'time') return [{ value: this.data.getTabData(this.given.workout).time }]
    // Whatever is left but the heart rate has a single average under its own name.
    if (kind !== 'hr') return [{ value: averages[kind] }]
    // A lowest of 90 and a highest of 160 give "90 - 160". Two empty texts give " - ", which is
    // trimmed to "-".
    if (event !== WorkoutEvent.POOL_SWIM) return [{ value: aveHr, range: `${minHr} - ${maxHr}`.trim() }]
    return [
      { title: 'STR_WORKOUT_DETAIL-481', value: maxHr },
      { title: 'STR_WORKOUT_DETAIL-482', value: aveHr },
    ]
  }
}
