import { openModal } from '@/base/modals'
import { drawNow } from '@/base/redraw'
import { translate, translateMarkup, type FilledIn } from '@/base/translation'
import { errorCodeText, type ErrorCode } from './errorCodeText'

declare module '@/base/registry' {
  interface Services {
    modalDialogService: ModalDialogServiceImplement
  }
}

type Action = () => void

/** Keys of the message, of a quieter second line and of a help page. */
export type DialogPattern = readonly [message: string, guidance: string | null, helpPage?: string | null]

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

export interface DialogButton {
  readonly title: string
  readonly kind: 'confirm' | 'refuse' | 'danger'
  /** On a row of its own. */
  readonly isApart?: boolean
  act(): void
}

/** What the page of a message shows; title and lines are markup. */
export interface MessageDialog {
  readonly title?: string
  readonly lines: readonly string[]
  readonly code?: string | null
  readonly buttons: readonly DialogButton[]
}

/** Every message, question and error that the user sees. Whether one is shown is its caller's decision. */
export class ModalDialogServiceImplement {
  messageDialogOpen(title: string, message: string, confirmAction: Action | null, param?: FilledIn): void {
    this.show({
      title: translateMarkup(title),
      lines: [translateMarkup(message, param)],
      buttons: [button('BTN_OK', 'confirm', confirmAction)],
    })
  }

  /** Asks; the second and third button stand there only with both their action and their title. */
  dialogOpen(
    title: string,
    message: string,
    cancelAction: Action | null,
    cancelButtonTitle: string | null,
    confirmAction: Action,
    confirmButtonTitle: string,
    etcAction?: Action | null,
    etcButtonTitle?: string | null,
    etcMessages: readonly string[] = [],
  ): void {
    const buttons = [button(confirmButtonTitle, 'confirm', confirmAction)]
    if (cancelAction && cancelButtonTitle) buttons.unshift(button(cancelButtonTitle, 'refuse', cancelAction))
    if (etcAction && etcButtonTitle)
      buttons.push({ ...button(etcButtonTitle, 'confirm', etcAction), isApart: buttons.length > 1 })
    const lines = [message, ...etcMessages].map((line) => translateMarkup(line))
    this.show({ title: translateMarkup(title), lines, buttons })
  }

  /** The message is translated already. */
  validationErrorDialogOpen(message: string, closeAction?: Action | null): void {
    this.show({ lines: [message], buttons: [button('BTN_OK', 'confirm', closeAction)] })
  }

  errorDialogOpen(
    dialogId: DialogPattern,
    closeAction: Action,
    errorCode?: ErrorCode,
    displayId?: number,
    subErrorCode?: ErrorCode,
    optionButton?: OptionButton | null,
    messageParam?: MessageParam | null,
  ): void {
    const buttons = [button('BTN_OK', 'confirm', closeAction)]
    if (optionButton) {
      buttons.push(button(optionButton.title, optionButton.isDanger ? 'danger' : 'confirm', optionButton.action))
    }
    this.showError(dialogId, errorCodeText(errorCode, displayId, subErrorCode), buttons, messageParam)
  }

  errorRetryDialogOpen(
    dialogId: DialogPattern,
    retryAction: Action,
    errorCode?: ErrorCode,
    displayId?: number,
    subErrorCode?: ErrorCode,
  ): void {
    this.showError(dialogId, errorCodeText(errorCode, displayId, subErrorCode), [
      button('BTN_RETRY', 'confirm', retryAction),
    ])
  }

  /** Shows at once what has changed. */
  refreshView(): void {
    drawNow()
  }

  isExist(value: unknown): boolean {
    return value !== null && value !== undefined
  }

  private showError(
    [message, guidance]: DialogPattern,
    code: string | null,
    buttons: DialogButton[],
    param?: MessageParam | null,
  ): void {
    const main = translateMarkup(message, param?.mainParam ?? undefined)
    const quiet = translateMarkup(guidance, param?.subParam ?? undefined)
    this.show({ lines: quiet ? [main, quiet] : [main], code, buttons })
  }

  /** The dialog goes first, so that an action can open the next one. */
  private show(dialog: MessageDialog): void {
    const buttons = dialog.buttons.map((given) => ({
      ...given,
      act() {
        if (modal.close()) given.act()
      },
    }))
    const modal = openModal<MessageDialog>('shared/dialog/message-dialog', { ...dialog, buttons })
  }
}

const button = (title: string, kind: DialogButton['kind'], act?: Action | null): DialogButton => ({
  title: translate(title),
  kind,
  act: act ?? (() => {}),
})
