import { change, prepare, readValue, type Action, type Actions } from './statements'

/** What belongs to a record, is read apart from it and goes with it. */
export const partTable = (table: string): string => `
  CREATE TABLE ${table}_part (
    owner INTEGER NOT NULL REFERENCES ${table} ON DELETE CASCADE,
    name TEXT NOT NULL,
    body,
    PRIMARY KEY (owner, name)
  );
`

const named = (name: string): string => `owner = :owner AND name = '${name}'`

/** `set…` and `get…` for each part of what the app calls a `family`, and three for the bytes that the watch gave. */
export function partActions(table: string, family: string, names: readonly string[]): Actions {
  const store = (name: string) => change('owner body', `REPLACE INTO ${table}_part VALUES (:owner, '${name}', :body)`)
  const select = (name: string) => `SELECT body FROM ${table}_part WHERE ${named(name)}`
  const actions = names.flatMap((name): [string, Action][] => [
    [`set${family}${name}`, store(name)],
    [`get${family}${name}`, readValue('owner', select(name))],
  ])
  return {
    ...Object.fromEntries(actions),
    [`set${family}BinaryData`]: store('BinaryData'),
    [`get${family}BinaryData`]: {
      read(database, owner) {
        const bytes = prepare(database, select('BinaryData'), { owner }).pluck().get() as Buffer | undefined
        return bytes?.toString('base64') ?? null
      },
    },
    [`delete${family}BinaryData`]: change('owner', `DELETE FROM ${table}_part WHERE ${named('BinaryData')}`),
  }
}
