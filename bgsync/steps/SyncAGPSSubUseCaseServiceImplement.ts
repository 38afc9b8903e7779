/*
 * Fetches satellite data from the web and writes it to the watch, unless the last transfer is
 * recent enough. The time of a transfer is kept per user in the phone's database and saved only
 * after the watch has taken the data, so a run that fails or is cut off leaves the next one due.
 */
import { DateTime } from '@/base/dates'
import { StoppableStep } from '@/domain/data/watch/StoppableStep'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    syncAGPSSubUseCaseService: SyncAGPSSubUseCaseServiceImplement
  }
}

/** Minutes. */
const LIFETIME = 45

/** Brings the watch the positions of the satellites, so that it finds its own sooner. */
export class SyncAGPSSubUseCaseServiceImplement extends StoppableStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'webManagerService'] as const
  private readonly web = promised(this.webManager)

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly webManager: WebManagerServiceImplement,
  ) {
    super(deviceManager, datastore)
  }

  async syncAGPS(userId: string): Promise<void> {
    // The flag stays set after a stop; without the reset a later run on the same object would end
    // early.
    this.isCancel = false
    const lastSyncDateTime = await this.database.getAGPSLastSyncDatetime(userId)
    if (!this.needsAGPSUpdate(lastSyncDateTime) || this.isCancel) return
    const agpsData = await this.web.getAGPSData(userId)
    // A stop during the download can't interrupt it, so the flag is checked again before the watch
    // is touched.
    if (this.isCancel) return
    const isWritten = await this.setAgpsDataToDevice(agpsData)
    // Also when it was stopped too late: the watch has the new data now.
    if (isWritten) await this.database.setAGPSLastSyncDatetime(userId, DateTime.now())
  }

  /**
   * Due without an earlier transfer or when it is more than 45 minutes away in either direction:
   * 50 minutes ago counts as -50 and is due, 30 minutes ago is not, an hour in the future is.
   */
  private needsAGPSUpdate(lastSyncDateTime: DateTime | null): boolean {
    // The phone's clock may have been ahead then.
    return !lastSyncDateTime || Math.abs(lastSyncDateTime.diffNow().as('minutes')) > LIFETIME
  }

  private async setAgpsDataToDevice(agpsData: ArrayBuffer): Promise<boolean> {
    try {
      await this.stoppable(this.watch.setDeviceAGPSData(agpsData))
      return true
    } catch (error) {
      // Being cut off is an expected end and becomes `false`. Other failures go on to the caller.
      if (hasCode(error, DeviceComponentErrorCode.CANCEL)) return false
      throw error
    }
  }
}
