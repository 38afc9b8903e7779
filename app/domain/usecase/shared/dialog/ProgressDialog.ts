import type { Action, DialogButton } from './openDialog'

/** What the progress dialog shows of a piece of work. Its texts are markup. */
export class ProgressDialog {
  /** In per cent; below zero nothing is known of it yet. */
  rate: number
  /** A cancel that was asked for may take its time, and is not asked for twice. */
  isCancelling = false

  constructor(
    private readonly texts: { readonly running: string; readonly complete: string; readonly preparing?: string },
    /** The item that is under way, and how many there are. */
    readonly count: { item: number; readonly of: number } | undefined,
    private readonly confirmButton: DialogButton | undefined,
    private readonly cancelButton: DialogButton | undefined,
    /** Ends the dialog as soon as the work is complete. */
    readonly autoClose: Action | undefined,
  ) {
    this.rate = texts.preparing ? -1 : 0
  }

  get isComplete(): boolean {
    return this.rate >= 100
  }

  get line(): string {
    if (this.rate < 0) return this.texts.preparing!
    return this.isComplete && !this.autoClose ? this.texts.complete : this.texts.running
  }

  get button(): DialogButton | undefined {
    if (this.rate < 0) return undefined
    if (this.isComplete && !this.autoClose) return this.confirmButton
    return this.isCancelling || !this.cancelButton ? undefined : { ...this.cancelButton, isDisabled: this.isComplete }
  }
}
