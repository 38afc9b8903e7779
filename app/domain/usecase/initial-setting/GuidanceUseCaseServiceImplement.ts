/*
 * Ends the first set-up: stores that it is complete, then puts the first regular screen in place
 * of the whole route. `locate` does both, and the two questions before it tell a screen what comes
 * next and whether the watch can stay connected.
 */
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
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
  static readonly inject = [
    'viewHistoryUseCaseService',
    'datastoreComponentService',
    'VersionService',
    'deviceManager',
  ] as const

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly version: VersionServiceImplement,
    private readonly deviceManager: DeviceManagerImplement,
  ) {}

  isLocateNewFeatureScreen(): boolean {
    return this.version.hasNewFeatureUpdated
  }

  staysConnected(): boolean {
    return this.deviceManager.isSupportedPermanentConnection()
  }

  locate(): void {
    // The visit is taken before the write begins, and the callback moves on through that same
    // visit.
    const visit = this.history.visit()
    // The route changes in the callback of the write, not beside it. Moving on earlier could show
    // the dashboard while the next start still leads back to pairing.
    this.datastore.setInitializeCompleted(true, () =>
      visit.replaceRootRoute(
        this.isLocateNewFeatureScreen() ? '/new-feature-introduction' : '/dashboard',
        'pushAnimation',
      ),
    )
  }
}
