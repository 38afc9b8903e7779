import Sqlite, { type Database, type Statement } from 'better-sqlite3'
import { checkTag, newTag } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest } from '@sandbox/cloud/resource'

export type Row = Readonly<Record<string, string | number | null>>

const random = '(lower(hex(randomblob(8))))'

/** The first columns of a table whose rows belong to users: each has an id and an entity tag of its own. */
export const identity = `
  id TEXT PRIMARY KEY DEFAULT ${random}, user TEXT NOT NULL, etag TEXT NOT NULL DEFAULT ${random}
`

/** The row as its owner sees it. */
export function shown<Stored extends object>(row: Stored): Omit<Stored, 'user' | 'changed'> {
  const { user: _user, changed: _changed, ...entry } = row as Stored & { user: string; changed: string }
  return entry
}

/** The caller's own row of the id in the path. */
export function findOwn<Found = Row>({ database, path }: CloudRequest, table: string, condition = '1') {
  return database
    .prepare<unknown[], Found>(`SELECT * FROM ${table} WHERE id = ? AND user = ? AND ${condition}`)
    .get(path.id, path.user)
}

/** Deletes such a row, unless the caller knows an older version of it. */
export function removeOwn(request: CloudRequest, table: string, condition?: string): Row | undefined {
  const row = findOwn(request, table, condition)
  if (!row) return undefined
  checkTag(request, row.etag as string)
  request.database.prepare(`DELETE FROM ${table} WHERE id = ?`).run(row.id)
  return row
}

/** Gives the row with what the table filled in itself. */
export function addRow<Written = Row>(database: Database, table: string, row: object, instead = ''): Written {
  const names = Object.keys(row)
  const values = names.map((name) => `@${name}`)
  return write(database, `INSERT ${instead} INTO ${table} (${names.join()}) VALUES (${values.join()}) RETURNING *`, row)
}

export function changeRow<Written = Row>(database: Database, table: string, id: string, changes: object): Written {
  const changed = { ...changes, etag: newTag() }
  const assignments = Object.keys(changed).map((name) => `${name} = @${name}`)
  return write(database, `UPDATE ${table} SET ${assignments.join()} WHERE id = @id RETURNING *`, { ...changed, id })
}

const refusals: Readonly<Record<string, string>> = {
  SQLITE_CONSTRAINT_UNIQUE: 'resource_duplicated',
  SQLITE_CONSTRAINT_NOTNULL: 'validation_error',
  SQLITE_CONSTRAINT_CHECK: 'validation_error',
}

const prepared = new WeakMap<Database, Map<string, Statement>>()

/** Whoever writes thousands of rows has each statement read once. */
function prepare(database: Database, text: string): Statement {
  const known = prepared.get(database) ?? new Map<string, Statement>()
  prepared.set(database, known)
  if (!known.has(text)) known.set(text, database.prepare(text))
  return known.get(text)!
}

/** What the table doesn't take is refused in the words of the app. Flags become 0 and 1. */
function write<Written>(database: Database, statement: string, row: object): Written {
  const values = Object.entries(row).map(([name, value]) => [name, typeof value === 'boolean' ? Number(value) : value])
  try {
    return prepare(database, statement).get(Object.fromEntries(values)) as Written
  } catch (error) {
    const code = error instanceof Sqlite.SqliteError && refusals[error.code]
    throw code ? new Refusal(400, code) : error
  }
}
