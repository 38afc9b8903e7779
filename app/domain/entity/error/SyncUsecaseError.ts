import { BackgroundSyncComponentServiceError } from './BackgroundSyncComponentServiceError'
import { DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { DeviceComponentServiceError } from './DeviceComponentServiceError'
import { WebManagerError } from './WebManagerError'

/** A failed synchronisation: what each layer reported, null for those that did not fail. Crosses between the pages. */
export class SyncUsecaseError {
  constructor(
    public datastoreError: DatastoreComponentServiceError | null,
    public deviceError: DeviceComponentServiceError | null,
    public webError: WebManagerError | null,
    public syncError: BackgroundSyncComponentServiceError | null,
  ) {}

  /** Each layer has its slot, whichever order they are told in. */
  static of(this: void, errors: readonly unknown[]): SyncUsecaseError {
    const find = <Type>(Class: abstract new (...given: never[]) => Type) =>
      (errors.find((error) => error instanceof Class) as Type | undefined) ?? null
    return new SyncUsecaseError(
      find(DatastoreComponentServiceError),
      find(DeviceComponentServiceError),
      find(WebManagerError),
      find(BackgroundSyncComponentServiceError),
    )
  }
}

/** Hears the same, one layer after the other. */
export type SyncFailure = (...errors: ConstructorParameters<typeof SyncUsecaseError>) => void
