/*
 * Turns the name of a way into a move through the view history. `locate` looks the name up in a
 * fixed table, whose entries push a screen, pop back or replace the root route. A name that the
 * table lacks does nothing.
 */
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    workoutListLocationUseCaseService: WorkoutListLocationUseCaseServiceImplement
  }
}

/** Where the list leads, by the names of its ways. */
export class WorkoutListLocationUseCaseServiceImplement {
  static readonly inject = ['viewHistoryUseCaseService'] as const
  private readonly ways: Readonly<Record<string, () => void>> = {
    dashboard: () => this.history.replaceRootRoute('/dashboard', 'popAnimation'),
    'cancel-delete': () => this.history.push('/workout-list'),
    '/workout-list': () => this.history.push('/workout-list'),
    '/workout-detail': () => this.history.push('/workout-detail'),
    '/workout-detail?isMultiSportsAll=true': () => this.history.push('/workout-detail?isMultiSportsAll=true'),
    'edit-complete': () => this.history.pop('popToBottomAnimation'),
    'cancel-edit': () => this.history.pop('popToBottomAnimation'),
  }

  constructor(
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push' | 'pop' | 'replaceRootRoute'>,
  ) {}

  locate(view: string): void {
    // Own keys only: a name such as 'toString', which an object literal inherits, is treated like
    // one that isn't there.
    if (Object.hasOwn(this.ways, view)) this.ways[view]()
  }
}
