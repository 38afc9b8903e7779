import type { DatastoreComponentServiceError } from './DatastoreComponentServiceError'
import { dialogOf, dialogOfReading } from './dialogOf'
import type { DialogPattern } from './ErrorDialogPattern'
import { KnownError, numberIn, type Failure } from './KnownError'
import type { WebManagerError } from './WebManagerError'

/** What the user is told of a failure, with its codes in decimals. */
export class ErrorObject extends KnownError {
  constructor(
    readonly dialog: DialogPattern,
    readonly code?: string | null,
    readonly subCode?: string | null,
  ) {
    super()
  }

  /** Of what the web has reported, or else the database. */
  static of(
    this: void,
    web: WebManagerError | null,
    database?: DatastoreComponentServiceError | null,
    dialogOfWeb = dialogOf,
  ): ErrorObject {
    if (!web) return new ErrorObject(dialogOfReading(database?.errorCode), database?.errorCode?.toString())
    const { errorCode, extendedErrorCode } = web
    return new ErrorObject(dialogOfWeb(errorCode), String(errorCode), extendedErrorCode ? `${extendedErrorCode}` : null)
  }

  toFailure(): Failure {
    return { dialog: this.dialog, code: numberIn(this.code), subCode: numberIn(this.subCode) }
  }
}
