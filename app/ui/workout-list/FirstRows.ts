import type { Screen } from '@/base/location'
import { ReadAhead } from '@/base/ReadAhead'
import { rootScope } from '@/base/Scope'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { FIRST } from './RowWindow'

declare module '@/base/registry' {
  interface Services {
    firstRows: FirstRows
  }
}

/** In pixels, as the page draws them. */
export const ROW = 78
export const MONTH = 38
export const NEWEST_DATA_INDEX = 1

/** Where to begin, so that a row comes back with those that stood above it. */
export const firstPlace = (position: number, rowTop: number): number =>
  Math.max(position - Math.ceil(rowTop / ROW), NEWEST_DATA_INDEX)

/** What the list begins with, read while its screen is on its way. */
export class FirstRows {
  static readonly inject = ['workoutListUseCaseService', 'workoutListStateService'] as const
  private readonly ahead = new ReadAhead(() => this.read())

  constructor(
    private readonly workouts: WorkoutListUseCaseServiceImplement,
    private readonly state: WorkoutListStateServiceImplement,
  ) {
    rootScope.on('locationChangeStart', ({ path }: Screen) => path === '/workout-list' && this.ahead.begin())
  }

  /** Nothing if the list is to begin elsewhere by now. */
  take() {
    const found = this.ahead.take()
    return found?.start === this.start ? found : undefined
  }

  private get start(): number {
    return firstPlace(this.state.getWorkoutListPositionIndex() ?? NEWEST_DATA_INDEX, this.state.rowTop)
  }

  private async read() {
    const { start, workouts } = this
    const [rows, columns] = await Promise.all([
      workouts.getSum(start, FIRST),
      workouts.getIndexInformationList(this.state.getInitialEvent() ?? WorkoutEvent.UN_DEFINE),
    ])
    return { start, rows, columns }
  }
}
