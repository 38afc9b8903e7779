import { JSONConverter, type Json } from '@/base/JSONConverter'
import { plain } from '@/domain/entity/readRecord'
import { asIs, nothing } from './answers'
import { operation, type Operation } from './operation'
import { getById } from './recordOperations'

type Convert<Type> = (record: Type | null | undefined) => void

/** Records whose missing numbers the database keeps as numbers of their own. */
interface Numbered<Type> {
  new (): Type
  readonly nullValueToNumberDefaultValue: Convert<Type>
  readonly numberDefaultValueToNullValue: Convert<Type>
}

/** The caller's own records change on the way, but have null for all that is missing before anybody sees them again. */
export function toStoredText<Type>(Record: Numbered<Type>, given: Type | readonly Type[]): string {
  const records = [given].flat() as Type[]
  records.forEach(Record.nullValueToNumberDefaultValue)
  const text = JSONConverter.toJSON(given)
  records.forEach(Record.numberDefaultValueToNullValue)
  return text
}

export const fromStoredText =
  <Type extends object>(Record: Numbered<Type>, read: (json: Json) => Type | null = plain(Record)) =>
  (json: Json): Type | null => {
    const record = read(json)
    Record.numberDefaultValueToNullValue(record)
    return record
  }

/** Without a record the database isn't asked, and the answer comes at once. */
export const ifGiven = <Id, Type, Result>(
  store: Operation<[id: Id, record: Type], Result>,
  answer: Result,
): Operation<[id: Id, record: Type | null | undefined], Result> =>
  function (this: unknown, id, record, success, failure) {
    if (record) store.call(this, id, record, success, failure)
    else success?.(answer)
  }

/** Answers the new record's id; -1 without one. */
export const registerNumbered = <Type>(action: string, Record: Numbered<Type>) =>
  ifGiven(
    operation(action, (userId: string, record: Type) => [userId, toStoredText(Record, record)], asIs<number>),
    -1,
  )

export const updateNumbered = <Type>(action: string, Record: Numbered<Type>) =>
  operation(action, (record: Type) => [toStoredText(Record, record)], nothing)

/** What belongs to the record with the given id. */
export const setNumbered = <Type>(action: string, Record: Numbered<Type>) =>
  ifGiven(
    operation(action, (id: number, part: Type) => [id, toStoredText(Record, part)], nothing),
    null,
  )
export const getNumbered = <Type extends object>(
  action: string,
  Record: Numbered<Type>,
  read?: (json: Json) => Type | null,
) => getById(action, fromStoredText(Record, read))
