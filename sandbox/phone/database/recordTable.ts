import { change, readValue, register } from './statements'

/**
 * A table of records with an id of the database's own. Each is kept as the text it came in; the columns that searches
 * need are read from that text. What the web knows by an id is there once, however often it is registered.
 */
export const recordTable = (name: string, columns: string): string => `
  CREATE TABLE ${name} (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user TEXT NOT NULL,
    body TEXT NOT NULL,
    resource_id TEXT AS (nullif(body ->> 'id', '')) STORED,
    ${columns},
    UNIQUE (resource_id, user)
  );
`

/** A date's clock time where it was taken. Watch and web agree on it, but not on its offset. */
export const clock = (member: string): string => `TEXT AS (substr(body ->> '${member}', 1, 19)) STORED`
export const hasTimes = 'started = substr(:start, 1, 19) AND ended IS substr(:end, 1, 19)'

/** Two of one time are the same one, told twice. */
export const once = 'UNIQUE (user, started, ended)'

export const status = `INTEGER AS (ifnull(body ->> 'updateStatus', 0)) STORED`

/**
 * Of what the web knows and the phone has deleted. A synchronisation deletes records to store them anew as the web has
 * them, and whoever shows one meanwhile goes on speaking of it by its id.
 */
export const schema = `
  CREATE TABLE former_id (
    user TEXT, resource_id TEXT, kind TEXT, id INTEGER NOT NULL, PRIMARY KEY (user, resource_id, kind)
  ) WITHOUT ROWID;
`

export const remove = (names: string, table: string, which: string) =>
  change(
    names,
    `REPLACE INTO former_id SELECT user, resource_id, '${table}', id FROM ${table}
    WHERE resource_id IS NOT NULL AND ${which}`,
    `DELETE FROM ${table} WHERE ${which}`,
  )

export function registerIn(table: string, more: Readonly<Record<string, string>> = {}) {
  const formerId = `SELECT id FROM former_id WHERE user = :user AND resource_id = :record ->> 'id' AND kind = '${table}'`
  const columns = { id: `(${formerId})`, user: ':user', body: ':record', ...more }
  return register(
    'user record',
    `INSERT INTO ${table} (${Object.keys(columns).join()}) VALUES (${Object.values(columns).join()})
    ON CONFLICT DO UPDATE SET body = excluded.body RETURNING id`,
  )
}

/** What one can do with a record whose id is known; `idName` is what the record calls the one of the database. */
export function recordActions(table: string, idName: string, which = 'true') {
  const text = `json_set(${table}.body, '$.${idName}', ${table}.id)`
  const itself = `${which} AND id = :record ->> '${idName}'`
  return {
    text,
    update: change(
      'record',
      // Its copy may have come from the web in the meantime. Another record in its way fails it.
      `DELETE FROM ${table} WHERE resource_id = :record ->> 'id' AND NOT (${itself})
      AND user = (SELECT user FROM ${table} WHERE ${itself})`,
      `UPDATE ${table} SET body = :record WHERE ${itself}`,
    ),
    read: readValue('id', `SELECT ${text} FROM ${table} WHERE ${which} AND id = :id`),
    readWithResourceId: readValue('id', `SELECT ${text} FROM ${table} WHERE ${which} AND resource_id = :id`),
    remove: remove('id', table, `${which} AND id = :id`),
  }
}
