import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'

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

  /** Ends with the last entry; may fail. */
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
    const reading = Promise.allSettled([this.downloadData(take)])
    this.reading = reading
    const [end] = await reading
    // Whoever cuts it off has no use for the rest.
    const isComplete = !this.isTransmitting || (count > 0 && end.status === 'fulfilled')
    this.isTransmitting = false
    if (!isComplete) await this.tellOf(end)
    return isComplete
  }

  private tellOf(end: PromiseSettledResult<void>): Promise<void> {
    if (end.status === 'rejected') return tellOfFailure(this.dialogs, end.reason, this.displayCode)
    return new Promise((resolve) => this.dialogs.errorDialogOpen(ErrorDialogPattern.DLG_WATCH_NO_DATA, resolve))
  }
}
