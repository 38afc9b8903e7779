import { change, prepare, readValue, type Action, type Actions } from './statements'

/** What belongs to a record, is read apart from it and goes with it. */
export const partTable = (table: string): string => `
  CREATE TABLE IF NOT EXISTS ${table}_part (
    owner INTEGER NOT NULL REFERENCES ${table} ON DELETE CASCADE,
    name TEXT NOT NULL,
    body,
    PRIMARY KEY (owner, name)
  );
`

export const storePart = (table: string, name: string): Action =>
  change('owner body', `REPLACE INTO ${table}_part VALUES (:owner, '${name}', :body)`)

export const readPart = (table: string, name: string): Action =>
  readValue('owner', `SELECT body FROM ${table}_part WHERE owner = :owner AND name = '${name}'`)

/** `set…` and `get…` for each part of a record that the app calls by its `family`, and three for the watch's bytes. */
export function partActions(table: string, family: string, names: readonly string[]): Actions {
  const actions = names.flatMap((name): [string, Action][] => [
    [`set${family}${name}`, storePart(table, name)],
    [`get${family}${name}`, readPart(table, name)],
  ])
  return {
    ...Object.fromEntries(actions),
    [`set${family}BinaryData`]: storePart(table, 'BinaryData'),
    [`get${family}BinaryData`]: {
      read(database, owner) {
        const sql = `SELECT body FROM ${table}_part WHERE owner = :owner AND name = 'BinaryData'`
        const bytes = prepare(database, sql, { owner }).pluck().get() as Buffer | undefined
        return bytes?.toString('base64') ?? null
      },
    },
    [`delete${family}BinaryData`]: change(
      'owner',
      `DELETE FROM ${table}_part WHERE owner = :owner AND name = 'BinaryData'`,
    ),
  }
}
