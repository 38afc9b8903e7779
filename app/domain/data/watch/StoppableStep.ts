import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { promised, type Promised } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { unitOf } from '@/gateway/datastore/turns'

export type Database = Promised<DatastoreComponentServiceImplement>

/** A step that can be stopped while it waits for the watch. */
export abstract class StoppableStep {
  protected readonly watch = promised(this.deviceManager)
  protected readonly database = promised(this.datastore)
  protected isCancel = false
  private isWatchAtWork = false

  constructor(
    protected readonly deviceManager: DeviceManagerImplement,
    protected readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  cancel(): void {
    this.isCancel = true
    if (this.isWatchAtWork) this.deviceManager.cancel()
  }

  /** What the steps write through `own` holds together. */
  protected unit<Result>(steps: (own: Database) => Promise<Result>, reported?: 'first' | 'last'): Promise<Result> {
    return asUnit(promised(unitOf(this.datastore)), steps, reported)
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
