/*
 * Keeps at most one progress dialog and changes it through events on the root scope. The setters
 * emit a rate or a cancelling state, and the listeners registered here write it into the values of
 * the open dialog. The variable `modal` is shared by all of them, so whatever arrives when no
 * dialog is open is dropped.
 */
import type { Modal } from '@/base/modals'
import { rootScope } from '@/base/Scope'
import { after } from '@/base/timers'
import { translateMarkup } from '@/base/translation'
import { dialogButton, openDialog, type Action } from './openDialog'
import { ProgressDialog } from './ProgressDialog'

/** Milliseconds in which the user sees that the work is complete. */
const AUTO_CLOSE_WAIT_TIME = 500

/** The progress of one long piece of work. */
export function progressDialogs() {
  let modal: Modal<ProgressDialog> | undefined
  // The open check matters because `modal` still refers to the last dialog after it has closed.
  const running = () => (modal?.isOpen ? modal.values : undefined)
  const close = () => modal?.close()
  const setRate = (rate: number) => rootScope.emit('modalDialogProgressRateUpdate', rate)

  rootScope.on('modalDialogProgressRateUpdate', (rate) => {
    const progress = running()
    if (!progress) return
    progress.rate = rate
    // The callback belongs to its own dialog. If that was closed or replaced within the 500 ms, or
    // a second timer follows, it does nothing, and the confirm action isn't run then.
    if (progress.isComplete && progress.autoClose) after(AUTO_CLOSE_WAIT_TIME, progress.autoClose)
  })
  rootScope.on('modalDialogProgresCancelUpdate', (isCancelling) => {
    const progress = running()
    if (progress) progress.isCancelling = isCancelling
  })

  return {
    /** Cancelling leaves the dialog open: whoever does the work closes it once that has stopped. */
    progressDialogOpen: (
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
    ) => {
      // Once `modal` is overwritten, nothing here could close the earlier dialog.
      close()
      // A list of [5, 1] is shown as item 1 of 5. Without a list, or with a zero in it, there is
      // no count.
      const [of, item] = countList ?? [0, 0]
      modal = openDialog('progress-dialog', ({ endAfter }) => {
        // Shared by the confirm button and the automatic close, so whichever comes first runs the
        // action.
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
    },

    progressDialogClose: close,

    /** From 0 to 100. */
    setChangeProgressValue: setRate,

    /** The next item begins, and the dialog stays. */
    setChangeProgressItem: (item: number) => {
      // Without a count just the rate goes back to 0.
      const progress = running()
      if (progress?.count) progress.count.item = item
      setRate(0)
    },

    setChangeProgressStatusCancel: (status: boolean) => rootScope.emit('modalDialogProgresCancelUpdate', status),
  }
}
