/*
 * Puts all families of dialogs together into the one service that use cases call.
 */
import { joined } from '@/base/joined'
import { drawNow } from '@/base/redraw'
import { inputDialogs } from './inputDialogs'
import { MessageDialogs } from './MessageDialogs'
import { progressDialogs } from './progressDialogs'
import { promptDialogs } from './promptDialogs'
import { waitDialogs } from './waitDialogs'
import { windowDialogs } from './windowDialogs'

export { MessageParam, OptionButton } from './MessageDialogs'

declare module '@/base/registry' {
  interface Services {
    modalDialogService: ModalDialogServiceImplement
  }
}

/**
 * The input dialogs get the message dialogs themselves, to explain wrong entries; the prompts need
 * only the analytics. If two families had a method of the same name, the later one would win.
 */
const familiesOf = (dialogs: MessageDialogs) => ({
  ...waitDialogs(),
  ...progressDialogs(),
  ...windowDialogs(),
  ...promptDialogs(dialogs.analytics),
  ...inputDialogs(dialogs),
})

/** Every dialog that the user sees. Texts are keys or translated already. */
export class ModalDialogServiceImplement extends joined(MessageDialogs, familiesOf) {
  static readonly inject = ['googleAnalyticsUseCaseService'] as const

  /** Shows at once what has changed. */
  refreshView(): void {
    drawNow()
  }

  /**
   * Only null and undefined count as missing; 0, false and an empty string exist.
   */
  isExist<Value>(value: Value): value is NonNullable<Value> {
    return value !== null && value !== undefined
  }
}
