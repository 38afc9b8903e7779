/*
 * Shows busy messages while something with the watch is under way, and a separate message for when
 * it is aborted. The wait and transmitting dialogs share the variable `waiting`, so either close
 * function ends whichever of them is open.
 */
import type { Modal } from '@/base/modals'
import { after } from '@/base/timers'
import { translateMarkup, type FilledIn } from '@/base/translation'
import { showMessage, type MessageDialog } from './MessageDialogs'
import { dialogButton, type Action, type Ends } from './openDialog'

/**
 * Milliseconds before the wait dialog gets its cancel button.
 */
const CONNECT_CANCEL_WAIT_TIME = 10_000

/** What stands while something with the watch is under way. */
export function waitDialogs() {
  /** One at a time, whichever kind it is. */
  let waiting: Modal<MessageDialog> | undefined
  const close = () => waiting?.close()
  const openWaiting = (lines: string[], prepare?: (dialog: MessageDialog, ends: Ends) => void) => {
    // A second request is dropped: the first message stays, and so does its cancel action.
    if (waiting?.isOpen) return
    waiting = showMessage((ends) => {
      const dialog: MessageDialog = { lines, isBusy: true, buttons: [] }
      prepare?.(dialog, ends)
      return dialog
    })
  }

  return {
    /** Can be cancelled once the user has waited for long. */
    waitDialogOpen: (
      message: string,
      subMessage: string,
      cancelEvent: Action,
      param?: FilledIn,
      subParam?: FilledIn,
    ) => {
      const lines = [translateMarkup(message, param), translateMarkup(subMessage, subParam)]
      // The timer isn't stopped when the dialog closes. It changes the buttons of its own dialog,
      // so a later one is not affected.
      openWaiting(lines, (dialog, { endAfter }) =>
        after(CONNECT_CANCEL_WAIT_TIME, () => {
          dialog.buttons = [dialogButton('BTN_CANCEL', endAfter(cancelEvent), 'refuse')]
        }),
      )
    },

    waitDialogClose: close,

    /** Only its caller can close it. */
    transmittingDialogOpen: (message: string, subMessage: string) =>
      openWaiting([translateMarkup(message), translateMarkup(subMessage)]),

    transmittingDialogClose: close,

    // Not held in `waiting`: it can open over a waiting dialog, and the close functions don't
    // reach it.
    abortDialogOpen: (message: string, confirmAction: Action | null) =>
      showMessage(({ endAfter }) => ({
        lines: [translateMarkup(message)],
        buttons: [dialogButton('BTN_OK', endAfter(confirmAction))],
      })),
  }
}
