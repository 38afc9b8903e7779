import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { KnownError, numberIn, type Failure } from '@/domain/entity/error/KnownError'

/** What a list operation rejects with. Codes are decimal text. */
export class ErrorObject extends KnownError {
  constructor(
    readonly dialog: DialogPattern | undefined,
    readonly code: string | null,
    readonly subCode?: string,
  ) {
    super()
  }

  toFailure(): Failure {
    return { dialog: this.dialog, code: numberIn(this.code), subCode: numberIn(this.subCode) }
  }
}
