import { change, readValue, register } from './statements'

/**
 * A table of records with an id of the database's own. Each is kept as the text it came in; the columns that searches
 * need are read from that text. What the web knows by an id is there once, however often it is registered.
 */
export const recordTable = (name: string, columns: string): string => `
  CREATE TABLE IF NOT EXISTS ${name} (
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

export function registerIn(table: string, more: Readonly<Record<string, string>> = {}) {
  const columns = { user: ':user', body: ':record', ...more }
  return register(
    'user record',
    `INSERT INTO ${table} (${Object.keys(columns).join()}) VALUES (${Object.values(columns).join()})
    ON CONFLICT DO UPDATE SET body = excluded.body RETURNING id`,
  )
}

/** What one can do with a record whose id is known; `idName` is what the record calls the one of the database. */
export function recordActions(table: string, idName: string, which = 'true') {
  const text = `json_set(${table}.body, '$.${idName}', ${table}.id)`
  return {
    text,
    // Its copy may have come from the web in the meantime: then that one goes.
    update: change(
      'record',
      `UPDATE OR REPLACE ${table} SET body = :record WHERE ${which} AND id = :record ->> '${idName}'`,
    ),
    read: readValue('id', `SELECT ${text} FROM ${table} WHERE ${which} AND id = :id`),
    readWithResourceId: readValue('id', `SELECT ${text} FROM ${table} WHERE ${which} AND resource_id = :id`),
    remove: change('id', `DELETE FROM ${table} WHERE ${which} AND id = :id`),
  }
}
