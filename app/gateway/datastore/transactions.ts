import { nothing } from './answers'
import { operation, type Operation } from './operation'
import { turnsOfPage, Unit } from './turns'

const begin = operation('beginTransaction', () => [], nothing)
const end = operation('endTransaction', () => [], nothing)

const after =
  <Answer>(act: () => void, hear?: ((answer: Answer) => void) | null) =>
  (answer: Answer): void => {
    act()
    hear?.(answer)
  }

/** A unit waits for its turn. */
export const beginTransaction: Operation<[]> = function (this: unknown, success, failure) {
  if (!(this instanceof Unit)) return begin(success, failure)
  const turns = turnsOfPage()
  const leave = () => turns.end(this)
  turns.begin(this, () => begin(success, after(leave, failure)))
}

export const setTransactionSuccessful = operation('setTransactionSuccessful', () => [], nothing)

/** Takes back every write since the beginning, unless `setTransactionSuccessful` came before. */
export const endTransaction: Operation<[]> = function (this: unknown, success, failure) {
  const turns = turnsOfPage()
  const leave = () => turns.end(this)
  end(after(leave, success), after(leave, failure))
}
