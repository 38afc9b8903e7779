import type { VersionServiceImplement } from '@/domain/usecase/launch/VersionServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    GuidanceUseCaseService: GuidanceUseCaseServiceImplement
  }
}

/** The end of a new user's way into the app. Until it is passed, every start leads back to pairing. */
export class GuidanceUseCaseServiceImplement {
  static readonly inject = ['viewHistoryUseCaseService', 'datastoreComponentService', 'VersionService'] as const

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly version: VersionServiceImplement,
  ) {}

  isLocateNewFeatureScreen(): boolean {
    return this.version.hasNewFeatureUpdated
  }

  locate(): void {
    this.datastore.setInitializeCompleted(true, () =>
      this.history.replaceRootRoute(
        this.isLocateNewFeatureScreen() ? '/new-feature-introduction' : '/dashboard',
        'pushAnimation',
      ),
    )
  }
}
