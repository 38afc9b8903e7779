import { drawNow } from '@/base/redraw'
import { InputDialogs } from './InputDialogs'

export { MessageParam, OptionButton } from './MessageDialogs'

declare module '@/base/registry' {
  interface Services {
    modalDialogService: ModalDialogServiceImplement
  }
}

/**
 * Every dialog that the user sees. Texts are keys or translated already. The families stand in files of their own:
 * messages, waiting, progress, windows, prompts and input.
 */
export class ModalDialogServiceImplement extends InputDialogs {
  static readonly inject = ['googleAnalyticsUseCaseService'] as const

  /** Shows at once what has changed. */
  refreshView(): void {
    drawNow()
  }

  isExist<Value>(value: Value): value is NonNullable<Value> {
    return value !== null && value !== undefined
  }
}
