import { DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { HealthComponentServiceError } from './HealthComponentServiceError'
import { WebManagerError } from './WebManagerError'

/** Why data didn't go to the phone's health store or come from it. Only the layer that failed has its error here. */
export class HealthPlatformServiceError {
  datastoreError?: DatastoreComponentServiceError
  webError?: WebManagerError
  healthError?: HealthComponentServiceError

  constructor(
    datastoreError?: DatastoreComponentServiceError | null,
    webError?: WebManagerError | null,
    healthError?: HealthComponentServiceError | null,
  ) {
    if (datastoreError) this.datastoreError = datastoreError
    if (webError) this.webError = webError
    if (healthError) this.healthError = healthError
  }

  /** Of the error of any layer. Anything else is none of the link's failures and stays as it is. */
  static from(this: void, error: unknown): unknown {
    if (error instanceof DatastoreComponentServiceError) return new HealthPlatformServiceError(error)
    if (error instanceof WebManagerError) return new HealthPlatformServiceError(null, error)
    if (error instanceof HealthComponentServiceError) return new HealthPlatformServiceError(null, null, error)
    return error
  }
}
