import type { DialogPattern } from './ErrorDialogPattern'
import { KnownError, numberIn, type Failure } from './KnownError'

/** What the user is told of a failure, with its codes in decimals. */
export class ErrorObject extends KnownError {
  constructor(
    readonly dialog: DialogPattern,
    readonly code?: string | null,
    readonly subCode?: string | null,
  ) {
    super()
  }

  toFailure(): Failure {
    return { dialog: this.dialog, code: numberIn(this.code), subCode: numberIn(this.subCode) }
  }
}
