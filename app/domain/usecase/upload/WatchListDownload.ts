import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { tellOfFailure } from '@/domain/usecase/shared/connection/tellOfFailure'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { failureOf } from './failureOf'

/** Reads what the watch still has to offer, entry by entry. */
export abstract class WatchListDownload<Entry> {
  protected isTransmitting = false
  /** Ends when the watch has no more to tell, for whatever reason. */
  protected reading: Promise<unknown> = Promise.resolve()

  constructor(
    protected readonly deviceManager: DeviceManagerImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly displayCode: DisplayCode,
  ) {}

  /** Ends with the last entry; fails with a `SyncUsecaseError`. */
  protected abstract downloadData(hear: (entry: Entry) => void): Promise<void>

  /** Whether more may come. */
  getTransStatus(): boolean {
    return this.isTransmitting
  }

  /** Answers whether the screen can go on with what it has heard. If not, the user knows why, and it only has to leave. */
  async requestDownloadData(hear: (entry: Entry) => void): Promise<boolean> {
    let count = 0
    this.isTransmitting = true
    const take = (entry: Entry) => {
      if (!this.isTransmitting) return
      count++
      hear(entry)
    }
    const reading = failureOf(this.downloadData(take))
    this.reading = reading
    const failure = await reading
    // Whoever cuts it off has no use for the rest.
    const isComplete = !this.isTransmitting || (count > 0 && !failure)
    this.isTransmitting = false
    if (!isComplete) await this.tellOf(failure)
    return isComplete
  }

  private tellOf(failure: SyncUsecaseError | null): Promise<void> {
    if (failure) return tellOfFailure(this.dialogs, failure, this.displayCode)
    return new Promise((resolve) => this.dialogs.errorDialogOpen(ErrorDialogPattern.DLG_WATCH_NO_DATA, resolve))
  }
}
