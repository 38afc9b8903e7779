/*
 * Shows how far a long piece of work has come, in one dialog at a time. The setters for rate and
 * cancelling don't touch the dialog but emit events on the root scope, and the listeners from the
 * constructor write them into the open one. Whoever else emits these events moves the dialog as
 * well. It has to be opened before the first value, since values without an open dialog are
 * dropped.
 */
import type { Modal } from '@/base/modals'
import { rootScope } from '@/base/Scope'
import { after } from '@/base/timers'
import { translateMarkup } from '@/base/translation'
import { dialogButton, openDialog, type Action } from './openDialog'
import { ProgressDialog } from './ProgressDialog'
import { WaitDialogs } from './WaitDialogs'

/** Milliseconds in which the user sees that the work is complete. */
const AUTO_CLOSE_WAIT_TIME = 500

/** The progress of one long piece of work. */
export class ProgressDialogs extends WaitDialogs {
  private progressModalInstance?: Modal<ProgressDialog>

  constructor(...given: ConstructorParameters<typeof WaitDialogs>) {
    super(...given)
    rootScope.on('modalDialogProgressRateUpdate', (rate) => this.showRate(rate))
    rootScope.on('modalDialogProgresCancelUpdate', (isCancelling) => {
      if (this.progress) this.progress.isCancelling = isCancelling
    })
  }

  /** Cancelling leaves the dialog open: whoever does the work closes it once that has stopped. */
  progressDialogOpen(
    title: string,
    _message: string | null,
    confirmAction: Action | null,
    dialogCompleteTitle: string,
    confirmButtonTitle?: string | null,
    cancelButtonTitle?: string | null,
    cancelAction?: Action | null,
    countList?: readonly [of: number, item: number] | null,
    _dialogCancelFlg?: boolean | null,
    waitMessage?: string | null,
    autoClose?: boolean | null,
  ): void {
    // Otherwise the former dialog would stay open with nothing left that refers to it.
    this.progressDialogClose()
    const [of, item] = countList ?? [0, 0]
    this.progressModalInstance = openDialog('progress-dialog', ({ endAfter }) => {
      // The confirm button and the automatic close share this one ending, so the confirm action
      // runs once even if both are triggered.
      const finish = endAfter(confirmAction)
      return new ProgressDialog(
        {
          running: translateMarkup(title),
          complete: translateMarkup(dialogCompleteTitle),
          preparing: translateMarkup(waitMessage),
        },
        of && item ? { item, of } : undefined,
        confirmButtonTitle ? dialogButton(confirmButtonTitle, finish) : undefined,
        cancelButtonTitle ? dialogButton(cancelButtonTitle, () => cancelAction?.(), 'refuse') : undefined,
        autoClose ? finish : undefined,
      )
    })
  }

  progressDialogClose(): void {
    this.progressModalInstance?.close()
  }

  /** From 0 to 100. */
  setChangeProgressValue(value: number): void {
    rootScope.emit('modalDialogProgressRateUpdate', value)
  }

  /** The next item begins, and the dialog stays. */
  setChangeProgressItem(item: number): void {
    const { progress } = this
    // The count is changed before the rate is sent, and a dialog without a count just starts again
    // at 0.
    if (progress?.count) progress.count.item = item
    this.setChangeProgressValue(0)
  }

  setChangeProgressStatusCancel(status: boolean): void {
    rootScope.emit('modalDialogProgresCancelUpdate', status)
  }

  private get progress(): ProgressDialog | undefined {
    // The instance is kept after closing, so without this check late values would reach a dialog
    // that has gone.
    return this.progressModalInstance?.isOpen ? this.progressModalInstance.values : undefined
  }

  private showRate(rate: number): void {
    const { progress } = this
    if (!progress) return
    progress.rate = rate
    // The timer holds the ending of this very dialog, so it can't close one that is opened within
    // the 500 ms.
    if (progress.isComplete && progress.autoClose) after(AUTO_CLOSE_WAIT_TIME, progress.autoClose)
  }
}
