/*
 * Starts the background sync shortly after the dashboard comes in, and opens the workout screens
 * from it. Both openers first tell another service what the next screen is for and only then push
 * the route, so the target travels through shared services and not in the path. No method here
 * touches `place`; it only lives as long as this object.
 */
import { after } from '@/base/timers'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { ShownWorkout } from './CardData'

declare module '@/base/registry' {
  interface Services {
    dashboardViewUseCaseService: DashboardViewUseCaseServiceImplement
  }
}

/** Until the screen has come in. */
const ENTRY_WAIT = 500

/** What begins with the dashboard, and the screens that must know what they are opened for. */
export class DashboardViewUseCaseServiceImplement {
  static readonly inject = [
    'viewHistoryUseCaseService',
    'WorkoutDetailSharedService',
    'workoutListStateService',
    'BackgroundSyncUiManagementService',
  ] as const
  /** How far down the user was who has left for another screen. */
  place = 0

  constructor(
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push'>,
    private readonly workoutDetail: Pick<WorkoutDetailSharedServiceImplement, 'setTransition'>,
    private readonly workoutList: Pick<WorkoutListStateServiceImplement, 'transite'>,
    private readonly sync: Pick<BackgroundSyncUiManagementServiceImplement, 'startOnce'>,
  ) {}

  startSynchronisation(): void {
    // Returns at once. What `after` gives back is dropped, so nothing here can call the start off
    // again.
    after(ENTRY_WAIT, () => this.sync.startOnce())
  }

  openWorkout({ workoutId, workoutKind }: Pick<ShownWorkout, 'workoutId' | 'workoutKind'>): void {
    // Set before the push, because the route doesn't carry the id.
    this.workoutDetail.setTransition(WorkoutTransitionPattern.DASHBOARD, workoutId)
    const isSession = workoutKind === WorkoutEvent.MULTI_SPORTS
    // Only a `MULTI_SPORTS` workout gets the query flag; any other kind opens the plain path.
    this.history.push(isSession ? '/workout-detail?isMultiSportsAll=true' : '/workout-detail')
  }

  /** `UN_DEFINE` for all sports. */
  openWorkouts(event: WorkoutEvent): void {
    this.workoutList.transite(event)
    this.history.push('/workout-list')
  }
}
