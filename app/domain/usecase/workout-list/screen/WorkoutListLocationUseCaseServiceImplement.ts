/*
 * Turns the name of a way into a move through the view history, and prepares the editor when the
 * way leads to a new workout. Most ways only push, pop or replace a route. For '/workout-edit' the
 * editor is first told the sport and what to do after adding; once a workout is added, its place
 * is written into the list's state.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import {
  WorkoutEditMode,
  type WorkoutEditUseCaseServiceImplement,
} from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    workoutListLocationUseCaseService: WorkoutListLocationUseCaseServiceImplement
  }
}

/** In pixels: its month is seen too, or the workout after it. */
const ROOM_ABOVE = 60

/** Where the list leads, by the names of its ways. */
export class WorkoutListLocationUseCaseServiceImplement {
  /**
   * In the order of the constructor's parameters; change both together.
   */
  static readonly inject = [
    'viewHistoryUseCaseService',
    'workoutListStateService',
    'workoutEditUseCaseService',
    'workoutListUseCaseService',
  ] as const
  private readonly ways: Readonly<Record<string, () => void>> = {
    dashboard: () => this.history.replaceRootRoute('/dashboard', 'popAnimation'),
    'cancel-delete': () => this.history.push('/workout-list'),
    '/workout-list': () => this.history.push('/workout-list'),
    '/workout-detail': () => this.history.push('/workout-detail'),
    '/workout-detail?isMultiSportsAll=true': () => this.history.push('/workout-detail?isMultiSportsAll=true'),
    '/workout-edit': () => this.addWorkout(),
    'edit-complete': () => this.history.pop('popToBottomAnimation'),
    'cancel-edit': () => this.history.pop('popToBottomAnimation'),
  }

  constructor(
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push' | 'pop' | 'replaceRootRoute'>,
    private readonly state: Pick<WorkoutListStateServiceImplement, 'getEvent' | 'rowTop'>,
    private readonly edit: Pick<WorkoutEditUseCaseServiceImplement, 'setTransition'>,
    private readonly workouts: Pick<WorkoutListUseCaseServiceImplement, 'setWorkoutListPositionIndexWithWorkoutId'>,
  ) {}

  locate(view: string): void {
    if (Object.hasOwn(this.ways, view)) this.ways[view]()
  }

  /** Of the sport that the list shows, unless that is none in particular. The list comes back to the new workout. */
  private addWorkout(): void {
    // `getEvent` reads the search setting without a check for null, so the list must have been
    // opened through `transite` before.
    const event = this.state.getEvent()
    const isOneSport = event !== WorkoutEvent.UN_DEFINE && event !== WorkoutEvent.MULTI_SPORTS
    // Set before the push, so that the editor finds its mode when it opens. A list of rides offers
    // a ride; one of all sports or of sessions offers a run.
    this.edit.setTransition(WorkoutEditMode.ADD_WORKOUT, {
      workoutEvent: isOneSport ? event : WorkoutEvent.RUN,
      whenAdded: ({ workoutId, event }) => {
        // Set before the place is looked up: if the position can't be read, the state resets this
        // to 0 together with the place, and that must come last.
        this.state.rowTop = ROOM_ABOVE
        return this.workouts.setWorkoutListPositionIndexWithWorkoutId(workoutId!, event!)
      },
    })
    this.history.push('/workout-edit', 'pushFromBottomAnimation')
  }
}
