import type { DialogPattern } from './ErrorDialogPattern'

export enum ErrorMessageType {
  DIALOG = 0,
  /** Only `message` is set, which is translated already. */
  VALIDATION = 1,
}

/** What an editing screen shows of a failure. */
export class ErrorMessage {
  dialogID: DialogPattern | readonly [] = []
  errorCode = ''
  message = ''
  type = ErrorMessageType.DIALOG
}
