import { JSONConverter } from '@/base/JSONConverter'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { RecordStep } from '@/domain/data/watch/RecordStep'
import type { Recording, Verdicts } from '@/domain/data/watch/Verdicts'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { layersOf } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/** Takes records from the watch into the phone's database, and from there into its health store. */
export abstract class DownloadStep extends RecordStep {
  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    protected readonly health: HealthPlatformUseCaseImplement,
    private readonly verdicts: Verdicts,
  ) {
    super(deviceManager, datastore)
  }

  /** Nobody needs it any more: it went to the web while the watch was away, and may have been deleted or corrected since. */
  protected async markSettled(
    recording: Recording,
    flag: (place: number, flag: UploadFlagDefine) => Promise<void>,
  ): Promise<boolean> {
    if (!this.verdicts.is(recording, 'settled')) return false
    await this.verdicts.close(recording, flag(recording.place, UploadFlagDefine.UPLOADED))
    return true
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
