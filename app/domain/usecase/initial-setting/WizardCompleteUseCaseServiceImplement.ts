/*
 * Marks the first set-up as complete and then replaces the root route with the dashboard, without
 * asking about new features.
 */
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WizardCompleteUseCaseService: WizardCompleteUseCaseServiceImplement
  }
}

/** Another end of that way, which no screen leads to. */
export class WizardCompleteUseCaseServiceImplement {
  static readonly inject = ['viewHistoryUseCaseService', 'datastoreComponentService'] as const

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  locate(): void {
    // The visit is taken before the write, and the route waits for the callback, so the mark is
    // handled before the screen changes.
    const visit = this.history.visit()
    this.datastore.setInitializeCompleted(true, () => visit.replaceRootRoute('/dashboard', 'pushAnimation'))
  }
}
