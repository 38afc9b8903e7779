import { types } from 'node:util'
import type { Database, Statement } from 'better-sqlite3'

type Run = (database: Database, ...args: never[]) => unknown

/** What an action does with its arguments. Only a `write` waits for its turn; all of it holds, or nothing. */
export type Action = ({ readonly read: Run } | { readonly write: Run }) & {
  /** The app listens to its success alone, and would wait for ever: null must do then. */
  readonly neverFails?: boolean
  /** Nobody may find in the file afterwards what it has deleted. */
  readonly leavesNoTrace?: boolean
}
export type Actions = Readonly<Record<string, Action>>

/** What the app hands over, as the database knows it. Whole numbers stay whole, so that 12 and "12" are one id. */
function toColumn(value: unknown): unknown {
  if (typeof value === 'boolean') return Number(value)
  if (Number.isSafeInteger(value)) return BigInt(value as number)
  if (types.isAnyArrayBuffer(value)) return Buffer.from(value)
  if (typeof value !== 'object' || ArrayBuffer.isView(value)) return value ?? null
  return value && JSON.stringify(value)
}

/** A statement with the values of its `:names`. */
export function prepare(database: Database, sql: string, values: Readonly<Record<string, unknown>>): Statement {
  const columns = Object.entries(values).map(([name, value]) => [name, toColumn(value)])
  return database.prepare(sql).bind(Object.fromEntries(columns))
}

/** Most actions are one statement. `names` is what it calls their arguments, in their order: 'user from to'. */
const prepareFor = (database: Database, sql: string, names: string, args: readonly unknown[]): Statement =>
  prepare(database, sql, Object.fromEntries(names.split(' ').map((name, at) => [name, args[at]])))

/** Answers one value: a record's text, a number, an id. */
export const readValue = (names: string, sql: string): Action => ({
  read: (database, ...args) => prepareFor(database, sql, names, args).pluck().get() ?? null,
})

/** Answers a list of plain values. */
export const readValues = (names: string, sql: string): Action => ({
  read: (database, ...args) => prepareFor(database, sql, names, args).pluck().all(),
})

/** Answers records, whose texts the statement selects, as the text of one list. */
export const readRecords = (names: string, sql: string): Action => ({
  read: (database, ...args) => joined(prepareFor(database, sql, names, args)),
})

/** Answers such records as a list of plain objects. */
export const readObjects = (names: string, sql: string): Action => ({
  read: (database, ...args) => JSON.parse(joined(prepareFor(database, sql, names, args))) as unknown,
})

const joined = (texts: Statement): string => `[${texts.pluck().all().join()}]`

export const change = (names: string, ...statements: string[]): Action => ({
  write(database, ...args) {
    for (const sql of statements) prepareFor(database, sql, names, args).run()
  },
})

/** Stores a new record and answers the id that the statement returns. */
export const register = (names: string, sql: string): Action => ({
  write: (database, ...args) => prepareFor(database, sql, names, args).pluck().get(),
})

/** From one day to another, both included; either may be open. A clock text begins with its day. */
export const isWithin = (column: string, from = ':from', to = ':to'): string =>
  `${column} BETWEEN ifnull(substr(${from}, 1, 10), '') AND ifnull(substr(${to}, 1, 10), '9') || '~'`

/** A list that isn't given lets everything through. */
export const isAmong = (column: string, list: string): string =>
  `(${list} IS NULL OR ${column} IN (SELECT value FROM json_each(${list})))`

/**
 * All when none are given. Lists of the few that wait for something go by the status' index: `ORDER BY +column` keeps
 * them from walking through everything in that column's order.
 */
export const hasStatus = `status IN (SELECT value FROM json_each(ifnull(:statuses, '[0,1,2,3]')))`

export const page = 'LIMIT ifnull(:limit, -1) OFFSET ifnull(:offset, 0)'
