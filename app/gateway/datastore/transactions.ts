import { errand, goOnWith } from '@/base/errand'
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

/** What the caller writes from the answer on holds together until `endTransaction`. */
export const beginTransaction: Operation<[]> = (success, failure) => {
  const turns = turnsOfPage()
  const unit = new Unit()
  const join = () => goOnWith(unit)
  turns.begin(unit, () =>
    begin(
      after(join, success),
      after(() => turns.end(unit), failure),
    ),
  )
}

export const setTransactionSuccessful = operation('setTransactionSuccessful', () => [], nothing)

/** Takes back every write since the beginning, unless `setTransactionSuccessful` came before. */
export const endTransaction: Operation<[]> = (success, failure) => {
  const turns = turnsOfPage()
  const unit = errand
  const leave = () => {
    if (!(unit instanceof Unit)) return
    turns.end(unit)
    goOnWith(unit.before)
  }
  end(after(leave, success), after(leave, failure))
}
