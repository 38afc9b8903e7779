/*
 * Opens the dialogs that ask the user for a decision: plain questions, linking a service, custom
 * markup, a review and sharing. Callers hand in their actions, which are wrapped with `end`, so
 * the dialog is closed before an action runs and a second tap has no effect. Some of them go
 * through `showMessage`, while the review and share prompts have pages of their own and open
 * through `openDialog`.
 */
import { openBrowser } from '@/base/browser'
import { translate, translateMarkup } from '@/base/translation'
import { showMessage, type DialogAnalytics } from './MessageDialogs'
import { dialogButton, openDialog, type Action, type DialogButton, type Ends } from './openDialog'

/**
 * The three answers exclude each other: the first one closes the dialog, and the others then do
 * nothing.
 */
export interface ReviewPrompt {
  readonly now: Action
  readonly later: Action
  readonly cancel: Action
}

/**
 * The arguments are what is chosen at the moment of the tap, workout first, then map.
 */
type ShareAction = (isWorkoutShared: boolean, isMapShared: boolean) => void

/**
 * The two flags are the state the dialog starts with; the choice comes back through the arguments
 * of `confirm` or `cancel`.
 */
export interface SharePrompt {
  readonly isWorkoutShared: boolean
  readonly isMapShared: boolean
  readonly confirm: ShareAction
  readonly cancel: ShareAction
}

/** The markup is the caller's, who escapes what comes from outside. */
const customContentSelectDialogOpen = (
  customHtml: string,
  className: string,
  confirmAction: Action,
  cancelAction?: Action | null,
  kind?: DialogButton['kind'],
) =>
  showMessage(({ end }) => ({
    lines: [],
    custom: { className, markup: customHtml },
    buttons: confirmAndCancel(end(confirmAction), cancelAction && end(cancelAction), kind),
  }))

/** Questions with more in them than two lines and a button. */
export const promptDialogs = (analytics?: DialogAnalytics) => ({
  // The cancel action comes before the confirm action here, in the review and in the share dialog,
  // but after it in the link and custom content dialogs. Both have the same type in most of these,
  // so the compiler doesn't notice a swap.
  questionDialogOpen: (
    title: string,
    messages: readonly string[],
    cancelAction: Action,
    confirmAction: Action,
    detailUrl: string | null,
  ) =>
    showMessage(({ end }) => ({
      title: translateMarkup(title),
      lines: messages.map((message) => translateMarkup(message)),
      link: detailUrl
        ? {
            before: translate('GMSG_QUESTION_HERE_PREFIX'),
            text: translate('GMSG_DETAILS_HERE_HERE'),
            after: translate('GMSG_QUESTION_LINK_SUFFIX'),
            // Not wrapped in `end`: the question still stands after the details were opened, and
            // waits for its answer.
            act: () => openBrowser(translate(detailUrl), '_system'),
          }
        : undefined,
      buttons: confirmAndCancel(end(confirmAction), end(cancelAction)),
    })),

  /** The reason is translated already; the link leads to where the service can be linked. */
  linkDialogOpen: (linkReasonTranslatedString: string, confirmAction: Action, cancelAction: Action) =>
    showMessage(({ end }) => ({
      title: linkReasonTranslatedString,
      lines: [],
      link: {
        before: translate('copyApp.unlinked.click'),
        text: translate('copyApp.unlinked.link'),
        after: translate('copyApp.unlinked.detail'),
        act: end(confirmAction),
      },
      buttons: [dialogButton('common.button.cancel', end(cancelAction), 'refuse')],
    })),

  customContentDialogOpen: customContentSelectDialogOpen,
  customContentSelectDialogOpen,

  promptReviewDialogOpen: (cancelAction: Action, confirmAction: Action, openedAction: Action) => {
    // Runs before the dialog is opened; if it throws, no dialog appears.
    openedAction()
    const answer = (end: Ends['end'], act: Action | null, name: string) =>
      end(() => {
        // The action comes before the screen view, so an action that throws leaves the answer
        // uncounted. "Later" has no action and is just counted.
        act?.()
        analytics?.sendScreenView(`/android-review-${name}`)
      })
    openDialog<ReviewPrompt>(
      'promptReviewDialog',
      ({ end }) => ({
        now: answer(end, confirmAction, 'open'),
        later: answer(end, null, 'later'),
        cancel: answer(end, cancelAction, 'cancel'),
      }),
      { windowClass: 'review-window' },
    )
  },

  /** What is shared of a workout. Titles and message are fixed. */
  snsDialogOpen: (
    _title: string,
    _message: string,
    cancelAction: ShareAction,
    _cancelButtonTitle: string,
    confirmAction: ShareAction,
    _confirmButtonTitle: string,
    shareFlg: boolean,
    shaMapFlg: boolean,
  ) =>
    openDialog<SharePrompt>('sns-dialog', ({ end }) => ({
      isWorkoutShared: shareFlg,
      isMapShared: shaMapFlg,
      // The wrapper is built at the tap, because the choices aren't known earlier, and called at
      // once. It still runs once, since the guard is the closing of the dialog and not the
      // wrapper.
      confirm: (...shared) => end(() => confirmAction(...shared))(),
      cancel: (...shared) => end(() => cancelAction(...shared))(),
    })),
})

/**
 * Without a cancel action there is no cancel button, and OK stands alone.
 */
const confirmAndCancel = (
  confirm: Action,
  cancel: Action | null | undefined,
  kind?: DialogButton['kind'],
): DialogButton[] => [
  dialogButton('BTN_OK', confirm, kind),
  ...(cancel ? [dialogButton('BTN_CANCEL', cancel, 'refuse')] : []),
]
