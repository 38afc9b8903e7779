import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/** A step that can be stopped while it waits for the watch. */
export abstract class StoppableStep {
  protected readonly watch = promised(this.deviceManager)
  protected readonly database = promised(this.datastore)
  protected isCancel = false
  private isWatchAtWork = false

  constructor(
    protected readonly deviceManager: DeviceManagerImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  cancel(): void {
    this.isCancel = true
    if (this.isWatchAtWork) this.deviceManager.cancel()
  }

  /** For what the watch may be cut off in; it then fails with `CANCEL`. */
  protected async stoppable<Result>(work: Promise<Result>): Promise<Result> {
    this.isWatchAtWork = true
    try {
      return await work
    } finally {
      this.isWatchAtWork = false
    }
  }

  /** The user may part with the watch while the step runs. */
  protected async getPairingInformation(): Promise<DeviceInformationData> {
    const watch = await this.watch.getPairingInformation()
    if (watch) return watch
    const error = new DeviceComponentServiceError(DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED)
    throw new SyncUsecaseError(null, error, null, null)
  }
}
