import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { KnownError, numberIn, type Failure } from '@/domain/entity/error/KnownError'

/** Why meals can't be read or stored. */
export class MealInputErrorMessage extends KnownError {
  constructor(
    /** In decimals; null when something was entered wrongly. */
    readonly code: string | null,
    readonly msg: DialogPattern,
  ) {
    super()
  }

  toFailure(): Failure {
    return { code: numberIn(this.code), dialog: this.msg }
  }
}
