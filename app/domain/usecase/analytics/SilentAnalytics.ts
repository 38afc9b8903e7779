import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { Analytics } from './Analytics'

/** For builds that report to nobody. */
export class SilentAnalytics implements Analytics {
  static readonly inject = ['datastoreComponentService'] as const

  constructor(private readonly datastore: DatastoreComponentServiceImplement) {}

  sendScreenView(): void {}
  sendException(): void {}
  sendPairingSuccess(): void {}
  sendEvent(): void {}
  setDataStoreComponentInitializeCompleted(): void {}

  /** The phone's list would grow for ever. */
  sendGoogleAnalyticsOfBLEInternalError(): void {
    this.datastore.clearBLEInternalErrorInfo()
  }
}
