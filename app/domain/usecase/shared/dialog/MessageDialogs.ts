import { openBrowser } from '@/base/browser'
import type { Modal } from '@/base/modals'
import { translate, translateMarkup, type FilledIn } from '@/base/translation'
import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { errorCodeText, readErrorCode, type ErrorCode, type ShownError } from './errorCode'
import { dialogButton, openDialog, type Action, type DialogButton, type Ends } from './openDialog'

/** The extra button of an error. */
export class OptionButton {
  constructor(
    readonly title: string,
    readonly action: Action,
    readonly isDanger?: boolean,
  ) {}
}

/** What is filled into the two lines of an error. */
export class MessageParam {
  constructor(
    readonly mainParam: FilledIn | null,
    readonly subParam: FilledIn | null,
  ) {}
}

/** What the page of a message shows. Title and lines are markup. */
export interface MessageDialog {
  readonly title?: string
  readonly lines: readonly string[]
  /** Something is under way, and nobody knows for how long. */
  readonly isBusy?: boolean
  /** A part of a sentence that leads somewhere. */
  readonly link?: { readonly before: string; readonly text: string; readonly after: string; readonly act: Action }
  readonly code?: string | null
  /** Markup of the caller in place of lines. */
  readonly custom?: { readonly className: string; readonly markup: string }
  buttons: readonly DialogButton[]
}

/** Hears of every error that is shown. */
export interface DialogAnalytics {
  sendException(error: ShownError): void
  sendScreenView(path: string): void
}

export const showMessage = (build: (ends: Ends) => MessageDialog): Modal<MessageDialog> =>
  openDialog('message-dialog', build)

/** Messages, questions and errors. Whether one is shown is its caller's decision. */
export class MessageDialogs {
  constructor(readonly analytics?: DialogAnalytics) {}

  messageDialogOpen(title: string | null, message: string, confirmAction: Action | null, param?: FilledIn): void {
    showMessage(({ end }) => ({
      title: translateMarkup(title),
      lines: [translateMarkup(message, param)],
      buttons: [dialogButton('BTN_OK', end(confirmAction))],
    }))
  }

  /** Asks; the second and third button stand there only with both their action and their title. */
  dialogOpen(
    title: string | null,
    message: string,
    cancelAction: Action | null,
    cancelButtonTitle: string | null,
    confirmAction: Action,
    confirmButtonTitle: string,
    etcAction?: Action | null,
    etcButtonTitle?: string | null,
    etcMessages: readonly string[] = [],
    kind?: DialogButton['kind'],
  ): void {
    showMessage(({ end }) => {
      const buttons = [dialogButton(confirmButtonTitle, end(confirmAction), kind)]
      if (cancelAction && cancelButtonTitle) buttons.push(dialogButton(cancelButtonTitle, end(cancelAction), 'refuse'))
      if (etcAction && etcButtonTitle)
        buttons.push({ ...dialogButton(etcButtonTitle, end(etcAction)), isApart: buttons.length > 1 })
      const lines = [message, ...etcMessages].map((line) => translateMarkup(line))
      return { title: translateMarkup(title), lines, buttons }
    })
  }

  /** The message is translated already. */
  validationErrorDialogOpen(message: string, closeAction?: Action | null): void {
    showMessage(({ end }) => ({ lines: [message], buttons: [dialogButton('BTN_OK', end(closeAction))] }))
  }

  errorDialogOpen(
    dialogId: DialogPattern,
    closeAction: Action,
    errorCode?: ErrorCode,
    displayId?: number | null,
    subErrorCode?: ErrorCode,
    optionButton?: OptionButton | null,
    messageParam?: MessageParam | null,
  ): void {
    const [, , helpPage] = dialogId
    this.showError(dialogId, readErrorCode(errorCode, displayId, subErrorCode), messageParam, ({ end }) => {
      const buttons = [dialogButton('BTN_OK', end(closeAction))]
      if (optionButton) {
        const { title, action, isDanger } = optionButton
        buttons.unshift(dialogButton(title, end(action), isDanger ? 'danger' : 'confirm'))
      }
      return { buttons, link: helpPage ? helpLink(helpPage) : undefined }
    })
  }

  errorRetryDialogOpen(
    dialogId: DialogPattern,
    retryAction: Action,
    errorCode?: ErrorCode,
    displayId?: number | null,
    subErrorCode?: ErrorCode,
  ): void {
    this.showError(dialogId, readErrorCode(errorCode, displayId, subErrorCode), null, ({ end }) => ({
      buttons: [dialogButton('BTN_RETRY', end(retryAction))],
    }))
  }

  private showError(
    [message, guidance]: DialogPattern,
    error: ShownError,
    param: MessageParam | null | undefined,
    build: (ends: Ends) => Pick<MessageDialog, 'buttons' | 'link'>,
  ): void {
    const lines = [translateMarkup(message, param?.mainParam ?? undefined)]
    const quiet = translateMarkup(guidance, param?.subParam ?? undefined)
    if (quiet) lines.push(quiet)
    showMessage((ends) => ({ lines, code: errorCodeText(error), ...build(ends) }))
    this.analytics?.sendException(error)
  }
}

/** Help pages come in two endings, one for each kind of phone. */
const helpLink = (page: string): MessageDialog['link'] => ({
  before: translate('GMSG_DETAILS_HERE_PREFIX'),
  text: translate('GMSG_DETAILS_HERE_HERE'),
  after: translate('GMSG_DETAILS_HERE_SUFFIX'),
  act: () =>
    openBrowser(translate(page) + (nativeShell.platform === 'Android' ? '-android.html' : '-ios.html'), '_blank'),
})
