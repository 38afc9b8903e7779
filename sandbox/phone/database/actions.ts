import type { Database } from 'better-sqlite3'

type Run = (database: Database, ...args: never[]) => unknown
/** What an action does with its arguments. Only a `write` waits for its turn. */
export type Action = { readonly read: Run } | { readonly write: Run }

/** Values of the phone itself, whoever is signed in. */
const storeDeviceValue = (name: string): Action => ({
  write(database, value: string | number | boolean | null) {
    const stored = typeof value === 'boolean' ? Number(value) : value
    database.prepare('REPLACE INTO device_value VALUES (?, ?)').run(name, stored)
  },
})
const readDeviceValue = (name: string, convert = (value: unknown): unknown => value ?? null): Action => ({
  read: (database) => convert(database.prepare('SELECT value FROM device_value WHERE name = ?').pluck().get(name)),
})

export const schema = `
  CREATE TABLE IF NOT EXISTS device_value (name TEXT PRIMARY KEY, value) WITHOUT ROWID;
`

export const actions: Readonly<Record<string, Action>> = {
  setTermsAgreed: storeDeviceValue('termsAgreed'),
  isTermsAgreed: readDeviceValue('termsAgreed', (value) => value === 1),
}
