import { JSONConverter } from '@/base/JSONConverter'
import { exec } from '@/base/shell'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'

export type Success<Result = null> = ((result: Result) => void) | null
export type Failure = ((error: DatastoreComponentServiceError) => void) | null

export const nothing = (): null => null

/** One call of the phone's database for each operation; only the two forms of its answer and the failure differ. */
export class DatastoreFrame {
  private initialized = false

  /** Opens the database for this page. Comes before anything else. */
  initialize(success?: Success, failure?: Failure): void {
    if (this.initialized) return success?.(null)
    const opened = () => {
      this.initialized = true
      success?.(null)
    }
    this.call('openDatabase', [], nothing, opened, failure)
  }

  /** Every write of this page from now on holds together until `endTransaction`. */
  beginTransaction(success?: Success, failure?: Failure): void {
    this.call('beginTransaction', [], nothing, success, failure)
  }

  setTransactionSuccessful(success?: Success, failure?: Failure): void {
    this.call('setTransactionSuccessful', [], nothing, success, failure)
  }

  /** Takes back every write since the beginning, unless `setTransactionSuccessful` came before. */
  endTransaction(success?: Success, failure?: Failure): void {
    this.call('endTransaction', [], nothing, success, failure)
  }

  protected call<Answer, Result>(
    action: string,
    args: unknown[],
    convert: (answer: Answer) => Result,
    success?: Success<Result>,
    failure?: Failure,
  ): void {
    exec(
      (answer) => success?.(convert(answer as Answer)),
      (answer) => failure?.(JSONConverter.toObject(new DatastoreComponentServiceError(), answer as string)!),
      'DatastoreComponent',
      action,
      args,
    )
  }
}
