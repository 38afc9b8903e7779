import { PoolSizeUnit, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { RecordedKinds } from '@/domain/usecase/workout-detail/graph/recordedKinds'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import { partsOf, type TabKind, type XKind } from '@/domain/usecase/workout-detail/partsOfSport'
import type { WorkoutDetailDataUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailDataUseCaseServiceImplement'
import type { Filters } from '@/filter/Filters'

export interface TabBindings {
  readonly workout: WorkoutInformationData
  readonly detail?: WorkoutDetailInformationData | null
  /** Seconds from the start of the session to the end of this leg. */
  readonly splitTime?: number
  /** The lower axis of the graph, and which ones it could have. */
  readonly axis?: XKind
  readonly recorded?: RecordedKinds
}

const titles: Readonly<Record<TabKind, string>> = {
  distance: 'STR_WORKOUT_DETAIL-018',
  time: 'STR_WORKOUT_DETAIL-019',
  lap: 'STR_WORKOUT_DETAIL-100',
  multiTime: 'STR_WORKOUT_LIST-022',
  splitTime: 'STR_WORKOUT_DETAIL-080',
  poolSize: 'STR_WORKOUT_DETAIL-POOL',
}

const otherTime: { readonly [Kind in TabKind]?: XKind } = { multiTime: 'splitTime', splitTime: 'multiTime' }

/** The totals of a workout. Those that the graph can have below it choose what it shows. */
export class WorkoutTabController {
  static readonly feature = workoutDetail
  static readonly inject = ['WorkoutDetailDataUseCaseService', 'filters'] as const

  /** The time of a leg and that of its session share one place. */
  private shownTime: TabKind = 'multiTime'

  constructor(
    private readonly data: WorkoutDetailDataUseCaseServiceImplement,
    private readonly filters: Filters,
    private readonly given: TabBindings,
  ) {}

  get tabs() {
    const { workout, detail, splitTime, axis, recorded } = this.given
    const shownTime = axis && otherTime[axis] ? axis : this.shownTime
    const event = workout.event ?? WorkoutEvent.UN_DEFINE
    const { poolSizeUnit, ...values } = this.data.getTabData(workout)
    const isPool = event === WorkoutEvent.POOL_SWIM
    const rests = isPool ? (detail?.restNumber ?? 0) : 0
    const texts: Readonly<Record<TabKind, string>> = {
      ...values,
      splitTime: this.filters.laptime(splitTime, 'hms'),
      lap: String((detail?.lapCount ?? 0) - rests || '-'),
    }
    const units: { readonly [Kind in TabKind]?: string } = {
      distance: this.data.getUnitData(event).distance,
      poolSize: `STR_WORKOUT_DETAIL-${poolSizeUnit === PoolSizeUnit.POUND ? '438' : '437'}`,
    }
    return (partsOf(event)?.tabs ?? [])
      .filter((kind) => !otherTime[kind] || kind === shownTime)
      .map((kind) => ({
        kind,
        title: isPool && kind === 'lap' ? 'STR_DASHBOARD-TURNS' : titles[kind],
        value: texts[kind],
        unit: units[kind],
        isChosen: kind === axis,
        isOffered: kind !== 'poolSize' && Boolean(recorded?.has(kind)),
        hasOther: kind in otherTime,
      }))
  }

  /** A second tap on the time of a leg shows that of its session instead. Returns the axis that was chosen. */
  onClick(kind: TabKind): XKind | undefined {
    const { axis, recorded } = this.given
    const next = kind === axis ? otherTime[kind] : (kind as XKind)
    if (!next || !recorded?.has(next)) return undefined
    if (otherTime[next]) this.shownTime = next
    return next
  }
}
