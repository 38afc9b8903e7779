import { JSONConverter } from '@/base/JSONConverter'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { RecordStep } from '@/domain/data/watch/RecordStep'
import { layersOf } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/** Takes records from the watch into the phone's database, and from there into its health store. */
export abstract class DownloadStep extends RecordStep {
  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    protected readonly health: HealthPlatformUseCaseImplement,
  ) {
    super(deviceManager, datastore)
  }

  /** What the health store doesn't take is missing there, and nowhere else. */
  protected async export(what: string, exporting: Promise<void>): Promise<void> {
    try {
      await exporting
    } catch (error) {
      console.warn(`export ${what} error = ${JSONConverter.toJSON(error)}`)
      const failure = layersOf(error)
      if (failure?.datastoreError) throw failure
    }
  }
}
