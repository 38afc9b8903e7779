/*
 * Turns the stored laps of one workout into table rows and stacked columns. The constructor
 * settles two tabs from the sport and starts an asynchronous read, which fills the lap rows and,
 * for a pool swim, the interval rows out of the same laps. Until that read ends both lists are
 * empty. The selected tab then decides which rows and columns the getters give.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { LapRow } from '@/domain/usecase/workout-detail/lapRows'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import type { LapColumn } from '@/domain/usecase/workout-detail/partsOfSport'
import type { WorkoutDetailDataUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailDataUseCaseServiceImplement'
import type { WorkoutDetailUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailUseCaseServiceImplement'
import { columnsOf, LAP_TITLE, type LapTable } from './lapColumns'

interface Column {
  readonly key: LapColumn
  readonly title: string
  readonly unit?: string
}

/** More columns than that don't fit side by side: a lap then has two lines. */
const SIDE_BY_SIDE = 4

/** The laps of a workout, and the same added up; in a pool its intervals instead. */
export class WorkoutLapController {
  static readonly feature = workoutDetail
  static readonly inject = ['WorkoutDetailUseCaseService', 'WorkoutDetailDataUseCaseService'] as const

  readonly tabs: readonly { readonly key: LapTable; readonly title: string }[]
  selectedTab: LapTable
  private laps: readonly LapRow[] = []
  private intervals: readonly LapRow[] = []
  /**
   * Reads a parameter property, so it relies on those being assigned before field initialisers
   * run.
   */
  private readonly event = this.workout.event ?? WorkoutEvent.UN_DEFINE

  constructor(
    private readonly details: WorkoutDetailUseCaseServiceImplement,
    private readonly data: WorkoutDetailDataUseCaseServiceImplement,
    private readonly workout: WorkoutInformationData,
  ) {
    const isPool = this.event === WorkoutEvent.POOL_SWIM
    this.tabs = [
      { key: 'lap', title: isPool ? 'STR_WORKOUT_DETAIL-LENGTHS' : 'STR_WORKOUT_DETAIL-100' },
      isPool
        ? { key: 'interval', title: 'STR_WORKOUT_DETAIL-427' }
        : { key: 'split-lap', title: 'STR_WORKOUT_DETAIL-080' },
    ]
    this.selectedTab = isPool ? 'interval' : 'lap'
    void this.load(isPool)
  }

  get rows(): readonly LapRow[] {
    // 'lap' and 'split-lap' share their rows and differ in columns alone.
    return this.selectedTab === 'interval' ? this.intervals : this.laps
  }

  /** Each with what stands below it. */
  get columns(): Column[][] {
    const units: { readonly [Key in LapColumn]?: string } = this.data.getUnitData(this.event, true)
    const columns = columnsOf(this.selectedTab, this.event).map((key) => ({
      key,
      title: LAP_TITLE[key],
      unit: units[key],
    }))
    // Seven interval columns become [distance, strokeRate], [time, hr], [pace, restTime],
    // [strokes]: index 4 % 4 is 0, so the fifth stands below the first. With fewer than four
    // columns the slice leaves no empty places.
    return columns
      .slice(0, SIDE_BY_SIDE)
      .map((_, place) => columns.filter((_column, index) => index % SIDE_BY_SIDE === place))
  }

  get isDataExist(): boolean {
    // False until the read has ended, and also for a sport without lap columns, whatever laps it
    // has.
    return this.laps.length > 0 && columnsOf('lap', this.event).length > 0
  }

  private async load(isPool: boolean): Promise<void> {
    const laps = (await this.details.getWorkoutLapData(this.workout.workoutId!)) ?? []
    this.laps = this.data.getLapData(laps, this.event)
    if (isPool) this.intervals = this.data.getIntervalData(laps)
  }
}
