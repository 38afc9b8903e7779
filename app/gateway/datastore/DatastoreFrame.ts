import { nothing } from './answers'
import { operation, type Operation } from './operation'

/** The phone's database is opened once for each page. Writes that belong together are a unit. */
export class DatastoreFrame {
  private initialized = false
  private readonly openDatabase = operation('openDatabase', () => [], nothing)

  /** Comes before anything else. */
  readonly initialize: Operation<[]> = (success, failure) => {
    if (this.initialized) return success?.(null)
    const opened = () => {
      this.initialized = true
      success?.(null)
    }
    this.openDatabase(opened, failure)
  }

  /** Every write of this page from now on holds together until `endTransaction`. */
  readonly beginTransaction = operation('beginTransaction', () => [], nothing)
  readonly setTransactionSuccessful = operation('setTransactionSuccessful', () => [], nothing)
  /** Takes back every write since the beginning, unless `setTransactionSuccessful` came before. */
  readonly endTransaction = operation('endTransaction', () => [], nothing)
}
