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
    this.datastore.setInitializeCompleted(true, () => this.history.replaceRootRoute('/dashboard', 'pushAnimation'))
  }
}
