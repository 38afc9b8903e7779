import { nothing } from './answers'
import { operation, type Failure, type Operation } from './operation'
import { turnsOfPage, Unit } from './turns'

const begin = operation('beginTransaction', () => [], nothing)
const end = operation('endTransaction', () => [], nothing)

/** What couldn't begin or end may still be open on the phone: it is ended once more before anybody else has a turn. */
const endAgain =
  (failure?: Failure): Failure =>
  (error) => {
    const leave = () => {
      turnsOfPage().end()
      failure?.(error)
    }
    end(leave, leave)
  }

/** A unit waits for its turn. */
export const beginTransaction: Operation<[]> = function (this: unknown, success, failure) {
  if (!(this instanceof Unit)) return begin(success, failure)
  turnsOfPage().begin(this, () => begin(success, endAgain(failure)))
}

export const setTransactionSuccessful = operation('setTransactionSuccessful', () => [], nothing)

/** Takes back every write since the beginning, unless `setTransactionSuccessful` came before. */
export const endTransaction: Operation<[]> = function (this: unknown, success, failure) {
  if (!(this instanceof Unit)) return end(success, failure)
  // The phone knows no units apart: whoever has left already would end the next one.
  if (!turnsOfPage().isOpen(this)) return success?.(null)
  const leave = () => {
    turnsOfPage().end()
    success?.(null)
  }
  end(leave, endAgain(failure))
}
