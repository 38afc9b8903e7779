import type { BackgroundSyncComponentServiceError } from './BackgroundSyncComponentServiceError'
import type { DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import type { DeviceComponentServiceError } from './DeviceComponentServiceError'
import type { WebManagerError } from './WebManagerError'

/** A failed synchronisation: what each layer reported, null for those that did not fail. Crosses between the pages. */
export class SyncUsecaseError {
  constructor(
    public datastoreError: DatastoreComponentServiceError | null,
    public deviceError: DeviceComponentServiceError | null,
    public webError: WebManagerError | null,
    public syncError: BackgroundSyncComponentServiceError | null,
  ) {}
}

/** Hears the same, one layer after the other. */
export type SyncFailure = (...errors: ConstructorParameters<typeof SyncUsecaseError>) => void
