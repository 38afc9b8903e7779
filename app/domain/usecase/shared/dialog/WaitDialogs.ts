/*
 * Keeps a single busy dialog on screen while the watch is at work. Both ways of waiting go through
 * openWaiting and share one instance, so either close method ends whichever is open.
 */
import type { Modal } from '@/base/modals'
import { after } from '@/base/timers'
import { translateMarkup, type FilledIn } from '@/base/translation'
import { MessageDialogs, type MessageDialog } from './MessageDialogs'
import { dialogButton, type Action, type Ends } from './openDialog'

const CONNECT_CANCEL_WAIT_TIME = 10_000

/** What stands while something with the watch is under way. */
export class WaitDialogs extends MessageDialogs {
  /** One at a time, whichever kind it is. */
  private waitModalInstance?: Modal<MessageDialog>

  /** Can be cancelled once the user has waited for long. */
  waitDialogOpen(
    message: string,
    subMessage: string,
    cancelEvent: Action,
    param?: FilledIn,
    subParam?: FilledIn,
  ): void {
    const lines = [translateMarkup(message, param), translateMarkup(subMessage, subParam)]
    // The cancel button is added to the dialog object already on show. The timer isn't stopped on
    // closing, but it changes only its own dialog's object, never that of a later one.
    this.openWaiting(lines, (dialog, { endAfter }) =>
      after(CONNECT_CANCEL_WAIT_TIME, () => {
        dialog.buttons = [dialogButton('BTN_CANCEL', endAfter(cancelEvent), 'refuse')]
      }),
    )
  }

  waitDialogClose(): void {
    this.waitModalInstance?.close()
  }

  /** Only its caller can close it. */
  transmittingDialogOpen(message: string, subMessage: string): void {
    this.openWaiting([translateMarkup(message), translateMarkup(subMessage)])
  }

  transmittingDialogClose(): void {
    this.waitDialogClose()
  }

  abortDialogOpen(message: string, confirmAction: Action | null): void {
    this.showMessage(({ endAfter }) => ({
      lines: [translateMarkup(message)],
      buttons: [dialogButton('BTN_OK', endAfter(confirmAction))],
    }))
  }

  private openWaiting(lines: string[], prepare?: (dialog: MessageDialog, ends: Ends) => void): void {
    // A second request is dropped with its texts and its cancel action; the dialog that is open
    // keeps its own.
    if (this.waitModalInstance?.isOpen) return
    this.waitModalInstance = this.showMessage((ends) => {
      const dialog: MessageDialog = { lines, isBusy: true, buttons: [] }
      prepare?.(dialog, ends)
      return dialog
    })
  }
}
